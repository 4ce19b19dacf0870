#include "game/rooms/screens/VariationButton.h"

#include "game/core/QvUtil.h"
#include "game/rooms/screens/VariationPanel.h"
#include "game/shell/QvSoundSystem.h"

void VariationButton::Init(VariationPanel& panel, VisualObjectBehaviour& thing, int index) {
  variationPanel = &panel;
  visualObjectBehaviour = &thing;
  variationIndex = index;
  Sprite* picture = thing.variations[static_cast<size_t>(index)]->thumbnailSprite(
      thing.visualObject.sceneObjectInfo.thumbnailNamePrefix);
  QvUtil::SetSprite(image, picture);
  QvUtil::Hide(image.get());
  if (picture) {
    const Rect whole = background->Area();
    const Vector2 space(whole.width - leftMargin - rightMargin, whole.height - topMargin - bottomMargin);
    const Vector2 fits = space / picture->size();
    RectTransform& place = *image->object().rect();
    place.SetActualSize(picture->size() * std::min(fits.x, fits.y));
    place.SetLocalPosition({whole.x + leftMargin + space.x / 2, whole.y + bottomMargin + space.y / 2, 0});
  }
  ShowChosen();
}

void VariationButton::ShowPicture() {
  QvUtil::SetActive(image.get(), image->sprite != nullptr);
}

void VariationButton::ShowChosen() {
  QvUtil::SetActive(chosen, visualObjectBehaviour->visualObject.ownedVariationIndex() == variationIndex);
}

void VariationButton::OnClick() {
  visualObjectBehaviour->visualObject.SetOwnedVariationIndex(variationIndex);
  QvSoundSystem::Play(SFXType::Flip);
  variationPanel->OnChosen();
}
