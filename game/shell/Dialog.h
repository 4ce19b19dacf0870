// A message with one button, or with yes and no.
#pragma once

#include "game/shell/QuestionDialog.h"

class Dialog : public QuestionDialog {
 public:
  static Dialog* instance();

  void Show(const std::string& text, const std::string& yes, const std::string& no,
            Callback<bool> onComplete);
  void Show(const std::string& text, const std::string& ok, Callback<bool> onComplete);

  void ButtonCallback_OnYes() { Press(true); }  // also called by a single button
  void ButtonCallback_OnNo() { Press(false); }

  HANDLERS(ButtonCallback_OnYes, ButtonCallback_OnNo)
};
