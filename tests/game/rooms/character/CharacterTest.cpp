// Characters in a furnished room: drawn where they stand, and hidden by things in front of them.
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "engine/model/Models.h"
#include "engine/scene/Screen.h"
#include "game/economy/Economy.h"
#include "game/rooms/character/RoomCharacterScene.h"
#include "game/rooms/character/RoomPlaces.h"
#include "game/rooms/character/RoomSpace.h"
#include "game/rooms/scene/RoomsDB.h"
#include "game/rooms/screens/Rooms.h"
#include "tests/game/shell/ShellTest.h"
#include "tests/support/OffscreenContext.h"

namespace {

class Character : public ShellTest {
 protected:
  // Where a character stands or sits, in the room's measures.
  struct Spot {
    Vector3 place;
    float turn;
  };
  static constexpr int width = 1080, height = 1920;

  std::unique_ptr<OffscreenContext> context;
  std::unique_ptr<Renderer> renderer;
  DecoratingScene* room = nullptr;
  RoomCharacterScene* scene = nullptr;
  Figure* mia = nullptr;

  void SetUp() override {
    ShellTest::SetUp();
    RegisterModels();
    RegisterEconomy();
    RegisterRooms();
    context = std::make_unique<OffscreenContext>(width, height);
    renderer = std::make_unique<Renderer>(Renderer::Output::Window);
    Screen::FitInto({width, height});
  }
  void TearDown() override {
    renderer.reset();
    ShellTest::TearDown();
  }

  void MoveInto(const std::string& name) {
    RoomsDB::Room& known = *std::ranges::find(RoomsDB::instance()->roomsList, name, &RoomsDB::Room::name);
    Steps loading = RoomsDB::instance()->LoadRoom(known, std::make_shared<HomePlaces::Loading>());
    while (loading.Advance(0.02f)) {  // its pictures are decoded in other threads
      renderer->Draw(width, height);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    room = known.sceneBehaviour;
    ASSERT_TRUE(room);
    for (VisualObjectBehaviour* thing : room->visualObjectBehaviours) thing->ShowVariationBehaviour(0);
    room->Init(0);
    for (VisualObjectBehaviour* thing : room->visualObjectBehaviours) thing->ShowVariationBehaviour(0);
    scene = room->object().Add<RoomCharacterScene>();
    ASSERT_TRUE(scene->Init(*room));
    mia = scene->AddCharacter("Mia", Assets::Load<Model>("mia"));
    ASSERT_TRUE(mia->model);
  }

  void Stand(const Spot& spot, const char* move = "Idle", float seconds = 0.1f) {
    mia->transform().SetPosition(RoomSpace::Place(spot.place));
    mia->transform().SetLocalEuler(RoomSpace::Turn(spot.turn));
    mia->Show(mia->model);
    mia->blending = 0;
    mia->Play(move, false);
    for (; seconds > 0; seconds -= 0.05f) Frame(std::min(seconds, 0.05f));
  }

  Picture Draw() {
    renderer->Draw(width, height);
    return renderer->ReadScreen();
  }

  Picture DrawWithoutHer() {
    scene->picture->color.a = 0;
    Picture empty = Draw();
    scene->picture->color.a = 1;
    return empty;
  }

  bool Differ(const Picture& one, const Picture& other, Vector3 measured) const {
    const Vector2 at = OnScreen(measured);
    const int x = static_cast<int>(at.x), y = static_cast<int>(at.y);
    return one.At(x, y) != other.At(x, y);
  }

  // The place on the screen where a place of the room is seen, in pixels from the upper left.
  Vector2 OnScreen(Vector3 measured) const {
    const Vector3 at = scene->WorldToScreenPoint(RoomSpace::Place(measured));
    const Vector3 seen = room->PSDToWorldPoint({at.x, at.y - static_cast<float>(room->config.height), 0});
    return {width / 2.0f + seen.x, height / 2.0f - seen.y};
  }

  static Picture Part(const Picture& screen, Vector2 middle, int wide, int high) {
    Picture part{wide, high, {}};
    for (int y = 0; y < high; ++y) {
      for (int x = 0; x < wide; ++x) {
        part.pixels.push_back(
            screen.At(std::clamp(static_cast<int>(middle.x) - wide / 2 + x, 0, width - 1),
                      std::clamp(static_cast<int>(middle.y) - high / 2 + y, 0, height - 1)));
      }
    }
    return part;
  }

  // Saves the pictures side by side, with this many in a row.
  static void SaveSheet(const std::vector<Picture>& parts, size_t columns, const std::string& name) {
    const auto wide = static_cast<size_t>(parts[0].width), high = static_cast<size_t>(parts[0].height);
    const size_t rows = (parts.size() + columns - 1) / columns;
    Picture sheet{static_cast<int>(wide * columns), static_cast<int>(high * rows), {}};
    sheet.pixels.resize(wide * columns * high * rows);
    for (size_t i = 0; i < parts.size(); ++i) {
      for (size_t y = 0; y < high; ++y) {
        std::copy_n(&parts[i].pixels[y * wide], wide,
                    &sheet.pixels[(i / columns * high + y) * wide * columns + i % columns * wide]);
      }
    }
    Save(sheet, name);
  }

  static void Save(const Picture& picture, const std::string& name) {
    auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / (name + ".png"), std::ios::binary) << picture.ToPng();
  }

