// Lets the player aim a chosen powerup. Everything but the board is darkened, and the next touch is the
// target. A touch beside the board, or where a hammer would do nothing, cancels.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Label.h"
#include "game/core/InputHandler.h"
#include "game/economy/PriceTables.h"
#include "game/match3/rendering/BoardView.h"
#include "game/match3/screens/PowerupsPanel.h"

namespace QvMatch3 {

class PowerupPlacementHandler : public Component {
 public:
  struct PowerupDefinition {
    PowerupType powerupType = PowerupType::Hammer;
    Ref<RectTransform> container;  // its look here

    FIELDS(powerupType, container)
  };

  struct PlacementCompleteArguments;
  struct InitArguments {
    const PowerupsDB::PowerupDefinition* powerup = nullptr;
    Ref<BoardView> board;
    Callback<const PlacementCompleteArguments&> onComplete;
  };
  struct PlacementCompleteArguments {
    InitArguments initArguments;
    bool isSuccess = false;
    Slot* targetSlot = nullptr;

    bool isCancel() const { return !isSuccess; }
  };

  Ref<InputHandler> inputHandler;
  Ref<PowerupsPanel> powerupsPanel;
  std::vector<Ref<RectTransform>> widgetsToHide;
  std::vector<PowerupDefinition> powerups;
  Ref<Label> descriptionLabel;

  void Show(const InitArguments& arguments);
  void Hide();
  void Cancel();
  bool isActive() const { return isActive_; }

  void OnFrame() override;

  FIELDS(inputHandler, powerupsPanel, widgetsToHide, powerups, descriptionLabel)

 private:
  InitArguments initArguments_;
  bool isActive_ = false;

  const PowerupDefinition* GetDefinition(PowerupType type) const;
  void OnPress(const InputHandler::PointerData& pointer);
  void OnComplete(const PlacementCompleteArguments& arguments);
};

}  // namespace QvMatch3
