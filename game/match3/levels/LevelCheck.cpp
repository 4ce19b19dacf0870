#include "game/match3/levels/LevelCheck.h"

#include <algorithm>
#include <map>
#include <set>

#include "game/match3/board/Gravity.h"
#include "game/match3/levels/ConveyorBelts.h"

namespace QvMatch3 {
namespace {

using Slot = LevelDefinition::SlotDefinition;

// The ways that pieces take over the cells of a level, blockers that can be cleared being out of the way.
class Flow {
 public:
  explicit Flow(const LevelDefinition& level)
      : level_(level), belts_(level.GetConveyorBelts()), portals_(level.GetAllPortals()) {}

  // Where the board has a slot.
  const Slot* At(IntVector2 cell) const {
    const Slot* slot = level_.GetSlot(cell);
    return slot && belts_.HasSlot(*slot) ? slot : nullptr;
  }

  // Something stands here to the end of the game.
  static bool IsTaken(const Slot& slot) {
    switch (slot.chipType) {
      case ChipType::MagicHat:
      case ChipType::GrowingElement:
        return true;
      case ChipType::MagicHatBomb:
      case ChipType::MagicHatRocket:
      case ChipType::MagicHatSeekingMissle:
        return slot.magicHatItemsCount <= 0;
      default:
        return slot.holeBlocker;
    }
  }

  // Straight on, through a portal or over a gap.
  std::vector<const Slot*> StraightOn(const Slot& from) const {
    std::vector<const Slot*> next;
    auto add = [&](const Slot* to, IntVector2 out, IntVector2 in) {
      if (to && !IsTaken(*to) && !IsClosed(from, out) && !IsClosed(*to, -in)) next.push_back(to);
    };
    const Gravity gravity = GravityOf(from);
    for (IntVector2 force : gravity.forceDirections()) {
      IntVector2 cell = from.position + force;
      if (from.gravitySettings.canJumpWithGravity) {
        while (level_.GetSlot(cell) && !At(cell)) cell += force;
      }
      add(At(cell), force, force);
    }
    for (auto& portal : portals_) {
      if (!portal.isValid() || portal.entranceSlot != &from || gravity.forceDirections().empty()) continue;
      const Slot* to = At(portal.exitSlot->position);
      const Gravity beyond = to ? GravityOf(*to) : Gravity{};
      if (beyond.forceDirections().empty()) continue;
      add(to, gravity.forceDirections().front(), beyond.forceDirections().front());
    }
    return next;
  }

  // And wherever else it can get from there: past an obstacle, or on a belt.
  std::vector<const Slot*> AllWays(const Slot& from) const {
    std::vector<const Slot*> next = StraightOn(from);
    for (auto& sand : GravityOf(from).sandflowDirections()) {
      const Slot* to = At(from.position + sand.offset());
      if (!to || IsTaken(*to) || !GravityOf(*to).IsLettingIn(sand)) continue;
      if (IsDiagonalOpen(from.position, sand)) next.push_back(to);
    }
    for (auto& belt : belts_.conveyorBeltList) {
      if (!belt.IsContaining(from.position)) continue;
      for (auto& run : belt.segmentList) next.insert(next.end(), run.slotList.begin(), run.slotList.end());
    }
    return next;
  }

  std::set<const Slot*> ReachedFrom(std::vector<const Slot*> starts) const {
    std::set<const Slot*> reached(starts.begin(), starts.end());
    while (!starts.empty()) {
      const Slot* from = starts.back();
      starts.pop_back();
      for (const Slot* to : AllWays(*from)) {
        if (reached.insert(to).second) starts.push_back(to);
      }
    }
    return reached;
  }

 private:
  const LevelDefinition& level_;
  LevelDefinition::ConveyorBelts belts_;
  std::vector<LevelDefinition::Portal> portals_;

  static Gravity GravityOf(const Slot& slot) {
    auto& settings = slot.gravitySettings;
    return {settings.up, settings.down, settings.left, settings.right};
  }

  // A wall stands on that side of the cell.
  static bool IsClosed(const Slot& slot, IntVector2 side) {
    auto& walls = slot.wallSettings;
    return (walls.up && side == IntVector2::up) || (walls.down && side == IntVector2::down) ||
           (walls.left && side == IntVector2::left) || (walls.right && side == IntVector2::right);
  }

  bool IsWallBetween(IntVector2 from, IntVector2 to) const {
    auto closes = [&](IntVector2 cell, IntVector2 side) {
      const Slot* slot = At(cell);
      return slot && IsClosed(*slot, side);
    };
    return closes(from, to - from) || closes(to, from - to);
  }

