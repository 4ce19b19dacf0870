package com.orvane.sdkproxy;

/** Told whether the player wants to leave the game. */
public interface OnExitListener {
  void onExitConfirm();

  void onExitCancel();
}
