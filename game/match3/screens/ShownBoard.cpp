#include "game/match3/screens/ShownBoard.h"

#include "engine/draw/CameraShaker.h"
#include "game/match3/play/Match3Game.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

void ShownBoard::Init(Match3Game& game, DifficultyChanger::Difficulty difficulty) {
  view->Init(game);
  difficultyChanger->Apply(difficulty);
}

void ShownBoard::OnPlayed(const Fingers& fingers) {
  follower->Follow(fingers);
  for (const GameNews& news : view->game().news) Hear(news);
  view->Refresh();
  particles->Follow([this](int64_t number) { return view->PlaceOf(number); });
}

void ShownBoard::Hear(const GameNews& news) {
  if (auto* heard = std::get_if<SoundNews>(&news))
    QvSoundSystem::Play({.soundType = heard->sound, .variationIndex = heard->variationIndex});
  if (auto* effect = std::get_if<EffectNews>(&news)) particles->Show(*effect);
  if (auto* heard = std::get_if<CameraShakeNews>(&news)) {
    const auto& shake = heard->shake;
    if (auto* shaker = view->boardContainer->Get<CameraShaker>())
      shaker->Start({shake.magnitude, shake.roughness, shake.fadeInTime, shake.fadeOutTime,
                     shake.posInfluence, shake.rotInfluence});
  }
}

}  // namespace QvMatch3
