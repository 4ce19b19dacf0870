// The authored files of rooms: everything in them can be bought, paid, read and reached.
#include <set>

#include "engine/base/Condition.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Unicode.h"
#include "engine/model/Model.h"
#include "game/cars/model/CarsDB.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/rooms/character/RoomPlaces.h"
#include "game/rooms/scene/DecoratingSceneConfig.h"
#include "game/rooms/scene/RoomFile.h"
#include "game/rooms/scene/RoomsDB.h"
#include "tests/game/WholeGame.h"

namespace {

constexpr float widthOfButton = 190;  // in pixels of the room's picture, with its price and its movement
constexpr float lostWhenTilted = 60;  // at one side of the picture, when the phone is tilted to the other

Vector3 ButtonOf(const GraphicsSceneConfig::VisualObject& thing) {
  const auto& change = thing.sceneObjectInfo.objectOverride;
  return thing.iconHandlePosition + (change ? change->iconHandlePositionOffset : Vector3(0));
}

class ContentOfRooms : public WholeGame {
 protected:
  void TearDown() override {
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
    WholeGame::TearDown();
  }
};

TEST_F(ContentOfRooms, EachHasItsPicturesItsWordsAndItsGifts) {
  const Json texts = ParseJson(*Content::Read("texts/en.json"));
  auto isWritten = [&](const std::string& key) {
    EXPECT_TRUE(texts.contains(key)) << "content/texts lacks \"" << key << "\"";
  };
  for (RoomsDB::Room* room : RoomsDB::instance()->rooms()) {
    SCOPED_TRACE(room->name);
    const auto file = RoomFile::Read(room->name);
    ASSERT_TRUE(file);
    const auto plan = file->Plan(room->name);
    ASSERT_TRUE(plan);
    EXPECT_TRUE(room->cardSprite());
    isWritten("RoomName/" + file->displayName);
    isWritten("RoomDesc/" + file->displayName);
    EXPECT_FALSE(file->gifts.gifts.empty()) << "there are no gifts for completing the room";
    for (const Gift& gift : file->gifts.gifts)
      EXPECT_NE(gift.giftType, GiftType::Stars) << "stars must come only from stages";

    for (const auto& group : file->groups) isWritten(group.title);
    std::set<std::string> before;  // what the player can own by now
    size_t things = 0;
    for (const auto& group : file->AllGroups()) {
      for (auto& line : group.says) isWritten(line);
      for (size_t sold = 1; sold > 0;) {
        sold = 0;
        for (const auto& item : group.items) {
          const bool canBeSold =
              std::ranges::all_of(item.needs, [&](auto& needed) { return before.contains(needed); });
          if (canBeSold) sold += before.insert(item.name).second;
        }
      }
      things += group.items.size();
      EXPECT_EQ(before.size(), things) << "a need in \"" << group.title << "\" can't be met";
      for (auto& item : group.items) {
        for (auto& line : item.says) isWritten(line);
        if (!item.invitation.empty()) isWritten(item.invitation);
      }
    }
    EXPECT_EQ(plan->objects.size(), things);
    for (const auto& thing : plan->objects) {
      isWritten("RoomItemName/" + thing.displayName());
      EXPECT_FALSE(thing.variations.empty()) << thing.name;
      EXPECT_EQ(thing.name.find("camera"), thing.name.npos) << thing.name;
    }
  }
}

// Everything on sale can be tapped. Walls and floor, which have no outline, must not move or grow when they
// arrive, or the things on them would float.
TEST_F(ContentOfRooms, HaveAPlaceForEachButtonAndAFirmGround) {
  for (RoomsDB::Room* room : RoomsDB::instance()->rooms()) {
    const auto plan = *RoomFile::Read(room->name)->Plan(room->name);
    const float middle = static_cast<float>(plan.width) / 2;
    for (const auto& thing : plan.objects) {
      SCOPED_TRACE(Concat(room->name, ": ", thing.name));
      const Vector3 button = ButtonOf(thing);
      EXPECT_LT(std::abs(button.x - middle), middle - 70 - lostWhenTilted) << "its button leaves the window";
      for (const auto& other : plan.objects) {
        if (&other == &thing || other.sceneObjectInfo.groupIndex != thing.sceneObjectInfo.groupIndex)
          continue;
        EXPECT_GT(glm::distance(button, ButtonOf(other)), widthOfButton)
            << "its button lies on that of " << other.name;
      }
      if (thing.variations.empty() || !thing.variations.front().outline.empty()) continue;
      const auto& arrival = DecoratingSceneConfig::instance()->GetScaleAnimationSettingsOrDefault(
          thing.animationSettingsName());
      EXPECT_EQ(arrival.scaleFrom, Vector3(1));
      EXPECT_EQ(arrival.localPositionFrom, Vector3(0));
    }
  }
}

// The characters can do what is written, and their words can be read quickly.
TEST_F(ContentOfRooms, HaveSomebodyWhoCanDoWhatIsWritten) {
  const Json texts = ParseJson(*Content::Read("texts/en.json"));
  auto* common = DecoratingSceneConfig::instance();
  std::set<std::string> triedOut;
  for (auto& beats : common->beatsSequences)
    triedOut.insert(beats.openAnimationFor.begin(), beats.openAnimationFor.end());

  for (RoomsDB::Room* room : RoomsDB::instance()->rooms()) {
    const RoomFile file = *RoomFile::Read(room->name);
    const RoomPlaces places(ParseJson(*Content::Read(Concat("pictures/rooms/", room->name, "/room.json"))));
    std::set<std::string> things{"you"}, named;
    for (auto& marker : file.markers) named.insert(marker.name);
    const auto check = [&](const AnimationBeats::Sequence& beats) {
      SCOPED_TRACE(Concat(room->name, ": ", beats.animationName));
      for (const auto& beat : beats.beats) named.insert(beat.character);
      for (const auto& beat : beats.beats) {
        for (auto& name : {beat.goTo, beat.lookAt})
          EXPECT_TRUE(name.empty() || name == "thing" || things.contains(name) || named.contains(name))
              << "there is no " << name;
        EXPECT_TRUE(!beat.sits || beat.goTo == "thing" ||
                    (things.contains(beat.goTo) && !places.Find(beat.goTo)->seats.empty()))
            << beat.goTo;
        const auto* model = Assets::Load<Model>(InLowerCase(beat.character));
        ASSERT_TRUE(model) << beat.character;
        EXPECT_TRUE(beat.play.empty() || model->FindMove(beat.play))
            << "the model lacks the move " << beat.play;
        if (beat.say.empty() || beat.say == "words") continue;
        EXPECT_TRUE(texts.contains(beat.say)) << beat.say;
        EXPECT_LE(std::ranges::count(beat.say, '\n'), 1) << beat.say;
      }
    };
    for (const auto& group : file.AllGroups()) {
      for (const auto& item : group.items) {
        things.insert(item.name);
        EXPECT_TRUE(texts.contains(item.wish)) << room->name << ": no wish for " << item.name;
        EXPECT_LE(std::ranges::count(item.wish, '\n'), 1) << item.wish;
        EXPECT_TRUE(triedOut.contains(item.name)) << "nobody tries out the " << item.name;
      }
    }
    check(common->greeting);
    check(common->wish);
    for (auto& beats : common->beatsSequences) check(beats);
    std::set<std::string> scenes;
    for (auto& beats : file.scenes) {
      check(beats);
      EXPECT_TRUE(scenes.insert(beats.animationName).second) << beats.animationName << " is there twice";
      for (auto& thing : beats.openAnimationFor) EXPECT_TRUE(things.contains(thing)) << thing;
      for (auto& thing : beats.testSetup.value_or(AnimationBeats::TestSetup()).objectsToOwn)
        EXPECT_TRUE(things.contains(thing)) << thing;
      for (const bool answer : {true, false}) {  // so that each part of the condition is evaluated
        const Condition::Function ask = [&](const std::string& name) {
          EXPECT_TRUE(things.contains(name)) << beats.expressionString;
          return answer;
        };
        EXPECT_NO_THROW(Condition::IsTrue(beats.expressionString, {{"o", ask}, {"u", ask}}))
            << beats.expressionString;
      }
    }
    ASSERT_FALSE(file.scenes.empty());
    EXPECT_EQ(file.scenes.back().expressionString, "true") << room->name << ": Mia may have nothing to say";
  }
}

// Each part of a car costs one star.
int64_t StarsForCars() {
  int64_t sold = 0;
  for (const CarsDB::Car& car : CarsDB::instance()->carsList) {
    for (const Model::Node& node : Assets::Load<Model>(car.name)->nodes) {
      if (node.parent != 0) continue;
      sold += node.extras.empty() || !ParseJson(node.extras).value("isDefault", false);
    }
  }
  return sold;
}

// Every star has a use, and every room and car can be reached.
TEST_F(ContentOfRooms, CostWhatTheStagesPay) {
  const int perStage = QvMatch3::Match3Settings::instance()->moneyPickupAnimationSettings.numberOfStars;
  const auto stages = std::ssize(QvMatch3::Match3StagesDB::instance()->stages);
  const int64_t won =
      QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::diamonds) + perStage * stages;
  int64_t cost = 0;
  for (RoomsDB::Room* room : RoomsDB::instance()->rooms()) {
    const auto file = RoomFile::Read(room->name);
    for (const auto& group : file->AllGroups()) {
      for (const auto& item : group.items)
        cost += item.price.currency == CurrencyType::diamonds ? item.price.cost : 0;
    }
  }
  EXPECT_EQ(cost + StarsForCars(), won)
      << "if more stars are won than spent, sell more in content/rooms/ or raise a price there; otherwise "
         "write more stages";
}

}  // namespace
