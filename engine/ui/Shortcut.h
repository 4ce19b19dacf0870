// A key that does what a button does: "Ctrl+S", "Ctrl+Shift+Z", "G". Where a click would not get there, since
// a dialog lies over it, the key does nothing either. What is typed into a field is the field's.
#pragma once

#include <string>

#include "engine/base/Calls.h"
#include "engine/scene/Component.h"

namespace engine {

class Shortcut : public Component {
 public:
  std::string keys;
  CallList onPressed;

  // Of those with the same keys the one that came last hears of it.
  static void Press(char letter, bool withControl, bool withShift);

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(keys, onPressed)
};

}  // namespace engine
