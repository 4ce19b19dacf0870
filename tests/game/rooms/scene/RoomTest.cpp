// A room as a model: what can be bought when, what a finger touches, and what is kept when rooms are
// unloaded.
#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Picture.h"
#include "game/economy/Economy.h"
#include "game/rooms/scene/RoomFile.h"
#include "game/rooms/scene/RoomsDB.h"
#include "game/rooms/screens/Rooms.h"
#include "tests/game/shell/ShellTest.h"

namespace {

class Room : public ShellTest {
 protected:
  void SetUp() override {
    ShellTest::SetUp();
    RegisterEconomy();
    RegisterRooms();
  }

  static RoomsDB& rooms() { return *RoomsDB::instance(); }

  static DecoratingScene* Load(const std::string& name) {
    RoomsDB::Room& room = *std::ranges::find(rooms().roomsList, name, &RoomsDB::Room::name);
    auto loading = std::make_shared<HomePlaces::Loading>();
    Steps steps = rooms().LoadRoom(room, loading);
    for (int i = 0; i < 1000 && steps.Advance(0.02f); ++i) World::BeginFrame();
    EXPECT_TRUE(loading->isDone) << name;
    if (room.sceneBehaviour) room.sceneBehaviour->Init(0);
    return room.sceneBehaviour;
  }

