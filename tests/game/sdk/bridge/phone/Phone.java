package phone;

/** A phone's activity, with only what a toast needs of it. */
public final class Phone {
  public static class Context {}

  public Phone() throws ReflectiveOperationException {
    Class.forName("engine.Player").getField("currentActivity").set(null, this);
  }

  public Context getApplicationContext() { return new Context(); }

  public void runOnUiThread(Runnable work) { new Thread(work, "interface").start(); }
}
