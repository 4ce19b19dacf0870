// Furnishing rooms in the program's own window, from the first start into the second room.
#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/draw/Picture.h"
#include "engine/ui/Tilt.h"
#include "game/core/AuthoringTool.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/PlayerInventory.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/rooms/scene/RoomFile.h"
#include "game/rooms/screens/RoomPreview.h"
#include "game/shell/QvSoundSystem.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/ThingOfRoom.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WebServer.h"

namespace {

using ThingOfRoom::purchase;

const std::string home = "Screens/DecorateRoomScreen", looks = home + "/Looks", card = "Dialogs/TextDialog",
                  giftBox = "Screens/GiftBoxScreen", preGame = "Dialogs/PreGameDialog",
                  list = "Screens/ScrollableSelectRoomScreen";

class Furnishing : public PlayedGame {
 protected:
  bool isFirstEvening() const override { return true; }

  App::Screen screen = App::Screen::Offscreen;

  void Open(double time = 0) override {
    person = std::make_unique<Person>("MainUI", 540, 960, screen);
    person->clock.seconds = time;
  }

  // After the first minutes, with this many stars.
  void OpenSettled(int stars) {
    SettleIn();
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    Wallet().SetCurrency(CurrencyType::diamonds, stars);
    Open();
    See(home + "/Play");
  }

  static DecoratingScene* Scene() {
    auto* home = DecorateRoomScreen::instance();
    return home ? home->scene() : nullptr;
  }
  static DecoratingScene& Room() { return *Scene(); }
  static bool Owns(const std::string& thing) { return Room().GetBehaviour(thing)->visualObject.isOwned(); }

  void Read() { Tap(card); }
  void ReadFrom(const std::string& face) {  // a speaker with a face and a voice
    See(card);
    const std::string speaker = card + "/Look/Panel/Speaker";
    EXPECT_TRUE(Shows(speaker));
    EXPECT_EQ(World::Find(speaker)->Get<Image>()->sprite->name(), face);
    EXPECT_GE(QvSoundSystem::instance()->LastPlayingFrameNumber(SFXType::CharacterSpeak), 0);
    Read();
  }

