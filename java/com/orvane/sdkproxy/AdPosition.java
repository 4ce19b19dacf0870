package com.orvane.sdkproxy;

/** Where a banner lies. */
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
