// Checks the rules that every board must obey after each step. For example, a slot holds at most one piece,
// and no lock stays for ever. Builds with the address sanitiser run these checks in every step of every game.
#pragma once

#include <string>
#include <vector>

namespace QvMatch3 {

class Match3Game;

std::vector<std::string> BrokenRules(Match3Game& game);  // empty if all is well
void StopIfBroken(Match3Game& game);                     // prints the reasons and aborts the program

}  // namespace QvMatch3
