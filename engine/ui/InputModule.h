// Where fingers, mouse and keys come in. The application calls this for a person, a test for itself: there is
// no other way to the interface's events.
#pragma once

#include <string_view>

#include "engine/base/Maths.h"

namespace engine {

enum class KeyCode : int { Back, Enter, Backspace, Delete, Left, Right, Home, End };

class InputModule {
 public:
  // Positions are pixels of the screen from its lower left, and may lie outside.
  static void Press(int pointer, Vector2 position);
  static void Move(int pointer, Vector2 position);
  static void Release(int pointer, Vector2 position);
  static void Cancel(int pointer);  // the system took it away: everything ends, nothing is clicked or dropped
  static void CancelAll();

  // What only a desk has (MouseHandler): the mouse while nothing is pressed, its right button and its wheel,
  // and whether Shift is held.
  static void Hover(Vector2 position);
  static void PressRight(Vector2 position);
  static void Wheel(Vector2 position, int steps);  // upward, away from the hand
  static void SetShift(bool isHeld);

  // A letter's or digit's key, without what it types: the interface's shortcuts hear of it (Shortcut.h).
  static void Letter(char key, bool withControl);
  static void LetterUp(char key);
  static bool IsHeld(char letter);  // for who acts as long as a key is down; no control key, and no field

  static void Key(KeyCode key, bool repeated = false);  // repeated: it was held down since the last call
  static void KeyUp(KeyCode key);
  static void Type(std::string_view text);
};

}  // namespace engine
