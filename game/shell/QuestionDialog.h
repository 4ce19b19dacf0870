// What dialogs with one button, or with yes and no, have in common.
//
// Whoever gives a callback also closes the dialog in it; without one, any button closes it.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Label.h"
#include "game/core/VisualStyleSet.h"

class QuestionDialog : public Component {
 public:
  Ref<Label> yesLabel, noLabel, okLabel, textLabel;
  std::vector<Ref<Object>> widgetsToHide;
  VisualStyleSet yesNoStyle, okStyle;

  void InitYesNo(const std::string& text, const std::string& yes, const std::string& no,
                 Callback<bool> onComplete);
  void InitOk(const std::string& text, const std::string& ok, Callback<bool> onComplete);
  void ShowOnNav();  // above the current screen
  void Finish(bool success);

  FIELDS(yesLabel, noLabel, okLabel, textLabel, widgetsToHide, yesNoStyle, okStyle)

 private:
  Callback<bool> onComplete;

  void Init(const VisualStyleSet& style, const std::string& text, Callback<bool> complete);
};
