#include "game/economy/dialogs/LivesCountDisplay.h"

#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/core/Ticks.h"
#include "game/economy/EnergyControlConfig.h"
#include "game/economy/EnergyManager.h"

void LivesCountDisplay::UpdateVisualy() {
  EnergyManager& energy = *EnergyManager::instance();
  const int lives = energy.ownedPlayCoins();
  visibility_.Clear();
  visibility_.SetActive(widgetsToHide, false);
  QvUtil::SetFill(hearts,
                  static_cast<float>(lives) / static_cast<float>(EnergyControlConfig::instance()->totalCoin));
  if (energy.isLimitedFreeEnergyActive()) {
    infiniteEnergyCountStyle.Apply(visibility_);
    QvUtil::ChangeText(livesText, QvFormat::FormatTimeSpan(energy.limitedEnergyTimespanLeft()));
  } else if (energy.isFullLives()) {
    fullLivesCountStyle.Apply(visibility_);
    const bool isMoreThanHearts = lives > EnergyControlConfig::instance()->totalCoin;
    QvUtil::ChangeText(heartsLivesText, isMoreThanHearts ? std::to_string(lives) : "");
    QvUtil::ChangeText(livesText, Orvane::Utils::Localization::GetTranslation("Full"));
  } else {
    livesCountStyle.Apply(visibility_);
    const auto wait = static_cast<int64_t>(double{energy.secToNextCoin()} * Ticks::perSecond);
    const bool tellsCount = lives > 0 && !hearts;
    QvUtil::ChangeText(livesText, tellsCount ? std::to_string(lives) : QvFormat::FormatTimeSpan(wait));
  }
  visibility_.Complete();
}

void LivesCountDisplay::OnEnabled() {
  sinceUpdate_ = 0;
  UpdateVisualy();
}

void LivesCountDisplay::OnFrame() {
  sinceUpdate_ += Clock::FrameTime();
  if (sinceUpdate_ < regenerationIntervalSeconds) return;
  sinceUpdate_ = 0;
  UpdateVisualy();
}
