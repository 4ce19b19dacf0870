package domivo;

import static java.nio.charset.StandardCharsets.UTF_8;

import java.io.IOException;
import java.io.StringWriter;
import java.io.UncheckedIOException;
import java.nio.ByteBuffer;
import java.nio.channels.FileChannel;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.nio.file.StandardOpenOption;
import java.nio.file.attribute.FileAttribute;
import java.nio.file.attribute.PosixFilePermissions;
import java.util.Properties;
import java.util.Set;

/**
 * The publisher's permanent notes, as lines of a file. Each change is written to a second file, flushed, and
 * renamed, so that notes survive even if the program is killed at any moment.
 */
final class Memory {
  private static final Set<StandardOpenOption> WRITTEN_ANEW = Set.of(
      StandardOpenOption.CREATE, StandardOpenOption.TRUNCATE_EXISTING, StandardOpenOption.WRITE);
  private static final FileAttribute<?> FOR_ITS_OWNER =
      PosixFilePermissions.asFileAttribute(PosixFilePermissions.fromString("rw-------"));

  private final Path file; // null: notes last for this run only
  private final Properties notes;

  Memory(String file) {
    this.file = file.isEmpty() ? null : Path.of(file);
    this.notes = read();
  }

  private Properties read() {
    if (file == null || !Files.exists(file)) return new Properties();
    try {
      return Texts.read(Files.readString(file));
    } catch (IOException | IllegalArgumentException damaged) {
      try {
        Files.move(file, file.resolveSibling(file.getFileName() + ".unreadable"),
            StandardCopyOption.REPLACE_EXISTING);
      } catch (IOException stays) {
        throw new UncheckedIOException(stays); // better no shop than one that forgets payments
      }
      return new Properties();
    }
  }

  synchronized String get(String name) { return notes.getProperty(name, ""); }

  /** Returns whether the note was written. If not, the old value stays. */
  synchronized boolean note(String name, String value) {
    Object before = notes.setProperty(name, value);
    if (file == null) return true;
    try {
      StringWriter text = new StringWriter();
      notes.store(text, null);
      Path beside = file.resolveSibling(file.getFileName() + ".new");
      try (FileChannel channel = FileChannel.open(beside, WRITTEN_ANEW, FOR_ITS_OWNER)) {
        ByteBuffer bytes = UTF_8.encode(text.toString());
        while (bytes.hasRemaining()) channel.write(bytes);
        channel.force(true);
      }
      Files.move(beside, file, StandardCopyOption.ATOMIC_MOVE, StandardCopyOption.REPLACE_EXISTING);
      return true;
    } catch (IOException failed) {
      if (before != null) {
        notes.put(name, before);
      } else {
        notes.remove(name);
      }
      return false;
    }
  }
}
