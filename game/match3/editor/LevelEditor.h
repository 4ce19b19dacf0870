// The level editor: ./play --edit bone. The board is in the middle, where it will be played. On the left are
// the signs that it is drawn with. On the right are its goals, its mistakes, and the results of test games.
//
// The level's file can be open in a text editor at the same time. Changes that are saved there are shown here
// at once. If the level was changed in both, this editor asks which version to keep. A level can be saved
// even if it can't be played yet.
//
// All changes to the level go through Edit.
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

  // Call it before the scene is loaded, and after Files::KeepInMemory. An unknown name begins a new level.
  // Throws an error if there can't be a level of that name.
  static void Choose(const std::string& level);

  Ref<LevelEditorVisualizer> visualizer;
  Ref<LevelEditorPalette> palette;
  Ref<LevelEditorGoals> goals;
  Ref<LevelEditorMarks> marks;
  Ref<MovesChart> chart;
  Ref<Dialog> question;  // in front of everything, even the game
  Ref<Label> nameLabel, mistakesLabel, messageLabel, resultLabel, seenLabel, seedLabel;

  // Returns false if the level is locked.
  bool Edit(const std::function<void(LevelDefinition&)>& change);
  void Say(const std::string& message);
  void ShowMarks(std::vector<BoardMark> drawn = {});  // drawn: the marks of the current stroke

  const std::vector<LevelMistake>& mistakes() const { return mistakes_; }
  const std::string& message() const { return message_; }
  const LevelFile& file() const { return file_; }
  bool isUnsaved() const { return isUnsaved_; }

  void IfNothingIsLost(std::function<void()> then);  // asks first if there are unsaved changes
  void LetGo();                                      // drops unsaved changes
  bool Open(const std::string& name);                // false if it can't be read; then nothing changes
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
  void ChangeGames(int steps);  // changes the number of games in a test
  void ChangeSeed(int steps);

  void OnStarted() override;
  void OnFrame() override;

  HANDLERS(ButtonCallback_Save, ButtonCallback_Reopen, ButtonCallback_Grow, ButtonCallback_GrowWidth,
           ButtonCallback_GrowHeight, ButtonCallback_Trim, ButtonCallback_Clear, ButtonCallback_Fill,
           ButtonCallback_Test, ButtonCallback_ToggleSeen, ButtonCallback_ToggleSeed, ChangeGames, ChangeSeed)
  FIELDS(visualizer, palette, goals, marks, chart, question, nameLabel, mistakesLabel, messageLabel,
         resultLabel, seenLabel, seedLabel)

 private:
  LevelFile file_;
  bool isUnsaved_ = false;
  bool hadSignal_ = false;  // a signal to end the program has come since the last answer
  std::vector<LevelMistake> mistakes_;
  std::string message_;
  double nextLook_ = 0;  // time to look at the file again
  int charted_ = 0;      // the measurement that the chart shows

  // The file.
  void Take(LevelDefinition level);
  void LookAtFile();
  void OnFileChanged();
  void OnSaveAnswered(bool isYes);
  void Save();
  bool isAsking() const;
  void Ask(const std::string& text, const std::string& yes, const std::string& no, Callback<bool> then);
  void OnClosing(Application::Closing how);

  void ShowLevel();
  void ShowWords();
  void Grow(IntVector2 sides, void (LevelEditorVisualizer::*grow)(int));
};

}  // namespace QvMatch3
