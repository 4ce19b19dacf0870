package domivo;

import com.orvane.sdkproxy.OnExcodeListener;
import java.util.Locale;
import java.util.Properties;

/**
 * Exchange codes. The game makes sure that each code pays only once on a device, because only the game can
 * save a used code together with its award. For that reason the award contains the code.
 */
public final class Codes {
  private final HostActivity activity;
  private final Properties awards;

  /** The answer to the game. Its toString() is {"award": {"code": "HOME", "Coin": 100}}. */
  private record Award(String code, String worth) {
    @Override
    public String toString() {
      String members = worth.substring(1).strip();
      return "{\"award\":{\"code\":\"" + code + (members.startsWith("}") ? "\"" : "\",") + members + "}";
    }
  }

  /**
   * The awards are lines like "HOME = {"Coin": 100}". If a value isn't JSON, it is the reason why the code is
   * refused.
   */
  Codes(HostActivity activity, Properties awards) {
    this.activity = activity;
    this.awards = awards;
  }

  /** Asks until the player enters a valid code or gives up. */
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

  /** The reason why a code is refused; empty if it is valid. */
  private String whyNot(String code) {
    String award = awards.getProperty(code, "There is no such code");
    return award.startsWith("{") ? "" : award;
  }
}
