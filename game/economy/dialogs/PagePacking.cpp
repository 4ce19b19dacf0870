#include "game/economy/dialogs/PagePacking.h"

#include <algorithm>
#include <limits>

PageSpace::FittingResult PageSpace::TryToFit(Vector2 space) {
  const Vector2 direction = spaceInfo.direction;
  const float extent = glm::length(direction * space) + glm::length(direction * spaceInfo.offset);
  if (extent > freeSpace()) return {};
  const float middle = occupiedSpace + extent / 2;
  occupiedSpace += extent;
  return {true, direction * middle};
}

void PageConfig::Fit(PageItemInfo& info, int limit) {
  pageSpace.Init(info.spacingInfo);
  for (int i = 0; i < std::min(info.count, limit); ++i) {
    const PageSpace::FittingResult result = pageSpace.TryToFit(info.space);
    if (!result.succeeded) break;
    info.results.push_back(result);
  }
  pageSpace.occupiedSpace += glm::length(info.spacingInfo.groupOffset * info.spacingInfo.direction);
}

void PageConfig::Pack(std::vector<PageItemInfo>& infos) {
  pageSpace.Clear();
  std::ranges::stable_sort(infos, Sort_Rank);
  for (PageItemInfo& info : infos) Fit(info, std::numeric_limits<int>::max());
}

void LimitTypePageConfig::Pack(std::vector<PageItemInfo>& infos) {
  pageSpace.Clear();
  std::ranges::stable_sort(infos, Sort_Rank);
  const int limits[] = {maxBigElements, maxSmallElements};
  for (size_t i = 0; i < std::min(infos.size(), std::size(limits)); ++i) Fit(infos[i], limits[i]);
}
