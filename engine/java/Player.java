package engine;

/** Where whoever wants something of the system finds the activity that the program runs in. */
public final class Player {
  public static volatile Object currentActivity;

  private Player() {}
}
