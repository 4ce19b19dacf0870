#include "game/core/shell/TextDialog.h"

#include "engine/base/Clock.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/core/shell/NavigationManager.h"
#include "game/core/shell/QvSoundSystem.h"
#include "game/sdk/Localization.h"

using QvMatch3::NavigationManager;

void TextDialog::ShowOk(const MessageArguments& arguments, Callback<> complete) {
  messageArguments = arguments;
  QvUtil::ChangeText(textLabel, Orvane::Utils::Localization::GetTranslation(arguments.message));
  onComplete = std::move(complete);
  time = 0;
  if (auto* nav = NavigationManager::instance()) nav->Push(this, true);
  if (arguments.showProgress) {
    animation = MoveBar();
    Steps::AdvanceField(animation);
  } else {
    animation = nullptr;
    QvUtil::Hide(progressContainer.get());
  }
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
  QvUtil::Show(progressContainer.get());
  SetProgress(messageArguments.fromProgress);
  co_await NextFrame{};
  for (float clock = 0; clock < introDuration;) {
    clock += Clock::FrameTime();
    co_await NextFrame{};
  }
  for (float clock = 0; clock < progressBarDuration;) {
    clock += Clock::FrameTime();
    SetProgress(Lerp(messageArguments.fromProgress, messageArguments.toProgress, clock / progressBarDuration));
    co_await NextFrame{};
  }
}

void TextDialog::ButtonCallback_OnClick() {
  if (time <= introDuration) return;
  QvSoundSystem::Play(SFXType::ButtonPress);
  if (auto* nav = NavigationManager::instance()) nav->Pop(true);
  onComplete();
}
