// Mia in her room: what she does and says, and how she reacts to the player.
#include <gtest/gtest.h>

#include <set>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/ui/Button.h"
#include "game/rooms/screens/DecorateRoomScreen.h"
#include "game/rooms/screens/RoomPreview.h"
#include "tests/game/ThingOfRoom.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"

namespace {

class Company : public WholeGame {
 protected:
  std::unique_ptr<Person> person;
  std::shared_ptr<const Content::Pack> leo;  // has no model of his own yet, so he looks like Mia

  void TearDown() override {
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
    WholeGame::TearDown();
  }

  void ComeHome(const std::string& room, const std::string& furnished,
                App::Screen screen = App::Screen::Offscreen, const std::string& scene = "") {
    RoomPreview::Prepare(room, furnished, scene);
    person = std::make_unique<Person>("MainUI", 270, 480, screen);
    ASSERT_TRUE(person->WaitUntil([] { return World::Find<CharacterAvatar>(); }));
  }

  // Adds a scene to the living room, in which Leo can appear.
  void WriteScene(const std::string& scene) {
    leo = Content::Add({{"models/leo.glb", *Content::Read("models/mia.glb")}});
    Json room = ParseJson(*Content::Read("rooms/living.json"));
    room["scenes"].push_back(ParseJson(scene));
    Content::AddFile("rooms/living.json", room.dump());
  }

  static CharacterAvatar& Mia() { return *World::Find<CharacterAnimationPlayer>()->GetAvatar("Mia"); }
  static RoomCharacterScene& Scene() { return *World::Find<RoomCharacterScene>(); }
  static CharacterAvatar& Leo() { return *World::Find<CharacterAnimationPlayer>()->GetAvatar("Leo"); }
  static std::vector<Object*> Bubbles() {
    std::vector<Object*> shown;
    for (auto* bubble :
         World::Find("Screens/DecorateRoomScreen/Words")->GetAllBelow<CharacterSpeachBubble>()) {
      if (bubble->object().active()) shown.push_back(&bubble->object());
    }
    return shown;
  }
  static Object* Bubble() { return Bubbles().empty() ? nullptr : Bubbles().front(); }
  static Rect Around(const Object& shown) {
    const auto corners = shown.rect()->WorldCorners();
    const Vector2 low(corners[0]), high(corners[2]);
    return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
  }

  // The place on the screen.
  static Vector2 Seen(Vector3 place) {
    const Vector2 inRoom = Scene().picture->ToPicture(place);
    return Vector2(Scene().scene->PSDToWorldPoint(Vector3(inRoom, 0))) + Screen::Size() / 2.0f;
  }
  static auto Does(const std::string& wanted) {
    return [wanted] {
      const auto* move = Mia().object().Get<Figure>()->move();
      return move && move->name == wanted;
    };
  }

