package engine;

/** Holds the activity that the program runs in, which calls to the system need. */
public final class Player {
  public static volatile Object currentActivity;

  private Player() {}
}
