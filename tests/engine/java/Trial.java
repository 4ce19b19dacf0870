package trial;

import java.lang.ref.WeakReference;
import java.util.ArrayList;
import java.util.List;

/** The Java side of JvmTest. */
public class Trial {
  public enum Place { TOP, BOTTOM }

  public interface Listener {
    void hear(String text, int number, float fraction, boolean yes, Object thing);

    void end();
  }

  private static final List<WeakReference<Trial>> all = new ArrayList<>();
  private static Listener kept;
  private final String name;

  public Trial(String name) {
    this.name = name;
    all.add(new WeakReference<>(this));
  }

  /** How many objects of this class are still referenced. */
  public static int alive() {
    System.gc();
    return (int) all.stream().filter(trial -> trial.get() != null).count();
  }

  public String getName() { return name; }

  public static String which(String text) { return "text"; }

  public static String which(Object thing) { return "thing"; }

  public static String which(int number) { return "number"; }

  public static String which(float fraction) { return "fraction"; }

  public static String which(boolean yes) { return "yes or no"; }

  public static String which(Place place, Trial trial) {
    return place + " " + (trial == null ? "nobody" : trial.name);
  }

  public static Object same(Object thing) { return thing; }

  public static Object[] things() { return new Trial[] {new Trial("first"), null, new Trial("last")}; }

  public static int length(String text) { return text.codePointCount(0, text.length()); }

  public static void fail(String why) { throw new IllegalStateException(why); }

  /** An object of an anonymous class, known only by its interface. */
  public static Object hidden() {
    return new Runnable() {
      @Override
      public void run() {
        fail("it ran");
      }
    };
  }

  public static void tellNow(Listener listener) { tell(listener, 1); }

  public static void tellLater(Listener listener, int times) {
    new Thread(() -> {
      for (int i = 1; i <= times; ++i) tell(listener, i);
      listener.end();
    }).start();
  }

  private static void tell(Listener listener, int number) {
    listener.hear("\uD83D\uDE97", number, 0.5f, true, null);
  }

  public static boolean isItself(Listener listener) {
    return listener.equals(listener) && !listener.equals("another")
        && listener.hashCode() == listener.hashCode() && listener.toString().contains("Listener");
  }

  public static void keep(Listener listener) {
    kept = listener;
    System.gc();
  }
}
