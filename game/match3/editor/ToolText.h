// Words on the editor's own controls. They are for those who make levels, and stay as they are written, like
// the words of the level check.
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
