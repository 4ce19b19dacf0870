// Places things one behind the other along a direction: the columns of the shop, and the lines of an offer.
//
// Places are measured from where the row begins, to the middle of each thing's share of it.
#pragma once

#include <vector>

#include "engine/scene/RectTransform.h"
#include "game/Engine.h"

struct PageSpace {
  struct SpacingInfo {
    Vector2 size{0};         // that is there; without an end in the direction, everything fits
    Vector2 offset{0};       // behind each thing
    Vector2 groupOffset{0};  // behind all things of a kind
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

// So many things of one size.
struct PageItemInfo {
  Vector2 space{0};
  int count = 0;                                  // that are wanted
  std::vector<PageSpace::FittingResult> results;  // of those that found a place
  int rank = 0;                                   // lower ones come first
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

// For two kinds, with a limit for each.
class LimitTypePageConfig : public PageConfig {
 public:
  int maxBigElements = 0, maxSmallElements = 0;

  void Pack(std::vector<PageItemInfo>& infos) override;

  FIELDS(maxBigElements, maxSmallElements)
};