  static constexpr Vector3 floor{3.05f, -2.45f, 0}, sofa{1.53f, -0.92f, 0.38f}, chair{1.20f, -2.98f, 0.38f};
};

// A picture for people to look at: two moments of each move, as large as players see them.
TEST_F(Character, MovesAtHome) {
  MoveInto("living");
  const Spot ground{floor, 41}, onSofa{sofa, 0}, onChair{chair, 70};
  const std::tuple<const char*, float, float, Spot> moves[] = {
      {"Idle", 0.1f, 2.2f, ground},     {"Walk", 0.02f, 0.34f, ground},  {"Wave", 0.20f, 1.02f, ground},
      {"Point", 0.18f, 1.1f, ground},   {"Talk", 0.35f, 1.15f, ground},  {"Think", 1.0f, 2.4f, ground},
      {"Look", 0.9f, 2.2f, ground},     {"Cheer", 0.20f, 0.56f, ground}, {"Bend", 0.2f, 0.8f, ground},
      {"Reach", 0.25f, 1.3f, ground},   {"Measure", 1.0f, 2.5f, ground}, {"Sniff", 0.9f, 1.62f, ground},
      {"Shade", 0.9f, 2.0f, ground},    {"Admire", 0.9f, 2.1f, ground},  {"Dip", 0.6f, 1.4f, ground},
      {"HopOff", 0.2f, 0.36f, onChair}, {"Hop", 0.36f, 0.64f, onSofa},   {"Bounce", 0.16f, 0.44f, onSofa},
      {"Sit", 0.2f, 3.25f, onChair},    {"Sleep", 0.8f, 4.0f, onChair}};
  std::vector<Picture> shown;
  for (auto& [move, first, second, spot] : moves) {
    ASSERT_TRUE(mia->model->FindMove(move)) << move;
    for (float seconds : {first, second}) {
      Stand(spot, move, seconds);
      shown.push_back(Part(Draw(), OnScreen(spot.place + Vector3(0, 0, 0.86f)), 300, 430));
    }
  }
  SaveSheet(shown, 8, "MiaMoves");
}

// Things in front of Mia hide her, in each of their looks. Things behind her don't.
TEST_F(Character, IsHiddenByWhatStandsBeforeHer) {
  MoveInto("living");
  constexpr Vector3 behind{1.44f, -1.32f, 0}, beside{2.5f, -1.25f, 0}, before{2.85f, -2.3f, 0};
  VisualObjectBehaviour& table = *room->GetBehaviour("table");
  std::vector<Picture> shown;
  for (int look = 0; look < std::ssize(table.variations); ++look) {
    table.ShowVariationBehaviour(look);
    for (const Vector3& place : {behind, beside, before}) {
      Stand({place, 41});
      const Picture empty = DrawWithoutHer(), screen = Draw();
      EXPECT_TRUE(Differ(screen, empty, place + Vector3(0, 0, 1))) << look;
      EXPECT_EQ(Differ(screen, empty, place + Vector3(0, 0, 0.05f)), place != behind) << look;
      shown.push_back(Part(screen, OnScreen(Vector3(2.12f, -1.98f, 0.8f)), 500, 640));
    }
  }
  SaveSheet(shown, 3, "MiaAroundTheTable");
}

// This holds for each look of a seat: neither its back nor its arms cut anything off her.
TEST_F(Character, FitsOnEachSeat) {
  std::vector<Picture> shown;
  for (const RoomsDB::Room* listed : RoomsDB::instance()->rooms()) {
    const std::string name = listed->name;
    MoveInto(name);
    const size_t before = shown.size();
    for (VisualObjectBehaviour* thing : room->visualObjectBehaviours) {
      for (VisualObjectVariation* look : thing->allVariations) {
        thing->ShowVariation(look);
        const RoomPlaces::Spot* seat = scene->SeatOn(thing->object().name);
        if (!seat) continue;
        const Spot spot{{-seat->place.x, -seat->place.z, seat->place.y}, -seat->turn};
        Stand(spot, "Sit", 0.2f);
        const Picture empty = DrawWithoutHer(), screen = Draw();
        for (float height : {0.1f, 0.3f, 0.6f, 0.9f}) {
          EXPECT_TRUE(Differ(screen, empty, spot.place + Vector3(0, 0, height)))
              << name << ' ' << thing->object().name << ' ' << look->object().name << ' ' << height;
        }
        shown.push_back(Part(screen, OnScreen(spot.place + Vector3(0, 0, 0.7f)), 300, 430));
      }
    }
    EXPECT_GT(shown.size(), before) << name << " has no seat";
  }
  SaveSheet(shown, 6, "MiaSits");
}

}  // namespace
