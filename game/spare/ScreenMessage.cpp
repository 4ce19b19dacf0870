#include "game/spare/ScreenMessage.h"

#include "game/core/QvUtil.h"

void ScreenMessage::Init(ScreenMessagePanel* shownIn, const std::string& line) {
  panel = shownIn;
  QvUtil::ChangeText(text, line);
}

void ScreenMessage::Play() {
  if (animator) animator->Fire("Play");
}

void ScreenMessage::OnAnimationEnd() {
  if (panel) panel->OnAnimationEnd();
}

void ScreenMessagePanel::Play(const std::string& text) {
  if (!message) return;
  QvUtil::Show(this);
  message->Init(this, text);
  message->Play();
}

void ScreenMessagePanel::OnAnimationEnd() {
  QvUtil::Hide(this);
}
