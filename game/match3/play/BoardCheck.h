// What must hold on a board after every step, whatever is under way: one piece in one slot, locks that can
// end and do, goals that count what was there. Builds with a sanitiser ask in each step of each game.
#pragma once

#include <string>
#include <vector>

namespace QvMatch3 {

class Match3Game;

std::vector<std::string> BrokenRules(Match3Game& game);  // none when all is well
void StopIfBroken(Match3Game& game);                     // the whole program, and tells why

}  // namespace QvMatch3
