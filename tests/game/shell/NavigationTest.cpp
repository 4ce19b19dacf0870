#include "engine/ui/BackKey.h"
#include "game/shell/Dialog.h"
#include "game/shell/NavigationButton.h"
#include "game/shell/UILayer.h"
#include "tests/game/shell/ShellTest.h"

namespace {

// Three screens that are active in the scene, then the navigation manager. The text ends before the name of
// its first screen.
const char* screens = R"(
  {"name": "Screens", "children": [
    {"name": "A", "Witness": {}, "UILayer": {}},
    {"name": "B", "Witness": {}, "UILayer": {"escToGoBack": true}},
    {"name": "C", "Witness": {}}]},
  {"name": "Root", "Witness": {}},
  {"name": "Nav", "QvMatch3.NavigationManager": {
    "objectsList": [{"object": "Screens/A"}, {"object": "Screens/B"}, {"object": "Screens/C"}, {"object": "Root"}],
    "layerToLoadAtStart": )";

// Records what happens to its screen.
class Witness : public Component, public QvMatch3::IRemoveFromHistoryEventListener {
 public:
  static inline std::string heard;

  void OnEnabled() override { heard += object().name + "+"; }
  void OnDisabled() override { heard += object().name + "-"; }
  void OnRemovedFromNavigationHistory() override { heard += object().name + "!"; }
};

class Navigation : public ShellTest {
 protected:
  void SetUp() override {
    ShellTest::SetUp();
    Register<Witness>();
  }

  void Start(const std::string& startLayer) { Load(Concat(screens, '"', startLayer, "\"}}")); }
  void Push(const std::string& screen, bool isModal = false) {
    nav().Push(World::Find("Screens/" + screen), isModal);
  }
  // Opens A, then the others in front of it. A small letter stands for a modal screen.
  void Open(const std::string& others) {
    Start("A");
    for (char screen : others) Push(std::string(1, std::toupper(screen)), std::islower(screen));
  }
  void Remove(const std::string& screen) { nav().Remove(World::Find("Screens/" + screen), true); }
  void PressBack() {
    BackKey::Press();
    Frame();
  }
};

TEST_F(Navigation, ScreensAreEnabledOnlyWhenTheyAreReallyShown) {
  Witness::heard = "";
  Start("B");
  EXPECT_EQ(Witness::heard, "B+Root+") << "the manager hides the other screens before they are enabled";
  EXPECT_EQ(TopScreen(), "B");
  EXPECT_TRUE(World::Find("QvNotificationCenter"));
}

TEST_F(Navigation, AScreenCoversTheOneBelowAndUncoversIt) {
  Start("A");
  Push("B");
  EXPECT_EQ(Seen(), "B");
  Witness::heard = "";
  nav().Pop(true);
  EXPECT_EQ(Seen(), "A");
  EXPECT_EQ(Witness::heard, "B!B-A+") << "a screen is told about its closing before it is hidden";

  Push("C", true);
  EXPECT_EQ(Seen(), "AC") << "modal";
  nav().Pop(false);
  EXPECT_EQ(Seen(), "");
  EXPECT_EQ(TopScreen(), "A");
}

TEST_F(Navigation, AScreenThatFadesInDoesSoOverTheOneBefore) {
  Content::AddFile("assets/Comes.json", R"({"type": "Animation", "states": [
    {"name": "In", "tracks": [{"field": "Group.alpha", "curve": [[0, 0, 0], [0.2, 1, 0]]}]},
    {"name": "Out", "events": [{"call": "End"}]}]})");
  Load(R"({"name": "Screens", "rect": "fill", "children": [
             {"name": "A", "Witness": {}},
             {"name": "B", "rect": "fill", "FadesAway": {"look": "./Look"}, "children": [
               {"name": "Look", "rect": "fill", "Group": {}, "Animator": {"animation": "Comes"}, "FadingLook": {}}]},
             {"name": "C", "rect": "fill", "FadesAway": {"look": "./Look"}, "children": [
               {"name": "Look", "rect": "fill", "Group": {}, "Animator": {"animation": "Comes"}, "FadingLook": {}}]}]},
          {"name": "Nav", "QvMatch3.NavigationManager": {
             "objectsList": [{"object": "Screens/A"}, {"object": "Screens/B"}, {"object": "Screens/C"}],
             "layerToLoadAtStart": "A"}})");
  Push("B");
  Frames(0.15f);
  EXPECT_EQ(Seen(), "AB") << "the old screen stays visible behind the new one";
  Frames(0.1f);
  EXPECT_EQ(Seen(), "B") << "the new screen covers the old one";
  Witness::heard = "";
  nav().Pop(true);
  EXPECT_EQ(Witness::heard, "A+");

  Push("B");
  nav().Pop(true);
  EXPECT_EQ(Witness::heard, "A+A-A+") << "a screen that comes back at once is enabled again, too";

  Push("B");
  Remove("A");
  Frames(0.15f);
  EXPECT_EQ(Seen(), "AB") << "the old screen stays visible even if it is closed";
  Push("C");
  Frames(0.15f);
  EXPECT_EQ(Seen(), "ABC") << "two screens fade in one after the other";
  Frames(0.1f);
  EXPECT_EQ(Seen(), "C");
}

