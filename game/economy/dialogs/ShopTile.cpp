#include "game/economy/dialogs/ShopTile.h"

#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/economy/dialogs/CurrencyPurchaseDialog.h"

void ShopTile::Init(const OffersDB::ProductDefinition& offered) {
  product = offered;
  StopAnimations();
  transform().SetLocalScale(Vector3(1));
  if (!onlyForShow) return UpdatePrice();
  QvUtil::ChangeText(priceLabel, Orvane::Utils::Localization::GetTranslation("Purchased"));
  if (auto* group = object().Get<Group>()) group->interactable = group->catchesTouches = false;
}

void ShopTile::UpdatePrice() {
  QvUtil::ChangeText(priceLabel, InAppBackend::PriceText(&product));
}

void ShopTile::StopAnimations() {
  for (CurrencyPrefabAnimation* animation : {animationIn.get(), animationOut.get(), clickAnimation.get()}) {
    if (animation) animation->Stop();
  }
}

void ShopTile::OnEnabled() {
  if (!onlyForShow) InAppBackend::AddListener(this);
}

void ShopTile::OnDisabled() {
  InAppBackend::RemoveListener(this);
}

void ShopTile::OnInitialized(const InAppBackend::InitializeArguments& setup) {
  if (setup.isSuccess) UpdatePrice();
}

void ShopTile::Press() {
  if (screen && !screen->TakeTap()) return;
  if (!clickAnimation) return NotifyScreen();
  StopAnimations();
  clickAnimation->Play(0, {this, &ShopTile::NotifyScreen});
}

void ShopTile::NotifyScreen() {
  if (screen) screen->OnButtonPressed(*this);
}
