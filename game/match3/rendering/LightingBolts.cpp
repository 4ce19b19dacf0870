#include "game/match3/rendering/LightingBolts.h"

#include "engine/scene/Object.h"
#include "game/match3/board/Match3Board.h"

namespace QvMatch3 {

void LightingBolts::Render(const Match3Board& board) {
  for (auto& [number, seen] : seen_) seen.isStill = false;
  for (const LightingBolt* bolt : board.bolts) Show(*bolt);
  std::erase_if(seen_, [](auto& entry) {
    auto& [visual, isStill] = entry.second;
    if (!isStill && visual) visual->object().Destroy();
    return !isStill;
  });
}

void LightingBolts::Show(const LightingBolt& bolt) {
  auto [place, isNew] = seen_.try_emplace(bolt.number);
  auto& [visual, isStill] = place->second;
  isStill = true;
  if (isNew) {
    const Ref<LightingBoltVisual>* templates[] = {&plain, &chip, &powerup};
    LightingBoltVisual* made = *templates[static_cast<size_t>(bolt.kind)];
    if (made) visual = made->object().Copy(&object())->Get<LightingBoltVisual>();
  }
  if (!visual) return;
  visual->Show(bolt);
  if (!bolt.hasParticle) visual->HideParticle();
  visual->object().SetActive(bolt.isShown);
}

}  // namespace QvMatch3
