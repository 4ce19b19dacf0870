package domivo;

import com.orvane.sdkproxy.OnPayListener;
import com.orvane.sdkproxy.PayPoint;
import java.util.ArrayList;
import java.util.Comparator;
import java.util.List;
import java.util.Properties;
import java.util.Set;
import java.util.concurrent.ConcurrentHashMap;

/**
 * Simulated payments, without real money. Each is answered once. For each pay id, the state of the latest
 * payment, open or paid, is stored before the game hears of it, so that it can be checked after a start.
 */
public final class Payments {
  private final HostActivity activity;
  private final Memory memory;
  private final List<PayPoint> points = new ArrayList<>();
  private final Set<String> inFront = ConcurrentHashMap.newKeySet(); // payments that the player still sees

  /**
   * The offers are lines like "3 = coins1, 199, A handful of coins": id, code, price in hundredths, name. An
   * invalid line is reported to the window, and not sold.
   */
  Payments(HostActivity activity, String offers, Memory memory) {
    this.activity = activity;
    this.memory = memory;
    int number = 0;
    for (String line : offers.split("\n")) {
      ++number;
      try {
        Properties one = Texts.read(line);
        for (String id : one.stringPropertyNames()) points.add(read(id, one.getProperty(id)));
      } catch (IllegalArgumentException mistake) {
        activity.window.warn("payPoints.txt, line " + number + " is not sold: " + line.strip());
      }
    }
    points.sort(Comparator.comparing(PayPoint::getId));
  }

  private PayPoint read(String id, String line) {
    String[] parts = line.split("\\s*,\\s*", 3);
    if (parts.length < 3 || point(id) != null) throw new IllegalArgumentException(line);
    return new PayPoint(Integer.parseInt(id), parts[0], Integer.parseInt(parts[1]), parts[2]);
  }

  public PayPoint[] points() { return points.toArray(PayPoint[] ::new); }

  public PayPoint point(String payId) {
    for (PayPoint point : points) {
      if (payId.equals(String.valueOf(point.getId()))) return point;
    }
    return null;
  }

  public void pay(String payId, OnPayListener listener) {
    PayPoint point = point(payId);
    if (point == null) {
      activity.later(0, () -> listener.onPayFailure(1, "There is no such thing to buy"));
      return;
    }
    // Noted at once. Otherwise, if this payment is interrupted, a check would find the last one as paid.
    if (!memory.note(nameOf(payId), "open")) {
      activity.later(0, () -> listener.onPayFailure(2, "The payment can't be noted"));
      return;
    }
    inFront.add(payId);
    boolean[] paid = {false};
    activity.show("Payment", point.getLocalizedName(), point.getLocalizedPriceString(), (what, typed) -> {
      if (what.equals("pay")) paid[0] = memory.note(nameOf(payId), "paid");
      if (!what.equals("closed")) return;
      inFront.remove(payId);
      if (paid[0]) {
        listener.onPaySuccess();
      } else {
        listener.onPayCanceled();
      }
    });
  }

  /** While the player is still paying, only the payment itself is answered. */
  public void check(String payId, OnPayListener listener) {
    if (inFront.contains(payId)) return;
    boolean paid = memory.get(nameOf(payId)).equals("paid");
    activity.later(0, paid ? listener::onPaySuccess : listener::onPayCanceled);
  }

  private static String nameOf(String payId) { return "payment." + payId; }
}
