#include "game/shell/Dialog.h"

#include "game/shell/NavigationManager.h"

Dialog* Dialog::instance() {
  return FindScreen<Dialog>();
}

void Dialog::Show(const std::string& text, const std::string& yes, const std::string& no,
                  Callback<bool> onComplete) {
  InitYesNo(text, yes, no, std::move(onComplete));
  ShowOnNav();
}

void Dialog::Show(const std::string& text, const std::string& ok, Callback<bool> onComplete) {
  InitOk(text, ok, std::move(onComplete));
  ShowOnNav();
}