  void Press(const std::string& thing) {
    ASSERT_TRUE(person->WaitUntil([&] { return ThingOfRoom::Button(thing); })) << thing;
    person->Wait(0.8);
    person->Tap(*ThingOfRoom::Button(thing));
  }
  void TapThing(const std::string& thing) {
    const Vector3 place = Room().PSDToWorldPoint(Room().GetBehaviour(thing)->iconHandlePosition());
    person->Tap(Vector2(place) + Screen::Size() / 2.0f);
  }
  void DragStar() {
    See(purchase);
    ThingOfRoom::DragStar(*person);
  }
  void Buy(const std::string& thing) {
    Press(thing);
    DragStar();
    EXPECT_TRUE(Owns(thing)) << thing;
    Tap(looks + "/Panel/Keep");
    Read();
  }
};

TEST_F(Furnishing, FromTheFirstStartIntoTheSecondRoom) {
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  Open();

  // After one message the first stage begins by itself. This happens at every start, until the stage is won.
  for (int start = 0; start < 2; ++start) {
    if (start > 0) KillAndOpen();
    ReadFrom("characters/mia_tells");
    ASSERT_TRUE(person->WaitUntil([] { return FindScreen<QvMatch3::GameScreen>()->stage() != nullptr; }));
  }
  EXPECT_EQ(Stars(), 3);

  // A player who leaves the stage is at home, where nothing else begins by itself. None of this costs a life.
  Tap("Screens/GameScreen/Menu/Gear");
  Tap("Screens/GameScreen/Menu/Drawer/Exit");
  See(home + "/Play");
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  EXPECT_FALSE(Shows(purchase));
  EXPECT_EQ(EnergyManager::instance()->ownedPlayCoins(), 5);

  // A player who has won the stage comes home with the first star. The purchase that it is for opens at once.
  QvMatch3::Match3StagesDB::instance()->SetPassedStages(1);
  Wallet().AddCurrency(CurrencyType::diamonds, 1);
  KillAndOpen();
  const auto words = [] { return World::Find(card + "/Look/Panel/Text")->Get<Label>()->text; };
  See(card);
  EXPECT_TRUE(words().starts_with("You won a star!")) << words();
  Read();
  Wallet().SetCurrency(CurrencyType::diamonds, 1);
  DragStar();
  EXPECT_TRUE(Owns("rug"));
  Tap(looks + "/Panel/Keep");
  const auto percent = [] { return World::Find(card + "/Look/Panel/Progress/Percent")->Get<Label>()->text; };
  EXPECT_TRUE(person->WaitUntil([&] { return Shows(card) && percent() == "0%"; }, 1))
      << "the progress grows from 0";
  Read();
  See(card);
  EXPECT_TRUE(words().starts_with("Four in a line")) << "what the next stage teaches comes last";
  Read();
  See(home + "/Play");  // the walls cost more than the player has, so they don't open by themselves
  Wallet().SetCurrency(CurrencyType::diamonds, 3);
  Press("walls");
  for (const char* thing : {"walls", "window"}) {
    person->Tap({540, 60});  // too early: the panel is still coming in
    DragStar();
    EXPECT_TRUE(Owns(thing)) << thing;
    const Vector2 star = person->PlaceOf(*World::Find(home + "/Star/Star"));
    EXPECT_LT(glm::distance(star, person->PlaceOf(*World::Find(purchase + "/Space/Target"))), 100)
        << "it flies on from where it was let go";
    Tap(looks + "/Panel/Keep");
    ReadFrom("characters/mia_glad");
  }
  EXPECT_EQ(Stars(), 0);
  ASSERT_TRUE(person->WaitUntil([] { return Shows(home + "/Play"); }));

  // With too few stars a stage is offered.
  Press("sofa");
  EXPECT_TRUE(Shows(preGame));
  EXPECT_FALSE(Shows(purchase));
  person->Key(SDLK_ESCAPE);

  // The player can change his mind, look into the list, and drop the star beside its target.
  Wallet().SetCurrency(CurrencyType::diamonds, 20);
  Press("sofa");
  person->Wait(0.35);
  person->Tap({100, 100});  // the second of two taps
  See(purchase);
  const Vector2 icon = person->PlaceOf(*World::Find(purchase + "/Space/Target/Source/Icon"));
  const float target = person->PlaceOf(*World::Find(purchase + "/Space/Target")).x;
  EXPECT_GT((icon.x - target) * (540 - target), 0) << "the icon is on the side with more room";
  person->Drag(icon, {icon.x, 200});
  EXPECT_FALSE(Owns("sofa"));
  Person::Finger(SDL_FINGERDOWN, 5, icon);
  DragStar();
  EXPECT_FALSE(Owns("sofa")) << "another finger holds it";
  Person::Finger(SDL_FINGERUP, 5, icon);
  person->Press(icon);
  person->Frame();
  person->MoveTo(Person::PlaceOf(*World::Find(purchase + "/Space/Target")));
  person->Frame();
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
  person->Frame();
  EXPECT_FALSE(Owns("sofa")) << "losing the focus doesn't drop the star";
  person->Tap({100, 100});
  ASSERT_TRUE(person->WaitUntil([] { return Shows(home + "/Rooms"); }));
  Tap(home + "/Rooms");
  See(list);
  person->Tap({1050, 960});  // the next room, which is locked
  EXPECT_EQ(TopScreen(), "ScrollableSelectRoomScreen");
  person->Key(SDLK_ESCAPE);
  ASSERT_TRUE(person->WaitUntil([] { return Shows(home + "/Rooms"); }));

  // The look of a thing is chosen after the purchase, and again whenever the player taps the thing.
  Buy("sofa");
  EXPECT_EQ(Stars(), 17);
  ASSERT_TRUE(person->WaitUntil([] { return Shows(home + "/Play"); }));
  person->Wait(1);
  for (int i = 0; i < 2; ++i) TapThing("sofa");  // a quick second tap
  See(looks);
  person->Tap(World::Find(looks + "/Panel/Row")->children()[2]->transform().object());
  EXPECT_EQ(Room().GetBehaviour("sofa")->visualObject.ownedVariationIndex(), 1);
  person->Key(SDLK_ESCAPE);
  ASSERT_TRUE(person->WaitUntil([] { return Shows(home + "/Play"); }));

  const auto effects = [](const Object& of) {
    return std::ranges::count_if(of.GetAllBelow<ParticleSystem>(),
                                 [](ParticleSystem* effect) { return effect->object().active(); });
  };
  EXPECT_GT(effects(Room().object()), 0) << "its new look sparkles";
  person->Wait(5);
  EXPECT_EQ(effects(Room().object()) + effects(*World::Find(home)), 0) << "sparks or confetti are left";
  EXPECT_EQ(Room().veil->color.a, 0);
  EXPECT_EQ(Room().rootTransform->scale, Vector3(1));
  const VisualSprite& seat = *Room().GetBehaviour("sofa")->allVariations[1]->sprites[0];
  EXPECT_EQ(seat.spriteRenderer->sortingOrder, seat.visualSprite.depth)
      << "nothing stays in front of the rest";
  KillAndOpen();
  See(home + "/Play");
  EXPECT_EQ(Room().GetBehaviour("sofa")->visualObject.ownedVariationIndex(), 1);

  for (const char* thing : {"lamp", "painting", "shelf", "armchair", "table"}) Buy(thing);

  // The last thing: the game is killed while its looks are open. Nothing is lost.
  Press("plant");
  DragStar();
  EXPECT_EQ(Stars(), 20 - 3 - 1 - 1 - 2 - 1 - 1 - 1);
  const int64_t coins = Wallet().CurrencyCount(CurrencyType::coins);
  KillAndOpen();
  See("Dialogs/WellDoneScreen");
  EXPECT_TRUE(Room().roomBackend()->isPassed());
  See(giftBox);
  EXPECT_EQ(Wallet().CurrencyCount(CurrencyType::coins), coins + 300);
  person->Wait(1.5);
  Tap(giftBox + "/Tap");
  Tap(giftBox + "/Tap");

  // The next room is unlocked, and waits.
  See(list);
  person->Wait(4);
  person->TakePicture("rooms");
  const auto card = [](size_t place) { return World::Find(list + "/Look/Cards/List")->children()[place]; };
  EXPECT_EQ(card(2)->Find("Words")->Get<Label>()->text, "For long nights and late mornings.");
  EXPECT_EQ(card(3)->Find("Words")->Get<Label>()->text, "Finish “Bedroom” first!");
  person->Key(SDLK_ESCAPE);
  See(home + "/Rooms");
  EXPECT_FALSE(Shows(home + "/Bars")) << "the celebration is over";
  EXPECT_EQ(World::Find(home + "/Rooms/Picture")->Get<Animator>()->state(), "Beckons");
  EXPECT_EQ(World::Find(home + "/Rooms/Waiting/Label")->Get<Label>()->text, "Bedroom");
  Tap(home + "/Rooms");
  See(list);
  EXPECT_NEAR(Person::PlaceOf(*card(2)).x, 540, 1) << "the list opens at the next room";
  for (const size_t shown : {1, 2}) {
    person->Drag({700, 900}, {shown == 1 ? 900.0f : 500.0f, 900}, 5);
    person->Wait(1);
    EXPECT_NEAR(Person::PlaceOf(*card(shown)).x, 540, 1);
  }
  person->Tap(*card(2));
  ASSERT_TRUE(person->WaitUntil([] { return Scene() && Room().roomName() == "bedroom"; }));
  ASSERT_TRUE(person->WaitUntil([] {
    return ThingOfRoom::Button("walls") && ThingOfRoom::Button("rug") && ThingOfRoom::Button("window");
  }));
  Buy("walls");

  KillAndOpen();
  ASSERT_TRUE(person->WaitUntil([] { return Scene() && ThingOfRoom::Button("rug"); }));
  EXPECT_EQ(Room().roomName(), "bedroom");
  EXPECT_TRUE(Owns("walls"));
  EXPECT_EQ(Wallet().CurrencyCount(CurrencyType::coins), coins + 300);
}

TEST_F(Furnishing, ATesterWhoBeginsAnewIsGreetedAnew) {
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  Open();
  for (int player = 0; player < 2; ++player) {
    ReadFrom("characters/mia_tells");
    ASSERT_TRUE(person->WaitUntil([] { return FindScreen<QvMatch3::GameScreen>()->stage() != nullptr; }));
    Tap("Screens/GameScreen/Menu/Gear");
    Tap("Screens/GameScreen/Menu/Drawer/Exit");
    See(home + "/Play");
    if (player == 1) break;
    OpenScreen("SettingsScreen");
    Tap("Dialogs/SettingsScreen/Look/Panel/Reset");
    Tap("Dialogs/TermsOfServiceDialog/Look/Panel/Accept");
  }
}

// After the first win three things open by themselves, one after the other, also if the player leaves in
// between. Only then does Mia tell what the second stage teaches.
TEST_F(Furnishing, ATipComesJustBeforeItsStage) {
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  QvMatch3::Match3StagesDB::instance()->SetPassedStages(1);
  Wallet().SetCurrency(CurrencyType::diamonds, 4);
  screen = App::Screen::None;  // nothing is looked at
  const auto words = [] { return World::Find(card + "/Look/Panel/Text")->Get<Label>()->text; };
  Open();
  See(card);
  EXPECT_TRUE(words().starts_with("You won a star!")) << words();
  Read();
  for (const char* thing : {"rug", "walls", "window"}) {
    DragStar();
    ASSERT_TRUE(Owns(thing)) << thing;
    Tap(looks + "/Panel/Keep");
    Read();
    if (thing == std::string("walls")) KillAndOpen();
  }
  See(card);
  EXPECT_TRUE(words().starts_with("Four in a line")) << words();
  Read();
  See(home + "/Play");
}

TEST_F(Furnishing, WhoHasKeptHisFirstStarStillHearsWhatLaterStagesTeach) {
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  QvMatch3::Match3StagesDB::instance()->SetPassedStages(2);
  Wallet().SetCurrency(CurrencyType::diamonds, 2);
  Open();
  See(card);
  const std::string& words = World::Find(card + "/Look/Panel/Text")->Get<Label>()->text;
  EXPECT_TRUE(words.starts_with("Four in a square")) << words;
  Read();
  EXPECT_TRUE(person->WaitUntil([] { return Shows(ThingOfRoom::purchase); }))
      << "then the purchase of the rug opens";
}

TEST_F(Furnishing, AFullGiftBoxOpensWhereverItIsTouched) {
  SettleIn();
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  auto& stages = *QvMatch3::Match3StagesDB::instance();
  stages.SetPassedStages(5);
  stages.currentStage().SetIntroMessageShown(true);
  Open();
  See(home + "/GiftBox/Main/Open");
  Tap(home + "/GiftBox/Main/Box");
  See(giftBox);
}

TEST_F(Furnishing, AStageSaysMoreThanALineAndMayHideTheButtons) {
  SettleIn();
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  auto& stages = *QvMatch3::Match3StagesDB::instance();
  stages.SetPassedStages(20);
  stages.currentStage().startMessages = {"Sleep well!\\nUntil tomorrow!"};
  stages.currentStage().hideUIElements = true;
  const auto shown = [] {
    int count = 0;
    for (const char* widget : {"/Play", "/Settings", "/CurrencyPanel/Coins", "/Lives"})
      count += Shows(home + widget);
    return count;
  };
  Open();
  See(card);
  EXPECT_EQ(World::Find(card + "/Look/Panel/Text")->Get<Label>()->text, "Sleep well!\nUntil tomorrow!");
  Read();
  See(home + "/Rooms");
  EXPECT_EQ(shown(), 0);

  stages.SetPassedStages(21);
  stages.currentStage().startMessages.clear();
  Tap(home + "/Rooms");
  See(list);
  person->Key(SDLK_ESCAPE);
  See(home + "/Rooms");
  EXPECT_EQ(shown(), 4);
}

// The room was downloaded, and one picture in it that has not been shown yet is cut off.
TEST_F(Furnishing, ADamagedLookIsLeftOutUntilTheNextVisit) {
  TemporaryFolder folder;
  const std::string pictures = folder.path + "/pictures", torn = pictures + "/rug_1.webp";
  std::filesystem::copy("content/pictures/rooms/living", pictures);
  std::filesystem::resize_file(torn, std::filesystem::file_size(torn) / 2);
  ASSERT_EQ(std::system(Concat("tools/pack ", pictures, " ", folder.path, "/cloud.pack").c_str()), 0);
  const std::string pack = *Content::ReadPath(folder.path + "/cloud.pack");
  const WebServer::Reply reply{Concat("HTTP/1.1 200 OK\r\nContent-Length: ", pack.size(), "\r\n\r\n", pack)};
  const WebServer server([&](const std::string&) { return reply; });
  Content::AddFile("rooms/cloud.json", *Content::Read("rooms/living.json"));
  RoomsDB::instance()->roomsList = {
      {{.name = "cloud", .assetBundleURLAndroid = server.address + "cloud.pack"}}};
  RoomsBackend::instance()->GetRoom("cloud")->GetVisualObject("rug")->visualObject->isOwned = true;
  OpenSettled(0);
  EXPECT_EQ(Files::List("content-").size(), 1u);

  TapThing("rug");
  See(looks);
  const auto& buttons = World::Find(looks + "/Panel/Row")->children();  // the first child is the template
  for (size_t look : {0, 1, 2}) EXPECT_EQ(buttons[look + 1]->Find("Picture")->active(), look != 1) << look;
  person->Tap(*buttons[2]);
  person->Wait(0.5);
  person->TakePicture("room-without-a-rug");
  for (VisualSprite* layer : Room().GetBehaviour("rug")->variations[1]->sprites)
    EXPECT_EQ(layer->spriteRenderer != nullptr, layer->visualSprite.isShadow);
  EXPECT_EQ(Files::List("content-").size(), 0u);
  EXPECT_TRUE(Log::Has("rug_1.webp: the picture is damaged"));
  Log::Forget();
}

TEST_F(Furnishing, AThingAndItsShadowWaitForTheStar) {
  OpenSettled(1);
  Press("painting");
  DragStar();
  person->Wait(0.05);
  for (VisualSprite* layer : Room().GetBehaviour("painting")->activeVariation()->sprites)
    EXPECT_LT(layer->spriteRenderer->color.a, 0.2) << layer->object().name;
}

// However far the room drifts, no edge of its picture is seen. Nothing is redrawn while the phone lies still.
TEST_F(Furnishing, TheRoomDriftsWithThePhonesTilt) {
  SettleIn();
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  Wallet().SetCurrency(CurrencyType::diamonds, 0);
  const auto left = [] { return Room().PSDToWorldPoint({0, 0, 0}).x; };
  const auto right = [] { return Room().PSDToWorldPoint({Room().config.width, 0, 0}).x; };
  const auto open = [&](std::optional<Vector3> pull) {
    person.reset();
    person = std::make_unique<Person>("MainUI", 540, 960, App::Screen::None);
    if (pull) Tilt::Feel(*pull);
    See(home + "/Play");
  };
  open({});
  EXPECT_FLOAT_EQ(left(), -540) << "without a tilt sensor, the whole room is shown";
  EXPECT_FLOAT_EQ(right(), 540);

  open(Vector3(0, -1, 0));
  const auto hold = [&](float tilt) {  // for 10 seconds; returns how often the room has moved
    int moves = 0;
    for (int i = 0; i < 100; ++i) {
      const Vector3 before = Room().rootTransform->LocalPosition();
      const float noise = 0.03f * std::sin(static_cast<float>(i * i));
      Tilt::Feel({tilt + noise, noise - 1, noise});
      person->clock.seconds += 0.1 - Person::frameTime;
      person->Frame();
      moves += Room().rootTransform->LocalPosition() != before;
    }
    return moves;
  };
  EXPECT_EQ(hold(0), 0);
  for (const float tilt : {1.0f, -1.0f}) {
    EXPECT_GT(hold(tilt), 20);
    EXPECT_LE(left(), -540);
    EXPECT_GE(right(), 540);
    EXPECT_NEAR(tilt > 0 ? left() : -right(), -540, 2) << "the room drifts as far as it can";
    hold(tilt);
    EXPECT_EQ(hold(tilt), 0);
  }
}

// This holds for each shape of screen, also when it changes meanwhile, and however the phone is tilted. No
// edge of the room's picture is seen.
TEST_F(Furnishing, AThingIsWhollySeenWhileItsLooksAreOpen) {
  std::vector<std::string> rooms;
  for (const RoomsDB::Room* room : RoomsDB::instance()->rooms()) rooms.push_back(room->name);
  for (const std::string& room : rooms) {
    person.reset();
    RoomPreview::Prepare(room, "all");
    person = std::make_unique<Person>("MainUI", 108, 192);
    Tilt::Feel({0, -1, 0});
    See(home + "/Play");
    for (auto* item : World::Find(home + "/Things")->GetAllBelow<DecorateRoomSceneVisualItem>()) {
      const VisualObjectBehaviour* thing = item->visualObjectBehaviour;
      if (!thing || !thing->hasOutline()) continue;
      DecorateRoomScreen::instance()->ConfirmPurchasePanelCallback_OnConfirm(*item);
      for (int step = 0; step < 6; ++step) {  // 0.6 seconds, quickly
        person->clock.seconds += 0.1 - Person::frameTime;
        person->Frame();
      }
      for (const int width : {108, 86, 144}) {
        SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, 192);
        person->Frame();
        const Vector2 screen = Screen::Size();
        const float panel = World::Find(looks + "/Panel/Name")->rect()->WorldCorners()[1].y;
        const auto onScreen = [&](float x, float down) {
          return Vector2(Room().PSDToWorldPoint({x, -down, 0})) + screen / 2.0f;
        };
        for (const float tilt : {-1.0f, 1.0f}) {
          SCOPED_TRACE(
              Concat(room, ": ", thing->object().name, " on a screen ", width, " x 192, tilt ", tilt));
          Room().Drift(Vector2(tilt));
          for (const VisualObjectVariation* look : thing->variations) {
            for (const Vector2 point : look->variation.outline)
              ASSERT_GT(Room().PSDToWorldPoint(Vector3(point, 0)).y, panel) << look->variation.name;
            for (const VisualSprite* layer : look->sprites) {
              const auto& place = layer->visualSprite;
              if (place.isShadow) continue;
              EXPECT_GT(onScreen(place.left, 0).x, -0.1f) << look->variation.name;
              EXPECT_LT(onScreen(place.right, 0).x, screen.x + 0.1f) << look->variation.name;
              EXPECT_LT(onScreen(0, place.bottom).y, screen.y) << look->variation.name;
            }
          }
          const Vector2 low = onScreen(0, Room().config.height), high = onScreen(Room().config.width, 0);
          EXPECT_TRUE(std::max(low.x, low.y) < 0.1f &&
                      std::min(high.x - screen.x, high.y - screen.y) > -0.1f);
        }
      }
    }
  }
}

