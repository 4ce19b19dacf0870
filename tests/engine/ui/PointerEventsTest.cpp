// Which objects receive which events of a finger. Each case is a scene, what the fingers do in it, and the
// events that its objects report.
#include "engine/ui/PointerEvents.h"

#include <sstream>
#include <stdexcept>

#include "engine/ui/BackKey.h"
#include "engine/ui/Image.h"
#include "tests/engine/ui/UiTest.h"

namespace engine {
namespace {

std::string story;

// Reports the events of its object. Does what `act` says in the event that `act` names: "down:hide".
class Ear : public Component {
 public:
  std::string act;

  FIELDS(act)

 protected:
  void Hear(std::string_view kind, const PointerEvent& event) {
    story += Concat(story.empty() ? "" : " ", object().name, ".", kind);
    if (event.pointer != 1) story += Concat("#", event.pointer);
    if (act == Concat(kind, ":hide")) object().SetActive(false);
    if (act == Concat(kind, ":destroy")) object().Destroy();
    if (act == Concat(kind, ":throw")) throw std::runtime_error("it broke");
  }
};

class Press : public Ear, public PointerDownHandler, public PointerUpHandler {
 public:
  void OnPointerDown(const PointerEvent& event) override { Hear("down", event); }
  void OnPointerUp(const PointerEvent& event) override { Hear(event.taken ? "taken" : "up", event); }
};

class Clicks : public Ear, public PointerClickHandler {
 public:
  void OnPointerClick(const PointerEvent& event) override { Hear("click", event); }
};

class Drag : public Ear, public BeginDragHandler, public DragHandler, public EndDragHandler {
 public:
  float threshold = 0;

  float DragThreshold() const override { return threshold; }
  void OnBeginDrag(const PointerEvent& event) override { Hear("begin", event); }
  void OnDrag(const PointerEvent& event) override { Hear(Concat("drag", event.delta.x), event); }
  void OnEndDrag(const PointerEvent& event) override { Hear("end", event); }

  FIELDS_WITH(Ear, threshold)
};

class Drop : public Ear, public DropHandler {
 public:
  void OnDrop(const PointerEvent& event) override { Hear(Concat("drop(", event.dragged->name, ")"), event); }
};

// A square of 100 that catches touches. x and y are its middle, on the screen or from its parent's middle.
std::string Box(std::string name, int x, int y, std::string parts, std::string children = "") {
  return Concat(R"({"name": ")", name, R"(", "rect": {"offset": [)", x, ", ", y, R"(]}, "TouchArea": {})",
                parts.empty() ? "" : ", ", parts, R"(, "children": [)", children, "]}");
}

std::string Screen(std::string children) {
  return Concat(R"({"name": "Screen", "rect": {"anchor": [0, 0], "size": [0, 0]}, "children": [)", children,
                "]}");
}

struct Case {
  std::string name, scene;
  std::string fingers;  // "down 1 200 300, move 1 210 300, up 1 210 300, cancel 1"
  std::string heard;
};

void PrintTo(const Case& tested, std::ostream* out) {
  *out << tested.name;
}

class PointerEvents : public UiTest, public testing::WithParamInterface<Case> {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    Register<Press>();
    Register<Clicks>();
    Register<Drag>();
    Register<Drop>();
    story.clear();
  }

