// Mouse input on the board. The left button draws with the chosen tool. The right button makes a cell the
// brush. The wheel changes the layers of the sign that was chosen last.
#pragma once

#include "game/match3/editor/LevelEditor.h"

namespace QvMatch3 {

class LevelEditorTools : public Component,
                         public PointerDownHandler,
                         public PointerUpHandler,
                         public DragHandler,
                         public MouseHandler {
 public:
  enum class Tool { Brush, Belt, Portal, Buried, Monster, Move, Colors };

  struct ToolButton {
    Tool tool = Tool::Brush;
    Ref<Image> image;

    FIELDS(tool, image)
  };

  Ref<LevelEditor> editor;
  std::vector<ToolButton> buttons;
  Color plain, chosen;
  Ref<Label> hintLabel;  // how the tool is used

  void Choose(Tool tool);
  void ButtonCallback_Choose(std::string_view tool);
  Tool tool() const { return tool_; }

  void OnStarted() override;
  void OnDisabled() override { isDrawing_ = false; }
  void OnPointerDown(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnMouseOver(const PointerEvent& event) override;
  void OnMouseLeft(const PointerEvent&) override;
  void OnRightButton(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

  HANDLERS(ButtonCallback_Choose)
  FIELDS(editor, buttons, plain, chosen, hintLabel)

 private:
  Tool tool_ = Tool::Brush;
  bool isDrawing_ = false;
  bool isClick_ = false;                  // the stroke has not left its first cell (a belt may return to it)
  IntVector2 first_, last_;               // cells of the stroke
  std::optional<IntVector2> markedCell_;  // under the mouse, where the brush is shown
  std::optional<IntVector2> entrance_;    // of a portal that has no exit yet

  LevelEditorVisualizer& viz() const { return *editor->visualizer; }
  ItemColor ColorInHand() const;
  void Paint(const std::vector<IntVector2>& cells, bool isOneSign);
  void ShowBrush(IntVector2 cell);
  void Finish(IntVector2 last);
  void FinishPortal(IntVector2 cell);
  void DrawColor(Vector3 place, bool isErasing);
};

}  // namespace QvMatch3
