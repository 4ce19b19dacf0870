#include "game/spare/MessageDialog.h"

#include "game/core/QvUtil.h"
#include "game/shell/NavigationManager.h"

MessageDialog* MessageDialog::instance() {
  return FindScreen<MessageDialog>();
}

void MessageDialog::ShowOk(const std::string& header, const std::string& text, const std::string& ok,
                           Callback<bool> onComplete) {
  QvUtil::ChangeText(headerLabel, header);
  InitOk(text, ok, std::move(onComplete));
  ShowOnNav();
}

void MessageDialog::ShowYesNo(const std::string& header, const std::string& text, const std::string& yes,
                              const std::string& no, Callback<bool> onComplete) {
  QvUtil::ChangeText(headerLabel, header);
  InitYesNo(text, yes, no, std::move(onComplete));
  ShowOnNav();
}
