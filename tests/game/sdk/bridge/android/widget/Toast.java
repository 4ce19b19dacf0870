package android.widget;

import phone.Phone;

/** Stands in for a phone's toasts. Keeps the last text shown, and refuses to work in a wrong thread. */
public final class Toast {
  public static final int LENGTH_SHORT = 0;

  private static volatile String shown = "";
  private final String text;

  private Toast(String text) { this.text = text; }

  public static Toast makeText(Phone.Context context, CharSequence text, int duration) {
    if (!Thread.currentThread().getName().equals("interface") || duration != LENGTH_SHORT) return null;
    return new Toast(text.toString());
  }

  public void show() { shown = text; }

  public static String shown() { return shown; }
}
