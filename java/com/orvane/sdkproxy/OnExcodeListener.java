package com.orvane.sdkproxy;

/** What became of an exchange code. */
public interface OnExcodeListener {
  /** The object's text is JSON that tells what the code is worth. */
  void onSuccess(Object json);

  void onFailure(String message);

  void onCanceled();
}
