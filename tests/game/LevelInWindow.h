// A single level in the program's own window, without the screens around it, and a person who plays it. The
// game's classes must be registered.
//
//   LevelInWindow level({.level = "boxes", .randomSeed = 7});
//   level.person.Press(level.PlaceOf({2, 1}));
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/levels/LevelGrid.h"
#include "game/match3/screens/LevelScene.h"
#include "tests/support/Person.h"

namespace QvMatch3 {

class LevelInWindow {
 public:
  Person person;

  explicit LevelInWindow(const LevelScene::Choice& choice, int width = 270, int height = 480)
      : person(Open(choice, width, height)) {
    person.WaitUntil([] { return World::Find("Level") != nullptr; });
    scene_ = World::Find("Level")->Get<LevelScene>();
    person.Frame();
  }

  // A level that is drawn as rows, in place of an authored one. It has 20 moves, and a goal out of reach.
  static LevelScene::Choice Drawn(const std::vector<std::string>& rows) {
    const std::string name = "boxes";
    LevelDefinition& level = *LevelDB::instance()->Get(name);
    level = LevelFromRows(rows);
    level.name = name;
    level.goals = {20, {{.chipType = ChipType::BunnyChip, .collectCount = 100}}};
    return {.level = name, .randomSeed = 7};
  }

  // An authored level that plays itself, and does not end soon.
  static LevelScene::Choice Endless(const std::string& name) {
    LevelDB::instance()->Get(name)->goals = {9999, {{.chipType = ChipType::Chip, .collectCount = 9999}}};
    return {.level = name, .randomSeed = 7, .playsItself = true};
  }

  LevelScene& scene() { return *scene_; }
  Match3Game& game() { return scene_->stage().game(); }
  Match3Board& board() { return game().board; }

  engine::Vector2 PlaceOf(engine::Vector2 cell) {  // in pixels of the screen; also between two cells
    const Vector3 place = game().LocalPositionOfCenter({0, 0}) + Vector3(cell, 0);
    return engine::Vector2(World::Find<BoardView>()->ToWorld(place)) + engine::Screen::Size() * 0.5f;
  }

  // Adds 24 plain parts where the screen's panels would be: pictures with words on them.
  void AddPanels() {
    for (int i = 0; i < 12; ++i) {
      const char* looks[] = {"ui/badge_red", "ui/panel", "ui/button_green", "ui/badge_green"};
      Object* picture = AddPart(&scene_->object(), {-450 + 180 * (i % 6), i < 6 ? -700 : -850});
      picture->Add<engine::Image>()->SetSprite(engine::LoadAsset<engine::Sprite>(looks[i % 4]));
      AddPart(picture, {0, 0})->Add<engine::Label>()->SetText(std::to_string(i));
    }
  }

 private:
  LevelScene* scene_ = nullptr;

  static Person Open(const LevelScene::Choice& choice, int width, int height) {
    LevelScene::Choose(choice);
    return Person("Level", width, height);
  }
  static Object* AddPart(Object* parent, engine::Vector2 offset) {
    Object* part = World::Create("Part", parent, true);
    part->rect()->SetOffset(offset);
    part->rect()->SetSize({150, 120});
    return part;
  }
};

}  // namespace QvMatch3
