// The signs of a level with their pictures and names, and the brush that is made of them. A click on a piece
// makes it the brush. A click on any other sign adds it to the brush, or removes it again.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/PointerEvents.h"
#include "game/match3/editor/LevelEditorSlot.h"
#include "game/match3/editor/UIElementPool.h"
#include "game/match3/levels/LevelSigns.h"

namespace QvMatch3 {

class LevelEditorPalette;

class LevelEditorSign : public Component, public PointerClickHandler, public MouseHandler {
 public:
  Ref<LevelEditorSlot> slot;
  Ref<Label> label;
  Ref<Image> background;
  Color plain, chosen, inBrush;

  void Init(LevelEditorPalette& palette, size_t sign, const LevelSign& shown);
  void ShowState(bool isChosen, bool isInBrush);

  void OnPointerClick(const PointerEvent& event) override;
  void OnRightButton(const PointerEvent&) override;
  void OnWheel(const PointerEvent& event) override;

  FIELDS(slot, label, background, plain, chosen, inBrush)

 private:
  Ref<LevelEditorPalette> palette_;
  size_t sign_ = 0;
};

class LevelEditorPalette : public Component {
 public:
  using Cell = LevelSigns::Cell;

  UIElementPool signPool;
  int32_t columns = 3;
  std::string firstSign;  // the first brush
  Ref<LevelEditorSlot> brushSlot;
  Ref<Label> brushLabel;

  Callback<> onChange;  // of the brush

  void Show(LevelSigns signs);
  const LevelSigns& signs() const { return signs_; }
  const LevelSign& chosen() const { return signs_.all()[chosen_]; }  // last; Shift paints only this sign

  const Cell& brush() const { return brush_; }
  void SetBrush(const Cell& cell);

  void Choose(size_t sign, bool isOverBrush);
  void TakeOff(size_t sign);
  void CountChosen(int steps);
  void Count(size_t sign, int steps);

  FIELDS(signPool, columns, firstSign, brushSlot, brushLabel)

 private:
  LevelSigns signs_;
  size_t chosen_ = 0;
  Cell brush_;
};

}  // namespace QvMatch3
