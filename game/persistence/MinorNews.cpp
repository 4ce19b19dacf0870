#include "game/persistence/MinorNews.h"

#include "engine/base/Static.h"
#include "game/Engine.h"

namespace {

Static<int> open;  // how many exist, nested

}  // namespace

MinorNews::MinorNews() {
  ++*open;
}
MinorNews::~MinorNews() {
  --*open;
}

bool MinorNews::IsSaved() {
  return *open > 0;
}