  // Sand flows past a hole, but not through a wall.
  bool IsDiagonalOpen(IntVector2 from, const Gravity::SandflowDirection& sand) const {
    IntVector2 to = from + sand.offset();
    bool isWalled = false;
    auto isBlocked = [&](IntVector2 corner) {
      bool wall = IsWallBetween(from, corner) || IsWallBetween(corner, to);
      isWalled |= wall;
      return wall || !At(corner);
    };
    bool besideBlocked = isBlocked(from + sand.direction);
    bool belowBlocked = isBlocked(from + sand.forceDirection);
    return !(besideBlocked && belowBlocked && isWalled);
  }
};

class Check {
 public:
  std::vector<std::string> mistakes;

  explicit Check(const LevelDefinition& level) : level_(level), flow_(level) {}

  void Run() {
    CheckPortals();
    CheckBelts();
    CheckFlow();
    CheckFallingPickups();
    CheckElements();
    CheckColors();
    CheckGoals();
  }

 private:
  const LevelDefinition& level_;
  const Flow flow_;
  std::vector<const Slot*> generators_;
  std::map<const Slot*, int> pathLengths_;  // to the end of the path; 0 while that is being found out

  template <class... Parts>
  void Refuse(const Parts&... parts) {
    mistakes.push_back(Concat(parts...));
  }

  void CheckPortals() {
    for (auto& portal : level_.GetAllPortals()) {
      if (!portal.exitSlot) {
        Refuse("portal ", portal.entranceSlot->portalEntranceIndex, " has no exit");
      } else if (!portal.entranceSlot) {
        Refuse("portal ", portal.exitSlot->portalExitIndex, " has no entrance");
      }
    }
  }

  void CheckBelts() {
    std::set<IntVector2,
             decltype([](IntVector2 a, IntVector2 b) { return std::pair(a.x, a.y) < std::pair(b.x, b.y); })>
        led;
    for (auto& slot : level_.boardSlots()) {
      if (!slot.isConveyorDirectionSet()) continue;
      if (slot.slotType == SlotType::Empty) Refuse("the belt leaves the board at ", slot.position);
      IntVector2 next = slot.position + slot.conveyorDirection;
      const Slot* to = level_.GetSlot(next);
      if (to && to->isConveyorDirectionSet() && !led.insert(next).second) Refuse("two belts meet at ", next);
    }
  }

  void CheckFlow() {
    for (auto& slot : level_.boardSlots()) {
      bool isFree = flow_.At(slot.position) && !Flow::IsTaken(slot);
      if (isFree && slot.generatorSettings.isGeneratorOn) generators_.push_back(&slot);
    }
    auto fed = flow_.ReachedFrom(generators_);
    std::string starved;
    for (auto& slot : level_.boardSlots()) {
      if (flow_.At(slot.position) && !Flow::IsTaken(slot) && !fed.contains(&slot)) {
        starved += Concat(" ", slot.position);
      }
    }
    if (!starved.empty()) Refuse("no generator fills", starved);

    for (auto* generator : generators_) {
      if (PathLength(*generator) <= Gravity::longestPath) continue;
      return Refuse("the path from ", generator->position, " is longer than ", Gravity::longestPath,
                    " cells");
    }
  }

  // Up to the next generator. One that leads back to where it came from has no end.
  int PathLength(const Slot& from) {
    auto [found, isNew] = pathLengths_.try_emplace(&from, 0);
    if (!isNew) return found->second ? found->second : Gravity::longestPath + 1;
    int length = 1;
    for (auto* next : flow_.StraightOn(from)) {
      if (!next->generatorSettings.isGeneratorOn) length = std::max(length, 1 + PathLength(*next));
    }
    return pathLengths_[&from] = length;
  }

  void CheckFallingPickups() {
    auto leaves = [&](const Slot& from) {
      auto reached = flow_.ReachedFrom({&from});
      return std::ranges::any_of(reached, [](auto* slot) { return slot->isExitForFallingChip; });
    };
    std::set<int> tags;  // a generator replaces pickups of its own tag
    int replaced = 0;
    for (auto& slot : level_.boardSlots()) {
      if (slot.chipType != ChipType::FallingGingerbreadMan || !flow_.At(slot.position)) continue;
      tags.insert(slot.chipTag);
      if (!leaves(slot)) Refuse("no exit lies below the pickup at ", slot.position);
    }
    for (auto* slot : generators_) {
      if (slot->generatorSettings.maxFallingElementsToGenerate <= 0) continue;
      if (tags.contains(slot->generatorSettings.chipTag)) {
        replaced += slot->generatorSettings.maxFallingElementsToGenerate;
      }
      if (!leaves(*slot)) Refuse("no exit lies below the generator of pickups at ", slot->position);
    }
    auto extra = static_cast<int>(level_.extraFallingElements.fallingElementsList.size());
    if (replaced < extra) Refuse("of ", extra, " extra pickups the generators make only ", replaced);
  }

