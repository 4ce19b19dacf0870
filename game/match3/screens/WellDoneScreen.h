// Says over the current screen that a room or a car is complete. The caller closes it when onComplete is
// called.
#pragma once

#include "engine/ui/Label.h"
#include "game/match3/screens/WellDoneContainer.h"

namespace QvMatch3 {

class WellDoneScreen : public Component {
 public:
  struct InitArguments {
    std::string mainText;
    Callback<> onComplete;
  };

  Ref<WellDoneContainer> container;
  Ref<Label> mainTextLabel;

  void Show(InitArguments initArguments);

  void OnEnabled() override { Init(); }

  FIELDS(container, mainTextLabel)

 private:
  InitArguments initArguments;

  void Init();
  Steps DoAnimation();
};

}  // namespace QvMatch3
