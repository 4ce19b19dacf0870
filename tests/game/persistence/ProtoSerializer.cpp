#include "game/persistence/ProtoSerializer.h"

#include <gtest/gtest.h>

#include "game/models/Match3Stages.h"
#include "tests/game/persistence/Hex.h"

using namespace ProtoModels;

namespace {

const int32_t stagesKey = ProtoSerializer::GetKeyImpl(typeid(Match3Stages));
const int32_t boosterKey = ProtoSerializer::GetKeyImpl(typeid(BoosterType));

std::string Serialized(int32_t key, const AnyValue& value) {
  WireWriter writer;
  ProtoSerializer::Serialize(key, value, writer);
  return Hex(writer.bytes());
}

}  // namespace

TEST(ProtoSerializer, ReadsIntoAGivenRecordOrANewOne) {
  auto stages = std::make_shared<Match3Stages>();
  stages->stages.Add();
  std::string bytes = Bytes("08 03 12 00");

  WireReader reader(bytes);
  AnyValue same = ProtoSerializer::Deserialize(stagesKey, stages, reader);
  EXPECT_EQ(same.value, stages);
  EXPECT_EQ(Serialized(stagesKey, stages), "08 03 12 00 12 00");

  WireReader nothing("");
  AnyValue fresh = ProtoSerializer::Deserialize(stagesKey, {}, nothing);
  EXPECT_TRUE(fresh.type == typeid(Match3Stages));
  EXPECT_EQ(Serialized(stagesKey, fresh), "");
}

TEST(ProtoSerializer, RefusesAValueOfAnotherType) {
  auto stage = std::make_shared<Match3Stages::Stage>();
  WireReader reader("");
  EXPECT_THROW(Serialized(stagesKey, stage), WireError);
  EXPECT_THROW(Serialized(stagesKey, {}), WireError);
  EXPECT_THROW(ProtoSerializer::Deserialize(stagesKey, stage, reader), WireError);
}

TEST(ProtoSerializer, WritesAnEnumerationOnItsOwnAsAMessage) {
  EXPECT_EQ(Serialized(boosterKey, std::make_shared<BoosterType>(BoosterType::BombBooster)), "08 00");
  EXPECT_EQ(Serialized(boosterKey, std::make_shared<BoosterType>(BoosterType::VericalRocketBooster)),
            "08 01");
}

TEST(ProtoSerializer, IsSilentAboutKeysOfNoType) {
  EXPECT_EQ(ProtoSerializer::GetKeyImpl(typeid(std::string)), -1);
  for (int32_t key : {-1, 315}) {
    WireReader reader("\x08\x01");
    EXPECT_EQ(Serialized(key, std::make_shared<Match3Stages>()), "");
    EXPECT_FALSE(ProtoSerializer::Deserialize(key, {}, reader).value);
    EXPECT_EQ(reader.NextField(), 1);
  }
}
