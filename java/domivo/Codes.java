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

  public void ask(OnExcodeListener listener) {
    String[] entered = {null};
    activity.show("Code", "", "", (what, typed) -> {
      if (what.equals("enter")) entered[0] = typed;
      if (!what.equals("closed")) return;
      if (entered[0] != null) {
        redeem(entered[0], listener);
      } else {
        listener.onCanceled();
      }
    });
  }

  public void redeem(String typed, OnExcodeListener listener) {
    String code = typed.strip().toUpperCase(Locale.ROOT);
    String award = awards.getProperty(code, "There is no such code");
    activity.later(0, () -> {
      if (!award.startsWith("{")) {
        listener.onFailure(award);
      } else if (!memory.get("code." + code).isEmpty()) {
        listener.onFailure("This code was used before");
      } else {
        listener.onSuccess(new Award(code, award));
      }
    });
  }
}
