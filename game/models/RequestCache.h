// Data about requests to the game server that is kept between runs: answers ("requestFileCache.bytes") and
// the player's id ("backendStorage.bytes").
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct RequestCache final {
  struct Request final {
    Text key;                   // the request's address without its changing parts
    Text bytesString;           // the answer in Base64
    int64_t ticksToExpire = 0;  // when it expires: ticks of 100 ns on the local clock

    FIELD_NUMBERS((1, key), (2, bytesString), (3, ticksToExpire))
  };

  List<Request> requests;

  FIELD_NUMBERS((1, requests))
};

struct RequestsBackendStorage final {
  Text lastKnownPid;

  FIELD_NUMBERS((1, lastKnownPid))
};

}  // namespace ProtoModels
