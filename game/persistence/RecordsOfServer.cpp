#include "game/persistence/RecordCodec.h"

template std::vector<KnownType> KnownTypes<ProtoModels::ServerTypes>();
