// The 3D model of a room, which tells what is in front of a character.
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/draw/MeshRenderer.h"
#include "game/rooms/character/DecoratingScene3DSetup.h"
#include "game/rooms/character/RoomSpace.h"
#include "game/rooms/screens/Rooms.h"
#include "tests/game/shell/ShellTest.h"

namespace {

class RoomIn3D : public ShellTest {
 protected:
  DecoratingScene3DSetup* setup = nullptr;

  void SetUp() override {
    ShellTest::SetUp();
    RegisterRooms();
    Object* root = World::Create("Room");
    root->SetActive(false);
    setup = root->Add<DecoratingScene3DSetup>();
  }

  // Adds triangles to an object of the room. The camera is at the origin and looks along z.
  static void Add(const char* path, const std::vector<std::array<Vector3, 3>>& triangles) {
    auto mesh = std::make_shared<Mesh>();
    for (auto& triangle : triangles) {
      for (const Vector3& place : triangle) {
        mesh->triangles.push_back(static_cast<uint32_t>(mesh->vertices.size()));
        mesh->vertices.push_back({.position = place});
      }
    }
    Object* at = World::Find("Room");
    for (std::string_view left = path; !left.empty();) {
      const std::string name(left.substr(0, left.find('/')));
      left.remove_prefix(std::min(left.size(), name.size() + 1));
      Object* next = at->Find(name);
      at = next ? next : World::Create(name, at);
    }
    at->Add<MeshFilter>()->mesh = mesh;
  }
};

TEST_F(RoomIn3D, NamesTellWhatIsWhat) {
  World::Create("Main CAMERA", &setup->object())->Add<Camera>()->perspective = true;
  World::Create("sofa_camera", &setup->object());
  constexpr Vector3 a{0, 0, 5}, b{0, 1, 5}, c{1, 0, 5};
  Add("Sofa/DATA/Sofa_Collision/seat/leg", {{a, b, c}, {a, c, b}, {a, a, b}});
  Add("Sofa/Sofa_dashbox", {{a, b, c}});
  World::Create("handle", World::Create("sofa_pivot", World::Find("Room/Sofa")))
      ->transform()
      .SetLocalPosition(a);
  setup->Init();

  ASSERT_EQ(setup->visualObjectList.size(), 1u);
  ASSERT_TRUE(setup->FindMainCamera());
  const auto* sofa = setup->GetForName("sOFA");
  ASSERT_TRUE(sofa);
  EXPECT_FALSE(setup->GetForName("sofa_camera"));
  EXPECT_EQ(sofa->collisionRoot->name, "Sofa_Collision");
  ASSERT_EQ(sofa->collisionConfig.triangles.size(), 1u) << "the others are seen from behind, or have no area";
  EXPECT_FLOAT_EQ(sofa->collisionConfig.triangles[0].distanceFromCamera, 5);
  ASSERT_EQ(sofa->namedCollisionConfigs.size(), 1u);
  EXPECT_EQ(sofa->namedCollisionConfigs[0].name, "seat");
  EXPECT_EQ(sofa->namedCollisionConfigs[0].collisionConfig.triangles.size(), 1u);
  EXPECT_EQ(sofa->dashboxConfig.shapes.at(0).size(), 3u);
  EXPECT_EQ(sofa->pivotConfig.pivots.at(0).name, "handle");
  EXPECT_EQ(Vector2(sofa->pivotConfig.pivots[0].screenPosition), Vector2(540, 960));
}

// A place in the room's measures is seen where the room's picture shows it.
TEST_F(RoomIn3D, EachRoomIsSeenAsItsPictureWasTaken) {
  for (const char* name : {"living", "bedroom", "kitchen", "bathroom"}) {
    const auto* room = DecoratingScene3DSetup::Build(name, 3200, nullptr);
    ASSERT_TRUE(room) << name;
    EXPECT_GE(room->visualObjectList.size(), 5u) << name;
    for (auto& thing : room->visualObjectList) {
      EXPECT_FALSE(thing.collisionConfig.triangles.empty()) << name << ' ' << thing.name;
    }
    EXPECT_NEAR(room->FindMainCamera()->fieldOfView, 31.2f, 0.1f);
    EXPECT_NEAR(glm::length(room->lamp), 1, 1e-4f);
  }
  EXPECT_FALSE(DecoratingScene3DSetup::Build("cellar", 3200, nullptr));

  // The same if the room's measures have no floor to walk on.
  Json measures = ParseJson(*Content::Read("pictures/rooms/living/room.json"));
  measures.erase("floor");
  Content::AddFile("pictures/rooms/cellar/room.json", measures.dump());
  EXPECT_FALSE(DecoratingScene3DSetup::Build("cellar", 3200, nullptr));
  EXPECT_TRUE(Log::Has("cellar"));
}

}  // namespace
