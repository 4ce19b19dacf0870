package com.orvane.sdkproxy;

/** Receives the result of an exchange code. */
public interface OnExcodeListener {
  /** The object's toString() is JSON with the code's award. */
  void onSuccess(Object json);

  void onFailure(String message);

  void onCanceled();
}
