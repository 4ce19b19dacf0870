#include "game/profile/QvPlayerSettings.h"

#include <algorithm>
#include <array>
#include <limits>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/core/ConfigBase.h"
#include "game/persistence/FileIOChanges.h"
#include "game/persistence/MinorNews.h"
#include "game/persistence/ProtoIO.h"

using ProtoModels::PlayerModel;

namespace {

const std::string fileName = "player.bytes";

// Documents up to this version have no separate volume for the ambience.
constexpr int lastWithoutAmbience = 7;

Static<std::unique_ptr<QvPlayerSettings>> store;

// Includes the starting balances, so that they are there even if the program is killed after the first save.
std::shared_ptr<PlayerModel> NewDocument() {
  const ConfigBase& config = *ConfigBase::instance();
  auto document = std::make_shared<PlayerModel>();
  document->creationTime = Clock::UtcTicks();
  document->mood = 0.5f;
  document->lastTimeMoodBoost = Clock::LocalTicks();
  document->version = config.initialPlayerVersion;
  document->musicVolume = document->sfxVolume = document->ambientVolume =
      static_cast<float>(config.initialVolumeLevel);
  WalletManager wallet(document, {});
  wallet.SetCurrency(CurrencyType::coins, config.initialCoins);
  wallet.SetCurrency(CurrencyType::diamonds, config.initialStars);
  return document;
}

}  // namespace

// The instance is stored before it loads the document: its first saves ask whether cloud sync is allowed, and
// that calls instance().
QvPlayerSettings* QvPlayerSettings::instance() {
  if (*store) return store->get();
  *store = std::make_unique<QvPlayerSettings>();
  (*store)->ReloadModel();
  FileIOChanges::instance()->OnChange({store->get(), &QvPlayerSettings::ReloadModel});
  return store->get();
}

void QvPlayerSettings::Take(std::shared_ptr<PlayerModel> document) {
  model = std::move(document);
  wallet.ReloadModel(model);
  onDocumentReplaced.Call();
}

void QvPlayerSettings::ReloadModel() {
  std::shared_ptr<PlayerModel> loaded;
  bool isNew = !ProtoIO::LoadFromFileLocal(fileName, loaded);
  Take(isNew ? NewDocument() : loaded);
  if (isNew) ProtoIO::SaveToFile(fileName, model.get());
  if (model->version <= lastWithoutAmbience) {
    model->version = ConfigBase::instance()->initialPlayerVersion;
    model->ambientVolume = model->sfxVolume;
    ProtoIO::SaveToFile(fileName, model.get());
  }
  if (isNew) Save();  // tells cloud save about the starting balances
  CheckShouldGiveExperience(false);
}

void QvPlayerSettings::Save() {
  if (!isSavingSuspended) ProtoIO::SaveToFileCS(fileName, model.get());
}

void QvPlayerSettings::ResetEverything() {
  Take(NewDocument());
  Save();
  ReloadModel();
}

std::unique_ptr<QvPlayerSettings> QvPlayerSettings::CreateFromData(
    const ProtoModels::CloudSyncData* fileSystemData) {
  auto copy = std::make_unique<QvPlayerSettings>();
  copy->isSavingSuspended = true;
  auto document = ProtoIO::Clone(instance()->model.get());
  if (auto file = ProtoModelExtensions::GetFile(fileSystemData, fileName)) {
    std::shared_ptr<PlayerModel> fromServer;
    if (ProtoIO::LoadFromBase64String(file->data, fromServer)) document = fromServer;
  }
  copy->Take(document);
  return copy;
}

void QvPlayerSettings::ApplyVolumes() const {
  ConfigBase::instance()->SetAudioMixerValues(isMusicOff(), isSoundFXOff());
}

void QvPlayerSettings::SetMusicOff(bool off) {
  model->musicOff = off;
  const MinorNews sound;
  Save();
  ApplyVolumes();
}

void QvPlayerSettings::SetSoundFXOff(bool off) {
  model->sfxOff = off;
  const MinorNews sound;
  Save();
  ApplyVolumes();
}

bool QvPlayerSettings::canCloudSync() const {
  return ConfigBase::instance()->isFakePlayerIdOn() || model->canCloudSync;
}

void QvPlayerSettings::SetCanCloudSync(bool can) {
  model->canCloudSync = can;
  Save();
}

std::string QvPlayerSettings::GetName() const {
  return model->name && !model->name->empty() ? *model->name : "You";
}

void QvPlayerSettings::SetName(const std::string& name) {
  model->name = name;
  Save();
}

ProtoModels::List<ProtoModels::InAppPurchaseDAO>& QvPlayerSettings::GetPurchases() {
  if (!model->purchases) model->purchases = ProtoModels::Empty;
  return model->purchases;
}

void QvPlayerSettings::AddPurchase(ProtoModels::InAppPurchaseDAO purchase) {
  model->purchases.Add(std::move(purchase));
  Save();
  Files::WaitForDisk();  // so that not even a power cut loses a payment
}

bool QvPlayerSettings::IsPurchaseConsumed(const std::string& token) const {
  return !token.empty() &&
         std::ranges::any_of(model->purchases, [&](auto& purchase) { return purchase->receipt == token; });
}

void QvPlayerSettings::SetEnergy(float energy, int64_t lastTimeTookEnergy) {
  model->energy = energy;
  model->lastTimeTookEnergy = lastTimeTookEnergy;
  Save();
}

PlayerModel::GivenGiftsData& QvPlayerSettings::givenGifts() {
  return model->givenGiftsData.GetOrCreate();
}

ProtoModels::List<PlayerModel::UsageData>& QvPlayerSettings::usageDataList() {
  if (!model->usageDataList) model->usageDataList = ProtoModels::Empty;
  return model->usageDataList;
}

void QvPlayerSettings::IncreaseSessionCoins(int coinsAmount) {
  if (usageDataList().empty()) return;
  model->usageDataList.back()->coinsUsed += coinsAmount;
  Save();
}

bool QvPlayerSettings::shouldGiveExperience() const {
  return model->rankExperienceLong == 0 && model->rankLevelDouble == 0 && MultiplayerGamesPlayed() > 0;
}

int64_t QvPlayerSettings::GetExperienceToGive(int multiplayerWins, int multiplayerLoses) {
  struct Step {
    int64_t from, perWin, perLoss;  // from is a number of wins or losses
  };
  constexpr std::array<Step, 6> steps{
      {{0, 10, 1}, {5, 15, 1}, {15, 20, 2}, {25, 25, 3}, {50, 30, 4}, {150, 35, 5}}};
  int64_t experience = 0;
  for (size_t i = 0; i < steps.size(); ++i) {
    int64_t from = steps[i].from,
            to = i + 1 < steps.size() ? steps[i + 1].from : std::numeric_limits<int32_t>::max();
    experience += std::clamp(multiplayerWins - from, int64_t{0}, to - from) * steps[i].perWin;
    experience += std::clamp(multiplayerLoses - from, int64_t{0}, to - from) * steps[i].perLoss;
  }
  Log::Info("GIVING EXPERINENCE ", experience);
  return experience;
}

void QvPlayerSettings::CheckShouldGiveExperience(bool save) {
  if (!shouldGiveExperience()) return;
  int64_t experience = GetExperienceToGive(model->multiplayerWins, model->multiplayerLoses);
  Log::Info("GIVING EXPERINENCE ", experience);
  model->rankExperienceLong = experience;
  if (save) Save();
}
