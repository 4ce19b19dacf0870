// The level editor in its window, used with mouse and keyboard. Levels are written to a folder of the test,
// which is searched before the game's own.
#pragma once

#include <filesystem>
#include <fstream>
#include <sstream>
#include <thread>

#include "engine/base/Content.h"
#include "game/match3/editor/LevelDrawing.h"
#include "game/match3/editor/LevelEditorTools.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"
#include "tests/support/TemporaryFolder.h"

namespace QvMatch3 {

class EditorAtDesk : public WholeGame {
 protected:
#if __has_feature(address_sanitizer)
  static constexpr bool isSlow = true;  // only optimised builds play a thousand games
#else
  static constexpr bool isSlow = false;
#endif

  void SetUp() override {
    WholeGame::SetUp();
    std::filesystem::create_directories(folder_.path + "/levels");
    Content::AddFolder(folder_.path);
  }
  void TearDown() override {
    Person::HoldShift(false);
    person_.reset();
    WholeGame::TearDown();
  }

  void Open(const std::string& level, int width = 1920, int height = 1080) {
    person_.reset();
    LevelEditor::Choose(level);
    person_ = std::make_unique<Person>(LevelEditor::scene, width, height);
    ASSERT_TRUE(person_->WaitUntil([&] { return (editor_ = World::Find<LevelEditor>()) != nullptr; }));
    person_->Frame();
    person_->Frame();
  }

  Person& person() { return *person_; }
  LevelEditor& editor() { return *editor_; }
  LevelEditorVisualizer& viz() { return *editor().visualizer; }
  LevelDefinition& level() { return viz().level(); }

  std::string PathOf(const std::string& level) const { return folder_.path + "/levels/" + level + ".json"; }
  std::string FileOf(const std::string& level) const {
    std::stringstream text;
    text << std::ifstream(PathOf(level)).rdbuf();
    return text.str();
  }
  void Write(const std::string& level, const std::string& text) { std::ofstream(PathOf(level)) << text; }

  Vector2 PlaceOf(IntVector2 cell) {
    const Vector3 place = viz().innerContainer->ToWorld(viz().GetLocalPosition(level(), cell));
    return Vector2(place) + Screen::Size() / 2.0f;
  }
  void Click(const std::string& control) {
    Object* found = World::Find("Editor/Sides/" + control);
    ASSERT_TRUE(found) << control;
    person().Tap(*found);
  }
  void ClickCell(IntVector2 cell) { person().Tap(PlaceOf(cell)); }
  void Draw(IntVector2 from, IntVector2 to, int frames = 3) {
    person().Drag(PlaceOf(from), PlaceOf(to), frames);
  }
  void Save() {
    person().Letter('s', true);
    person().Frame();
  }

  // The games of a test run in real time, however fast the test's clock runs.
  void WaitForTest() {
    for (int i = 0; i < 10000 && viz().test.isRunning(); ++i) {
      person().Frame();
      std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
  }

  // Puts the brush together from the signs that stand for this cell in a level's file.
  void TakeUp(const LevelCell& cell) {
    const LevelEditorPalette& palette = *editor().palette;
    LevelSigns signs = palette.signs();
    std::string drawn = signs.Draw(cell);
    if (drawn == ".") drawn.clear();
    ClickSign(".");
    while (!drawn.empty()) {
      const LevelSign* sign = nullptr;
      for (auto& known : palette.signs().all()) {
        if (drawn.starts_with(known.text) && (!sign || known.text.size() > sign->text.size())) sign = &known;
      }
      ASSERT_TRUE(sign) << drawn;
      drawn.erase(0, sign->text.size());
      const Vector2 place = ClickSign(sign->text);
      size_t digits = 0;
      if (sign->number == LevelSign::Number::None) continue;
      const int number = drawn.empty() || !std::isdigit(drawn[0]) ? 1 : std::stoi(drawn, &digits);
      drawn.erase(0, digits);
      for (int tries = 0; tries < 20 && !Has(*sign, number); ++tries) {
        person().Wheel(place, 1);
        person().Frame();
      }
    }
    ASSERT_TRUE(LevelSigns::AreSame(palette.brush(), cell)) << signs.Draw(cell);
  }

  Vector2 ClickSign(const std::string& text) {
    const LevelEditorPalette& palette = *editor().palette;
    const auto& all = palette.signs().all();
    const auto place = std::ranges::find(all, text, &LevelSign::text) - all.begin();
    const Object& sign = *palette.signPool.usedObjects[static_cast<size_t>(place)];
    person().Tap(sign);
    return Person::PlaceOf(sign);
  }

 private:
  TemporaryFolder folder_;
  std::unique_ptr<Person> person_;
  Ref<LevelEditor> editor_;

  bool Has(const LevelSign& sign, int number) {
    LevelCell counted = editor().palette->brush();
    editor().palette->signs().Read(Concat(sign.text, number), counted);
    return LevelSigns::AreSame(counted, editor().palette->brush());
  }
};

}  // namespace QvMatch3
