// The back key: Escape on a keyboard, the system's own key on a phone.
#pragma once

namespace engine {

class Component;

class BackKey {
 public:
  // Whether the key was just pressed. Each press counts in one frame only, for all callers in that frame.
  static bool WentDown();

  // For a component that covers everything else: while it is enabled, only WentDownFor reports the key.
  static void KeepFor(Component& front);
  static bool WentDownFor(const Component& front);
  static bool IsKept();  // a component covers everything else

  // Like WentDown, but for the release. It doesn't count if KeepFor withheld the press.
  static bool WentUp();

  // Called by the code that supplies the input, just before a frame or at its start.
  static void Press();
  static void Release();
};

}  // namespace engine
