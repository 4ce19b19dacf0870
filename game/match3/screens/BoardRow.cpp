#include "game/match3/screens/BoardRow.h"

#include <cmath>

namespace QvMatch3 {

void BoardRow::MoveTo(float place) {
  place_ = place;
  parent_->SetPosition({-place * screenWidth_, 0, parent_->Position().z});
  for (size_t i = 0; i < boards.size(); ++i) {
    const bool isSeen = std::abs(static_cast<float>(i) - place) < 1;
    if (boards[i]) boards[i]->object().SetActive(isSeen);
  }
}

void BoardRow::Fit(Transform& parent, const RectTransform& playArea, float screenWidth, StageState& state) {
  parent_ = &parent;
  screenWidth_ = screenWidth;
  parent.SetPosition({0, 0, parent.Position().z});
  const auto corners = playArea.WorldCorners();
  const Vector3 size = corners[2] - corners[0];
  for (size_t i = 0; i < boards.size(); ++i) {
    const float offset = screenWidth * static_cast<float>(i);
    state.gameProgressList[i].offset = {offset, 0, 0};
    if (boards[i]) boards[i]->view->FitInto({corners[0].x + offset, corners[0].y, size.x, size.y});
  }
  MoveTo(place_);
}

}  // namespace QvMatch3