  void CheckElements() {
    auto check = [&](auto& elements, std::string_view what) {
      for (auto& element : elements) {
        IntVector2 first = element.position, last = element.oppositeCornerPosition();
        bool hasSlots = last.x >= first.x && last.y <= first.y;
        for (int x = first.x; x <= last.x; ++x) {
          for (int y = last.y; y <= first.y; ++y) hasSlots = hasSlots && flow_.At({x, y});
        }
        if (!hasSlots) Refuse("the ", what, " at ", first, " lies partly outside the cells");
      }
    };
    check(level_.burriedElements.elements, "buried element");
    check(level_.monsterElements.elements, "monster");
  }

  void CheckColors() {
    auto& settings = level_.generationSettings;
    float weight = 0;
    for (auto& chip : settings.chipSettings) weight += chip.weight;
    if (settings.isConfigured() && weight <= 0) Refuse("none of the pieces to generate has a weight");

    int colors = 0;
    for (int color = 0; color <= static_cast<int>(ItemColor::Gray); ++color) {
      colors += IsGenerated(ChipType::Chip, static_cast<ItemColor>(color));
    }
    if (colors < 3) Refuse("pieces of ", colors, " colours would match without end");
  }

  void CheckGoals() {
    if (level_.goals.movesCount <= 0) Refuse("the level has no moves");
    if (level_.goals.goals.empty()) Refuse("the level has no goal");
    for (auto& goal : level_.goals.goals) {
      if (IsGenerated(goal.chipType, goal.itemColor)) continue;
      int present = CountAtStart(goal);
      if (present < std::max(goal.collectCount, 1)) {
        Refuse("the goal asks for ", goal.collectCount, " of ", engine::ToText(goal.chipType),
               ", and there are ", present);
      }
    }
  }

  int CountAtStart(const GoalConfig& goal) const {
    auto isWanted = [&](auto& thing) { return thing.itemColor == goal.itemColor; };
    if (goal.itemColor != ItemColor::AnyColor) {
      if (goal.chipType == ChipType::MonsterBlocker) {
        return static_cast<int>(std::ranges::count_if(level_.monsterElements.elements, isWanted));
      }
      if (goal.chipType == ChipType::Chip) {
        return static_cast<int>(std::ranges::count_if(level_.boardSlots(), [&](auto& slot) {
          return slot.chipType == ChipType::Chip && isWanted(slot);
        }));
      }
    }
    return level_.CountChips(goal.chipType);
  }

  // Whether generators and hats make these without end.
  bool IsGenerated(ChipType type, ItemColor color) const {
    auto makes = [&](auto& chips) {
      bool isAnyColor = !CanFormColorMatches(type) || color == ItemColor::AnyColor;
      return std::ranges::any_of(chips, [&](auto& chip) {
        return chip.chipType == type && (isAnyColor || chip.itemColor == color);
      });
    };
    if (makes(level_.generationSettings.chipSettings)) return true;
    if (type == ChipType::Chip && !level_.generationSettings.isConfigured()) {
      if (color == ItemColor::AnyColor || static_cast<int>(color) < level_.numChips) return true;
    }
    return std::ranges::any_of(level_.boardSlots(), [&](auto& slot) {
      if (!flow_.At(slot.position)) return false;
      if (type == ChipType::GrowingElementPiece) return slot.chipType == ChipType::GrowingElement;
      if (type == ChipType::BunnyChip && slot.chipType == ChipType::MagicHat) return true;

      auto& generator = slot.generatorSettings;
      if (!generator.isGeneratorOn) return false;
      if (type == ChipType::BunnyChip && generator.generateOnlyBunnies) return true;
      auto* own = level_.GetGeneratorSlotSettings(generator.slotGeneratorSetupIndex);
      return own && makes(own->chipSettings);
    });
  }
};

}  // namespace

std::vector<std::string> CheckLevel(const LevelDefinition& level) {
  auto& size = level.size;
  auto cells = static_cast<int64_t>(size.width) * size.height;
  if (size.width <= 0 || size.height <= 0 || static_cast<int64_t>(level.slots.size()) < cells) {
    return {Concat("a board of ", size.width, " x ", size.height, " cells has ", level.slots.size())};
  }
  Check check(level);
  check.Run();
  return std::move(check.mistakes);
}

}  // namespace QvMatch3
