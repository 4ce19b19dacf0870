// What must hold for any bytes that are read as a record. The fuzzer and the test of its corpus both use it.
#pragma once

#include <string>

#include "game/persistence/ProtoSerializer.h"

// The first two bytes choose the type. The others must be refused, or read as a record that stays the same
// when it is written and read again. Returns false if neither is the case.
inline bool IsRecordOrRefused(std::string_view input) {
  if (input.size() < 2) return true;
  int32_t key = (static_cast<uint8_t>(input[0]) << 8 | static_cast<uint8_t>(input[1])) % 315;

  AnyValue record;
  try {
    WireReader nothing("");
    record = ProtoSerializer::Deserialize(key, {}, nothing);  // refuses enumerations: they are no messages
    WireReader reader(input.substr(2));
    record = ProtoSerializer::Deserialize(key, record, reader);
  } catch (const WireError&) {
    return true;
  }
  WireWriter first;
  ProtoSerializer::Serialize(key, record, first);
  WireReader reader(first.bytes());
  WireWriter second;
  ProtoSerializer::Serialize(key, ProtoSerializer::Deserialize(key, {}, reader), second);
  return second.bytes() == first.bytes();
}
