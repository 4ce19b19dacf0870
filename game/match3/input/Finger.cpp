#include "game/match3/input/Finger.h"

#include "engine/base/Json.h"

namespace QvMatch3 {

// [number, x, y, framesDown], optionally followed by isDown, the place of the press, and the size of a cell.
void Finger::ReadStored(const Json& stored, FieldReader& reader) {
  const size_t count = stored.is_array() ? stored.size() : 0;
  if (count != 4 && count != 5 && count != 7 && count != 8)
    return reader.Error(
        "expected a finger: [number, x, y, frames], [..., isDown], [..., isDown, pressX, pressY] or "
        "[..., isDown, pressX, pressY, cellSize]");
  ValueTypeOf<int32_t>().Read(&number, stored[0], reader);
  ValueTypeOf<float>().Read(&place.x, stored[1], reader);
  ValueTypeOf<float>().Read(&place.y, stored[2], reader);
  ValueTypeOf<int32_t>().Read(&framesDown, stored[3], reader);
  if (count > 4) ValueTypeOf<bool>().Read(&isDown, stored[4], reader);
  pressPlace = place;
  if (count < 7) return;
  ValueTypeOf<float>().Read(&pressPlace.x, stored[5], reader);
  ValueTypeOf<float>().Read(&pressPlace.y, stored[6], reader);
  if (count > 7) ValueTypeOf<float>().Read(&cellSize, stored[7], reader);
}

void Finger::WriteStored(Json& stored) const {
  stored = {number, place.x, place.y, framesDown};
  const bool isSizeTold = framesDown < 2 && cellSize != 1;
  const bool isPressTold = isSizeTold || (framesDown < 2 && pressPlace != place);
  if (!isDown || isPressTold) stored.push_back(isDown);
  if (!isPressTold) return;
  stored.push_back(pressPlace.x);
  stored.push_back(pressPlace.y);
  if (isSizeTold) stored.push_back(cellSize);
}

}  // namespace QvMatch3
