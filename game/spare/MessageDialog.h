// A message with a header line.
#pragma once

#include "game/shell/QuestionDialog.h"

class MessageDialog : public QuestionDialog {
 public:
  Ref<Label> headerLabel;

  static MessageDialog* instance();

  void ShowOk(const std::string& header, const std::string& text, const std::string& ok,
              Callback<bool> onComplete);
  void ShowYesNo(const std::string& header, const std::string& text, const std::string& yes,
                 const std::string& no, Callback<bool> onComplete);

  void Callback_OnOk() { Press(true); }
  void Callback_OnYes() { Press(true); }
  void Callback_OnNo() { Press(false); }

  HANDLERS(Callback_OnOk, Callback_OnYes, Callback_OnNo)
  FIELDS_WITH(QuestionDialog, headerLabel)
};
