#include "game/shell/TextDialog.h"

#include "engine/base/Clock.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/sdk/Localization.h"
#include "game/shell/NavigationManager.h"
#include "game/shell/QvSoundSystem.h"

using QvMatch3::NavigationManager;

void TextDialog::ShowOk(const MessageArguments& arguments, Callback<> complete) {
  messageArguments = arguments;
  QvUtil::ChangeText(textLabel, Orvane::Utils::Localization::GetTranslation(arguments.message));
  if (auto* place = textLabel ? textLabel->object().rect() : nullptr) {
    place->SetOffset({place->offset.x, arguments.showProgress ? textHeightAboveProgress : textHeight});
  }
  QvUtil::SetActive(progressContainer, arguments.showProgress);
  onComplete = std::move(complete);
  time = 0;
  if (auto* nav = NavigationManager::instance()) nav->Push(this, true);
  animation = arguments.showProgress ? MoveBar() : Steps();
  Steps::AdvanceField(animation);
  QvSoundSystem::Play(SFXType::FlyIn);
}

void TextDialog::OnFrame() {
  time += Clock::FrameTime();
  Steps::AdvanceField(animation);
}

void TextDialog::SetProgress(float progress) {
  QvUtil::SetFill(progressBar, progress);
  QvUtil::ChangeText(progressTextLabel, QvFormat::FormatPercent(progress) + "%");
}

Steps TextDialog::MoveBar() {
  SetProgress(messageArguments.fromProgress);
  co_await NextFrame{};
  for (float clock = 0; clock < introDuration;) {
    clock += Clock::FrameTime();
    co_await NextFrame{};
  }
  for (float clock = 0; clock < progressBarDuration;) {
    clock += Clock::FrameTime();
    float from = messageArguments.fromProgress, to = messageArguments.toProgress;
    bool moving = clock < progressBarDuration;  // the end is the number itself: 0.7 must not show as 69%
    SetProgress(moving ? Lerp(from, to, clock / progressBarDuration) : to);
    co_await NextFrame{};
  }
}

void TextDialog::ButtonCallback_OnClick() {
  if (time <= introDuration) return;
  QvSoundSystem::Play(SFXType::ButtonPress);
  if (auto* nav = NavigationManager::instance()) nav->Pop(true);
  onComplete();
}
