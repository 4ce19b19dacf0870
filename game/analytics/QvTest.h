// The properties that the game asks the experiments for.
#pragma once

#include <optional>
#include <string>

class QvTest {
 public:
  static constexpr const char* stagesDBNameString = "StagesDBName";
  static constexpr const char* settingsDBNameString = "SettingsDBName";
  static constexpr const char* match3ParticlesVariantString = "Match3ParticlesVariant";
  static constexpr const char* adaptiveShowMatchString = "adaptiveShowMatch";

  static std::optional<std::string> stagesDBName();    // the stage list's asset; none: the usual one
  static std::optional<std::string> settingsDBName();  // the tuning asset; none: the usual one
  static int match3ParticlesVariant();
  static bool showAdaptiveShowMatch();

  // From here on the stage list and the tuning asset follow the experiments.
  static void ChooseAssets();
};
