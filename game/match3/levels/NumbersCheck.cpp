// Finds numbers that are out of range.
#include <algorithm>

#include "game/match3/levels/LevelCheckParts.h"
#include "game/match3/levels/LevelSigns.h"

namespace QvMatch3 {
namespace {

struct Range {
  float min = 0, max = 999;
};

// Anything that counts has the default range.
Range RangeOf(std::string_view field) {
  if (field == "width" || field == "height") return {1, 99};
  if (field == "numChips") return {0, 1 + static_cast<float>(ItemColor::Gray)};
  if (field == "chanceToNotPreventChipMatching") return {0, 100};
  if (field == "portalEntranceIndex" || field == "portalExitIndex" || field == "slotGeneratorSetupIndex")
    return {-1, 999};
  if (field == "x" || field == "y") return {-99, 99};
  if (field == "chipTag" || field == "collectCount" || field == "magicHatItemsCount") return {-999, 999};
  return {};
}

// Visits the numbers of a record, and those of all records in it.
class NumberCheck {
 public:
  explicit NumberCheck(LevelMistakes& mistakes) : mistakes_(mistakes) {}

  template <class Field>
  void operator()(std::string_view name, Field& field) {
    if constexpr (std::is_same_v<Field, int32_t> || std::is_same_v<Field, float>) {
      const Range range = RangeOf(name);
      auto value = static_cast<float>(field);
      if (value >= range.min && value <= range.max) return;
      const std::string path = Concat(path_, name);
      const std::string_view called = cells_.empty() ? path : LevelSigns::Common().NameOf(path);
      mistakes_.Add(cells_, called, " is ", field, ", but must be from ", range.min, " to ", range.max);
    } else if constexpr (std::is_same_v<Field, std::vector<LevelDefinition::SlotDefinition>>) {
      for (auto& cell : field) {
        cells_ = {cell.position};
        cell.VisitFields(*this);
      }
      cells_.clear();
    } else {
      size_t length = path_.size();
      path_.append(name).append("/");
      if constexpr (requires { field.VisitFields(*this); }) {
        field.VisitFields(*this);
      } else if constexpr (requires { field.front().VisitFields(*this); }) {
        for (auto& record : field) record.VisitFields(*this);
      }
      path_.resize(length);
    }
  }

 private:
  LevelMistakes& mistakes_;
  std::string path_;
  std::vector<IntVector2> cells_;
};

}  // namespace

void CheckNumbers(LevelDefinition& level, LevelMistakes& mistakes) {
  NumberCheck numbers(mistakes);
  level.VisitFields(numbers);
  for (auto& cell : level.slots) {
    int index = cell.generatorSettings.slotGeneratorSetupIndex;
    if (index >= 0 && !level.GetGeneratorSlotSettings(index)) {
      mistakes.Add({cell.position}, "this cell uses generator settings ", index, ", which don't exist");
    }
  }
}

}  // namespace QvMatch3
