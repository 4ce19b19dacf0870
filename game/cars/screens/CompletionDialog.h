// What can be done on the car next, side by side, each for its stars.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Label.h"
#include "game/cars/model/CarModelPart.h"
#include "game/core/ComponentPool.h"
#include "game/shell/UILayer.h"

class CompletionDialog : public UILayer {
 public:
  struct Task {
    std::string name;  // a key of the texts
    int price = 0;     // in stars
    Ref<CarModelPart> part;
  };

  ComponentPool tasksPool;  // of CompletionDialogTask
  float padding = 20;       // between two

  void Show(const std::vector<Task>& tasks, Callback<Task> onComplete, Callback<> onCancel);
  void CompleteDialogTask_OnPressed(const Task& task);
  void ButtonCallback_Hide();
  void OnGoBack(QvMatch3::NavigationManager&) override { ButtonCallback_Hide(); }

  HANDLERS(ButtonCallback_Hide)
  FIELDS_WITH(UILayer, tasksPool, padding)

 private:
  Callback<Task> onComplete_;
  Callback<> onCancel_;
};

class CompletionDialogTask : public Component {
 public:
  Ref<Label> headerLabel, priceLabel;

  void Init(const CompletionDialog::Task& shown, CompletionDialog& owner);
  void ButtonCallback_OnPress() { dialog_->CompleteDialogTask_OnPressed(task_); }

  HANDLERS(ButtonCallback_OnPress)
  FIELDS(headerLabel, priceLabel)

 private:
  CompletionDialog::Task task_;
  Ref<CompletionDialog> dialog_;
};
