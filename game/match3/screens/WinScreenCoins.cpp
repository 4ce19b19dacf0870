#include "game/match3/screens/WinScreenCoins.h"

#include "game/core/QvUtil.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

void WinScreenCoins::Init(int64_t wonCoins) {
  QvUtil::SetActive(this, wonCoins > 0);
  shown_ = {};
  coinsPool.Clear();
  coinsPool.HideNotUsed();
  SetLabels(wonCoins);
}

void WinScreenCoins::SetLabels(int64_t wonCoins) {
  QvUtil::ChangeText(coinsLabel, Concat("+", wonCoins));
}

Steps WinScreenCoins::DoMoveCoins(int count, Ref<Transform> target, Ref<CurrencyDisplay> display,
                                  int64_t startCoins, int64_t endCoins) {
  constexpr float betweenGreetings = 0.1f;  // seconds; a hundred greetings at once would be a blur and a buzz
  shown_ = {display, startCoins};
  if (count <= 0) co_return;
  const WinScreenSettings& settings = Match3Settings::instance()->winScreenSettings;
  const float spacing =
      std::max(0.0f, settings.starTravelDuration - settings.coinTravelDuration) / static_cast<float>(count);

  coinsPool.Clear();
  std::vector<Ref<Object>> coins;
  for (int i = 0; i < count; ++i) coins.push_back(coinsPool.Next());
  coinsPool.HideNotUsed();

  std::vector<Steps> flights;
  float greeted = -betweenGreetings;
  for (int i = 0; i < count; ++i) {
    const float delay = spacing * static_cast<float>(i);
    const bool isGreeted = delay - greeted >= betweenGreetings;
    if (isGreeted) greeted = delay;
    const int64_t shown = startCoins + (count > 1 ? (endCoins - startCoins) * i / (count - 1) : 0);
    Object* coin = coins[static_cast<size_t>(count - 1 - i)];  // the first to fly is drawn in front
    flights.push_back(DoMoveCoin(coin, target, delay, shown, isGreeted));
  }
  co_await Together(std::move(flights));
  shown_.SetCount(endCoins);
}

Steps WinScreenCoins::DoMoveCoin(Ref<Object> coin, Ref<Transform> target, float delay, int64_t coinCount,
                                 bool isGreeted) {
  if (!coin) co_return;
  for (float time = 0; time < delay;) time += co_await NextFrame{};
  if (!coin) co_return;
  Transform& place = coin->transform();
  place.SetLocalPosition(Vector3(0));
  place.SetLocalScale(Vector3(1));
  QvUtil::Show(coin);
  const WinScreenSettings& settings = Match3Settings::instance()->winScreenSettings;
  co_await FlyTo(target, &place,
                 {.duration = settings.coinTravelDuration,
                  .endScale = settings.coinEndScale,
                  .bend = bend.Draw(Random::Looks()),
                  .way = way});
  QvUtil::Hide(coin);
  shown_.SetCount(coinCount);
  if (!isGreeted) co_return;
  QvSoundSystem::Play(SFXType::RecieveCoin);
  co_await shown_.Greet();
}

}  // namespace QvMatch3
