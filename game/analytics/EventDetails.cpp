#include "game/analytics/EventDetails.h"

#include <algorithm>
#include <stdexcept>

#include "game/core/QvFormat.h"
#include "game/match3/screens/GameScreen.h"
#include "game/rooms/screens/DecorateRoomScreen.h"

using namespace QvMatch3;
using CustomEvent = AWSFirehoseAnalytics::CustomEvent;

namespace {

void AddPrice(CustomEvent& record, const SingleCurrencyPrice& price, const std::string& context) {
  record.AddAttribute("currency_type", std::string(engine::ToText(price.currency)));
  record.AddAttribute("context", context);
  record.AddMetric("spent_amount", price.cost);
}

void AddItem(CustomEvent& record, const Analytics::RoomItemEvent& event) {
  record.AddAttribute("context", event.variation ? event.variation->name : "");
  record.AddAttribute("item_id", event.visualObject->displayName());
  record.AddAttribute("event_place", event.screen->scene()->roomName());
}

std::string NameOf(const Match3StagesDB::LevelReference& level) {
  const std::string database = level.levelDBName.value_or("");
  return Concat(database, database.empty() ? "" : "/", level.levelName.value_or(""));
}

}  // namespace

void AddDetails(CustomEvent& record, const Analytics::StageEvent& event) {
  const auto* screen = Registered<GameScreen>();
  const Match3StagesDB::Stage* played = screen ? screen->initParams().stage : nullptr;
  if (!played || !event.stageState)
    throw std::runtime_error("analytics was told of a stage that is not in play");
  const Match3StagesDB::Stage& stage = *played;
  StageState& state = *event.stageState;
  const StageParams& params = screen->initParams();

  record.AddAttribute("event_place", Concat(stage.stages->name(), "/", stage.index));
  record.AddMetric("moves_played", state.userMovesCount());
  record.AddMetric("level_times_played", stage.timesPlayed());
  record.AddMetric("play_duration_sec", screen->SecondsPlayed());
  record.AddMetric("level_total_cash_spent", static_cast<double>(screen->coinsSpent()));
  record.AddMetric("booster_rank_level", params.game.giftBoosterLevel);
  for (auto [name, type] : {std::pair{"b_bomb", BoosterType::BombBooster},
                            {"b_disco", BoosterType::DiscoBooster},
                            {"b_rocket", BoosterType::VerticalRocketBooster}}) {
    const auto count = std::ranges::count(params.boughtBoosters, type, &BoosterConfig::boosterType);
    record.AddMetric(name, static_cast<double>(count));
  }
  record.AddMetric("u_hammer", state.hammersUsed);
  record.AddMetric("u_phammer", state.powerHammersUsed);

  std::vector<std::string> levels;
  for (auto& level : stage.allLevelReferences()) levels.push_back(NameOf(level));
  record.AddAttribute("level_name", QvFormat::Implode(levels, ", "));
  if (!record.HasAttribute("context"))
    record.AddAttribute("context", levels.at(static_cast<size_t>(state.currentGameProgressIndex)));

  int left = 0;
  for (const MultiLevelGoals::Goal* goal : state.goals.GetActiveGoals()) left += goal->RemainingCount();
  record.AddMetric("goals_left_to_pass_stage", left);
}

void AddDetails(CustomEvent& record, const Analytics::MovesBoughtEvent& event) {
  AddPrice(record, event.offer.price, std::to_string(event.offer.movesCount));
  AddDetails(record, static_cast<const Analytics::StageEvent&>(event));
}

void AddDetails(CustomEvent& record, const Analytics::BoosterUsedEvent& event) {
  record.AddAttribute("context", std::string(engine::ToText(event.booster.boosterType)));
  AddDetails(record, static_cast<const Analytics::StageEvent&>(event));
}

void AddDetails(CustomEvent& record, const Analytics::LivesRefillBoughtEvent& event) {
  const int lives = event.livesAfterRefill - event.livesBeforeRefill;
  AddPrice(record, event.config.GetPriceForLives(lives), std::to_string(lives));
}

void AddDetails(CustomEvent& record, const Analytics::RoomItemBoughtEvent& event) {
  record.AddAttribute("currency_type", std::string(engine::ToText(event.price.currency)));
  AddItem(record, event);
  record.AddMetric("spent_amount", event.price.cost);
  record.AddMetric("moves_played", event.numberOfItemsOwned);
}

void AddDetails(CustomEvent& record, const Analytics::RoomItemChangedEvent& event) {
  AddItem(record, event);
}

void AddDetails(CustomEvent& record, const Analytics::RateDialog& event) {
  record.AddAttribute("context", event.isGoingToRate ? "rate" : event.isLike ? "like" : "notlike");
  record.AddMetric("moves_played", event.timesShown);
  record.AddMetric("level_times_played", Match3StagesDB::instance()->passedStages());
}
