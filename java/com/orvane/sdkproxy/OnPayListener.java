package com.orvane.sdkproxy;

/** How a payment ended. */
public interface OnPayListener {
  void onPaySuccess();

  void onPayFailure(int code, String message);

  void onPayCanceled();
}
