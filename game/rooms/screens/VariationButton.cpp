#include "game/rooms/screens/VariationButton.h"

#include "game/core/QvUtil.h"
#include "game/rooms/screens/VariationPanel.h"
#include "game/shell/QvSoundSystem.h"

namespace {

// Cuts a part with these proportions out of the picture of a floor or of walls. The highest one shows most of
// the walls.
std::unique_ptr<Sprite> PartOf(const Sprite& picture, Vector2 proportions) {
  constexpr float widthOfPart = 0.36f;  // of what is visible
  const Silhouette& silhouette = picture.texture->silhouette();
  const float width = widthOfPart * silhouette.Bounds().width * picture.size().x;
  const Vector2 size = proportions * (width / proportions.x);
  const Vector2 middle = silhouette.HighestFull(size / picture.size()).value_or(silhouette.Bounds().Center());
  const Vector2 corner = picture.size() * middle - size / 2.0f;
  return std::make_unique<Sprite>(picture.texture, Rect{corner.x, corner.y, size.x, size.y});
}

}  // namespace

void VariationButton::Init(VariationPanel& panel, VisualObjectBehaviour& thing, int index) {
  variationPanel = &panel;
  visualObjectBehaviour = &thing;
  variationIndex = index;
  QvUtil::SetSprite(image, thing.variations[static_cast<size_t>(index)]->thumbnailSprite(
                               thing.visualObject.sceneObjectInfo.thumbnailNamePrefix));
  QvUtil::Hide(image.get());
  ShowChosen();
}

void VariationButton::ShowPicture() {
  const Sprite* picture = image->sprite;
  if (!picture) return;
  const Rect whole = background->Area(), visible = picture->texture->silhouette().Bounds();
  const Vector2 space(whole.width - leftMargin - rightMargin, whole.height - topMargin - bottomMargin);
  const Vector2 middle = Vector2(whole.x + leftMargin, whole.y + bottomMargin) + space / 2.0f;
  RectTransform& place = *image->object().rect();
  if (visualObjectBehaviour->hasOutline()) {
    const Vector2 fits = space / (picture->size() * Vector2(visible.width, visible.height));
    const Vector2 size = picture->size() * std::min(fits.x, fits.y);
    place.SetActualSize(size);
    place.SetLocalPosition(Vector3(middle + size * (Vector2(0.5f) - visible.Center()), 0));
  } else {
    part_ = PartOf(*picture, space);
    image->SetSprite(part_.get());
    place.SetActualSize(space);
    place.SetLocalPosition(Vector3(middle, 0));
  }
  QvUtil::Show(image.get());
}

void VariationButton::ShowChosen() {
  QvUtil::SetActive(chosen, visualObjectBehaviour->visualObject.ownedVariationIndex() == variationIndex);
}

void VariationButton::OnClick() {
  visualObjectBehaviour->visualObject.SetOwnedVariationIndex(variationIndex);
  QvSoundSystem::Play(SFXType::Flip);
  variationPanel->OnChosen();
}
