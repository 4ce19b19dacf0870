// The key that leads back: Escape on a keyboard, the system's own on a phone.
#pragma once

namespace engine {

class BackKey {
 public:
  // Whether it was pressed for this frame: true for everyone who asks in one frame, once for each press.
  static bool WentDown();

  static void Press();  // by whoever feeds the input, just before a frame or at its start
};

}  // namespace engine
