package domivo;

import com.orvane.sdkproxy.OnExcodeListener;
import java.util.Locale;
import java.util.Properties;

/**
 * Exchange codes. Each pays once, and the game sees to that: only it can note a code in the same save as what
 * it is worth. So the award names its code.
 */
public final class Codes {
  private final HostActivity activity;
  private final Memory memory;
  private final Properties awards;

  /** What the game is told. Its text is {"award": {"code": "HOME", "Coin": 100}}. */
  private record Award(String code, String worth) {
    @Override
    public String toString() {
      String members = worth.substring(1).strip();
      return "{\"award\":{\"code\":\"" + code + (members.startsWith("}") ? "\"" : "\",") + members + "}";
    }
  }

  /**
   * The awards are lines like "HOME = {"Coin": 100}"; any other text than JSON says why the code is refused.
   * A code that stands in the memory is used up.
   */
  Codes(HostActivity activity, Properties awards, Memory memory) {
    this.activity = activity;
    this.memory = memory;
    this.awards = awards;
  }

  /** Until a code is good, or the player has no other. */
  public void ask(OnExcodeListener listener) {
    String[] good = {null};
    activity.show("Code", "Type your code here.\nEach one works once.", "", (what, typed) -> {
      if (what.equals("enter")) {
        String refusal = whyNot(clean(typed));
        if (refusal.isEmpty()) good[0] = typed;
        activity.window.answer("Code", refusal);
      }
      if (!what.equals("closed")) return;
      if (good[0] != null) {
        redeem(good[0], listener);
      } else {
        listener.onCanceled();
      }
    });
  }

  public void redeem(String typed, OnExcodeListener listener) {
    String code = clean(typed), refusal = whyNot(code);
    activity.later(0, () -> {
      if (refusal.isEmpty()) {
        listener.onSuccess(new Award(code, awards.getProperty(code)));
      } else {
        listener.onFailure(refusal);
      }
    });
  }

  private static String clean(String typed) { return typed.strip().toUpperCase(Locale.ROOT); }

  /** Why it is worth nothing. Empty when it is worth something. */
  private String whyNot(String code) {
    String award = awards.getProperty(code, "There is no such code");
    if (!award.startsWith("{")) return award;
    return memory.get("code." + code).isEmpty() ? "" : "This code was used before";
  }
}
