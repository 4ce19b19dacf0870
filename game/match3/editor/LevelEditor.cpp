#include "game/match3/editor/LevelEditor.h"

#include <stdexcept>

#include "engine/base/Clock.h"
#include "game/core/QvUtil.h"
#include "game/economy/PlayerInventory.h"
#include "game/match3/tuning/TuningToPlay.h"
#include "game/profile/QvPlayerSettings.h"

namespace QvMatch3 {
namespace {

constexpr double secondsBetweenLooks = 0.25;
constexpr int mostCells = 20;  // on a side; more couldn't be seen
constexpr Color red{1, 0.25f, 0.2f, 1}, blue{0.3f, 0.65f, 1, 1}, white;

// A new board is full: most boards are nearly so, and removing cells is quicker than drawing them.
LevelDefinition NewLevel(const std::string& name) {
  LevelDefinition level;
  level.name = name;
  level.size = {9, 9};
  level.goals.movesCount = 25;
  level.EnsureSizeAndInit();
  for (auto& slot : level.slots) {
    slot.slotType = SlotType::PlayingSpace;
    slot.generatorSettings.isGeneratorOn = slot.position.y == level.size.height - 1;
  }
  return level;
}

// Gives the player plenty of coins and powerups, so that games in the editor never stop for lack of them.
void GiveEnough() {
  constexpr int plenty = 999;
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  QvPlayerSettings::instance()->walletManager().SetCurrency(CurrencyType::coins, 99999);
  for (PowerupType type : {PowerupType::Hammer, PowerupType::PowerHammer})
    PlayerInventory::instance()->SetOwned(type, plenty);
}

}  // namespace

void LevelEditor::Choose(const std::string& level) {
  if (!LevelFile::CanBeCalled(level))
    throw std::runtime_error("a level's name can only contain letters, digits, \"-\" and \"_\"");
  LevelDB* levels = LevelDB::instance();
  if (!levels) throw std::runtime_error("there are no levels");
  const LevelFile file(levels->folder, level);
  if (file.exists() && !file.Read()) throw std::runtime_error(file.name() + " can't be read");
  if (!levels->Get(level)) levels->levels.push_back(NewLevel(level));
  levels->currentLevelName = level;
  GiveEnough();
}

void LevelEditor::OnStarted() {
  Application::AskBeforeClosing({this, &LevelEditor::OnClosing});
  goals->edit = [this](const LevelEditorGoals::Change& change) { Edit(change); };
  Open(visualizer->levelName());
}

// The level.

bool LevelEditor::Edit(const std::function<void(LevelDefinition&)>& change) {
  LevelDefinition& level = visualizer->level();
  if (level.lockLevelForEditing) {
    Say("lockLevelForEditing in the level's file prevents changes.");
    return false;
  }
  change(level);
  message_.clear();
  isUnsaved_ = !file_.Says(level);
  visualizer->test.isOld = true;
  ShowLevel();
  return true;
}

void LevelEditor::ShowLevel() {
  const LevelDefinition& level = visualizer->level();
  visualizer->Refresh();
  mistakes_ = CheckLevel(level, TuningToPlay());
  goals->Show(level.goals);
  ShowMarks();
}

void LevelEditor::ShowMarks(std::vector<BoardMark> drawn) {
  const LevelDefinition& level = visualizer->level();
  for (const LevelMistake& mistake : mistakes_) {
    for (IntVector2 cell : mistake.cells) drawn.push_back({cell, cell, red, ""});
  }
  for (int number = 1; auto& match : level.tutorialMatches) {
    for (IntVector2 cell : match.matchingSlots) drawn.push_back({cell, cell, blue, ""});
    drawn.push_back({match.slotToSwipe, match.exchangeSlot, white, Concat(number)});
    ++number;
  }
  marks->Show(*visualizer, drawn);
}

void LevelEditor::Say(const std::string& message) {
  message_ = message;
}

// The file.

// Drops unsaved changes, because the level may be played later as one of the boards of its stage.
void LevelEditor::LetGo() {
  LevelDB& levels = visualizer->levelDB();
  if (!std::exchange(isUnsaved_, false)) return;
  if (std::optional<LevelDefinition> saved = file_.Read()) {
    visualizer->level() = *std::move(saved);
  } else if (!file_.exists() && levels.levels.size() > 1) {
    std::erase_if(levels.levels, [&](auto& one) { return one.name == levels.currentLevelName; });
  }
}

bool LevelEditor::Open(const std::string& name) {
  const std::string level = name;  // a copy, since name may belong to the level that is dropped
  LevelDB& levels = visualizer->levelDB();
  LevelFile file(levels.folder, level);
  std::optional<LevelDefinition> read = file.Read();
  if (!read && file.exists()) {
    Say(file.name() + " can't be read: the log says why.");
    return false;
  }
  LetGo();
  visualizer->StopMultipleTests();
  visualizer->resultString.clear();
  chart->Show({});
  file_ = std::move(file);
  if (!levels.Get(level)) levels.levels.push_back(NewLevel(level));
  visualizer->SetLevelName(level);
  message_ = read ? "" : "A new level: Ctrl+S writes " + file_.name();
  Take(read ? *std::move(read) : NewLevel(level));
  return true;
}

void LevelEditor::Take(LevelDefinition level) {
  visualizer->level() = std::move(level);
  isUnsaved_ = false;
  palette->Show(file_.Signs());
  ShowLevel();
}

void LevelEditor::LookAtFile() {
  if (isAsking() || Clock::RealTime() < nextLook_) return;
  nextLook_ = Clock::RealTime() + secondsBetweenLooks;
  if (file_.HasChanged()) OnFileChanged();
}

// The file may be half written at the moment. If it can't be read, the level that was read before stays.
void LevelEditor::OnFileChanged() {
  std::optional<LevelDefinition> read = file_.Read();
  if (!read) {
    isUnsaved_ |= !file_.exists();
    return Say(file_.exists() ? "The changed file can't be read: the log says why."
                              : "The file was deleted. Ctrl+S writes it again.");
  }
  message_.clear();
  visualizer->test.isOld = true;
  if (!isUnsaved_ || file_.Says(visualizer->level())) return Take(*std::move(read));
  Ask("The file was changed outside the editor, too. Which version do you want to keep?", "File", "Mine",
      {this, [this, level = *std::move(read)](bool isFile) {
         if (isFile) Take(level);
       }});
}

void LevelEditor::ButtonCallback_Save() {
  if (isAsking()) return;
  if (file_.HasChanged()) OnFileChanged();  // it may have been written a moment ago
  if (isAsking()) return;
  const bool isSame = file_.Says(visualizer->level());
  if (file_.exists() && !file_.Read()) {
    return Ask("The file can't be read. Replace all of it?", "Replace", "No",
               {this, &LevelEditor::OnSaveAnswered});
  }
  if (!isSame && file_.HasRemarks()) {
    return Ask("The comments in the file would be lost. Save anyway?", "Save", "No",
               {this, &LevelEditor::OnSaveAnswered});
  }
  Save();
}

// If another program has written the file while the question was open, that comes first.
void LevelEditor::OnSaveAnswered(bool isYes) {
  if (!isYes) return;
  file_.HasChanged() ? OnFileChanged() : Save();
}

void LevelEditor::Save() {
  if (!file_.Save(visualizer->level())) return Say("The file can't be written: the log says why.");
  isUnsaved_ = false;
  palette->Show(file_.Signs());
  Say("Saved.");
}

void LevelEditor::ButtonCallback_Reopen() {
  IfNothingIsLost([this] { Open(visualizer->levelName()); });
}

bool LevelEditor::isAsking() const {
  return question->object().active();
}

void LevelEditor::Ask(const std::string& text, const std::string& yes, const std::string& no,
                      Callback<bool> then) {
  question->Show(text, yes, no, {this, [this, then](bool isYes) {
                                   CloseScreen(question);
                                   hadSignal_ = false;
                                   then(isYes);
                                 }});
}

void LevelEditor::IfNothingIsLost(std::function<void()> then) {
  if (isAsking()) return;
  if (!isUnsaved_) return then();
  Ask("The level has unsaved changes. Discard them?", "Discard", "Keep", {this, [then](bool drop) {
                                                                            if (drop) then();
                                                                          }});
}

// A second signal ends the program without waiting for an answer.
void LevelEditor::OnClosing(Application::Closing how) {
  if (how == Application::Closing::BySignal && std::exchange(hadSignal_, true)) return Application::Quit();
  IfNothingIsLost(Application::Quit);
}

// Buttons.

void LevelEditor::Grow(IntVector2 sides, void (LevelEditorVisualizer::*grow)(int)) {
  const LevelDefinition::Size size = visualizer->level().size;
  if (size.width + 2 * sides.x > mostCells || size.height + 2 * sides.y > mostCells)
    return Say(Concat("A board can have at most ", mostCells, " cells on each side."));
  Edit([&](LevelDefinition&) { (*visualizer.*grow)(1); });
}

void LevelEditor::ButtonCallback_Grow() {
  Grow({1, 1}, &LevelEditorVisualizer::GrowLevel);
}
void LevelEditor::ButtonCallback_GrowWidth() {
  Grow({1, 0}, &LevelEditorVisualizer::GrowLevelWidth);
}
void LevelEditor::ButtonCallback_GrowHeight() {
  Grow({0, 1}, &LevelEditorVisualizer::GrowLevelHeight);
}
void LevelEditor::ButtonCallback_Trim() {
  Edit([&](LevelDefinition&) { visualizer->TrimLevel(); });
}
void LevelEditor::ButtonCallback_Clear() {
  IfNothingIsLost([this] { Edit([&](LevelDefinition&) { visualizer->ClearLevel(); }); });
}
void LevelEditor::ButtonCallback_Fill() {
  Edit([&](LevelDefinition&) { visualizer->PopulateBoardRandom(); });
}

void LevelEditor::ButtonCallback_Test() {
  visualizer->test.isRunning() ? visualizer->StopMultipleTests() : visualizer->PlayMultipleTests();
}
void LevelEditor::ButtonCallback_ToggleSeen() {
  visualizer->humanVisibleDebug = !visualizer->humanVisibleDebug;
}

// With a fixed seed, a game that is played begins with it, and measured games count up from it.
void LevelEditor::ButtonCallback_ToggleSeed() {
  visualizer->setRandomSeed = !visualizer->setRandomSeed;
  if (visualizer->setRandomSeed && visualizer->randomSeed == 0) visualizer->randomSeed = 1;
}

// A game that is watched takes a minute, a hundred others less than a second.
void LevelEditor::ChangeGames(int steps) {
  const int step = visualizer->humanVisibleDebug ? 1 : 100;
  int32_t& games = visualizer->testGames();
  games = std::clamp(games + steps * step, step, 1000 * step);
}
void LevelEditor::ChangeSeed(int steps) {
  visualizer->randomSeed = std::max(1, visualizer->randomSeed + steps);
}

// Words.

void LevelEditor::OnFrame() {
  LookAtFile();
  ShowWords();
}

void LevelEditor::ShowWords() {
  constexpr size_t mostMistakes = 6;
  const LevelDefinition& level = visualizer->level();
  QvUtil::ChangeText(nameLabel, Concat(visualizer->levelName(), isUnsaved_ ? " *" : ""));
  std::string words;
  for (size_t i = 0; i < mistakes_.size() && i < mostMistakes; ++i)
    words += mistakes_[i].ToString(level) + "\n";
  if (mistakes_.size() > mostMistakes) words += Concat("and ", mistakes_.size() - mostMistakes, " more");
  QvUtil::ChangeText(mistakesLabel, words.empty() ? "This level can be played." : words);
  QvUtil::ChangeText(messageLabel, message_);

  const TestExecutor& test = visualizer->test;
  const bool isOld = test.isOld && test.measured && visualizer->resultString == test.measured->text;
  const std::string result = Concat(isOld ? "Before the last change:\n" : "", visualizer->resultString);
  QvUtil::ChangeText(resultLabel, visualizer->playResult.empty() ? result : visualizer->playResult);
  QvUtil::ChangeText(seenLabel,
                     Concat(visualizer->humanVisibleDebug ? "Seen: " : "Unseen: ", visualizer->testGames()));
  QvUtil::ChangeText(seedLabel,
                     visualizer->setRandomSeed ? Concat("Seed: ", visualizer->randomSeed) : "Seed: any");
  if (std::exchange(charted_, test.measurements) != test.measurements) chart->Show(*test.measured);
}

}  // namespace QvMatch3
