// Lets the player cut the celebration of a win short.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"

namespace QvMatch3 {

class GameTapToContinueContainer : public Component {
 public:
  void Show(Callback<> tapped) {
    onTapped_ = std::move(tapped);
    object().SetActive(true);
  }
  void Hide() { object().SetActive(false); }

  void ButtonCallback_OnTap() { onTapped_(); }  // each time, until it is hidden

  HANDLERS(ButtonCallback_OnTap)
  FIELDS()

 private:
  Callback<> onTapped_;
};

}  // namespace QvMatch3
