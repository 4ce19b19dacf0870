package domivo;

import java.io.IOException;
import java.io.StringReader;
import java.util.Properties;

/** Reads texts with lines like "name = value", and comments that begin with #. */
final class Texts {
  private Texts() {}

  static Properties read(String text) {
    Properties read = new Properties();
    try {
      read.load(new StringReader(text));
    } catch (IOException | IllegalArgumentException mistake) {
      throw new IllegalArgumentException("can't read: " + text, mistake);
    }
    return read;
  }
}