  static int RoomsInTheWorld() { return World::Count<DecoratingScene>(); }
};

TEST_F(Room, AThingIsSoldWhenAllThatItNeedsIsOwned) {
  DecoratingScene& living = *Load("living");
  auto open = [&] {
    std::string names;
    for (VisualObjectBehaviour* thing : living.visualObjectBehaviours) {
      if (!thing->visualObject.isOwned() && thing->visualObject.IsUnlocked(living))
        names += thing->visualObject.name + " ";
    }
    return names;
  };
  auto buy = [&](const char* name) { living.GetBehaviour(name)->visualObject.SetIsOwned(true); };
  EXPECT_EQ(open(), "rug ");
  EXPECT_EQ(living.CurrentGroup()->groupIndex, 0);
  buy("rug");
  buy("walls");
  EXPECT_EQ(open(), "window ") << "the next group waits for all of this one";
  buy("window");
  EXPECT_EQ(open(), "sofa lamp painting ");
  for (const char* name : {"sofa", "lamp", "painting"}) buy(name);
  EXPECT_EQ(open(), "shelf armchair table ") << "the plant stands on the table";
  EXPECT_FLOAT_EQ(living.GetRoomProgressState().progress(), 0.6f);
  for (const char* name : {"table", "shelf", "armchair", "plant"}) buy(name);
  EXPECT_TRUE(living.GetRoomProgressState().isPassed());
  EXPECT_FALSE(living.CurrentGroup());

  RoomsBackend::instance()->Reset();
  EXPECT_EQ(open(), "rug ") << "another document is seen at once";
}

// Everything that a room's file may set, though the rooms of the game don't use it yet.
TEST_F(Room, MayHaveThingsOutsideOfItsGroupsForCoinsAndASceneOfItsOwn) {
  Json file = ParseJson(*Content::Read("rooms/bedroom.json"));
  Json lamp;
  for (Json& group : file["groups"]) {
    for (size_t i = group["items"].size(); i-- > 0;) {
      if (group["items"][i]["name"] != "lamp") continue;
      lamp = group["items"][i];
      group["items"].erase(i);
    }
  }
  lamp["price"] = {{"cost", 200}, {"currency", "coins"}};
  file["items"] = Json::array({lamp});
  file["sceneName"] = "Attic";
  file["backgroundColor"] = "#FF0000";
  Content::AddFile("rooms/bedroom.json", file.dump());
  Content::AddFile("scenes/Attic.json", *Content::Read("scenes/Room.json"));
  auto* camera = World::Create("Camera")->Add<Camera>();

  DecoratingScene& bedroom = *Load("bedroom");
  EXPECT_EQ(bedroom.object().scene()->name, "Attic");
  EXPECT_EQ(camera->background, (Color{1, 0, 0, 1}));
  auto& thing = bedroom.GetBehaviour("lamp")->visualObject;
  EXPECT_TRUE(thing.IsUnlocked(bedroom)) << "it waits for nothing";
  EXPECT_EQ(thing.sceneObjectInfo.price.cost, 200);
  EXPECT_EQ(thing.sceneObjectInfo.price.currency, CurrencyType::coins);
  EXPECT_FALSE(bedroom.GetGroupForIndex(thing.sceneObjectInfo.groupIndex));

  EXPECT_EQ(Load("living")->object().scene()->name, "Room");
  EXPECT_EQ(RoomsInTheWorld(), 1);
  EXPECT_EQ(camera->background, (Color{0, 0, 0, 1}));
}

TEST_F(Room, OneLookIsSeenAtATime) {
  DecoratingScene& living = *Load("living");
  VisualObjectBehaviour& sofa = *living.GetBehaviour("sofa");
  auto seen = [&] {
    std::string names;
    for (VisualObjectVariation* look : sofa.allVariations)
      names += look->object().activeSelf() ? look->object().name : "";
    return names;
  };
  EXPECT_EQ(seen(), "old");
  sofa.visualObject.SetIsOwned(true);
  sofa.visualObject.SetOwnedVariationIndex(1);
  sofa.SetVisualState();
  EXPECT_EQ(seen(), "1");
  sofa.visualObject.SetOwnedVariationIndex(7);  // a look that only a newer version has
  sofa.SetVisualState();
  EXPECT_EQ(seen(), "0");
}

TEST_F(Room, AThingSaysWhereItsThreadLiesAndWhichLayerStandsForALook) {
  std::string file = *Content::Read("rooms/living.json");
  const std::string sofa = R"("name": "sofa")";
  file.replace(file.find(sofa), sofa.size(), sofa + R"(, "isMarkersAbove": false)");
  Content::AddFile("rooms/living.json", file);
  DecoratingScene& living = *Load("living");
  for (const char* name : {"sofa", "lamp"}) {
    VisualObjectBehaviour& thing = *living.GetBehaviour(name);
    const int thread = thing.object().Find("markers")->Get<Thread>()->sortingOrder;
    for (VisualObjectVariation* look : thing.allVariations) {
      for (VisualSprite* layer : look->sprites) {
        const bool isBehind = thread < layer->spriteRenderer->sortingOrder;
        if (!layer->visualSprite.isLight) EXPECT_EQ(isBehind, thing.object().name == "sofa");
      }
    }
  }

  GraphicsSceneConfig::Variation both = living.GetBehaviour("sofa")->visualObject.variations.front();
  const auto& lamp = living.GetBehaviour("lamp")->visualObject.variations.front().sprites;
  both.sprites.insert(both.sprites.end(), lamp.begin(), lamp.end());
  auto& look = *World::Create("both")->Add<VisualObjectVariation>();
  look.Init(both);
  for (auto& [prefix, seen] : {std::pair{"", "sofa"}, {"Lamp", "lamp"}, {"rug", "sofa"}})
    EXPECT_EQ(look.thumbnailSprite(prefix)->name(), Concat("rooms/living/", seen, "_", both.name)) << prefix;
}

// This also holds for a thing that consists of several separate parts.
TEST_F(Room, AFingerHitsWhatItSeesAndTheThreadRunsAroundAllOfIt) {
  for (const RoomsDB::Room* room : rooms().rooms()) {
    const auto plan = RoomFile::Read(room->name)->Plan(room->name);
    ASSERT_TRUE(plan) << room->name;
    for (const auto& thing : plan->objects) {
      for (const auto& look : thing.variations) {
        if (look.outline.empty()) continue;
        SCOPED_TRACE(Concat(room->name, ": ", thing.name, ' ', look.name));
        const auto& layer =
            *std::ranges::find(look.sprites, false, &GraphicsSceneConfig::VisualSprite::isShadow);
        const auto picture = Picture::Decode(
            *Content::Read(Concat("pictures/rooms/", room->name, '/', layer.spriteName, ".webp")));
        ASSERT_TRUE(picture);
        int seen = 0, hit = 0;
        for (int y = 0; y < picture->height; y += 6) {
          for (int x = 0; x < picture->width; x += 6) {
            if (picture->At(x, y).a < 60) continue;
            const Vector2 finger(layer.left + x, -layer.bottom - y);
            ++seen;
            hit +=
                std::ranges::any_of(look.hitboxTriangles, [&](auto& part) { return part.Contains(finger); });
          }
        }
        EXPECT_GT(hit, 0.95 * seen);
        const auto [left, right] = std::ranges::minmax(look.outline, {}, &Vector2::x);
        const auto [low, high] = std::ranges::minmax(look.outline, {}, &Vector2::y);
        EXPECT_TRUE(left.x < layer.left && right.x > layer.right && low.y < -layer.top &&
                    high.y > -layer.bottom);
      }
    }
  }
}

TEST_F(Room, FiveVisitsLeaveOneRoom) {
  for (int i = 0; i < 5; ++i) ASSERT_TRUE(Load(i % 2 ? "bedroom" : "living"));
  EXPECT_EQ(RoomsInTheWorld(), 1);
  EXPECT_FALSE(rooms().rooms()[1]->sceneBehaviour);
  EXPECT_EQ(rooms().rooms()[0]->sceneBehaviour->roomName(), "living");
}

TEST_F(Room, OneThatCantBeLoadedSaysSoAndLeavesNothing) {
  Content::AddFile("pictures/rooms/bedroom/room.json", "{\"height\": ");
  EXPECT_FALSE(Load("bedroom"));
  EXPECT_EQ(RoomsInTheWorld(), 0);
  EXPECT_GT(Log::Count(Log::Level::Error), 0);
  EXPECT_TRUE(Load("living")) << "and the next one can be loaded";
}

// A downloaded room may be damaged in this way, and would take very long to build.
TEST_F(Room, OneWithoutEndIsDamaged) {
  const std::string file = "pictures/rooms/living/room.json";
  const auto room = RoomFile::Read("living");
  ASSERT_TRUE(room && room->Plan("living"));
  const Json plan = ParseJson(*Content::Read(file));
  Json things = plan, looks = plan, corners = plan, far = plan;
  for (int i = 0; i < 200; ++i) {
    things["items"][Concat("sofa", i)] = plan["items"]["sofa"];
    looks["items"]["sofa"]["looks"][Concat(i)] = plan["items"]["sofa"]["looks"]["0"];
    corners["items"]["sofa"]["looks"]["0"]["hit"].push_back({i, i % 2});
  }
  far["items"]["sofa"]["looks"]["0"]["outline"][0][0] = 10'000'000;
  for (const Json& endless : {things, looks, corners, far}) {
    Content::AddFile(file, endless.dump());
    EXPECT_FALSE(room->Plan("living"));
  }
  Json noted = plan;
  noted["camera"]["taken"] = 1'766'000'000;
  Content::AddFile(file, noted.dump());
  EXPECT_TRUE(room->Plan("living")) << "other numbers of the camera may be large";
}

TEST_F(Room, TheFirstIsOpenAndTheNextWaitsForIt) {
  auto all = rooms().rooms();
  EXPECT_TRUE(all[0]->isOpen());
  EXPECT_TRUE(all[1]->isLocked());
  all[0]->roomAccessor()->SetIsPassed(true);
  EXPECT_TRUE(all[1]->isOpen());
  EXPECT_EQ(rooms().NextRoom(all[0]), all[1]);
  EXPECT_FALSE(rooms().NextRoom(all.back()));
  RoomsBackend::instance()->SetSelectedRoomIndex(99);
  EXPECT_EQ(rooms().ActiveRoom(), all[1]) << "the last one that is open";
  all[1]->remove = true;
  EXPECT_EQ(rooms().rooms().size(), all.size() - 1);
  EXPECT_TRUE(all[2]->isOpen()) << "rooms that can't be played are skipped";
}

}  // namespace