TEST_F(Navigation, WhatIsOpenedLaterLiesInFront) {
  Start("C");
  Push("B", true);
  Push("A", true);
  EXPECT_EQ(Seen(), "CBA") << "whatever their authored order is";
  nav().Pop(true);
  Push("C", true);
  EXPECT_EQ(Seen(), "BC");
}

TEST_F(Navigation, WhatIsNoScreenOfTheHistoryStaysInFront) {
  Start("B");
  auto order = [] {
    std::string names;
    for (Object* screen : World::Find("Screens")->children()) names += screen->name;
    return names;
  };
  World::Create("Loading", World::Find("Screens"));
  Push("A", true);
  EXPECT_EQ(order(), "BACLoading") << "the screen moves no further forward than necessary";
  Push("C", true);
  Push("B", true);
  EXPECT_EQ(order(), "ACBLoading");
}

TEST_F(Navigation, SeveralScreensCloseAtOnce) {
  struct {
    int count;
    const char *top, *seen;
  } cases[] = {{-1, "C", "C"}, {0, "C", "C"}, {1, "B", "B"}, {2, "A", "A"}, {5, "", ""}};
  for (auto& c : cases) {
    Start("A");
    Push("B");
    Push("C");
    Witness::heard = "";
    nav().PopMultiple(c.count);
    EXPECT_EQ(TopScreen(), c.top) << c.count;
    EXPECT_EQ(Seen(), c.seen) << c.count;
    if (c.count == 2) EXPECT_EQ(Witness::heard, "C!C-B!A+") << "the screens in between aren't shown";
  }
}

