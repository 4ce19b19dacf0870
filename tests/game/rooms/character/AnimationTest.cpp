// Authored beats are played in time, and only where they are possible.
#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/model/Models.h"
#include "game/economy/Economy.h"
#include "game/rooms/character/AnimationSequence.h"
#include "game/rooms/character/CharacterAnimationPlayer.h"
#include "game/rooms/character/RoomCharacterScene.h"
#include "game/rooms/scene/RoomFile.h"
#include "game/rooms/scene/RoomsDB.h"
#include "game/rooms/screens/Rooms.h"
#include "tests/game/shell/ShellTest.h"

namespace {

std::vector<std::string> heard;

struct Note {
  std::string name;
  float duration = 0;

  void Start(CharacterAvatar&) const { heard.push_back(name); }
  bool IsOnTheWay(const CharacterAvatar&) const { return false; }
  void End(CharacterAvatar&) const { heard.push_back(name + "!"); }
};

class Characters : public ShellTest {
 protected:
  DecoratingScene* room = nullptr;
  RoomCharacterScene* scene = nullptr;
  CharacterAvatar* mia = nullptr;

  void SetUp() override {
    ShellTest::SetUp();
    RegisterModels();
    RegisterEconomy();
    RegisterRooms();
  }

  void MoveInto(const std::string& name) {
    RoomsDB::Room& known = *std::ranges::find(RoomsDB::instance()->roomsList, name, &RoomsDB::Room::name);
    Steps loading = RoomsDB::instance()->LoadRoom(known, std::make_shared<HomePlaces::Loading>());
    for (int i = 0; i < 1000 && loading.Advance(0.02f); ++i) World::BeginFrame();
    room = known.sceneBehaviour;
    ASSERT_TRUE(room);
    room->Init(0);
    scene = room->object().Add<RoomCharacterScene>();
    ASSERT_TRUE(scene->Init(*room));
    mia = scene->AddCharacter("Mia", Assets::Load<Model>("mia"))->object().Add<CharacterAvatar>();
    mia->scene = scene;
    mia->Place(*scene->SpotBefore("you"));
  }
};

// When a part ends within a frame, the rest of the frame counts for the next part.
TEST_F(Characters, PlayTheirTracksInTime) {
  auto& avatar = *World::Create("Somebody")->Add<CharacterAvatar>();
  AnimationPartPlayer<Note> track;
  heard.clear();
  track.StartAnimation({{"a", 0.3f}, {"b", 0.4f}, {"c", 0}}, avatar);
  EXPECT_EQ(heard, (std::vector<std::string>{"a"}));
  track.UpdateAnimation(0.25f, avatar);
  EXPECT_EQ(heard.size(), 1u);
  track.UpdateAnimation(0.25f, avatar);
  EXPECT_EQ(heard, (std::vector<std::string>{"a", "a!", "b"}));
  track.UpdateAnimation(0.19f, avatar);
  EXPECT_EQ(heard.size(), 3u);
  track.UpdateAnimation(0.02f, avatar);
  EXPECT_EQ(heard, (std::vector<std::string>{"a", "a!", "b", "b!", "c", "c!"}));
  EXPECT_FALSE(track.isAnimationActive());
}

TEST_F(Characters, TellOnlyWhatFitsTheRoom) {
  MoveInto("living");
  const auto isAvailable = [&](const std::string& condition) {
    return AnimationSequence{.expressionString = condition}.isAvailable(*room);
  };
  EXPECT_TRUE(isAvailable("u('rug')"));
  EXPECT_FALSE(isAvailable("u('walls')")) << "it needs the rug";
  EXPECT_FALSE(isAvailable("o('rug')"));
  room->GetBehaviour("rug")->visualObject.SetIsOwned(true);
  EXPECT_TRUE(isAvailable("o('rug') && u('walls') && !u('rug')"));
  for (const char* never : {"", "o('nothing')", "o('rug'"}) EXPECT_FALSE(isAvailable(never)) << never;

  room->GetBehaviour("walls")->object().name = "Walls";  // conditions name it in lower case all the same
  EXPECT_TRUE(isAvailable("u('walls')"));
  EXPECT_FALSE(isAvailable("u('Walls')"));
  const RoomFile file{.groups = {{.items = {{.name = "Walls", .wish = "New walls!"}}}}};
  EXPECT_TRUE(SequencesOf(file).at(0).isAvailable(*room));
}

// A character waits until the other one is done, unless both are meant to act at once. They never stand
// inside each other.
TEST_F(Characters, TakeTurnsAndKeepApart) {
  Content::AddFile("models/leo.glb", *Content::Read("models/mia.glb"));
  MoveInto("living");
  auto* player = room->object().Add<CharacterAnimationPlayer>();
  auto* leo = scene->AddCharacter("Leo", Assets::Load<Model>("leo"))->object().Add<CharacterAvatar>();
  leo->scene = scene;
  leo->object().SetActive(false);
  player->avatars = {mia, leo};
  scene->markers = {{"the corner", {3.3f, -1.2f, 0}}};

  std::vector<std::string> seen;
  const auto watch = [&](const std::vector<AnimationBeats::Beat>& beats) {
    seen.clear();
    player->Play(AnimationSequence::FromBeats({.beats = beats}), {});
    for (int frames = 0; player->isPlaying() && frames < 3000; ++frames) {
      Frame(1 / 60.0);
      const auto does = [](const CharacterAvatar& who) {
        const auto* move = who.object().Get<Figure>()->move();
        return who.isHere() && move ? move->name : "";
      };
      const std::string now = Concat(does(*mia), " ", does(*leo));
      if (seen.empty() || seen.back() != now) seen.push_back(now);
      if (!leo->isHere()) continue;
      EXPECT_GT(glm::distance(mia->transform().Position(), leo->transform().Position()), 0.45f) << now;
    }
    EXPECT_FALSE(player->isPlaying());
  };
  const auto wasSeen = [&](const char* moves) { return std::ranges::find(seen, moves) != seen.end(); };

  watch({{.character = "Leo", .play = "Wave"}, {.play = "Cheer"}});
  EXPECT_TRUE(wasSeen("Idle Wave"));
  EXPECT_TRUE(wasSeen("Cheer Idle"));
  EXPECT_FALSE(wasSeen("Cheer Wave"));

  watch({{.character = "Leo", .goTo = "the corner"},
         {.lookAt = "Leo", .play = "Cheer"},
         {.character = "Leo", .meanwhile = true, .lookAt = "Mia", .play = "Cheer"}});
  EXPECT_TRUE(wasSeen("Cheer Cheer"));
  EXPECT_LT(glm::distance(leo->transform().Position(), scene->SpotBefore("the corner")->place), 0.1f);
  const auto looksAt = [](const CharacterAvatar& one, const CharacterAvatar& other) {
    const Vector3 face(one.object().Get<Figure>()->ToWorld("head")[2]);
    return glm::dot(glm::normalize(face), glm::normalize(other.headPosition() - one.headPosition()));
  };
  EXPECT_GT(looksAt(*mia, *leo), 0.95f);
  EXPECT_GT(looksAt(*leo, *mia), 0.95f);

  watch({{.character = "Leo", .goTo = "Mia"}, {.character = "Leo", .meanwhile = true, .leaves = true}});
  EXPECT_FALSE(leo->isHere());
}

// A downloaded room may be older than the characters, and have no measures for them.
TEST_F(Characters, LeaveARoomWithoutMeasuresEmpty) {
  auto* cellar = World::Create("cellar")->Add<DecoratingScene>();
  auto* empty = cellar->object().Add<RoomCharacterScene>();
  EXPECT_FALSE(empty->Init(*cellar));
  Frame(1 / 60.0);
}

// Mia walks, turns and hops, but her position never jumps. And she arrives.
TEST_F(Characters, GoWhereTheyAreSentWithoutAJump) {
  for (const RoomsDB::Room* listed : RoomsDB::instance()->rooms()) {
    const std::string name = listed->name;
    MoveInto(name);
    for (VisualObjectBehaviour* thing : room->visualObjectBehaviours) {
      const std::string& to = thing->object().name;
      SCOPED_TRACE(Concat(name, ": ", to));
      const bool sits = scene->SeatOn(to);
      mia->GoTo(to, sits);
      int frames = 0;
      for (; mia->isOnTheWay() && frames < 1200; ++frames) {
        const Vector3 place = mia->transform().Position();
        const Quaternion turn = mia->transform().Rotation();
        Frame(1 / 60.0);
        const float way = glm::length(mia->transform().Position() - place);
        const float degrees = glm::degrees(glm::angle(turn * glm::inverse(mia->transform().Rotation())));
        EXPECT_LT(way, 0.08f) << frames;
        EXPECT_LT(std::min(degrees, 360 - degrees), 6.1f) << frames;
      }
      EXPECT_LT(frames, 1200);
      const RoomPlaces::Spot& spot = sits ? *scene->SeatOn(to) : *scene->SpotBefore(to);
      EXPECT_LT(glm::length(mia->transform().Position() - spot.place), 0.12f);
      EXPECT_EQ(mia->isSitting(), sits);
    }
  }
}

}  // namespace
