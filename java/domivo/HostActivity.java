package domivo;

import com.orvane.sdkproxy.OnExitListener;
import engine.Player;
import java.util.Map;
import java.util.Properties;
import java.util.concurrent.ConcurrentHashMap;
import java.util.concurrent.Executors;
import java.util.concurrent.ScheduledExecutorService;
import java.util.concurrent.TimeUnit;
import java.util.concurrent.atomic.AtomicBoolean;
import java.util.concurrent.atomic.AtomicInteger;

/**
 * The activity that the game runs in on a desktop. It also is the publisher: it makes the decisions and
 * remembers them, while the game's window shows everything that is visible.
 *
 * <p>All answers to the game are given on one separate thread.
 */
public final class HostActivity {
  /** The game's window. Each call returns at once. */
  public interface Window {
    /** Shows a panel. The player's actions on it are reported to {@link HostActivity#hear}. */
    void show(int question, String panel, String what, String price);

    /** Answers an entered text. If refusal isn't empty, the panel shows it and stays open. */
    void answer(String panel, String refusal);

    void say(String text);

    void open(String page);

    /** Logs a mistake in the tester's files. */
    void warn(String mistake);
  }

  /** Receives each action of the player on a panel. The last one is always "closed". */
  interface Answer {
    void hear(String what, String typed);
  }

  public final Window window;
  public final Properties information;
  public final Payments payments;
  public final Codes codes;
  public final Advertisement banner = new Advertisement(this, null);
  public final Advertisement fullScreen = new Advertisement(this, null);
  public final Advertisement interstitial;
  public final Advertisement rewardVideo = new Advertisement(this, "Video");

  private final AtomicBoolean asksToLeave = new AtomicBoolean();
  private final AtomicInteger lastQuestion = new AtomicInteger();
  private final Map<Integer, Answer> questions = new ConcurrentHashMap<>();
  private final ScheduledExecutorService thread = Executors.newSingleThreadScheduledExecutor(work -> {
    Thread made = new Thread(work, "publisher");
    made.setDaemon(true); // the program does not wait for it
    return made;
  });

  /** Takes three texts that a tester can change, and the memory's file name, which may be empty. */
  public HostActivity(Window window, String information, String payPoints, String codes, String file) {
    this.window = window;
    this.information = Texts.read(information);
    Memory memory = new Memory(file);
    this.payments = new Payments(this, payPoints, memory);
    this.codes = new Codes(this, Texts.read(codes));
    this.interstitial = new Advertisement(
        this, "true".equals(this.information.getProperty("interstitial")) ? "Interstitial" : null);
    Player.currentActivity = this;
  }

  public static HostActivity current() { return (HostActivity) Player.currentActivity; }

  // Called by name from the game's native side and from the publisher's part.

  public void HideSplash() {} // the game's own splash disappears by itself

  public void OpenTerms() { window.open("terms-of-use"); }

  public void OpenPrivacy() { window.open("privacy-policy"); }

  public void OpenHelp() { window.open("help"); }

  /** Asks only once, however often the key is pressed: the game passes the answer to its latest request. */
  public void askToLeave(OnExitListener listener) {
    if (asksToLeave.getAndSet(true)) return;
    boolean[] leaves = {false};
    show("Exit", "", "", (what, typed) -> {
      if (what.equals("leave")) leaves[0] = true;
      if (!what.equals("closed")) return;
      asksToLeave.set(false);
      if (leaves[0]) {
        listener.onExitConfirm();
      } else {
        listener.onExitCancel();
      }
    });
  }

  // Panels.

  void show(String panel, String what, String price, Answer answer) {
    int question = lastQuestion.incrementAndGet();
    questions.put(question, answer);
    later(0, () -> window.show(question, panel, what, price));
  }

  /** Called by the window. */
  public void hear(int question, String what, String typed) {
    Answer answer = what.equals("closed") ? questions.remove(question) : questions.get(question);
    if (answer != null) later(0, () -> answer.hear(what, typed));
  }

  void later(int milliseconds, Runnable work) {
    thread.schedule(() -> {
      try {
        work.run();
      } catch (RuntimeException mistake) {
        mistake.printStackTrace();
      }
    }, milliseconds, TimeUnit.MILLISECONDS);
  }
}
