package domivo;

import com.orvane.sdkproxy.OnExcodeListener;
import java.util.Locale;
import java.util.Properties;

/** Exchange codes. Each pays once. */
public final class Codes {
  private final HostActivity activity;
  private final Memory memory;
  private final Properties awards;

  /** What the game is told: its text is what a code is worth. */
  private record Award(String json) {
    @Override
    public String toString() {
      return json;
    }
  }

  /** The awards are lines like "HOME = {...}"; any other text than JSON says why the code is refused. */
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
      } else if (!memory.note("code." + code, "used")) {
        listener.onFailure("The code can't be noted");
      } else {
        listener.onSuccess(new Award(award));
      }
    });
  }
}
