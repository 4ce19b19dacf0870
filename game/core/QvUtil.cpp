#include "game/core/QvUtil.h"

#include "engine/base/Unicode.h"

namespace {

template <class Vector>
float Angle(const Vector& a, const Vector& b) {  // 0 to 180 degrees; 0 if a vector has no length
  float lengths = glm::length(a) * glm::length(b);
  return lengths > 0 ? glm::degrees(std::acos(std::clamp(glm::dot(a, b) / lengths, -1.0f, 1.0f))) : 0;
}

}  // namespace

namespace QvUtil {

void SetActive(Object* object, bool active) {
  if (object && object->activeSelf() != active) object->SetActive(active);
}

void SetActive(Component* component, bool active) {
  if (component) SetActive(&component->object(), active);
}

bool isPartOfHierarchy(const Object* object) {
  return object && object->parent();
}

void SetScale(Transform* transform, Vector3 scale) {
  if (transform) transform->SetLocalScale(scale);
}

void SetFill(Image* image, float fillAmount) {
  if (image) image->SetFill(fillAmount);
}

void SetSprite(Image* image, Sprite* sprite) {
  if (image) image->SetSprite(sprite);
}

void SetAlpha(Image* image, float alpha) {
  if (image) image->color.a = alpha;
}

void SetAlpha(Group* group, float alpha) {
  if (group) group->alpha = alpha;
}

void SetColor(Image* image, const Color& color) {
  if (image) image->color = color;
}

void ChangeText(Label* label, const std::string& text) {
  if (label && label->text != text) label->SetText(text);
}

void ChangeText(Label* label, int64_t number) {
  ChangeText(label, Concat(number));
}

bool HasText(const std::string& text) {
  for (char32_t letter : FromUtf8(text)) {
    if (!IsSpace(letter)) return true;
  }
  return false;
}

std::string FirstCharToUpper(const std::string& s) {
  std::u32string letters = FromUtf8(s);
  if (letters.empty()) return s;
  letters[0] = ToUpper(letters[0]);
  return ToUtf8(letters);
}

float VisualRotationAngleUpAxis(Vector3 v) {
  float angle = Angle(Vector3(0, 1, 0), v);
  return v.y < 0 || v.x < 0 ? -angle : angle;
}

float SignedAngle(Vector2 from, Vector2 to) {
  float angle = Angle(from, to);
  return from.x * to.y - from.y * to.x < 0 ? -angle : angle;
}

float SignedArea(const std::vector<Vector2>& orderedVertices) {
  float area = 0;
  for (size_t i = 0; i < orderedVertices.size(); ++i) {
    Vector2 p = orderedVertices[i], q = orderedVertices[(i + 1) % orderedVertices.size()];
    area += (q.x - p.x) * (p.y + q.y);
  }
  return area / 2;
}

void CopyWorldTransform(const Transform& from, Transform& to) {
  to.SetPosition(from.Position());
  to.SetLocalScale(from.scale);
  to.SetRotation(from.Rotation());
}

int ToLayer(int layerMask) {
  if (layerMask <= 0) return 31;
  int layer = 0;
  while (layerMask >>= 1) ++layer;
  return layer;
}

void SetLayerRecursively(Object* object, int layerIndex) {
  if (!object) return;
  object->layer = layerIndex;
  for (Object* child : object->children()) SetLayerRecursively(child, layerIndex);
}

void SetLayerMaskRecursively(Object* object, int layerMask) {
  SetLayerRecursively(object, ToLayer(layerMask));
}

}  // namespace QvUtil
