// What dialogs with one button, or with yes and no, have in common.
//
// Whoever waits for the answer also closes the dialog; while nobody does, any button closes it. The back key
// says no, or OK where there is nothing else to say.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Label.h"
#include "game/core/VisualStyleSet.h"
#include "game/shell/UILayer.h"

class QuestionDialog : public Component, public IBackKeyListener {
 public:
  Ref<Label> yesLabel, noLabel, okLabel, textLabel;
  std::vector<Ref<Object>> widgetsToHide;
  VisualStyleSet yesNoStyle, okStyle;

  void InitYesNo(const std::string& text, const std::string& yes, const std::string& no,
                 Callback<bool> onComplete);
  void InitOk(const std::string& text, const std::string& ok, Callback<bool> onComplete);
  void ShowOnNav();          // above the current screen
  void Press(bool success);  // one of its buttons
  void Finish(bool success);
  void OnBackKey() override;

  FIELDS(yesLabel, noLabel, okLabel, textLabel, widgetsToHide, yesNoStyle, okStyle)

 private:
  Callback<bool> onComplete;
  bool canSayNo = false;

  void Init(const VisualStyleSet& style, const std::string& text, Callback<bool> complete);
};
