#include "game/match3/tuning/TuningToPlay.h"

namespace QvMatch3 {
namespace {

bool CanPlay(const Match3Settings* tuning) {
  if (!tuning) return false;
  const std::vector<std::string> missing = tuning->MissingValues();
  for (auto& value : missing) Log::Error(tuning->name(), " lacks ", value);
  return missing.empty();
}

}  // namespace

const Match3Settings* TuningToPlay() {
  const Match3Settings* chosen = Match3Settings::instance();
  if (CanPlay(chosen)) return chosen;
  const std::string& usual = TypeName<Match3Settings>();
  const Match3Settings* other = Assets::Load<Match3Settings>(usual);
  if (other != chosen && CanPlay(other)) return other;
  Log::Error("no game can be played: ", usual, " is missing or incomplete");
  return nullptr;
}

}  // namespace QvMatch3
