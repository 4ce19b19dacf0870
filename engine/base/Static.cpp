#include "engine/base/Static.h"

namespace engine {

std::vector<Statics*>& Statics::All() {
  static std::vector<Statics*> all;
  return all;
}

std::vector<void (*)()>& Statics::Ends() {
  static std::vector<void (*)()> ends;
  return ends;
}

void Statics::BeforeReset(void (*end)()) { Ends().push_back(end); }

void Statics::Reset() {
  for (auto end : Ends()) end();
  auto& all = All();
  for (std::size_t i = all.size(); i-- > 0;) all[i]->ToFirstState();
}

}  // namespace engine
