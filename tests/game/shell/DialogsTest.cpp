#include "engine/app/Application.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/Dialog.h"
#include "game/shell/MessageDialog.h"
#include "game/shell/ScreenMessage.h"
#include "game/shell/TermsOfServiceDialog.h"
#include "game/shell/TextDialog.h"
#include "tests/game/shell/ShellTest.h"

namespace {

// Behind the navigation manager's first field.
const char* screens = R"(,
    "layerToLoadAtStart": "Home",
    "objectsList": [{"object": "Screens/Home"}, {"object": "Screens/Question"}, {"object": "Screens/Message"},
                    {"object": "Screens/Terms"}]}},
  {"name": "Screens", "children": [
    {"name": "Home"},
    {"name": "Question",
     "Dialog": {"textLabel": "./Text", "yesLabel": "./Yes", "okLabel": "./Ok", "widgetsToHide": ["./Yes", "./Ok"],
                "yesNoStyle": {"objects": [{"visual": "./Yes"}]}, "okStyle": {"objects": [{"visual": "./Ok"}]}},
     "children": [{"name": "Text", "rect": {}, "Label": {}},
                  {"name": "Yes", "rect": {}, "Label": {}},
                  {"name": "Ok", "rect": {}, "Label": {}}]},
    {"name": "Message",
     "TextDialog": {"textLabel": "./Text", "progressContainer": "./Progress", "progressBar": "./Progress",
                    "progressTextLabel": "./Progress/Percent"},
     "children": [{"name": "Text", "rect": {}, "Label": {}},
                  {"name": "Progress", "rect": {}, "Image": {}, "children": [
                    {"name": "Percent", "rect": {}, "Label": {}}]}]},
    {"name": "Terms", "TermsOfServiceDialog": {}}]})";

class Dialogs : public ShellTest {
 protected:
  void SetUp() override {
    ShellTest::SetUp();
    Start(false);
  }

  void Start(bool asksForTerms) {
    Load(Concat(R"({"name": "Nav", "QvMatch3.NavigationManager": {"showTermsOfServiceOnStart": )",
                asksForTerms, screens));
    Frame();
  }

  std::string& TextOf(const char* path) { return Get<Label>(path).text; }
};

TEST_F(Dialogs, WhoWantsTheAnswerClosesTheQuestion) {
  auto* dialog = Dialog::instance();
  std::string answers;
  dialog->Show("Sure?", "Yes", "No", [&](bool yes) {
    answers += yes ? 'y' : 'n';
    if (yes) dialog->Show("Really?", "OK", nullptr);  // from its own callback
  });
  EXPECT_EQ(Seen(), "HomeQuestion");
  EXPECT_TRUE(World::Find("Screens/Question/Yes")->activeSelf());
  EXPECT_FALSE(World::Find("Screens/Question/Ok")->activeSelf());
  dialog->ButtonCallback_OnNo();
  EXPECT_EQ(TopScreen(), "Question") << "still open";
  dialog->ButtonCallback_OnYes();
  EXPECT_EQ(answers, "ny");

  EXPECT_EQ(TextOf("Screens/Question/Text"), "Really?");
  EXPECT_FALSE(World::Find("Screens/Question/Yes")->activeSelf());
  EXPECT_TRUE(World::Find("Screens/Question/Ok")->activeSelf());
  dialog->ButtonCallback_OnYes();
  dialog->ButtonCallback_OnYes();
  EXPECT_EQ(TopScreen(), "Home") << "nobody wants the answer: the buttons close it";
  EXPECT_EQ(answers, "ny");
}

TEST_F(Dialogs, AMessageIgnoresWildTapsAndClosesBeforeItTells) {
  auto* dialog = nav().GetObject<TextDialog>();
  std::string top;
  dialog->ShowOk({.message = "Hello"}, [&] { top = TopScreen(); });
  EXPECT_EQ(TextOf("Screens/Message/Text"), "Hello");
  EXPECT_FALSE(World::Find("Screens/Message/Progress")->activeSelf());
  Frames(0.3f);
  dialog->ButtonCallback_OnClick();
  EXPECT_EQ(TopScreen(), "Message");
  Frames(0.3f);
  dialog->ButtonCallback_OnClick();
  EXPECT_EQ(top, "Home");
}

TEST_F(Dialogs, AProgressBarRestsThenMovesToItsEnd) {
  auto* dialog = nav().GetObject<TextDialog>();
  dialog->ShowOk({.message = "Room", .showProgress = true, .fromProgress = 0.25f, .toProgress = 0.75f}, {});
  auto expect = [&](const char* percent, float fill) {
    EXPECT_EQ(TextOf("Screens/Message/Progress/Percent"), percent);
    EXPECT_NEAR(Get<Image>("Screens/Message/Progress").fill, fill, 0.011f);
  };
  expect("25%", 0.25f);
  Frames(0.5f);
  expect("25%", 0.25f);
  Frames(0.52f);
  expect("50%", 0.5f);
  Frames(0.6f);
  expect("75%", 0.75f);

  dialog->ShowOk({.message = "Room", .showProgress = true, .fromProgress = 0.15f, .toProgress = 0.7f}, {});
  Frames(1.6f);
  expect("70%", 0.7f);  // not 69
}

TEST_F(Dialogs, TheTermsComeFirstUntilTheyAreAccepted) {
  Start(true);
  EXPECT_EQ(Seen(), "Terms");
  auto* terms = nav().GetObject<TermsOfServiceDialog>();
  terms->ButtonCallback_OnOK();
  EXPECT_EQ(Seen(), "Home");
  Start(true);
  EXPECT_EQ(Seen(), "Home") << "asked once";

  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = false;
  Start(true);
  EXPECT_FALSE(Application::quitting());
  nav().GetObject<TermsOfServiceDialog>()->ButtonCallback_OnCancel();
  EXPECT_TRUE(Application::quitting());
  EXPECT_EQ(Seen(), "Terms");

  terms = nav().GetObject<TermsOfServiceDialog>();
  terms->Show(nullptr);
  terms->ButtonCallback_OnOK();
  EXPECT_EQ(TopScreen(), "Terms") << "it never closes itself";
}

TEST_F(Dialogs, ABannerGoesWhenItsAnimationEnds) {
  Content::AddFile("assets/Cross.json", R"({"type": "Animation", "states": [{"name": "Away"},
    {"name": "Cross", "duration": 0.5, "events": [{"time": 0.4, "call": "OnAnimationEnd"}]}],
    "triggers": [{"name": "Play", "state": "Cross"}]})");
  Load(R"({"name": "Banner", "active": false, "ScreenMessagePanel": {"message": "Banner/Line"}, "children": [
           {"name": "Line", "rect": {}, "Label": {}, "Animator": {"animation": "Cross"},
            "ScreenMessage": {"animator": "Banner/Line", "text": "Banner/Line"}}]})");
  Object* banner = World::Find("Banner");
  for (int i = 0; i < 2; ++i) {
    banner->Get<ScreenMessagePanel>()->Play("Well done");
    EXPECT_EQ(TextOf("Banner/Line"), "Well done");
    Frames(0.3f);
    EXPECT_TRUE(banner->active());
    Frames(0.2f);
    EXPECT_FALSE(banner->active());
  }
}

}  // namespace