  std::string NextWords() {
    EXPECT_TRUE(person->WaitUntil([] { return Bubble(); }, 20));
    const std::string words = Mia().words;
    EXPECT_TRUE(person->WaitUntil([] { return !Bubble(); }));
    return words;
  }
};

// A player who comes home again and again hears all of Mia's words before any are repeated.
TEST_F(Company, DoesNotRepeatItself) {
  ComeHome("living", "half", App::Screen::None);
  auto* home = DecorateRoomScreen::instance();
  std::vector<std::string> told;
  for (int i = 0; i < 10; ++i) {
    told.push_back(NextWords());
    home->object().SetActive(false);
    person->Frame();
    home->object().SetActive(true);
  }
  const size_t different = std::set(told.begin(), told.end()).size();
  EXPECT_GE(different, 4u);
  for (size_t i = different; i < told.size(); ++i) EXPECT_EQ(told[i], told[i - different]);
}

// Mia's speech bubble covers no button and stays within the window. She and the bubble are hidden while
// something is in front.
TEST_F(Company, IsNeverInTheWay) {
  ComeHome("bedroom", "half");  // where there is no free space above her
  ASSERT_TRUE(person->WaitUntil([] { return Bubble(); }));
  for (int frame = 0; frame < 30; ++frame) {  // while the bubble opens, and she sways
    person->Frame();
    const Rect words = Around(*Bubble());
    ASSERT_GE(words.x, 28 - 540) << frame;
    ASSERT_LE(words.x + words.width, 540 - 28) << frame;
    for (auto* button : World::Find("Screens/DecorateRoomScreen")->GetAllBelow<Button>())
      ASSERT_FALSE(button->enabled() && Around(button->object()).Meets(words))
          << button->object().name << frame;
  }

  person->Tap(*World::Find("Screens/DecorateRoomScreen/Play"));
  person->Wait(0.5);
  EXPECT_FALSE(Bubble());
  person->Key(SDLK_ESCAPE);
  EXPECT_TRUE(person->WaitUntil([] { return Bubble() && Scene().characterAlpha() == 1; })) << "she goes on";
}

// The same when she continues while stars still pop up or the room still moves, and when the screen changes.
TEST_F(Company, FindsAPlaceForHerWordsWhateverMoves) {
  const auto resize = [](int width, int height) {
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
  };
  const struct {
    const char* what;
    std::string room;
    std::function<void()> happen;
  } cases[] = {{"a thing is offered", "bedroom", [&] { person->Tap(*ThingOfRoom::Button("painting")); }},
               {"a stage is offered", "bedroom",
                [&] { person->Tap(*World::Find("Screens/DecorateRoomScreen/Play")); }},
               {"a phone is folded", "workroom", [&] { resize(270, 480); }}};
  for (auto& [what, room, happen] : cases) {
    SCOPED_TRACE(what);
    person.reset();
    ComeHome(room, "half");
    if (room == "workroom") resize(360, 480);
    ASSERT_TRUE(person->WaitUntil([] { return Bubble(); }));
    person->Wait(0.6);
    happen();
    person->Wait(0.8);
    if (!Bubble()) person->Key(SDLK_ESCAPE);
    ASSERT_TRUE(person->WaitUntil([] { return Bubble(); }));
    person->Wait(0.7);
    ASSERT_TRUE(Bubble());
    for (auto* button : World::Find("Screens/DecorateRoomScreen")->GetAllBelow<Button>())
      EXPECT_FALSE(button->enabled() && Around(button->object()).Meets(Around(*Bubble())))
          << button->object().name;
  }
}

// Mia tries what was bought, then sits down and falls asleep. A touch wakes her.
TEST_F(Company, TriesOutWhatWasBoughtAndThenIsQuiet) {
  ComeHome("living", "half");
  auto* company = World::Find<RoomCompany>();
  ASSERT_TRUE(person->WaitUntil([] { return Bubble(); }));
  company->StepAside();
  person->Wait(0.5);
  EXPECT_EQ(Scene().characterAlpha(), 0);
  company->TryOut("sofa");
  company->GoOn();
  EXPECT_TRUE(person->WaitUntil(Does("Bounce"), 20));
  EXPECT_TRUE(Mia().isSitting());
  company->quietTime = company->wakeTime = 1;
  EXPECT_TRUE(person->WaitUntil(Does("Sleep"), 60));
  person->Wait(1);
  EXPECT_LE(Scene().picture->rate, 5);
  person->Tap(*World::Find("Screens/DecorateRoomScreen/Play"));
  person->Wait(1);
  person->Key(SDLK_ESCAPE);
  EXPECT_TRUE(person->WaitUntil(Does("Sit"), 1));
  EXPECT_TRUE(person->WaitUntil(Does("Sleep"), 60));
  person->Tap({540, 960});
  EXPECT_TRUE(person->WaitUntil(Does("Sit"), 1));
}

// A tap on Mia doesn't reach the things behind her. She answers, and then goes on with all that she had
// begun.
TEST_F(Company, AnswersATouch) {
  ComeHome("living", "half");
  const auto touch = [this] { person->Tap(Seen(Mia().headPosition())); };
  const auto showsLooks = [] { return Shows("Screens/DecorateRoomScreen/Looks"); };
  auto* company = World::Find<RoomCompany>();
  company->quietTime = 2;
  NextWords();
  person->Wait(1);
  touch();
  EXPECT_TRUE(person->WaitUntil(Does("Cheer"), 0.5)) << "she stands";

  company->TryOut("sofa");
  company->GoOn();
  ASSERT_TRUE(person->WaitUntil(Does("Walk")));
  touch();
  EXPECT_FALSE(person->WaitUntil(Does("Cheer"), 1)) << "she has something to do";
  ASSERT_TRUE(person->WaitUntil(Does("Bounce"), 20));

  ASSERT_TRUE(person->WaitUntil(Does("Sit")));
  person->Wait(1);
  touch();
  EXPECT_TRUE(person->WaitUntil(Does("Bounce"), 0.5)) << "she sits";
  EXPECT_FALSE(showsLooks());

  person->Tap(Seen(Mia().transform().Position()) + Vector2(130, 90));
  EXPECT_TRUE(person->WaitUntil(showsLooks, 1)) << "the sofa, beside her";
}

// A scene that is written for the room plays after a purchase instead of the usual one, and can be previewed.
// A character who comes for the scene leaves again.
TEST_F(Company, PlaysWhatIsWrittenForTheRoom) {
  WriteScene(
      R"({"animationName": "a visit", "openAnimationFor": ["sofa"], "testSetup": {"objectsToOwn": ["lamp"]},
      "beats": [{"character": "Leo", "goTo": "thing", "say": "So soft!"},
                {"lookAt": "Leo", "say": "So soft!", "meanwhile": true}]})");
  EXPECT_THROW(RoomPreview::Prepare("living", "", "a party"), std::runtime_error);
  ComeHome("living", "", App::Screen::Offscreen, "a visit");
  for (VisualObjectBehaviour* thing : Scene().scene->visualObjectBehaviours)
    EXPECT_EQ(thing->visualObject.isOwned(), thing->object().name == "lamp") << thing->object().name;

