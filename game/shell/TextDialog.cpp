#include "game/shell/TextDialog.h"

#include "engine/base/Clock.h"
#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/shell/NavigationManager.h"
#include "game/shell/QvSoundSystem.h"

void TextDialog::ShowOk(const MessageArguments& arguments, Callback<> complete) {
  messageArguments = arguments;
  QvUtil::ChangeText(textLabel, Orvane::Utils::Localization::GetTranslation(arguments.message));
  if (auto* place = textLabel ? textLabel->object().rect() : nullptr) {
    place->SetOffset({place->offset.x, arguments.showProgress ? textHeightAboveProgress : textHeight});
  }
  ShowSpeaker();
  ShowPictures();
  QvUtil::SetActive(progressContainer, arguments.showProgress);
  onComplete = std::move(complete);
  time = 0;
  OpenModal(this);
  animation.Start(arguments.showProgress ? MoveBar() : Steps());
  QvSoundSystem::Play(SFXType::FlyIn);
  if (arguments.mood != Mood::None) Run(Speak());
}

void TextDialog::ShowSpeaker() {
  const Mood mood = messageArguments.mood;
  QvUtil::SetActive(speaker, mood != Mood::None);
  if (mood != Mood::None) QvUtil::SetSprite(speaker, mood == Mood::Glad ? gladFace : tellingFace);
}

void TextDialog::ShowPictures() {
  const std::vector<std::string>& shown = messageArguments.pictures;
  QvUtil::SetActive(pictureContainer, !shown.empty());
  for (size_t i = 0; i < pictures.size(); ++i) {
    QvUtil::SetActive(pictures[i], i < shown.size());
    if (i < shown.size()) QvUtil::SetSprite(pictures[i], LoadAsset<Sprite>(shown[i]));
  }
  if (!panel) return;
  if (height_ == 0) height_ = panel->size.y;
  const float raised = messageArguments.showProgress ? textHeightAboveProgress - textHeight : 0;
  panel->SetSize({panel->size.x, shown.empty() ? height_ : height_ + pictureHeight + raised});
}

void TextDialog::OnFrame() {
  time += Clock::FrameTime();
}

void TextDialog::SetProgress(float progress) {
  QvUtil::SetFill(progressBar, progress);
  QvUtil::ChangeText(progressTextLabel, QvFormat::FormatPercent(progress) + "%");
}

Steps TextDialog::Speak() {
  co_await Seconds{timeToSpeak};
  QvSoundSystem::Play(SFXType::CharacterSpeak);
}

Steps TextDialog::MoveBar() {
  SetProgress(messageArguments.fromProgress);
  co_await Seconds{introDuration};
  for (float moving = 0; moving < progressBarDuration; moving += co_await NextFrame{}) {
    SetProgress(
        Lerp(messageArguments.fromProgress, messageArguments.toProgress, moving / progressBarDuration));
  }
  SetProgress(messageArguments.toProgress);  // the exact value: 0.7 must not show as 69%
}

void TextDialog::ButtonCallback_OnClick() {
  if (time <= introDuration) return;
  QvSoundSystem::Play(SFXType::ButtonPress);
  CloseScreen(this);
  onComplete();
}
