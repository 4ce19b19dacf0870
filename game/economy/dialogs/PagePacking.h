// Places items one after another along a direction: the columns of the shop, and the lines of an offer.
//
// Positions are measured from the start of the row to the middle of each item's share of it.
#pragma once

#include <vector>

#include "engine/scene/RectTransform.h"
#include "game/Engine.h"

struct PageSpace {
  struct SpacingInfo {
    Vector2 size{0};         // available space; if infinite along the direction, everything fits
    Vector2 offset{0};       // added after each item
    Vector2 groupOffset{0};  // added after all items of one kind
    Vector2 direction{1, 0};

    float totalSize() const { return glm::length(size * direction); }
  };

  struct FittingResult {
    bool succeeded = false;
    Vector2 position{0};
  };

  float occupiedSpace = 0;
  SpacingInfo spaceInfo;

  float freeSpace() const { return spaceInfo.totalSize() - occupiedSpace; }
  void Clear() { occupiedSpace = 0; }
  void Init(const SpacingInfo& info) { spaceInfo = info; }
  FittingResult TryToFit(Vector2 space);
};

inline Vector2 SizeOf(const RectTransform& rect) {
  return {rect.rect().width, rect.rect().height};
}

// A number of items of the same size.
struct PageItemInfo {
  Vector2 space{0};
  int count = 0;                                  // requested
  std::vector<PageSpace::FittingResult> results;  // of the items that fitted
  int rank = 0;                                   // lower ranks are placed first
  PageSpace::SpacingInfo spacingInfo;
};

class PageConfig {
 public:
  PageSpace pageSpace;

  virtual ~PageConfig() = default;
  virtual void Pack(std::vector<PageItemInfo>& infos);

  static bool Sort_Rank(const PageItemInfo& a, const PageItemInfo& b) { return a.rank < b.rank; }

 protected:
  void Fit(PageItemInfo& info, int limit);
};

// For two kinds of items, each with a maximum number.
class LimitTypePageConfig : public PageConfig {
 public:
  int maxBigElements = 0, maxSmallElements = 0;

  void Pack(std::vector<PageItemInfo>& infos) override;

  FIELDS(maxBigElements, maxSmallElements)
};
