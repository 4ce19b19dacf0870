// Where characters stand, sit and walk, in every room of the game and on a floor with one thing.
#include <algorithm>

#include "engine/base/Content.h"
#include "game/rooms/character/DecoratingScene3DSetup.h"
#include "game/rooms/character/RoomPlaces.h"
#include "game/rooms/character/RoomSpace.h"
#include "game/rooms/screens/Rooms.h"
#include "tests/game/shell/ShellTest.h"

namespace {

class Places : public ShellTest {
 protected:
  static constexpr float head = 1.2f;
  static constexpr float margin = 30;  // at each side of the picture

  // Whether a place is on the floor that a box covers. If so, no line separates the place from all corners.
  static bool Covers(const std::vector<Vector3>& corners, Vector3 place) {
    for (const Vector3& a : corners) {
      for (const Vector3& b : corners) {
        const Vector3 aside(b.z - a.z, 0, a.x - b.x);
        const float own = glm::dot(place, aside);
        if (std::ranges::all_of(corners, [&](Vector3 corner) { return glm::dot(corner, aside) < own; }))
          return false;
      }
    }
    return true;
  }

  // The boxes that she could run into.
  static std::vector<std::vector<Vector3>> BoxesOf(const Json& measures) {
    std::vector<std::vector<Vector3>> boxes;
    for (const Json& item : measures.at("items")) {
      for (const Json& box : item.at("boxes")) {
        auto& corners = boxes.emplace_back();
        for (const Json& corner : box) corners.push_back(RoomSpace::Place(corner));
        if (std::ranges::min(corners, {}, &Vector3::y).y >= head) boxes.pop_back();
      }
    }
    return boxes;
  }

  static float Length(const std::vector<Vector3>& way) {
    float length = 0;
    for (size_t i = 1; i < way.size(); ++i) length += glm::distance(way[i - 1], way[i]);
    return length;
  }
};

TEST_F(Places, AFloorIsNoLargerThanARoom) {
  Json measures = ParseJson(*Content::Read("pictures/rooms/living/room.json"));
  for (const float floor : {-1.0f, 0.0f, 4000.0f, 1e30f}) {
    measures["floor"] = floor;
    EXPECT_THROW(RoomPlaces{measures}, std::runtime_error) << floor;
  }
}

TEST_F(Places, SheGetsAroundEachRoomWithoutRunningIntoAnything) {
  RegisterRooms();
  const auto files = Content::List("pictures/rooms", "/room.json");
  ASSERT_GE(files.size(), 5u);
  for (auto& file : files) {
    SCOPED_TRACE(file);
    const Json measures = ParseJson(Content::Read(file).value_or(""));
    const RoomPlaces places(measures);
    const auto boxes = BoxesOf(measures);
    std::vector<Vector3> spots;
    for (const auto& [name, item] : measures.at("items").items()) {
      ASSERT_TRUE(places.Find(name)) << name;
      spots.push_back(places.Find(name)->before.place);
      for (const auto& [other, thing] : measures.at("items").items()) {
        std::vector<Vector3> ground;  // in all its looks
        for (const Json& corner : thing.at("ground"))
          ground.push_back(RoomSpace::Place(Vector3(corner.at(0), corner.at(1), 0)));
        for (float turn = 0; turn < 6 && other != name; turn += 0.5f) {
          const Vector3 tail = spots.back() + Vector3(std::sin(turn), 0, std::cos(turn)) * 0.18f;
          EXPECT_TRUE(ground.empty() || !Covers(ground, tail))
              << "before the " << name << " she stands in the " << other;
        }
      }
    }
    for (const Vector3& from : spots) {
      for (const Vector3& to : spots) {
        const auto way = places.Way(from, to);
        ASSERT_EQ(way.front(), from);
        ASSERT_LT(glm::distance(way.back(), to), 0.01f);
        for (size_t i = 1; i < way.size(); ++i) {
          for (float share = 0; share <= 1; share += 0.05f) {
            const Vector3 place = glm::mix(way[i - 1], way[i], share);
            ASSERT_TRUE(std::ranges::none_of(boxes, [&](auto& box) { return Covers(box, place); }))
                << place.x << ' ' << place.z;
          }
        }
      }
    }

    // Her head is her widest part. It must not be in a wall, and must be in the picture, also in the part
    // that is left when a phone is tilted.
    const std::string name =
        file.substr(sizeof("pictures/rooms/") - 1, file.rfind('/') - sizeof("pictures/rooms/") + 1);
    const auto* room = DecoratingScene3DSetup::Build(name, measures.at("height"), nullptr);
    ASSERT_TRUE(room);
    const View view = room->FindMainCamera()->view();
    const float half =
        view.pixels.y / measures.at("height").get<float>() * (measures.at("width").get<float>() / 2 - margin);
    for (const Vector3& spot : spots) {
      EXPECT_LT(spot.x, -0.25f);
      EXPECT_GT(spot.z, 0.25f);
      for (float side : {-0.35f, 0.35f}) {
        const Vector3 right(room->FindMainCamera()->transform().LocalToWorld()[0]);
        EXPECT_LT(std::abs(view.ToScreen(spot + right * side).x - view.pixels.x / 2), half)
            << spot.x << ' ' << spot.z;
      }
    }
  }
}

TEST_F(Places, WaysAreStraightWhereTheyCanBe) {
  const Json measures = ParseJson(R"({"floor": 4, "camera": {"matrix": [[1,0,0,9], [0,1,0,-9], [0,0,1,9]]},
      "items": {"table": {"boxes": [], "ground": [[1,-1], [3,-1], [3,-3], [1,-3]], "stand": [2,-2]}}})");
  const RoomPlaces places(measures);
  const auto at = [](float x, float y) { return RoomSpace::Place(Vector3(x, y, 0)); };

  const auto past = places.Way(at(0.52f, -0.43f), at(3.61f, -0.66f));
  EXPECT_EQ(past, std::vector({at(0.52f, -0.43f), at(3.61f, -0.66f)}));
  EXPECT_EQ(places.Way(past[0], past[0]).size(), 1u) << "there already";

  const auto around = places.Way(at(0.5f, -2), at(3.5f, -2));
  EXPECT_LE(around.size(), 6u) << "two for each corner";
  EXPECT_LT(Length(around), 4.9f) << "the shortest way is 4.6 long for a character without width";

  const auto into = places.Way(at(0.5f, -0.5f), at(1.3f, -2));
  EXPECT_NEAR(glm::distance(into.back(), at(0.8f, -2)), 0, 0.1f) << "as near as possible";
}

}  // namespace
