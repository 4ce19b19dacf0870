#include "game/sdk/desktop/PublisherPanel.h"

#include "engine/scene/World.h"
#include "engine/ui/BackKey.h"
#include "game/core/QvUtil.h"
#include "game/shell/QvSoundSystem.h"

namespace Orvane::Desktop {

void PublisherPanel::Show(const std::string& itsWhat, const std::string& itsPrice, Answer answer) {
  answer_ = std::move(answer);
  if (what) what->SetText(itsWhat);
  if (price) price->SetText(itsPrice);
  QvUtil::Show(this);
  if (field) {
    field->SetText("");
    field->Enter();
  }
  QvSoundSystem::Play(SFXType::FlyIn);
  Say("opened");
}

void PublisherPanel::Say(const std::string& done) {
  answer_(done, field ? field->text : "");
}

void PublisherPanel::Hear(const std::string& refusal) {
  QvSoundSystem::Play(refusal.empty() ? SFXType::ButtonPress : SFXType::CancelPress);
  if (refusal.empty()) return Leave();
  what->SetText(refusal);
  field->Enter();  // for another try
}

void PublisherPanel::Accept(const std::string& done) {
  QvSoundSystem::Play(SFXType::ButtonPress);
  Say(done);
  Leave();
}

void PublisherPanel::Close() {
  QvSoundSystem::Play(SFXType::CancelPress);
  Leave();
}

void PublisherPanel::Leave() {
  QvUtil::Hide(this);
  Say("closed");
}

void PublisherPanel::OnEnabled() {
  BackKey::KeepFor(*this);
  if (pausesGame) World::TellPaused(true);
}

void PublisherPanel::OnFrame() {
  if (BackKey::WentDownFor(*this)) Close();
}

void PublisherPanel::OnDisabled() {
  if (pausesGame) World::TellPaused(false);
}

}  // namespace Orvane::Desktop
