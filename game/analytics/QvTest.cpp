#include "game/analytics/QvTest.h"

#include "game/analytics/QvAB.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/match3/tuning/Match3Settings.h"

std::optional<std::string> QvTest::stagesDBName() {
  return QvAB::GetString(stagesDBNameString, {});
}
std::optional<std::string> QvTest::settingsDBName() {
  return QvAB::GetString(settingsDBNameString, {});
}
int QvTest::match3ParticlesVariant() {
  return QvAB::GetInt(match3ParticlesVariantString, 0);
}
bool QvTest::showAdaptiveShowMatch() {
  return QvAB::GetBool(adaptiveShowMatchString, false);
}

void QvTest::ChooseAssets() {
  const int* changes = &*QvOptimize::Optimize::changes;
  QvMatch3::Match3Settings::LetChoose({changes, [] { return settingsDBName().value_or(""); }});
  QvMatch3::Match3StagesDB::LetChoose({changes, [] { return stagesDBName().value_or(""); }});
}