  static void Act(const std::string& fingers) {
    std::istringstream in(fingers);
    std::string what;
    int finger = 0;
    Vector2 place{0};
    while (in >> what >> finger) {
      if (what == "cancel") {
        InputModule::Cancel(finger);
      } else {
        in >> place.x >> place.y;
        auto act = what == "down"   ? InputModule::Press
                   : what == "move" ? InputModule::Move
                                    : InputModule::Release;
        act(finger, place);
      }
      in.ignore(1, ',');
    }
  }
};

TEST_P(PointerEvents, ReachWhoTheyAreFor) {
  Load(Screen(GetParam().scene));
  Act(GetParam().fingers);
  EXPECT_EQ(story, GetParam().heard);
}

const std::string button = R"("Press": {}, "Clicks": {})";

const Case finding[] = {
    {"AButtonHearsDownUpClick", Box("A", 200, 200, button), "down 1 210 210, up 1 215 210",
     "A.down A.up A.click"},
    {"OutsideItHearsNothing", Box("A", 200, 200, button), "down 1 251 200, up 1 200 200", ""},
    {"TheNearestAboveThatHandlesTheKind",
     Box("List", 200, 200, R"("Drag": {})",
         Box("Row", 0, 0, R"("Clicks": {})", Box("Icon", 0, 0, R"("Press": {})"))),
     "down 1 200 200, up 1 200 200", "Icon.down Icon.up Row.click"},
    {"TheFrontOneHidesTheOneBehind", Box("A", 200, 200, button) + "," + Box("Wall", 240, 200, ""),
     "down 1 200 200, up 1 200 200", ""},
    {"AHiddenOneDoesNot", Box("A", 200, 200, button) + "," + Box("Wall", 240, 200, R"("active": false)"),
     "down 1 200 200, up 1 200 200", "A.down A.up A.click"},
    {"ACanvasLiftsItOverLaterOnes",
     Box("A", 200, 200, R"("Canvas": {"sortingOrder": 1}, )" + button) + "," + Box("Wall", 240, 200, ""),
     "down 1 200 200, up 1 200 200", "A.down A.up A.click"},
    {"ACanvasWithinAnotherKeepsItsLayer",
     Box("Dialog", 200, 200, R"("Canvas": {"sortingLayer": 2})",
         Box("A", 0, 0, R"("Canvas": {"sortingOrder": 1}, )" + button) + "," + Box("B", 0, 0, button)) +
         "," + Box("Wall", 200, 200, R"("Canvas": {"sortingLayer": 1, "sortingOrder": 5})"),
     "down 1 200 200, up 1 200 200", "A.down A.up A.click"},
    {"OrLiesInOneOfItsOwn",
     Box("Dialog", 200, 200, R"("Canvas": {"sortingLayer": 2})",
         Box("A", 0, 0, R"("Canvas": {"sortingLayer": 3}, )" + button) + "," + Box("B", 0, 0, button)),
     "down 1 200 200, up 1 200 200", "A.down A.up A.click"},
    {"AGroupThatCatchesNoTouchesIsPassedOver",
     Box("A", 200, 200, button) + "," +
         Box("Veil", 200, 200, R"("Group": {"catchesTouches": false})", Box("B", 0, 0, button)),
     "down 1 200 200, up 1 200 200", "A.down A.up A.click"},
    {"AFadedOneToo",
     Box("A", 200, 200, button) + "," +
         Box("Veil", 200, 200, R"("Group": {"alpha": 0})", Box("B", 0, 0, button)),
     "down 1 200 200, up 1 200 200", "A.down A.up A.click"},
    {"AGroupThatIsNotInteractableKeepsThem",
     Box("A", 200, 200, button) + "," +
         Box("Veil", 200, 200, R"("Group": {"interactable": false})", Box("B", 0, 0, button)),
     "down 1 200 200, up 1 200 200", ""},
    {"ButWhatItStandsInCanStillBeDragged",
     Box("List", 200, 200, R"("Drag": {})",
         Box("Row", 0, 0, R"("Group": {"interactable": false}, )" + button)),
     "down 1 200 200, move 1 205 200, up 1 205 200", "List.begin List.drag5 List.end"},
    {"NothingIsTouchedBesideTheScreen", Box("A", 0, 200, button), "down 1 -10 200, up 1 -10 200", ""},
    {"TurnedAndScaledOnesAreTouchedWhereTheyAreSeen",
     Box("A", 200, 200, R"("scale": [2, 0.2, 1], "rotation": [0, 0, 90], )" + button),
     "down 1 205 290, up 1 205 290, down 1 290 205, up 1 290 205", "A.down A.up A.click"},
};

const Case releasing[] = {
    {"LetGoElsewhereItIsNoClick", Box("A", 200, 200, button), "down 1 200 200, up 1 300 200", "A.down A.up"},
    {"LetGoOutsideTheWindow", Box("A", 200, 200, button), "down 1 200 200, up 1 -5000 200", "A.down A.up"},
    {"LetGoOnAnotherButton", Box("A", 200, 200, button) + "," + Box("B", 300, 200, button),
     "down 1 200 200, up 1 300 200", "A.down A.up"},
    {"TheSystemTookItAway", Box("A", 200, 200, R"("Drag": {}, )" + button),
     "down 1 200 200, move 1 201 200, cancel 1", "A.down A.begin A.drag1 A.taken A.end"},
    {"AReleaseThatNeverCame", Box("A", 200, 200, button), "down 1 200 200, down 1 200 200, up 1 200 200",
     "A.down A.taken A.down A.up A.click"},
    {"AReleaseWithoutAPress", Box("A", 200, 200, button), "move 1 200 200, up 1 200 200", ""},
    {"TwoFingers", Box("A", 200, 200, button) + "," + Box("B", 300, 200, button),
     "down 1 200 200, down 2 300 200, up 1 200 200, up 2 300 200",
     "A.down B.down#2 A.up A.click B.up#2 B.click#2"},
};

const Case dragging[] = {
    {"TheDraggedOneHearsItsDragsEverywhere", Box("A", 200, 200, R"("Drag": {})"),
     "down 1 200 200, move 1 201 200, move 1 -900 200, up 1 -900 200", "A.begin A.drag1 A.drag-1101 A.end"},
    {"ASwipeBetweenTwoFramesIsADragToo", Box("A", 200, 200, R"("Drag": {})"), "down 1 200 200, up 1 260 200",
     "A.begin A.drag60 A.end"},
    {"ATremblingFingerStillClicksInAList",
     Box("List", 200, 200, R"("Drag": {"threshold": 10})", Box("A", 0, 0, button)),
     "down 1 200 200, move 1 208 200, up 1 208 200", "A.down A.up A.click"},
    {"ADragOfTheListLetsTheButtonGo",
     Box("List", 200, 200, R"("Drag": {"threshold": 10})", Box("A", 0, 0, button)),
     "down 1 200 200, move 1 212 200, move 1 202 200, up 1 202 200",
     "A.down A.taken List.begin List.drag12 List.drag-10 List.end"},
    {"ADragOnAPageThatCanBeClickedIsNoClickOfThePage",
     Box("Page", 200, 200, R"("Clicks": {})", Box("Knob", 0, 0, R"("Press": {}, "Drag": {})")),
     "down 1 200 200, move 1 203 200, up 1 203 200", "Knob.down Knob.begin Knob.drag3 Knob.up Knob.end"},
    {"ADropGoesToWhatLiesBehindTheDraggedOne",
     Box("Bin", 250, 200, R"("Drop": {})") + "," + Box("A", 200, 200, R"("Drag": {}, "Press": {})"),
     "down 1 180 200, move 1 230 200, up 1 230 200", "A.down A.begin A.drag50 A.up Bin.drop(A) A.end"},
    {"DroppedWithinItselfItIsClickedToo",
     Box("Bin", 200, 200, R"("Drop": {})") + "," + Box("A", 200, 200, R"("Drag": {}, )" + button),
     "down 1 200 200, move 1 205 200, up 1 205 200", "A.down A.begin A.drag5 A.up A.click Bin.drop(A) A.end"},
    {"AClickIsNoDrop", Box("Bin", 200, 200, R"("Drop": {})", Box("A", 0, 0, R"("Drag": {}, "Clicks": {})")),
     "down 1 200 200, up 1 200 200", "A.click"},
    {"TwoFingersDragTwoThings",
     Box("A", 200, 200, R"("Drag": {})") + "," + Box("B", 400, 200, R"("Drag": {})"),
     "down 1 200 200, down 2 400 200, move 2 403 200, move 1 202 200, up 2 403 200, up 1 202 200",
     "B.begin#2 B.drag3#2 A.begin A.drag2 B.end#2 A.end"},
};

const Case vanishing[] = {
    {"HiddenByItsOwnPress", Box("A", 200, 200, R"("Press": {"act": "down:hide"}, "Clicks": {})"),
     "down 1 200 200, up 1 200 200", "A.down"},
    {"DestroyedByItsOwnRelease",
     Box("Back", 200, 200, button, Box("A", 0, 0, R"("Press": {"act": "up:destroy"}, "Clicks": {})")),
     "down 1 200 200, up 1 200 200", "A.down A.up"},
    {"DestroyedByTheBeginningOfItsDrag", Box("A", 200, 200, R"("Drag": {"act": "begin:destroy"})"),
     "down 1 200 200, move 1 201 200, move 1 202 200, up 1 202 200", "A.begin"},
    {"ItsOtherComponentsAreSpared", Box("A", 200, 200, R"("Clicks": {"act": "click:hide"}, "Clicks#2": {})"),
     "down 1 200 200, up 1 200 200", "A.click"},
    {"OneThatFailsStopsNobody", Box("A", 200, 200, R"("Clicks": {"act": "click:throw"}, "Clicks#2": {})"),
     "down 1 200 200, up 1 200 200", "A.click A.click"},
};

std::string NameOf(const testing::TestParamInfo<Case>& info) {
  return info.param.name;
}

INSTANTIATE_TEST_SUITE_P(Finding, PointerEvents, testing::ValuesIn(finding), NameOf);
INSTANTIATE_TEST_SUITE_P(Releasing, PointerEvents, testing::ValuesIn(releasing), NameOf);
INSTANTIATE_TEST_SUITE_P(Dragging, PointerEvents, testing::ValuesIn(dragging), NameOf);
INSTANTIATE_TEST_SUITE_P(Vanishing, PointerEvents, testing::ValuesIn(vanishing), NameOf);

TEST_F(UiTest, TheBackKeyCountsOnceForEachPress) {
  auto asked = [] { return std::pair(BackKey::WentDown(), BackKey::WentDown()); };
  EXPECT_EQ(asked(), std::pair(false, false));
  InputModule::Key(KeyCode::Back);
  Frame();
  EXPECT_EQ(asked(), std::pair(true, true));  // for all callers in that frame
  InputModule::Key(KeyCode::Back, true);      // still held down
  Frame();
  EXPECT_EQ(asked(), std::pair(false, false));

  InputModule::Key(KeyCode::Back);
  Frames(0.1f);  // no calls while a scene loads
  EXPECT_FALSE(BackKey::WentDown());
}

TEST_F(UiTest, AReleaseOfTheBackKeyBelongsToAPressForEveryone) {
  InputModule::KeyUp(KeyCode::Back);  // it went down elsewhere
  Frame();
  EXPECT_FALSE(BackKey::WentUp());
  InputModule::Key(KeyCode::Back);
  InputModule::KeyUp(KeyCode::Back);
  Frame();
  EXPECT_TRUE(BackKey::WentUp() && BackKey::WentUp());
  Frame();
  EXPECT_FALSE(BackKey::WentUp());

  Load(R"({"name": "InFront", "Image": {}})");
  auto& front = Get<Image>("InFront");
  BackKey::KeepFor(front);
  InputModule::Key(KeyCode::Back);
  front.object().Destroy();
  InputModule::KeyUp(KeyCode::Back);
  Frame();
  EXPECT_FALSE(BackKey::WentUp()) << "the press went to the component in front";
}

}  // namespace
}  // namespace engine
