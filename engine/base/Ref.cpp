#include "engine/base/Ref.h"

namespace engine {
namespace {

std::vector<uint32_t>& FreePlaces() {
  static std::vector<uint32_t> places;
  return places;
}

}  // namespace

std::vector<uint32_t> Referable::generations;

Referable::Referable() {
  auto& places = FreePlaces();
  if (places.empty()) {
    place_ = static_cast<uint32_t>(generations.size());
    generations.push_back(1);
  } else {
    place_ = places.back();
    places.pop_back();
  }
  generation_ = generations[place_];
}

Referable::~Referable() {
  EndReferences();
  FreePlaces().push_back(place_);
}

void Referable::EndReferences() {
  if (Alive()) ++generations[place_];
}

}  // namespace engine
