package com.orvane.sdkproxy;

/** Receives the result of a payment. */
public interface OnPayListener {
  void onPaySuccess();

  void onPayFailure(int code, String message);

  void onPayCanceled();
}
