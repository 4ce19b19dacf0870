#include "game/match3/kinds/IntVector2.h"

#include "engine/base/Json.h"

namespace QvMatch3 {

void IntVector2::ReadStored(const Json& stored, FieldReader& reader) {
  bool isPair = stored.is_array() && stored.size() == 2;
  if (!isPair) return reader.Error("expected a pair: [x, y]");
  ValueTypeOf<int32_t>().Read(&x, stored[0], reader);
  ValueTypeOf<int32_t>().Read(&y, stored[1], reader);
}

void IntVector2::WriteStored(Json& stored) const {
  stored = {x, y};
}

}  // namespace QvMatch3
