#include "game/match3/editor/MovesChart.h"

#include "game/core/QvUtil.h"

namespace QvMatch3 {
namespace {

std::map<int, int> CountByMoves(const GameResults& results) {
  std::map<int, int> games;
  for (auto& game : results.gameResults) ++games[game.numberOfMoves];
  return games;
}

}  // namespace

void MovesChart::Show(const TestExecutor::Measured& measured) {
  best_ = CountByMoves(measured.best);
  simple_ = CountByMoves(measured.simple);
  highest_ = 0;
  first_ = last_ = limit_ = measured.movesCount;
  for (auto* games : {&best_, &simple_}) {
    for (auto [moves, count] : *games) {
      first_ = std::min(first_, moves);
      last_ = std::max(last_, moves);
      highest_ = std::max(highest_, count);
    }
  }
  last_ = std::min(last_, limit_ * 4);  // or a few hopeless games would squeeze all others
  QvUtil::ChangeText(from, highest_ ? Concat(first_) : "");
  QvUtil::ChangeText(to, highest_ ? Concat(last_) : "");
  Redraw();
}

void MovesChart::BuildMesh(MeshBuilder& mesh) {
  if (!highest_) return;
  AddBars(mesh, simple_, simpleColor, 1);
  AddBars(mesh, best_, bestColor, 0.5f);
  const Rect area = Area();
  const float column = area.width / static_cast<float>(last_ - first_ + 1);
  const float end = area.x + column * static_cast<float>(limit_ - first_ + 1);
  mesh.AddRect({end - 2, area.y, 4, area.height}, {0, 0, 1, 1}, limitColor);
}

void MovesChart::AddBars(MeshBuilder& mesh, const std::map<int, int>& games, const Color& color,
                         float part) const {
  const Rect area = Area();
  const float column = area.width / static_cast<float>(last_ - first_ + 1);
  for (auto [moves, count] : games) {
    if (moves > last_) continue;
    const float height = area.height * static_cast<float>(count) / static_cast<float>(highest_);
    const float left = area.x + column * static_cast<float>(moves - first_);
    mesh.AddRect({left, area.y, column * part * 0.9f, height}, {0, 0, 1, 1}, color);
  }
}

}  // namespace QvMatch3
