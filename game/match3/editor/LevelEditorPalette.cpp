#include "game/match3/editor/LevelEditorPalette.h"

#include "game/core/QvUtil.h"
#include "game/match3/editor/LevelDrawing.h"

namespace QvMatch3 {

void LevelEditorSign::Init(LevelEditorPalette& palette, size_t sign, const LevelSign& shown) {
  palette_ = &palette;
  sign_ = sign;
  LevelCell cell{.slotType = SlotType::PlayingSpace,
                 .chipType = ChipType::Unknown};  // only what the sign says
  if (IsPiece(shown)) cell = {};
  shown.LayOver(cell);
  slot->Init({}, cell);
  QvUtil::ChangeText(label, Concat(shown.text, "  ", shown.name));
}

void LevelEditorSign::ShowState(bool isChosen, bool isInBrush) {
  QvUtil::SetColor(background, isChosen ? chosen : isInBrush ? inBrush : plain);
}

void LevelEditorSign::OnPointerClick(const PointerEvent& event) {
  palette_->Choose(sign_, event.isShiftHeld);
}
void LevelEditorSign::OnRightButton(const PointerEvent&) {
  palette_->TakeOff(sign_);
}
void LevelEditorSign::OnWheel(const PointerEvent& event) {
  palette_->Count(sign_, event.wheel);
}

void LevelEditorPalette::Show(LevelSigns signs) {
  const bool isFirst = signs_.all().empty();
  signs_ = std::move(signs);
  chosen_ = std::min(chosen_, signs_.all().size() - 1);
  signPool.Init();
  signPool.Clear(false);
  const Vector2 size(signPool.templateWidth(), signPool.templateHeight());
  for (size_t i = 0; i < signs_.all().size(); ++i) {
    auto* sign = signPool.Next<LevelEditorSign>(true);
    sign->Init(*this, i, signs_.all()[i]);
    const auto place = static_cast<int>(i);
    sign->object().rect()->SetOffset(size * Vector2(place % columns, -(place / columns)));
  }
  signPool.HideNotActive();
  auto first = std::ranges::find(signs_.all(), firstSign, &LevelSign::text);
  if (!isFirst || first == signs_.all().end()) return SetBrush(brush_);
  Choose(static_cast<size_t>(first - signs_.all().begin()), false);
}

void LevelEditorPalette::SetBrush(const Cell& cell) {
  brush_ = cell;
  brushSlot->Init({}, brush_);
  LevelSigns drawn = signs_;  // a copy, since Draw adds signs for cells that have none
  QvUtil::ChangeText(brushLabel, drawn.Draw(brush_));
  for (size_t i = 0; i < signPool.usedObjects.size(); ++i)
    signPool.usedObjects[i]->Get<LevelEditorSign>()->ShowState(i == chosen_, signs_.all()[i].IsIn(brush_));
  onChange();
}

void LevelEditorPalette::Choose(size_t sign, bool isOverBrush) {
  const LevelSign& taken = signs_.all()[sign];
  const bool isPiece = IsPiece(taken);
  chosen_ = sign;
  if (!isPiece && taken.IsIn(brush_)) return TakeOff(sign);
  Cell cell = isPiece && !isOverBrush ? Cell() : brush_;
  LaySign(taken, cell);
  SetBrush(cell);
}

void LevelEditorPalette::TakeOff(size_t sign) {
  Cell cell = brush_;
  signs_.all()[sign].TakeFrom(cell);
  SetBrush(cell);
}

void LevelEditorPalette::CountChosen(int steps) {
  Count(chosen_, steps);
}

void LevelEditorPalette::Count(size_t sign, int steps) {
  chosen_ = sign;
  Cell cell = brush_;
  signs_.all()[sign].Count(cell, steps);
  SetBrush(cell);
}

}  // namespace QvMatch3
