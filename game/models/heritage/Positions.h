// Named places of an application with data to show there, and a list of promotions.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct Position final {
  struct PositionDataValue final {
    Text name = "";
    Text value = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name), (2, value))
  };

  struct positionData final {
    Text name = "";
    Nested<PositionDataValue> value;
    Text type = "";
    Text index = "";
    Text group = "";
    Text platform = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name), (2, value), (3, type), (4, index), (5, group), (6, platform))
  };

  Text position_id = "";
  List<positionData> data = Empty;
  Text app = "";
  Text name = "";
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, position_id), (2, data), (3, app), (4, name))
};

struct Positions final {
  int64_t serverTimeTimestamp = 0;
  List<Position> position = Empty;
  Text pid = "";
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, serverTimeTimestamp), (2, position), (3, pid))
};

struct Promotions final {
  // Has no fields: only the number of promotions matters.
  struct Promotion final {
    FIELD_NUMBERS()
  };

  List<Promotion> promotions;

  FIELD_NUMBERS((1, promotions))
};

}  // namespace ProtoModels
