// Text on the editor's own controls. It is for people who make levels, and isn't translated, like the text of
// the level check.
#pragma once

#include "engine/ui/Label.h"
#include "game/core/QvUtil.h"

namespace QvMatch3 {

class ToolText : public Component {
 public:
  std::string text;

  void OnCreated() override { QvUtil::ChangeText(object().Get<Label>(), text); }

  FIELDS(text)
};

}  // namespace QvMatch3