// Floors and walls are too large to be shown whole. Their buttons show a part of them, without gaps.
TEST_F(Furnishing, EachLookFillsItsButton) {
  RoomPreview::Prepare("kitchen", "all");
  person = std::make_unique<Person>("MainUI", 108, 192);
  See(home + "/Play");
  for (auto* item : World::Find(home + "/Things")->GetAllBelow<DecorateRoomSceneVisualItem>()) {
    if (!item->visualObjectBehaviour) continue;
    DecorateRoomScreen::instance()->ConfirmPurchasePanelCallback_OnConfirm(*item);
    person->Wait(0.5);
    for (const VariationButton* button : World::Find(looks + "/Panel/Row")->GetAllBelow<VariationButton>()) {
      if (!button->object().active()) continue;
      const auto& thing = *button->visualObjectBehaviour;
      const std::string& name = thing.variations[static_cast<size_t>(button->variationIndex)]
                                    ->thumbnailSprite(thing.visualObject.sceneObjectInfo.thumbnailNamePrefix)
                                    ->name();
      const auto picture = Picture::Decode(*Content::Read(Concat("pictures/", name, ".webp")));
      if (!thing.hasOutline()) {
        const Rect shown = button->image->sprite->rect;
        int gaps = 0;
        for (int y = 0; y < picture->height; ++y) {
          for (int x = 0; x < picture->width; ++x)
            gaps += shown.Contains({x, picture->height - 1 - y}) && picture->At(x, y).a < 250;
        }
        EXPECT_EQ(gaps, 0) << name;
        EXPECT_GT(shown.width, 200) << name << " shows too little";
        continue;
      }
      Vector2 low(INFINITY), high(0);  // of what can be seen, from 0 to 1
      for (int y = 0; y < picture->height; ++y) {
        for (int x = 0; x < picture->width; ++x) {
          if (picture->At(x, y).a < 128) continue;
          const Vector2 at = Vector2(x, picture->height - y) / Vector2(picture->width, picture->height);
          low = glm::min(low, at);
          high = glm::max(high, at);
        }
      }
      const Rect whole = button->background->Area(), place = button->image->Area();
      const Vector2 moved = Vector2(button->image->transform().LocalPosition()) + place.Min(),
                    size(place.width, place.height);
      const Vector2 before = moved + low * size - whole.Min(), behind = whole.Max() - moved - high * size;
      EXPECT_GT(std::min({before.x, before.y, behind.x, behind.y}), 16) << name << " is too large";
      EXPECT_LT(std::min(before.x + behind.x, before.y + behind.y), 60) << name << " is small";
      EXPECT_LT(glm::distance(before, behind), 12) << name << " isn't in the middle";
    }
  }
}

