package domivo;

import com.orvane.sdkproxy.OnAdListener;

/** One kind of advertisement. After each that was shown, the next one is loaded: the game asks only once. */
public final class Advertisement {
  private static final int timeToLoad = 300; // milliseconds

  private final HostActivity activity;
  private final String panel; // none: there are no such advertisements here
  private volatile boolean loaded;
  private volatile OnAdListener listener;

  Advertisement(HostActivity activity, String panel) {
    this.activity = activity;
    this.panel = panel;
  }

  public boolean isLoaded() { return loaded; }

  public void load(OnAdListener listener) {
    this.listener = listener;
    activity.later(timeToLoad, () -> {
      if (this.listener != listener) return;
      if (panel == null) {
        listener.onAdFailed("There are none on the desktop");
        return;
      }
      loaded = true;
      listener.onAdLoaded();
    });
  }

  /** The player has seen enough of them. */
  public void drop() {
    loaded = false;
    listener = null;
  }

  public void show() {
    OnAdListener listener = this.listener;
    if (!loaded || listener == null) return;
    loaded = false;
    activity.show(panel, "", "", (what, typed) -> {
      switch (what) {
        case "opened":
          listener.onAdOpened();
          break;
        case "started":
          listener.onAdStarted();
          break;
        case "tapped":
          listener.onAdOpening();
          activity.OpenHelp();
          listener.onAdLeftApplication();
          break;
        case "earned":
          listener.onAdRewarded("reward", 1);
          listener.onAdCompleted();
          break;
        case "closed":
          listener.onAdClosed();
          load(listener);
          break;
        default:
          throw new IllegalArgumentException(what);
      }
    });
  }
}
