package com.orvane.sdkproxy;

/** Told whether the publisher is ready. */
public interface OnInitListener {
  void onInitSuccess();

  void onInitFailure(int code, String message);
}