TEST_F(Furnishing, WhoMakesARoomTriesWhatNoPlayerMeets) {
  SettleIn();
  AuthoringTool::Open();
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  QvMatch3::Match3StagesDB::instance()->currentStage().hideUIElements = true;
  Wallet().SetCurrency(CurrencyType::diamonds, 0);
  Open();
  See(home + "/Settings");
  EXPECT_FALSE(Shows(home + "/Play"));

  // The button of a thing is shown where the room's file puts it now.
  const Vector3 place = Room().GetBehaviour("sofa")->iconHandlePosition();
  Json file = ParseJson(*Content::Read("rooms/living.json"));
  file["groups"][1]["items"][0]["button"] = {{"iconHandlePositionOffset", {0, 90, 0}}};
  Content::AddFile("rooms/living.json", file.dump());
  Tap(home + "/Rooms");
  See(list);
  person->Key(SDLK_ESCAPE);
  See(home + "/Rooms");
  EXPECT_EQ(Room().GetBehaviour("sofa")->iconHandlePosition(), place + Vector3(0, 90, 0));

  DecorateRoomScreen::instance()->noCoinsForPurchase = true;
  DecorateRoomScreen::instance()->alwaysPlaySceneCompleteAnimation = true;
  Buy("sofa");
  EXPECT_EQ(Stars(), 0);
  See("Dialogs/WellDoneScreen");
  EXPECT_FALSE(Room().roomBackend()->isPassed());
}

TEST_F(Furnishing, AThingMayHaveATargetOfItsOwn) {
  OpenSettled(3);
  Room().GetBehaviour("sofa")->visualObject.sceneObjectInfo.iconSpriteName = "soft";
  World::Find(purchase)->Get<ConfirmPurchasePanel>()->iconSprites.push_back(
      {.name = "soft", .backgroundSprite = LoadAsset<Sprite>("ui/disc")});
  for (auto& [thing, target] : {std::pair{"sofa", "ui/disc"}, {"lamp", "ui/hoop"}}) {
    Press(thing);
    See(purchase);
    EXPECT_EQ(World::Find(purchase + "/Space/Target/Hoop")->Get<Image>()->sprite->name(), target);
    person->Key(SDLK_ESCAPE);
  }
}

}  // namespace
