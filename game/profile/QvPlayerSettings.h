// Owns the player's document, "player.bytes": creates it at the first start, updates old versions, and writes
// the whole document after every change.
//
// If you change Model() directly, call Save afterwards.
#pragma once

#include <memory>
#include <string>

#include "game/models/CloudSyncData.h"
#include "game/models/PlayerModel.h"
#include "game/profile/WalletManager.h"

class QvPlayerSettings {
 public:
  static QvPlayerSettings* instance();

  // A reset or a reload replaces the document, so don't keep this pointer.
  const std::shared_ptr<ProtoModels::PlayerModel>& Model() const { return model; }
  Listeners<> onDocumentReplaced;

  WalletManager& walletManager() { return wallet; }

  void Save();

  // The setters save the document and take effect immediately.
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
  bool IsPurchaseConsumed(const std::string& token) const;  // whether it was credited already

  void SetEnergy(float energy, int64_t lastTimeTookEnergy);
  ProtoModels::PlayerModel::GivenGiftsData& givenGifts();
  ProtoModels::List<ProtoModels::PlayerModel::UsageData>& usageDataList();
  void IncreaseSessionCoins(int coinsAmount);

  void ResetEverything();
  void ReloadModel();

  // Settings with the document of a cloud save, for comparison. They are never saved.
  static std::unique_ptr<QvPlayerSettings> CreateFromData(const ProtoModels::CloudSyncData* fileSystemData);

  int64_t MultiplayerGamesPlayed() const { return int64_t{model->multiplayerWins} + model->multiplayerLoses; }
  bool shouldGiveExperience() const;
  static int64_t GetExperienceToGive(int multiplayerWins, int multiplayerLoses);
  void CheckShouldGiveExperience(bool save);

 private:
  std::shared_ptr<ProtoModels::PlayerModel> model;
  WalletManager wallet{nullptr, {this, &QvPlayerSettings::Save}};
  bool isSavingSuspended = false;  // true in a copy from CreateFromData

  void Take(std::shared_ptr<ProtoModels::PlayerModel> document);
  void ApplyVolumes() const;
};
