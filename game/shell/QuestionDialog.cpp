#include "game/shell/QuestionDialog.h"

#include "game/core/QvUtil.h"
#include "game/shell/QvSoundSystem.h"

void QuestionDialog::Init(const VisualStyleSet& style, const std::string& text, Callback<bool> complete) {
  QvUtil::Hide(widgetsToHide);
  style.Apply();
  QvUtil::ChangeText(textLabel, text);
  onComplete = std::move(complete);
}

void QuestionDialog::InitYesNo(const std::string& text, const std::string& yes, const std::string& no,
                               Callback<bool> complete) {
  Init(yesNoStyle, text, std::move(complete));
  canSayNo = true;
  QvUtil::ChangeText(yesLabel, yes);
  QvUtil::ChangeText(noLabel, no);
}

void QuestionDialog::InitOk(const std::string& text, const std::string& ok, Callback<bool> complete) {
  Init(okStyle, text, std::move(complete));
  canSayNo = false;
  QvUtil::ChangeText(okLabel, ok);
}

void QuestionDialog::ShowOnNav() {
  OpenModal(this);
}

void QuestionDialog::Press(bool success) {
  QvSoundSystem::Play(success ? SFXType::ButtonPress : SFXType::CancelPress);
  Finish(success);
}

void QuestionDialog::Finish(bool success) {
  if (onComplete) return onComplete(success);
  CloseScreen(this);
}

void QuestionDialog::OnBackKey() {
  Finish(!canSayNo);
  QvSoundSystem::Play(SFXType::CancelPress);
}
