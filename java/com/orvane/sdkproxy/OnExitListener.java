package com.orvane.sdkproxy;

/** Whether the player wants to leave. */
public interface OnExitListener {
  void onExitConfirm();

  void onExitCancel();
}