  const auto words = [] {
    std::vector<Rect> shown;
    for (auto* bubble : Bubbles()) shown.push_back(Around(*bubble));
    return shown;
  };
  ASSERT_TRUE(person->WaitUntil([&] { return words().size() == 2; }, 5));
  person->Wait(0.5);
  person->TakePicture("Visit");
  EXPECT_FALSE(words()[0].Meets(words()[1]));
  EXPECT_TRUE(person->WaitUntil([] { return !Leo().isHere(); }));
  EXPECT_TRUE(Mia().isHere());

  World::Find<RoomCompany>()->TryOut("sofa");
  World::Find<RoomCompany>()->GoOn();
  EXPECT_TRUE(person->WaitUntil([] { return Leo().isHere(); }, 2));
}

// When another character stays, Mia finds another seat, and he answers a touch as she does.
TEST_F(Company, LivesWithWhoStays) {
  WriteScene(R"({"animationName": "a long visit", "leaveAfterInit": true,
                 "beats": [{"leaves": true}, {"character": "Leo", "goTo": "sofa", "sits": true}]})");
  ComeHome("living", "all", App::Screen::Offscreen, "a long visit");
  World::Find<RoomCompany>()->quietTime = 2;
  ASSERT_TRUE(person->WaitUntil([] { return !Mia().isHere(); }));
  ASSERT_TRUE(person->WaitUntil([] { return Mia().isSitting(); }, 20)) << "Mia comes back after the scene";
  EXPECT_FALSE(Mia().isSittingOn("sofa"));
  EXPECT_TRUE(Leo().isSittingOn("sofa"));
  person->Wait(1);
  person->TakePicture("LongVisit");
  person->Tap(Seen(Leo().headPosition()));
  EXPECT_TRUE(person->WaitUntil([] { return Leo().object().Get<Figure>()->move()->name == "Bounce"; }, 0.5));
}

// Awake, asleep, and whenever she is woken.
TEST_F(Company, ShowsHerFaceWhileSheRests) {
  ComeHome("kitchen", "half", App::Screen::None);
  auto* company = World::Find<RoomCompany>();
  company->quietTime = company->wakeTime = 1;
  ASSERT_TRUE(person->WaitUntil([] { return Mia().isSitting(); }, 60));
  person->Wait(2.5);  // until she has sat down, and looked up
  for (int i = 0; i < 5; ++i) {
    for (double end = person->clock.seconds + 2; person->clock.seconds < end; person->Frame()) {
      const Vector3 face(Mia().object().Get<Figure>()->ToWorld("head")[2]);
      const Vector3 you = Scene().LookAtPoint("you") - Mia().headPosition();
      ASSERT_GT(glm::dot(glm::normalize(face), glm::normalize(you)), 0.7f) << i;
    }
    company->WakeUp();
  }
}

}  // namespace
