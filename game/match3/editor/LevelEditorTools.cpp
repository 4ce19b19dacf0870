#include "game/match3/editor/LevelEditorTools.h"

#include "engine/scene/Screen.h"
#include "game/core/QvUtil.h"
#include "game/match3/editor/LevelDrawing.h"

namespace QvMatch3 {
namespace {

using Tool = LevelEditorTools::Tool;

constexpr Color green{0.3f, 1, 0.4f, 1};
constexpr IntVector2 largestBuried{3, 6}, largestMonster{4, 4};  // upright; larger ones have no pictures

const char* HintFor(Tool tool) {
  switch (tool) {
    case Tool::Brush:
      return "Left button: paint with the brush, or with Shift only its last sign. Right button: copy a "
             "cell. Wheel: change layers.";
    case Tool::Belt:
      return "Drag along the path of a belt. Click on a part to remove it.";
    case Tool::Portal:
      return "Click on the way in, then on the way out. Click on either end to remove a portal.";
    case Tool::Buried:
      return "Drag a rectangle to bury something there. Click on a buried thing to remove it.";
    case Tool::Monster:
      return "Drag a rectangle for a monster in the brush's colour. Click on a monster to remove it. Wheel: "
             "change how much it eats.";
    case Tool::Move:
      return "Drag the move that a tutorial shows, or click on the cell to tap. Click on a move to remove "
             "it.";
    case Tool::Colors:
      return "Click on a generator, then in its column: its first pieces get the brush's colour. Right "
             "button: remove one.";
  }
  return "";
}

Vector3 PlaceOf(const PointerEvent& event) {
  return Vector3(event.position - Screen::Size() / 2.0f, 0);
}

// Whether a rectangle is small enough, upright or on its side.
bool FitsInto(IntVector2 corner, IntVector2 opposite, IntVector2 largest) {
  const int width = std::abs(corner.x - opposite.x) + 1, height = std::abs(corner.y - opposite.y) + 1;
  return std::min(width, height) <= largest.x && std::max(width, height) <= largest.y;
}

}  // namespace

void LevelEditorTools::OnStarted() {
  editor->palette->onChange = {this, [this] {
                                 if (tool_ == Tool::Brush && markedCell_) ShowBrush(*markedCell_);
                               }};
  Choose(Tool::Brush);
}

void LevelEditorTools::ButtonCallback_Choose(std::string_view tool) {
  for (int i = 0; i <= static_cast<int>(Tool::Colors); ++i) {
    if (engine::ToText(static_cast<Tool>(i)) == tool) Choose(static_cast<Tool>(i));
  }
}

void LevelEditorTools::Choose(Tool tool) {
  tool_ = tool;
  isDrawing_ = false;
  entrance_.reset();
  viz().HideMarker();
  for (const ToolButton& button : buttons)
    QvUtil::SetColor(button.image, button.tool == tool ? chosen : plain);
  QvUtil::ChangeText(hintLabel, HintFor(tool));
  editor->ShowMarks();
}

ItemColor LevelEditorTools::ColorInHand() const {
  const ItemColor color = editor->palette->brush().itemColor;
  return color <= ItemColor::Orange ? color : ItemColor::Red;
}

// Painting.

void LevelEditorTools::Paint(const std::vector<IntVector2>& cells, bool isOneSign) {
  const LevelEditorPalette& palette = *editor->palette;
  editor->Edit([&](LevelDefinition& level) {
    for (IntVector2 cell : cells) {
      if (!level.size.Contains(cell)) continue;
      LevelCell painted = isOneSign ? *level.GetSlot(cell) : palette.brush();
      painted.position = cell;
      if (isOneSign) LaySign(palette.chosen(), painted);
      if (isOneSign && palette.chosen().IsIn(palette.brush()))
        palette.chosen().CountAs(palette.brush(), painted);
      viz().SetSlot(cell, painted);
    }
  });
}

void LevelEditorTools::ShowBrush(IntVector2 cell) {
  markedCell_ = cell;
  viz().markerSlotDefinition = editor->palette->brush();
  viz().markerSlotDefinition.position = cell;
  viz().ShowMarker(viz().markerSlotDefinition);
}

// A stroke.

void LevelEditorTools::OnPointerDown(const PointerEvent& event) {
  const Vector3 place = PlaceOf(event);
  if (tool_ == Tool::Colors) return DrawColor(place, false);
  if (!viz().IsWorldToPositionOnBoard(place)) return;
  first_ = last_ = viz().WorldToBoardPosition(place);
  isDrawing_ = isClick_ = true;
  if (tool_ == Tool::Brush) Paint({first_}, event.isShiftHeld);
}

void LevelEditorTools::OnDrag(const PointerEvent& event) {
  if (!isDrawing_) return;
  const bool isPainting = tool_ == Tool::Brush;
  const Vector3 place = PlaceOf(event);
  const IntVector2 cell =
      isPainting ? viz().WorldToBoardPosition(place) : viz().WorldToBoardPositionClamped(place);
  if (cell == last_) return;
  const std::vector<IntVector2> way = CellsBetween(last_, cell, isPainting);
  if (isPainting) Paint(way, event.isShiftHeld);
  if (tool_ == Tool::Belt) {
    editor->Edit([&](LevelDefinition& level) {
      for (IntVector2 from = last_; IntVector2 next : way) DrawBelt(level, std::exchange(from, next), next);
    });
  }
  last_ = cell;
  isClick_ = false;
  if (!isPainting && tool_ != Tool::Belt) editor->ShowMarks({{first_, last_, green, ""}});
}

void LevelEditorTools::OnPointerUp(const PointerEvent& event) {
  if (!std::exchange(isDrawing_, false)) return;
  if (!event.taken) Finish(last_);
  if (!entrance_) editor->ShowMarks();
}

void LevelEditorTools::Finish(IntVector2 last) {
  const IntVector2 first = first_;
  const IntVector2 way = last - first;
  switch (tool_) {
    case Tool::Brush:
    case Tool::Colors:
      return;
    case Tool::Belt:
      if (isClick_) editor->Edit([&](LevelDefinition& level) { EraseBelt(level, first); });
      return;
    case Tool::Portal:
      return FinishPortal(last);
    case Tool::Buried:
      if (!FitsInto(first, last, largestBuried)) return editor->Say("Buried things can't be that large.");
      editor->Edit([&](LevelDefinition& level) { DrawBuried(level, first, last); });
      return;
    case Tool::Monster:
      if (!FitsInto(first, last, largestMonster)) return editor->Say("Monsters can't be that large.");
      editor->Edit([&](LevelDefinition& level) { DrawMonster(level, first, last, ColorInHand()); });
      return;
    case Tool::Move:
      if (std::abs(way.x) + std::abs(way.y) > 1)
        return editor->Say("A move can only go to a neighbouring cell.");
      editor->Edit([&](LevelDefinition& level) { DrawTaughtMove(level, first, last); });
      return;
  }
}

void LevelEditorTools::FinishPortal(IntVector2 cell) {
  if (!entrance_) {
    bool wasThere = false;
    const bool isOpen = editor->Edit([&](LevelDefinition& level) { wasThere = ErasePortal(level, cell); });
    if (!isOpen || wasThere) return;
    entrance_ = cell;
    return editor->ShowMarks({{cell, cell, green, "in"}});
  }
  const IntVector2 entrance = *std::exchange(entrance_, {});
  if (entrance != cell) editor->Edit([&](LevelDefinition& level) { DrawPortal(level, entrance, cell); });
}

// A generator without colours of its own gets its first one by a click on its cell.
void LevelEditorTools::DrawColor(Vector3 place, bool isErasing) {
  const auto hit = viz().GetGeneratorSetupHit(place);
  const IntVector2 cell = viz().WorldToBoardPosition(place);
  const LevelCell* slot = viz().level().GetSlot(cell);
  const bool isGenerator = slot && slot->generatorSettings.isGeneratorOn;
  if (!hit.isHit && !isGenerator) return;
  editor->Edit([&](LevelDefinition& level) {
    auto& setups = level.generatorSetups;
    if (!hit.isHit) {
      auto own = std::ranges::find(setups, cell, &GeneratorSetup::position);
      if (own == setups.end() && !isErasing) setups.push_back({cell, {{ColorInHand()}}});
      if (own != setups.end() && isErasing) setups.erase(own);
      return;
    }
    GeneratorSetup& setup = setups[static_cast<size_t>(hit.generatorSetupIndex)];
    const auto row = static_cast<size_t>(hit.generatorSetupChipIndex);
    if (!isErasing) return DrawGeneratorChip(setup, row, ColorInHand());
    if (row < setup.chips.size()) setup.chips.erase(setup.chips.begin() + hit.generatorSetupChipIndex);
    if (setup.chips.empty()) setups.erase(setups.begin() + hit.generatorSetupIndex);
  });
}

// Other mouse input.

void LevelEditorTools::OnMouseOver(const PointerEvent& event) {
  const Vector3 place = PlaceOf(event);
  if (tool_ != Tool::Brush || !viz().IsWorldToPositionOnBoard(place)) return OnMouseLeft(event);
  const IntVector2 cell = viz().WorldToBoardPosition(place);
  if (markedCell_ != cell) ShowBrush(cell);
}

void LevelEditorTools::OnMouseLeft(const PointerEvent&) {
  markedCell_.reset();
  viz().HideMarker();
}

void LevelEditorTools::OnRightButton(const PointerEvent& event) {
  const Vector3 place = PlaceOf(event);
  if (tool_ == Tool::Colors) return DrawColor(place, true);
  if (!viz().IsWorldToPositionOnBoard(place)) return;
  if (tool_ != Tool::Brush) Choose(Tool::Brush);
  editor->palette->SetBrush(*viz().level().GetSlot(viz().WorldToBoardPosition(place)));
}

void LevelEditorTools::OnWheel(const PointerEvent& event) {
  if (tool_ != Tool::Monster) return editor->palette->CountChosen(event.wheel);
  constexpr int mostHungry = 999;
  const IntVector2 cell = viz().WorldToBoardPosition(PlaceOf(event));
  editor->Edit([&](LevelDefinition& level) {
    for (auto& monster : level.monsterElements.elements) {
      if (monster.ContainsPosition(cell))
        monster.numberToCollect = std::clamp(monster.numberToCollect + event.wheel, 1, mostHungry);
    }
  });
}

}  // namespace QvMatch3
