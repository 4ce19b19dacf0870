#include "game/persistence/RecordCodec.h"

template std::vector<RecordType> RecordTypesOf<ProtoModels::ServerTypes>();
