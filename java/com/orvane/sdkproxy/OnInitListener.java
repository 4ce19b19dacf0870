package com.orvane.sdkproxy;

/** Whether the publisher is ready. */
public interface OnInitListener {
  void onInitSuccess();

  void onInitFailure(int code, String message);
}
