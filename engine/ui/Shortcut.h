// A keyboard shortcut: "Ctrl+S", "Ctrl+Shift+Z", "G". It does nothing while something covers its object, such
// as a dialog, since a click wouldn't reach it either. Keys typed into a text field trigger nothing.
#pragma once

#include <string>

#include "engine/base/Calls.h"
#include "engine/scene/Component.h"

namespace engine {

class Shortcut : public Component {
 public:
  std::string keys;
  CallList onPressed;

  // Of several shortcuts with the same keys, the one that was enabled last is triggered.
  static void Press(char letter, bool withControl, bool withShift);

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(keys, onPressed)
};

}  // namespace engine
