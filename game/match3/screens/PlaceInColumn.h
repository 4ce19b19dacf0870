// How the panels around a board line up what their pools hand out: below each other, the first on top, about
// the middle of the pool's parent. (In content that parent lies on its side, and so they stand in a row.)
#pragma once

#include "game/core/ComponentPool.h"

namespace QvMatch3 {

// room: as long as they may be together; where that is too short, the parent is drawn smaller. None: no
// limit.
template <class T>
void PlaceInColumn(const std::vector<T*>& widgets, const ComponentPool& pool,
                   const RectTransform* room = nullptr) {
  const float height = pool.templateSizeDelta().y, count = static_cast<float>(widgets.size());
  for (size_t i = 0; i < widgets.size(); ++i) {
    const float place = height * (count * 0.5f - 0.5f) - height * static_cast<float>(i);
    widgets[i]->transform().SetLocalPosition({0, place, 0});
  }
  if (room && pool.parent && count > 0)
    pool.parent->SetLocalScale(Vector3(std::min(1.0f, room->rect().width / (height * count))));
}

}  // namespace QvMatch3
