// The key that leads back: Escape on a keyboard, the system's own on a phone.
#pragma once

namespace engine {

class Component;

class BackKey {
 public:
  // Whether it was pressed for this frame: true for everyone who asks in one frame, once for each press.
  static bool WentDown();

  // For what covers everything else: as long as it is enabled, it alone hears of the key, through
  // WentDownFor.
  static void KeepFor(Component& front);
  static bool WentDownFor(const Component& front);
  static bool IsKept();  // something covers everything else

  // The same for its release, when the press was meant for everyone.
  static bool WentUp();

  // By whoever feeds the input, just before a frame or at its start.
  static void Press();
  static void Release();
};

}  // namespace engine
