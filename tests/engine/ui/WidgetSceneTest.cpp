// A window full of widgets in the game's own look, used with a finger and seen.
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "tests/engine/draw/DrawTest.h"
#include "tests/engine/ui/UiTest.h"

namespace engine {
namespace {

class Notes : public Component {
 public:
  std::string text;

  void Write(std::string said) { text += said + " "; }

  HANDLERS(Write)
};

class WidgetScene : public UiTest {
 protected:
  OffscreenContext context{1080, 1920};
  Renderer renderer{Renderer::Output::Window};

  void SetUp() override {
    UiTest::SetUp();
    RegisterScene();
    RegisterDraw();
    Register<Notes>();
    Content::AddFolder(TESTS_FOLDER "/engine/ui/content");
    ASSERT_NE(World::LoadNow("Widgets"), nullptr);
    Frame();
  }

  Picture Draw(const std::string& name) {
    renderer.Draw(1080, 1920);
    Picture picture = renderer.ReadScreen();
    DrawTest::Save(picture, name);
    return picture;
  }

  // The middle of an object on the screen.
  static Vector2 PlaceOf(std::string_view path) {
    return Vector2(World::Find(path)->transform().Position()) + Screen::Size() / 2.0f;
  }

  void Tap(std::string_view path) {
    InputModule::Press(1, PlaceOf(path));
    Frames(0.1f);
    InputModule::Release(1, PlaceOf(path));
    Frames(0.3f);
  }

  void Drag(Vector2 from, Vector2 way) {
    InputModule::Press(1, from);
    for (int i = 1; i <= 20; ++i) {
      InputModule::Move(1, from + way * (static_cast<float>(i) / 20));
      Frame();
    }
    Frames(0.5f);  // held still, so that nothing glides on
    InputModule::Release(1, from + way);
    Frame();
  }
};

const std::string window = "Canvas/Window/Rooms/", row = window + "Tray/List/Row";

// Counts the pixels of an area that differ, if everything in it has moved this far to the left.
int Differing(const Picture& before, const Picture& after, const Rect& area, int shift) {
  int differing = 0;
  for (int y = static_cast<int>(area.y); y < static_cast<int>(area.Max().y); ++y) {
    for (int x = static_cast<int>(area.x); x < static_cast<int>(area.Max().x); ++x) {
      differing += before.At(x, 1919 - y) != after.At(x - shift, 1919 - y);
    }
  }
  return differing;
}

TEST_F(WidgetScene, AScrolledListMovesInItsWindowAndNothingElseDoes) {
  Picture before = Draw("Widgets");
  Drag(PlaceOf(row) + Vector2(700, 120), {-420, 0});
  int shift = -static_cast<int>(World::Find(row)->rect()->offset.x);
  ASSERT_GT(shift, 390);
  Picture after = Draw("WidgetsScrolled");

  RectTransform& list = *World::Find(window + "Tray/List")->rect();
  Vector2 corner = Vector2(list.WorldCorners()[0]) + Screen::Size() / 2.0f;
  Rect seen{corner.x, corner.y, list.rect().width, list.rect().height};
  Rect moved{seen.x + 1.0f + static_cast<float>(shift), seen.y + 60,
             seen.width - static_cast<float>(shift) - 2, 250};
  EXPECT_LT(Differing(before, after, moved, shift), 250);
  EXPECT_GT(Differing(before, after, moved, 0), 20000);

  Rect left{0, 0, seen.x, 1920}, right{seen.Max().x, 600, 1080 - seen.Max().x, 1320};
  Rect below{seen.x, 600, seen.width, seen.y - 600};
  for (const Rect& still : {left, right, below}) EXPECT_EQ(Differing(before, after, still, 0), 0);
}

TEST_F(WidgetScene, EverythingInItCanBeUsed) {
  auto& notes = World::Find("Notes")->Get<Notes>()->text;
  Tap("Canvas/Behind");  // below the window
  EXPECT_EQ(notes, "");

  Drag(PlaceOf(row) + Vector2(700, 0), {-600, 0});
  Tap(row + "/Attic/Open");
  Tap(row + "/Cellar/Open");  // disabled
  Tap(window + "Name");
  InputModule::Type("楼上");
  Drag(PlaceOf(window + "Volume/Way/Knob"), {106, 40});
  Tap(window + "Choose");
  EXPECT_EQ(notes, "attic choose ");
  EXPECT_EQ(Get<TextField>(window + "Name").text, "楼上");
  EXPECT_NEAR(Get<Slider>(window + "Volume").value, 0.5f, 0.001f);
  Draw("WidgetsUsed");
  EXPECT_EQ(Log::Lines(), std::vector<Log::Line>{});
}

// The application draws every frame: what does not change must not be made anew.
TEST_F(WidgetScene, OnlyWhatChangesIsBuiltAgain) {
  renderer.Draw(1080, 1920);
  EXPECT_GT(renderer.counts().meshesBuilt, 30);
  renderer.Draw(1080, 1920);
  EXPECT_EQ(renderer.counts().meshesBuilt, 0);
  Get<Label>(window + "Heading").SetText("Other words");
  Get<Label>(window + "Title/Label").SetText("Choose a room");  // the same words as before
  renderer.Draw(1080, 1920);
  EXPECT_EQ(renderer.counts().meshesBuilt, 1);
}

TEST_F(WidgetScene, APictureOrABarThatChangesIsDrawnAnew) {
  auto& image = Get<Image>(window + "Tray");
  const Sprite* look = image.sprite;
  auto* other = Assets::Load<Sprite>("ui/tray_plum");
  ASSERT_TRUE(look && other && look != other);
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"another picture", [&] { image.SetSprite(other); }},
      {"a part of it", [&] { image.SetFill(0.5f); }},
      {"more of it", [&] { image.SetFill(0.8f); }},
      {"a look for the time being", [&] { image.Wear(Assets::Load<Sprite>("ui/tray")); }},
      {"its own look again", [&] { image.Wear(nullptr); }},
      {"a tint",
       [&] {
         image.Wear(nullptr, {1, 0, 0, 1});
       }},
      {"a bar", [&] { Get<Slider>(window + "Volume").SetValue(0.9f); }}};
  auto draw = [&] {
    Frame();
    renderer.Draw(1080, 1920);
    return renderer.ReadScreen();
  };
  Picture before = draw();
  for (auto& [what, change] : changes) {
    change();
    Picture after = draw();
    EXPECT_GT(Differing(before, after, {0, 0, 1080, 1920}, 0), 500) << what;
    before = std::move(after);
  }
}

}  // namespace
}  // namespace engine
