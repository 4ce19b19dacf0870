package domivo;

import com.orvane.sdkproxy.OnAdListener;

/** One kind of advertisement. The game loads only the first one; later ones are loaded here. */
public final class Advertisement {
  private static final int timeToLoad = 300; // milliseconds

  private final HostActivity activity;
  private final String panel; // null: this kind doesn't exist here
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

  /** Ends this kind of advertisement. */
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
