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

  static void Press();  // by whoever feeds the input, just before a frame or at its start
};

}  // namespace engine
