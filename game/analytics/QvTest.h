// The properties that the game reads from the experiments.
#pragma once

#include <optional>
#include <string>

class QvTest {
 public:
  static constexpr const char* stagesDBNameString = "StagesDBName";
  static constexpr const char* settingsDBNameString = "SettingsDBName";
  static constexpr const char* match3ParticlesVariantString = "Match3ParticlesVariant";
  static constexpr const char* adaptiveShowMatchString = "adaptiveShowMatch";

  static std::optional<std::string> stagesDBName();    // asset of the stage list; empty: the default
  static std::optional<std::string> settingsDBName();  // tuning asset; empty: the default
  static int match3ParticlesVariant();
  static bool showAdaptiveShowMatch();

  // Makes the experiments choose the stage list and the tuning asset from now on.
  static void ChooseAssets();
};
