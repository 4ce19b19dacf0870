#include "game/persistence/NoNews.h"

#include "engine/base/Static.h"
#include "game/Engine.h"

namespace {

Static<int> open;  // how many exist, nested

}  // namespace

NoNews::NoNews() {
  ++*open;
}
NoNews::~NoNews() {
  --*open;
}

bool NoNews::IsSaved() {
  return *open > 0;
}
