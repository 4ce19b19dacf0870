#include "game/match3/play/GameRecord.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "tests/game/match3/TestGame.h"
#include "tests/game/match3/input/Hand.h"
#include "tests/support/BoardText.h"

namespace QvMatch3 {
namespace {

const std::vector<std::string> rows{"*+ *+ *+ *+ *+ *+ *+", "*  *  @  *  *  *  * ", "*  *  *  *  *  #  * ",
                                    "*  *  |  *  %  *  * ", "*  *  *  *  *  *  * ", "*  *x *  *  *  !  * "};

// A game that is played by touch and recorded.
struct RecordedGame {
  TestGame setup{LevelFromRows(rows)};
  GameRecord record{Prepared(setup.tuning), std::vector{setup.level}, setup.params};
  std::unique_ptr<StagePlay> stage = record.NewStage();

  static const Match3Settings& Prepared(Match3Settings& tuning) {
    tuning.flyRocketPieceSettings.speedRange = {9, 22};
    tuning.swipeAffectorSettings.hasMaxAffectorDuration = true;
    return tuning;
  }

  // Frames of uneven length, as on a screen.
  void Play(int touches) {
    Random source;
    source.Seed(5);
    auto frame = [&](Fingers fingers, std::vector<PanelRequest> requests = {}) {
      stage->OnFrame(
          record.frames.emplace_back(source.Range(0.01f, 0.04f), std::move(fingers), std::move(requests)));
    };
    for (int i = 0; i < touches; ++i) {
      Finger finger{.number = i % 3, .place = {source.Range(-3.5f, 3.5f), source.Range(-3.0f, 3.0f)}};
      finger.pressPlace = finger.place;
      if (i % 2) finger.cellSize = 96.5f;
      const Vector2 way = source.Range(0, 2) ? Vector2(source.Range(-0.2f, 0.2f), 0) : Vector2(0, 0.2f);
      for (int j = source.Range(1, 12); j > 0; --j, ++finger.framesDown) {
        frame({finger});
        finger.place += way;
      }
      finger.isDown = false;
      frame({finger});
      if (i % 20 == 10) frame({}, {{.kind = PanelRequest::Kind::PowerHammer, .cell = {i % 7, 2}}});
      for (int j = source.Range(0, 60); j > 0; --j) frame({});
    }
  }
};

TEST(GameRecord, PlaysAgainFromItsTextToTheSameEnd) {
  RecordedGame game;
  game.Play(200);
  const Match3Board& board = game.stage->game().board;
  ASSERT_GT(board.userMovesCount, 10);

  const std::string text = game.record.ToText();
  std::optional<GameRecord> read = GameRecord::FromText(text, "a record");
  ASSERT_TRUE(read);
  EXPECT_EQ(read->ToText(), text);
  auto again = read->PlayAgain();
  const Match3Board& same = again->game().board;
  EXPECT_EQ(RowsOfBoard(same), RowsOfBoard(board));
  EXPECT_EQ(same.userMovesCount, board.userMovesCount);
  EXPECT_EQ(same.userScore, board.userScore);
  EXPECT_EQ(same.currentTime, board.currentTime);
  EXPECT_EQ(same.randomProvider->Range(0, 1 << 30), board.randomProvider->Range(0, 1 << 30));
}

TEST(GameRecord, SaysWhatIsWrongWithItsText) {
  const std::string whole = RecordedGame().record.ToText();
  const std::pair<std::string, std::string> mistakes[] = {
      {"\"frames\"", "\"films\""}, {"\"params\"", "\"params\": 3, \"x\""}, {"{", ""}};
  for (auto& [right, wrong] : mistakes) {
    Log::Keep();
    std::string text = whole;
    text.replace(text.find(right), right.size(), wrong);
    EXPECT_FALSE(GameRecord::FromText(text, "a record")) << wrong;
    EXPECT_GE(Log::Count(Log::Level::Error), 1) << wrong;
  }
}

}  // namespace
}  // namespace QvMatch3
