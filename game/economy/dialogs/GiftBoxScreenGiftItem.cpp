#include "game/economy/dialogs/GiftBoxScreenGiftItem.h"

#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/match3/tuning/Match3Settings.h"

using QvMatch3::Match3Settings;

bool GiftBoxScreenGiftItem::GiftTypeStyle::isApplicable(const Gift& gift) const {
  if (gift.giftType != giftType) return false;
  if (giftType == GiftType::Powerup) return gift.powerupType == powerupType;
  return giftType != GiftType::Booster || gift.boosterType == boosterType;
}

void GiftBoxScreenGiftItem::GiftTypeStyle::Apply() const {
  style.Apply();
  auto* tuning = imageRepresentation ? Assets::Load<Match3Settings>(TypeName<Match3Settings>()) : nullptr;
  if (!tuning) return;
  auto* piece = tuning->GetChipDisplaySettings(chipTypeUsedForRepresentation, ItemColor::Uncolored);
  if (piece) imageRepresentation->SetSprite(LoadAsset<Sprite>(piece->displaySprite));
}

const GiftBoxScreenGiftItem::GiftTypeStyle* GiftBoxScreenGiftItem::GetApplicableStyle(
    const Gift& gift) const {
  auto found = std::ranges::find_if(giftStyles, [&](auto& style) { return style.isApplicable(gift); });
  return found == giftStyles.end() ? nullptr : &*found;
}

void GiftBoxScreenGiftItem::Init(const Gift& gift) {
  QvUtil::Hide(widgetsToHide);
  QvUtil::Show(this);
  const GiftTypeStyle* style = GetApplicableStyle(gift);
  if (!style) return Log::Error("NO APPLICABLE STYLE!!!");
  style->Apply();
  if (gift.giftType != GiftType::Energy) return QvUtil::ChangeText(style->label, gift.amount);
  const std::string hours = Orvane::Utils::Localization::GetTranslation("{0}hr");
  QvUtil::ChangeText(style->label, QvFormat::Fill(hours, {ToText(gift.hours)}));
}
