#include "engine/app/Application.h"
#include "engine/steps/Answer.h"
#include "engine/ui/BackKey.h"
#include "game/core/ConfigBase.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/Dialog.h"
#include "game/shell/TermsOfServiceDialog.h"
#include "game/shell/TextDialog.h"
#include "tests/game/shell/ShellTest.h"

namespace {

// The scene, from the second field of the navigation manager on.
const char* screens = R"(,
    "layerToLoadAtStart": "Home",
    "objectsList": [{"object": "Screens/Home"}, {"object": "Screens/Question"}, {"object": "Screens/Message"},
                    {"object": "Screens/Terms"}]}},
  {"name": "Screens", "children": [
    {"name": "Home"},
    {"name": "Question",
     "UILayer": {"escToGoBack": true},
     "Dialog": {"textLabel": "./Text", "yesLabel": "./Yes", "okLabel": "./Ok", "widgetsToHide": ["./Yes", "./Ok"],
                "yesNoStyle": {"objects": [{"visual": "./Yes"}]}, "okStyle": {"objects": [{"visual": "./Ok"}]}},
     "children": [{"name": "Text", "rect": {}, "Label": {}},
                  {"name": "Yes", "rect": {}, "Label": {}},
                  {"name": "Ok", "rect": {}, "Label": {}}]},
    {"name": "Message",
     "UILayer": {"escToGoBack": true},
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

  void PressBack() {
    BackKey::Press();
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
  EXPECT_EQ(TopScreen(), "Home") << "without a callback, the buttons close it";
  EXPECT_EQ(answers, "ny");
}

TEST_F(Dialogs, TheBackKeyAnswersWhoWaits) {
  auto* dialog = Dialog::instance();
  std::string answers;
  auto hear = [&](bool yes) {
    answers += yes ? 'y' : 'n';
    nav().Pop(true);
  };
  dialog->Show("Sure?", "Yes", "No", hear);
  PressBack();
  dialog->Show("Done", "OK", hear);
  PressBack();
  EXPECT_EQ(answers, "ny");
  EXPECT_EQ(TopScreen(), "Home");

  nav().GetObject<TextDialog>()->ShowOk({.message = "Hello"}, [&] { answers += '!'; });
  PressBack();
  EXPECT_EQ(TopScreen(), "Message") << "it ignores the key at first, like a tap";
  Frames(0.6f);
  PressBack();
  EXPECT_EQ(answers, "ny!");
  EXPECT_EQ(TopScreen(), "Home");
}

TEST_F(Dialogs, AQuestionWhoseAskerIsGoneClosesItself) {
  auto* asker = World::Create("Asker")->Add<UILayer>();
  auto ask = []() -> Steps {
    Answer<bool> yes;
    Dialog::instance()->Show("Sure?", "Yes", "No", yes);
    co_await yes;
    ADD_FAILURE() << "the sequence should have ended";
  };
  asker->Run(ask());
  Frame();
  asker->object().Destroy();
  Dialog::instance()->ButtonCallback_OnYes();
  Frame();
  EXPECT_EQ(TopScreen(), "Home");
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
  Frame();
  EXPECT_EQ(Seen(), "Home");
  QvPlayerSettings::instance()->ReloadModel();  // as the next start does
  Start(true);
  EXPECT_EQ(Seen(), "Home") << "accepted terms aren't shown again";

  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = false;
  Start(true);
  EXPECT_FALSE(Application::quitting());
  nav().GetObject<TermsOfServiceDialog>()->ButtonCallback_OnCancel();
  Frame();
  EXPECT_TRUE(Application::quitting());
  EXPECT_EQ(Seen(), "Terms");

  terms = nav().GetObject<TermsOfServiceDialog>();
  terms->Show(nullptr);
  terms->ButtonCallback_OnOK();
  EXPECT_EQ(TopScreen(), "Terms") << "it never closes itself";
}

// Only the look of a closed dialog stays a moment longer, as a picture.
TEST_F(Dialogs, OnlyWhatIsSeenOfADialogFadesAway) {
  static int heard;
  struct Sound : Component {
    void OnEnabled() override { ++heard; }
  };
  heard = 0;
  Register<Sound>();
  Content::AddFile("assets/Away.json", R"({"type": "Animation", "states": [{"name": "In"},
    {"name": "Out", "tracks": [{"field": "Group.alpha", "curve": [[0, 1, 0], [0.1, 0, 0]]}],
     "events": [{"time": 0.1, "call": "End"}]}]})");
  Load(R"({"name": "Dialogs", "rect": "fill", "children": [
           {"name": "A", "rect": "fill", "FadesAway": {"look": "./Look"}, "children": [
             {"name": "Look", "rect": "fill", "Group": {}, "Animator": {"animation": "Away"}, "FadingLook": {},
              "Sound": {}, "children": [{"name": "Text", "rect": "fill", "Label": {"text": "Bye"}, "Sound": {}}]}]},
           {"name": "Loading"}]})");
  Frame();
  EXPECT_EQ(heard, 2);
  World::Find("Dialogs/A")->SetActive(false);
  Object* picture = World::Find("Dialogs")->children()[1];
  EXPECT_EQ(picture->Find("Text")->Get<Label>()->text, "Bye")
      << "objects in front of the dialog are in front of its picture, too";
  EXPECT_EQ(heard, 2);
  EXPECT_EQ(World::Count<Sound>(), 0);
  Frames(0.12f);
  EXPECT_EQ(World::Find("Dialogs")->children().size(), 2);

  World::Find("Dialogs/A")->SetActive(true);
  World::Find("Dialogs/A")->SetActive(false);
  for (const bool isShown : {false, true}) World::Find("Dialogs")->SetActive(isShown);
  Frame();
  EXPECT_EQ(World::Find("Dialogs")->children().size(), 2) << "a picture doesn't reappear with its screen";
}

TEST_F(Dialogs, APageOpensOnceHoweverOftenItIsTapped) {
  auto* terms = nav().GetObject<TermsOfServiceDialog>();
  ConfigBase::instance()->pagesAddress = "nowhere";  // each attempt to open it logs a warning
  auto opened = [] { return Log::Count(Log::Level::Warning); };
  for (int i = 0; i < 5; ++i) terms->ButtonCallback_OnTermsOfService();
  EXPECT_EQ(opened(), 1);
  EXPECT_TRUE(Log::Has("toast: No browser could be opened.")) << "the player is told about the failure";
  terms->ButtonCallback_OnPrivacyPolicy();
  EXPECT_EQ(opened(), 2);
  clock.seconds += 5;
  terms->ButtonCallback_OnPrivacyPolicy();
  EXPECT_EQ(opened(), 3);
}

}  // namespace
