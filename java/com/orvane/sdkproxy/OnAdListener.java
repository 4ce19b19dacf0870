package com.orvane.sdkproxy;

/** Receives the events of an advertisement. */
public interface OnAdListener {
  void onAdLoaded();

  void onAdFailed(String errorReason);

  void onAdOpened();

  /** The player tapped on it. */
  void onAdOpening();

  void onAdClosed();

  void onAdLeftApplication();

  void onAdStarted();

  void onAdRewarded(String type, float amount);

  void onAdCompleted();
}
