package engine;

/** Short messages of the phone's system. Only the user interface's thread may show them. */
public final class Toasts {
  private static final String toast = "android.widget.Toast";

  private Toasts() {}

  /** Throws if the system has no such messages. */
  public static void show(String text) throws Throwable {
    Object activity = Player.currentActivity;
    Object context = Bridge.call(activity, null, "getApplicationContext", new Object[0]);
    Object duration = Bridge.field(toast, "LENGTH_SHORT");
    Runnable show = () -> {
      try {
        Object made = Bridge.call(null, toast, "makeText", new Object[] {context, text, duration});
        Bridge.call(made, null, "show", new Object[0]);
      } catch (Throwable mistake) {
        mistake.printStackTrace();
      }
    };
    Bridge.call(activity, null, "runOnUiThread", new Object[] {show});
  }
}
