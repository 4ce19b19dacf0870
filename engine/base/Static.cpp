#include "engine/base/Static.h"

namespace engine {

std::vector<Statics*>& Statics::All() {
  static std::vector<Statics*> all;
  return all;
}

std::vector<void (*)()>& Statics::Ends(Stage stage) {
  static std::vector<void (*)()> ends[2];
  return ends[stage];
}

void Statics::BeforeReset(Stage stage, void (*end)()) {
  Ends(stage).push_back(end);
}

void Statics::Reset() {
  ResetEach(&Statics::ToFirstState);
}

void Statics::NextProgram() {
  ResetEach(&Statics::ToNextProgram);
}

void Statics::ResetEach(void (Statics::*reset)()) {
  for (Stage stage : {Objects, Assets}) {
    for (auto end : Ends(stage)) end();
  }
  auto& all = All();
  for (std::size_t i = all.size(); i-- > 0;) (all[i]->*reset)();
}

}  // namespace engine
