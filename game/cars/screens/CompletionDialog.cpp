#include "game/cars/screens/CompletionDialog.h"

#include "engine/scene/Animator.h"
#include "game/core/LineUp.h"
#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/shell/QvSoundSystem.h"

void CompletionDialog::Show(const std::vector<Task>& tasks, Callback<Task> onComplete, Callback<> onCancel) {
  onComplete_ = std::move(onComplete);
  onCancel_ = std::move(onCancel);
  tasksPool.Clear();
  std::vector<CompletionDialogTask*> row;
  for (const Task& task : tasks) {
    row.push_back(tasksPool.Next<CompletionDialogTask>(true));
    row.back()->Init(task, tasks.size() == 1, *this);
  }
  tasksPool.HideNotUsed();
  LineUp(row, Line::Row, padding);
  PictureSet shown;  // loaded before the row is seen; replaces the last row's
  shown.Add(object());
  pictures_ = std::move(shown);
  OpenModal(this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

void CompletionDialog::CompleteDialogTask_OnPressed(const Task& task) {
  QvSoundSystem::Play(SFXType::ButtonPress);
  CloseScreen(this);
  onComplete_(task);
}

void CompletionDialog::ButtonCallback_Hide() {
  QvSoundSystem::Play(backSound);
  CloseScreen(this);
  onCancel_();
}

void CompletionDialogTask::Init(const CompletionDialog::Task& shown, bool isAlone, CompletionDialog& owner) {
  task_ = shown;
  isAlone_ = isAlone;
  dialog_ = &owner;
  QvUtil::ChangeText(headerLabel, Orvane::Utils::Localization::GetTranslation(shown.name));
  QvUtil::ChangeText(priceLabel, shown.price);
  Sprite* sprite = shown.part ? shown.part->picture() : nullptr;
  QvUtil::SetSprite(picture, sprite);
  QvUtil::SetActive(picture.get(), sprite);
}

void CompletionDialogTask::OnEnabled() {
  object().Get<Animator>()->Play(isAlone_ ? "Alone" : "InRow");
}
