package com.orvane.sdkproxy;

import domivo.HostActivity;

/**
 * The publisher's interface for the game. On the desktop, the activity itself does the work. Each call
 * returns at once. Listeners are called later, on another thread.
 */
public final class SdkProxy {
  public static void init(HostActivity activity) {}

  // Payments.

  public static void pay(HostActivity activity, String payId, String payCode, String payName, int price,
      OnPayListener listener) {
    activity.payments.pay(payId, listener);
  }

  public static void check_pay(HostActivity activity, String payId, String payCode, OnPayListener listener) {
    activity.payments.check(payId, listener);
  }

  public static PayPoint getPayPoint(String payId) { return HostActivity.current().payments.point(payId); }

  public static PayPoint[] getPayPoints() { return HostActivity.current().payments.points(); }

  // Questions to the player.

  public static void onExit(HostActivity activity, OnExitListener listener) { activity.askToLeave(listener); }

  public static void excode(HostActivity activity, OnExcodeListener listener) {
    activity.codes.ask(listener);
  }

  public static void excode(HostActivity activity, String code, OnExcodeListener listener) {
    activity.codes.redeem(code, listener);
  }

  // The application.

  public static String getConfig() { return "{}"; }

  /** The first argument selects the application. It is ignored, because there is only one here. */
  public static String getAppInfo(String dot, String key) {
    return HostActivity.current().information.getProperty(key);
  }

  public static String getChannel() { return "desktop"; }

  public static String getAppName() { return "Domivo"; }

  public static String getPackageName() { return "domivo"; }

  public static String getAppVersionName() { return "1.0"; }

  public static String getAppVersionCode() { return "1"; }

  public static void openTerms(HostActivity activity) { activity.OpenTerms(); }

  public static void openPrivacy(HostActivity activity) { activity.OpenPrivacy(); }

  public static void showToast(HostActivity activity, String text, int duration) {
    activity.window.say(text);
  }

  // Functions without a use on a desktop: events aren't counted, and there are no other games to open.

  public static void logEvent(String name, String data) {}

  public static void onMoreGame(HostActivity activity) {}

  public static boolean isStartFromGameCenter() { return false; }

  public static void startFromGameCenter(HostActivity activity) {}

  public static void showFloatAd(HostActivity activity, int position) {}

  public static void hideFloatAd(HostActivity activity) {}

  // Advertisements.

  public static void loadBannerAd(HostActivity activity, AdPosition position, OnAdListener listener) {
    activity.banner.load(listener);
  }

  public static boolean isBannerAdLoaded(HostActivity activity) { return activity.banner.isLoaded(); }

  public static void showBannerAd(HostActivity activity) { activity.banner.show(); }

  public static void showBannerAd(HostActivity activity, AdPosition position) { activity.banner.show(); }

  public static void hideBannerAd(HostActivity activity) {}

  public static void destroyBannerAd(HostActivity activity) { activity.banner.drop(); }

  public static void loadInterstitialAd(HostActivity activity, OnAdListener listener) {
    activity.interstitial.load(listener);
  }

  public static boolean isInterstitialAdLoaded(HostActivity activity) {
    return activity.interstitial.isLoaded();
  }

  public static void showInterstitialAd(HostActivity activity) { activity.interstitial.show(); }

  public static void destroyInterstitialAd(HostActivity activity) { activity.interstitial.drop(); }

  public static void loadFullScreenAd(HostActivity activity, OnAdListener listener) {
    activity.fullScreen.load(listener);
  }

  public static boolean isFullScreenAdLoaded(HostActivity activity) { return activity.fullScreen.isLoaded(); }

  public static void showFullScreenAd(HostActivity activity) { activity.fullScreen.show(); }

  public static void destroyFullScreenAd(HostActivity activity) { activity.fullScreen.drop(); }

  public static void loadRewardVideoAd(HostActivity activity, OnAdListener listener) {
    activity.rewardVideo.load(listener);
  }

  public static boolean isRewardVideoAdLoaded(HostActivity activity) {
    return activity.rewardVideo.isLoaded();
  }

  public static void showRewardVideoAd(HostActivity activity) { activity.rewardVideo.show(); }

  public static void destroyRewardVideoAd(HostActivity activity) { activity.rewardVideo.drop(); }
}
