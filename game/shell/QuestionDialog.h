// Base of dialogs with one button, or with yes and no.
//
// The callback that receives the answer must also close the dialog. Without a callback, any button closes it.
// The back key means no, or OK if there is only one button.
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
  void Press(bool success);  // called by its buttons
  void Finish(bool success);
  void OnBackKey() override;

  FIELDS(yesLabel, noLabel, okLabel, textLabel, widgetsToHide, yesNoStyle, okStyle)

 private:
  Callback<bool> onComplete;
  bool canSayNo = false;

  void Init(const VisualStyleSet& style, const std::string& text, Callback<bool> complete);
};
