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
 * What the game runs in on a desktop, and with it the publisher's side: it decides and remembers. What there
 * is to be seen, the game's window shows.
 *
 * <p>Everything that somebody waits for happens on one thread of its own.
 */
public final class HostActivity {
  /** The game's window. Each call returns at once. */
  public interface Window {
    /** What the player does on the panel comes back through {@link HostActivity#hear}. */
    void show(int question, String panel, String what, String price);

    /** What was entered is refused: the panel says why, and stays. Without a reason it is good. */
    void answer(String panel, String refusal);

    void say(String text);

    void open(String page);

    /** For the log: somebody wrote what can't be read. */
    void warn(String mistake);
  }

  /** Hears each thing that the player does on a panel. The last one is always "closed". */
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

  /** Three texts that a tester can change, and the file to remember in; without one it forgets. */
  public HostActivity(Window window, String information, String payPoints, String codes, String file) {
    this.window = window;
    this.information = Texts.read(information);
    Memory memory = new Memory(file);
    this.payments = new Payments(this, payPoints, memory);
    this.codes = new Codes(this, Texts.read(codes), memory);
    this.interstitial = new Advertisement(
        this, "true".equals(this.information.getProperty("interstitial")) ? "Interstitial" : null);
    Player.currentActivity = this;
  }

  public static HostActivity current() { return (HostActivity) Player.currentActivity; }

  // What the game's native side and the publisher's part ask for by name.

  public void HideSplash() {} // the game has one of its own, which goes by itself

  public void OpenTerms() { window.open("terms-of-use"); }

  public void OpenPrivacy() { window.open("privacy-policy"); }

  public void OpenHelp() { window.open("help"); }

  /** Once, however often the key is hit: the game gives the answer to who asked last. */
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

  /** For the window. */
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
