// Offers the parts that can be bought next, side by side, each with its price in stars.
#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/PictureSet.h"
#include "engine/ui/Image.h"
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
  float padding = 20;       // between two tasks

  void Show(const std::vector<Task>& tasks, Callback<Task> onComplete, Callback<> onCancel);
  void CompleteDialogTask_OnPressed(const Task& task);
  void ButtonCallback_Hide();
  void OnGoBack(QvMatch3::NavigationManager&) override { ButtonCallback_Hide(); }

  HANDLERS(ButtonCallback_Hide)
  FIELDS_WITH(UILayer, tasksPool, padding)

 private:
  Callback<Task> onComplete_;
  Callback<> onCancel_;
  PictureSet pictures_;
};

class CompletionDialogTask : public Component {
 public:
  Ref<Label> headerLabel, priceLabel;
  Ref<Image> picture;

  void Init(const CompletionDialog::Task& shown, bool isAlone, CompletionDialog& owner);
  void ButtonCallback_OnPress() { dialog_->CompleteDialogTask_OnPressed(task_); }
  void OnEnabled() override;

  HANDLERS(ButtonCallback_OnPress)
  FIELDS(headerLabel, priceLabel, picture)

 private:
  CompletionDialog::Task task_;
  bool isAlone_ = false;
  Ref<CompletionDialog> dialog_;
};
