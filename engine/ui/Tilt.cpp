#include "engine/ui/Tilt.h"

#include "engine/base/Static.h"

namespace engine {
namespace {

Static<std::optional<Vector3>> felt;

}  // namespace

std::optional<Vector3> Tilt::Now() {
  return *felt;
}

void Tilt::Feel(Vector3 pull) {
  *felt = pull;
}

}  // namespace engine
