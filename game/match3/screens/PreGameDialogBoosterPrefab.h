// A booster that can be taken along: how many the player owns, and whether one is chosen.
#pragma once

#include "engine/scene/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/VisualStyleSet.h"
#include "game/match3/stages/BoosterConfig.h"

namespace QvMatch3 {

class PreGameDialog;

class PreGameDialogBoosterPrefab : public Component {
 public:
  struct VisualConfig {
    Ref<Image> image;
    Ref<Label> label;                         // "x3"
    std::vector<Ref<Transform>> hideAtStart;  // all that a style may show
    VisualStyleSet ownedStyle, notOwnedStyle;

    void Show(ChipType chipType, int64_t owned) const;

    FIELDS(image, label, hideAtStart, ownedStyle, notOwnedStyle)
  };

  // A look of its own for one type of booster.
  struct NamedSprite {
    VisualConfig visualConfig;
    BoosterType type = BoosterType::BombBooster;
    ChipType chipTypeUsedForRepresentation = ChipType::Bomb;

    FIELDS(visualConfig, type, chipTypeUsedForRepresentation)
  };

  VisualConfig genericVisualConfig;  // for all other types
  std::vector<NamedSprite> namedSprites;
  // The pictures of all looks, if there are several, and everything that belongs to them.
  std::vector<Ref<Transform>> widgetsToHide;
  VisualStyleSet activeStyle;  // applied over its look while it is chosen
  Ref<Object> arrowAnimation;  // points at an owned booster if the stage was tried before
  Ref<Animator> animator;      // with a state "Chosen"

  void Init(const BoosterConfig& config, PreGameDialog& dialog);  // it stays chosen if it was
  const BoosterConfig& GetBooster() const { return config; }
  bool IsActive() const { return active; }  // chosen to be taken along
  int64_t ownedCount() const;

  void Choose(bool isChosen);
  void ButtonCallback_OnClick();

  HANDLERS(ButtonCallback_OnClick)
  FIELDS(genericVisualConfig, namedSprites, widgetsToHide, activeStyle, arrowAnimation, animator)

 private:
  Ref<PreGameDialog> screen;
  BoosterConfig config;
  bool active = false;

  void Refresh();
};

}  // namespace QvMatch3
