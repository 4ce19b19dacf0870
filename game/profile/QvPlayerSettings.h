// The owner of the player's document, "player.bytes". It makes the document at the first start, brings old
// ones up to date, and writes all of it after every change.
//
// Whoever changes Model() directly calls Save afterwards.
#pragma once

#include <memory>
#include <string>

#include "game/models/CloudSyncData.h"
#include "game/models/PlayerModel.h"
#include "game/profile/WalletManager.h"

class QvPlayerSettings {
 public:
  static QvPlayerSettings* instance();

  // Another document takes its place at a reset and at a reload: don't keep it.
  const std::shared_ptr<ProtoModels::PlayerModel>& Model() const { return model; }
  Listeners<> onDocumentReplaced;

  WalletManager& walletManager() { return wallet; }

  void Save();

  // Setting one saves, and is heard at once.
  bool isMusicOff() const { return model->musicOff; }
  bool isSoundFXOff() const { return model->sfxOff; }
  void SetMusicOff(bool off);
  void SetSoundFXOff(bool off);

  bool canCloudSync() const;
  void SetCanCloudSync(bool can);

  std::string GetName() const;
  void SetName(const std::string& name);

  ProtoModels::List<ProtoModels::InAppPurchaseDAO>& GetPurchases();
  void AddPurchase(ProtoModels::InAppPurchaseDAO purchase);
  bool IsPurchaseConsumed(const std::string& token) const;  // it has been credited already

  void SetEnergy(float energy, int64_t lastTimeTookEnergy);
  ProtoModels::PlayerModel::GivenGiftsData& givenGifts();
  ProtoModels::List<ProtoModels::PlayerModel::UsageData>& usageDataList();
  void IncreaseSessionCoins(int coinsAmount);

  void ResetEverything();
  void ReloadModel();

  // A copy over the document in a cloud save, to compare with. It never writes anything.
  static std::unique_ptr<QvPlayerSettings> CreateFromData(const ProtoModels::CloudSyncData* fileSystemData);

  int64_t MultiplayerGamesPlayed() const { return int64_t{model->multiplayerWins} + model->multiplayerLoses; }
  bool shouldGiveExperience() const;
  static int64_t GetExperienceToGive(int multiplayerWins, int multiplayerLoses);
  void CheckShouldGiveExperience(bool save);

 private:
  std::shared_ptr<ProtoModels::PlayerModel> model;
  WalletManager wallet{nullptr, {this, &QvPlayerSettings::Save}};
  bool isSavingSuspended = false;  // of a copy

  void Take(std::shared_ptr<ProtoModels::PlayerModel> document);
  void ApplyVolumes() const;
};
