// The entry point for all input by touch, mouse and keyboard. The application passes on the player's input,
// and tests make their own: nothing else creates events of the user interface.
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
  static void Cancel(int pointer);  // the system took the pointer away: it ends without a click or a drop
  static void CancelAll();
  static double lastPress();  // its Clock::RealTime(); 0 before the first one

  // Desktop input (MouseHandler): the mouse while no button is pressed, its right button and its wheel, and
  // whether Shift is held.
  static void Hover(Vector2 position);
  static void PressRight(Vector2 position);
  static void Wheel(Vector2 position, int steps);  // positive: upward, away from the hand
  static void SetShift(bool isHeld);

  // The key of a letter or digit was pressed. Triggers shortcuts (Shortcut.h). The text that the key types is
  // passed to Type.
  static void Letter(char key, bool withControl);
  static void LetterUp(char key);
  static bool IsHeld(char letter);  // ignores keys that were pressed with Ctrl or in a text field

  static void Key(KeyCode key, bool repeated = false);  // repeated: the key is being held down
  static void KeyUp(KeyCode key);
  static void Type(std::string_view text);
};

}  // namespace engine
