package com.orvane.sdkproxy;

import java.util.Locale;

/** Something that is sold for money. On the desktop there is one currency and one language. */
public final class PayPoint {
  private final int id;
  private final int price;
  private final String code;
  private final String name;

  /** The price is in hundredths. */
  public PayPoint(int id, String code, int price, String name) {
    this.id = id;
    this.code = code;
    this.price = price;
    this.name = name;
  }

  public int getId() { return id; }

  public String getCode() { return code; }

  public String getName() { return name; }

  public int getPrice() { return price; }

  public float getLocalizedPrice() { return price / 100f; }

  public String getLocalizedPriceString() {
    return String.format(Locale.ROOT, "$%d.%02d", price / 100, price % 100);
  }

  public String getIsoCurrencyCode() { return "USD"; }

  public String getDesc() { return name; }

  public String getLocalizedName() { return name; }

  public String getLocalizedDesc() { return name; }
}
