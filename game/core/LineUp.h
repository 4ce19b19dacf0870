// Places the visible widgets side by side or below each other, centred on their parent:
//
//   LineUp(buttons, Line::Row, 20);
//
// Each widget takes up its own size. Widgets that are switched off take up no room.
#pragma once

#include <vector>

#include "engine/scene/Object.h"
#include "engine/scene/RectTransform.h"
#include "game/Engine.h"

enum class Line { Row, Column };  // left to right, or top to bottom

// gap: the space between two widgets. middle: the offset of the line's middle from the parent's, to the right
// or upward. Returns the line's length.
template <class Widgets>
float LineUp(const Widgets& widgets, Line line, float gap = 0, float middle = 0) {
  const bool isRow = line == Line::Row;
  std::vector<RectTransform*> shown;
  float length = -gap;
  for (auto& widget : widgets) {
    RectTransform* rect = widget ? widget->object().rect() : nullptr;
    if (!rect || !widget->object().activeSelf()) continue;
    shown.push_back(rect);
    length += gap + (isRow ? rect->rect().width : rect->rect().height);
  }
  if (shown.empty()) return 0;

  float end = -length / 2;
  for (RectTransform* rect : shown) {
    const float size = isRow ? rect->rect().width : rect->rect().height;
    const float place = end + size / 2;
    Vector3 at = rect->LocalPosition();
    (isRow ? at.x : at.y) = middle + (isRow ? place : -place);
    rect->SetLocalPosition(at);
    end += size + gap;
  }
  return length;
}
