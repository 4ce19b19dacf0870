// The level editor: ./play --edit bone. In the middle stands the board, where it will be played; on the
// left the signs that it is drawn with, on the right its goals, its mistakes and what was measured.
//
// It is one of two views of the level's file. The other is a text editor: what is written there is seen here
// at once, and where both have changed the level, this asks which one holds. A level that can't be played yet
// can be saved all the same.
//
// All that changes the level goes through Edit.
#pragma once

#include <functional>

#include "engine/app/Application.h"
#include "game/match3/editor/LevelEditorGoals.h"
#include "game/match3/editor/LevelEditorMarks.h"
#include "game/match3/editor/LevelEditorPalette.h"
#include "game/match3/editor/LevelEditorVisualizer.h"
#include "game/match3/editor/LevelFile.h"
#include "game/match3/editor/MovesChart.h"
#include "game/match3/levels/LevelCheck.h"
#include "game/shell/Dialog.h"

namespace QvMatch3 {

class LevelEditor : public Component {
 public:
  static constexpr const char* scene = "LevelEditor";

  // Before the scene is loaded; what is saved stays in memory by then. A name that no level has begins a new
  // one. Throws why when there can't be such a level.
  static void Choose(const std::string& level);

  Ref<LevelEditorVisualizer> visualizer;
  Ref<LevelEditorPalette> palette;
  Ref<LevelEditorGoals> goals;
  Ref<LevelEditorMarks> marks;
  Ref<MovesChart> chart;
  Ref<Dialog> question;  // over everything, the game too
  Ref<Label> nameLabel, mistakesLabel, messageLabel, resultLabel, seenLabel, seedLabel;

  // False when the level is locked.
  bool Edit(const std::function<void(LevelDefinition&)>& change);
  void Say(const std::string& message);
  void ShowMarks(std::vector<BoardMark> drawn = {});  // what is being drawn, before all others

  const std::vector<LevelMistake>& mistakes() const { return mistakes_; }
  const std::string& message() const { return message_; }
  const LevelFile& file() const { return file_; }
  bool isUnsaved() const { return isUnsaved_; }

  void IfNothingIsLost(std::function<void()> then);  // or may be: it asks
  void LetGo();                                      // of what was not saved
  bool Open(const std::string& name);                // false: it can't be read, and all stays as it is
  void ButtonCallback_Save();
  void ButtonCallback_Reopen();
  void ButtonCallback_Grow();
  void ButtonCallback_GrowWidth();
  void ButtonCallback_GrowHeight();
  void ButtonCallback_Trim();
  void ButtonCallback_Clear();
  void ButtonCallback_Fill();
  void ButtonCallback_Test();
  void ButtonCallback_ToggleSeen();
  void ButtonCallback_ToggleSeed();
  void CountGames(int steps);  // of a test
  void CountSeed(int steps);

  void OnStarted() override;
  void OnFrame() override;

  HANDLERS(ButtonCallback_Save, ButtonCallback_Reopen, ButtonCallback_Grow, ButtonCallback_GrowWidth,
           ButtonCallback_GrowHeight, ButtonCallback_Trim, ButtonCallback_Clear, ButtonCallback_Fill,
           ButtonCallback_Test, ButtonCallback_ToggleSeen, ButtonCallback_ToggleSeed, CountGames, CountSeed)
  FIELDS(visualizer, palette, goals, marks, chart, question, nameLabel, mistakesLabel, messageLabel,
         resultLabel, seenLabel, seedLabel)

 private:
  LevelFile file_;
  bool isUnsaved_ = false;
  bool hadSignal_ = false;  // to end, since the last answer
  std::vector<LevelMistake> mistakes_;
  std::string message_;
  double nextLook_ = 0;  // at the file
  int charted_ = 0;      // measurements

  // The file.
  void Take(LevelDefinition level);
  void LookAtFile();
  void Save();
  bool isAsking() const;
  void Ask(const std::string& text, const std::string& yes, const std::string& no, Callback<bool> then);
  void OnClosing(Application::Closing how);

  void ShowLevel();
  void ShowWords();
  void Grow(IntVector2 sides, void (LevelEditorVisualizer::*grow)(int));
};

}  // namespace QvMatch3
