package com.orvane.sdkproxy;

/** The life of an advertisement. */
public interface OnAdListener {
  void onAdLoaded();

  void onAdFailed(String errorReason);

  void onAdOpened();

  /** Somebody tapped on it. */
  void onAdOpening();

  void onAdClosed();

  void onAdLeftApplication();

  void onAdStarted();

  void onAdRewarded(String type, float amount);

  void onAdCompleted();
}
