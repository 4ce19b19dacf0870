#include "engine/ui/BesideText.h"

#include "engine/scene/Object.h"

namespace engine {

void BesideText::OnSettled() {
  if (!label || !object().rect()) return;
  Rect area = label->Area();
  if (shown_ == label->text && area_ == area) return;
  shown_ = label->text;
  area_ = area;

  RectTransform& own = *object().rect();
  float left = label->transform().LocalPosition().x + label->Layout().bounds().x;
  Vector3 place = own.LocalPosition();
  place.x = left - gap - own.rect().Max().x;
  own.SetLocalPosition(place);
}

}  // namespace engine