// As every screen does it.
TEST_F(Navigation, ScreensOpenAndCloseThemselves) {
  Start("A");
  Object* b = World::Find("Screens/B");
  auto* witness = b->Get<Witness>();
  OpenScreen(witness);
  EXPECT_EQ(Seen(), "B");
  EXPECT_TRUE(IsTopScreen(witness));
  CloseScreen(witness);
  EXPECT_EQ(Seen(), "A");
  EXPECT_FALSE(IsTopScreen(witness));
  OpenModal(witness);
  EXPECT_EQ(Seen(), "AB");
  OpenScreen("C");
  EXPECT_EQ(Seen(), "AC");
  EXPECT_EQ(&FindScreen<Witness>()->object(), World::Find("Screens/A")) << "the first that is registered";

  nav().object().Destroy();
  EXPECT_FALSE(FindScreen<Witness>());
  EXPECT_FALSE(IsTopScreen(witness));
  CloseScreen(witness);
  OpenScreen("B");
  OpenModal(nullptr);
  EXPECT_EQ(Seen(), "AC") << "where there is no navigation, nothing happens";
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

TEST_F(Navigation, AScreenTakesItselfOutWhereverItLies) {
  struct {
    const char *others, *removed, *top, *seen;
  } cases[] = {
      {"bC", "C", "B", "AB"},                          // C has hidden only B
      {"bC", "B", "C", "AC"},                          // a late answer: C is still read
      {"bc", "B", "C", "AC"}, {"Bc", "B", "C", "AC"},  // A is shown, so that C has something behind it
      {"BC", "B", "C", "C"},  {"BC", "A", "C", "C"},  {"B", "C", "B", "B"},  // C was not open
  };
  for (auto& c : cases) {
    Open(c.others);
    Witness::heard = "";
    Remove(c.removed);
    EXPECT_EQ(Witness::heard.find('!') != std::string::npos, c.others != std::string("B"));
    Remove(c.removed);
    EXPECT_EQ(TopScreen(), c.top) << c.others << " without " << c.removed;
    EXPECT_EQ(Seen(), c.seen) << c.others << " without " << c.removed;
  }
}

TEST_F(Navigation, ADialogThatWasOpenedTwiceClosesTwice) {
  Open("bb");
  Remove("B");  // the first question is answered while the second one is already open
  EXPECT_EQ(Seen(), "AB");
  Remove("B");
  EXPECT_EQ(Seen(), "A");
}

TEST_F(Navigation, TheBackKeyReachesWhatIsSeenInFront) {
  auto switchOn = [] { World::Find("Screens/B")->SetActive(true); };
  Start("A");
  switchOn();
  PressBack();
  EXPECT_EQ(Seen(), "A") << "B is not in the history";
  EXPECT_EQ(TopScreen(), "A");

  Push("C", true);
  switchOn();
  PressBack();
  EXPECT_EQ(Seen(), "ABC") << "B lies behind C, which does not go back";
}

TEST_F(Navigation, TheBackKeyReachesTheTopScreenOnce) {
  Start("A");
  Push("B");
  PressBack();
  EXPECT_EQ(TopScreen(), "A");
  PressBack();
  EXPECT_EQ(TopScreen(), "A") << "its layer does not go back";
  Push("C");
  PressBack();
  EXPECT_EQ(TopScreen(), "C") << "it has no layer";
  nav().PopMultiple(9);
  PressBack();
  EXPECT_EQ(TopScreen(), "");
}

TEST_F(Navigation, ButtonsOpenScreensByName) {
  Start("A");
  auto* button = World::Create("Button")->Add<NavigationButton>();
  using Action = NavigationButton::ActionType;
  struct {
    Action action;
    const char *screen, *seen;
  } clicks[] = {{Action::Push, "Nowhere", "A"}, {Action::Push, "B", "B"}, {Action::PushModal, "C", "BC"},
                {Action::Pop, "", "B"},         {Action::Pop, "", "A"},   {Action::Pop, "", ""},
                {Action::Pop, "", ""}};
  for (auto& click : clicks) {
    button->action = click.action;
    button->screenName = click.screen;
    button->OnClick();
    EXPECT_EQ(Seen(), click.seen);
  }
}

TEST_F(Navigation, AScreenThatNobodyRegisteredIsAnErrorWithItsName) {
  auto told = [](const std::string& name) {
    return std::ranges::count_if(Log::Lines(), [&](auto& line) {
      return line.level == Log::Level::Error && line.text.find('"' + name + '"') != line.text.npos;
    });
  };
  Load(Concat(R"({"name": "Shop", "active": false, "NavigationButton": {"screenName": "Shelf"}},
                 {"name": "Back", "NavigationButton": {"action": "Pop"}},)",
              screens, R"("Attic"}})"));
  EXPECT_EQ(told("Shelf"), 1) << "before the button is pressed";
  EXPECT_EQ(told("Attic"), 1);
  EXPECT_FALSE(Dialog::instance());
  EXPECT_EQ(told("Dialog"), 1);
  EXPECT_EQ(Log::Count(Log::Level::Error), 3);
}

TEST_F(Navigation, FindsWhatIsRegisteredAndStillThere) {
  Start("");
  EXPECT_EQ(TopScreen(), "");
  EXPECT_EQ(&nav().GetObject<UILayer>()->object(), World::Find("Screens/A"));
  World::Find("Screens/A")->Destroy();
  EXPECT_EQ(&nav().GetObject<UILayer>()->object(), World::Find("Screens/B"));
  EXPECT_FALSE(nav().GetObjectByName("A"));
  EXPECT_FALSE(nav().GetObject<Dialog>());
  EXPECT_FALSE(nav().GetCamera());
  World::Clear();
  EXPECT_FALSE(QvMatch3::NavigationManager::instance());
}

}  // namespace
