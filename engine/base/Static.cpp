#include "engine/base/Static.h"

namespace engine {

std::vector<Statics*>& Statics::All() {
  static std::vector<Statics*> all;
  return all;
}

void Statics::Reset() {
  auto& all = All();
  for (std::size_t i = all.size(); i-- > 0;) all[i]->ToFirstState();
}

}  // namespace engine
