package com.orvane.sdkproxy;

/** The position of a banner on the screen. */
public enum AdPosition {
  NONE,
  TOP,
  BOTTOM,
  TOPLEFT,
  TOPRIGHT,
  BOTTOMLEFT,
  BOTTOMRIGHT,
  CENTER,
  LEFTCENTER,
  RIGHTCENTER,
  TOPCENTER,
  BOTTOMCENTER
}
