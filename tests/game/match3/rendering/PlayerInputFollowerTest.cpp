#include "game/match3/rendering/PlayerInputFollower.h"

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/scene/World.h"

namespace QvMatch3 {
namespace {

class FingerTrail : public testing::Test {
 protected:
  SteppedClock clock;
  PlayerInputFollower* follower = nullptr;
  ParticleSystem* sparks = nullptr;
  Trail* trail = nullptr;

  FingerTrail() {
    Clock::Use(&clock);
    Object* object = World::Create("FingerTrail");
    trail = object->Add<Trail>();
    sparks = World::Create("Sparks", object)->Add<ParticleSystem>();
    sparks->loop = sparks->staysBehind = true;
    sparks->rate = 100;
    sparks->lifetime = 0.1f;
    object->SetActive(false);
    follower = object->Add<PlayerInputFollower>();
    follower->particles = {sparks, nullptr};
    follower->trails = {trail, nullptr};
    object->SetActive(true);
  }
  ~FingerTrail() override { Statics::Reset(); }

  void Frame(const Fingers& fingers) {
    clock.seconds += 0.02;
    Clock::BeginFrame();
    follower->Follow(fingers);
    World::RunFrame();
  }

  // How far the trail reaches from left to right.
  float Length() const {
    MeshBuilder mesh;
    trail->BuildMesh(mesh);
    float least = 1000, most = -1000;
    for (auto& vertex : mesh.mesh().vertices) {
      least = std::min(least, vertex.position.x);
      most = std::max(most, vertex.position.x);
    }
    return std::max(0.0f, most - least);
  }
};

TEST_F(FingerTrail, FollowsAFingerAndLeavesOutTheWayToTheNext) {
  EXPECT_FALSE(trail->visible);
  EXPECT_FALSE(sparks->object().active());

  Frame({{.number = 1, .place = {-3, 0}, .pressPlace = {-3, 0}}});
  EXPECT_TRUE(trail->visible);
  for (int i = 1; i <= 4; ++i) {
    const float x = -3 + static_cast<float>(i) * 0.25f;
    Frame({{.number = 1, .place = {x, 0}, .pressPlace = {-3, 0}, .framesDown = i}});
  }
  EXPECT_EQ(follower->transform().LocalPosition(), Vector3(-2, 0, 0));
  EXPECT_GT(sparks->ParticleCount(), 0);
  EXPECT_GT(Length(), 0.7f);

  // Another finger is followed only once this one has gone. Until then the light stays in place and fades.
  Frame({{.number = 1, .place = {-2, 0}, .pressPlace = {-3, 0}, .framesDown = 5, .isDown = false}});
  for (int i = 0; i < 8; ++i) Frame({});
  EXPECT_TRUE(trail->visible);
  EXPECT_EQ(sparks->ParticleCount(), 0);

  Frame({{.number = 2, .place = {3, 1}, .pressPlace = {3, 1}}});
  EXPECT_EQ(follower->transform().LocalPosition(), Vector3(3, 1, 0));
  EXPECT_LT(Length(), 0.1f);
  EXPECT_EQ(sparks->ParticleCount(), 0);
}

}  // namespace
}  // namespace QvMatch3
