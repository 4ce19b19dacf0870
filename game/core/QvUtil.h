// Small operations on scene objects that accept null pointers, and helpers that the whole game shares.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/Random.h"
#include "engine/scene/Object.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/ColorProvider.h"
#include "game/core/UIUtil.h"

namespace QvUtil {

inline const ColorProvider colorProvider;
inline const UIUtil uiUtil;

void SetActive(Object* object, bool active);
void SetActive(Component* component, bool active);  // its object
inline void Show(Object* object) {
  SetActive(object, true);
}
inline void Hide(Object* object) {
  SetActive(object, false);
}
inline void Show(Component* component) {
  SetActive(component, true);
}
inline void Hide(Component* component) {
  SetActive(component, false);
}

template <class T>
void SetActive(const std::vector<Ref<T>>& targets, bool active) {
  for (T* target : targets) SetActive(target, active);
}
template <class T>
void Hide(const std::vector<Ref<T>>& targets) {
  SetActive(targets, false);
}

bool isPartOfHierarchy(const Object* object);  // not null, and has a parent

void SetScale(Transform* transform, Vector3 scale);
void SetFill(Image* image, float fillAmount);
void SetSprite(Image* image, Sprite* sprite);
void SetAlpha(Image* image, float alpha);
void SetAlpha(Group* group, float alpha);
void SetColor(Image* image, const Color& color);
void ChangeText(Label* label, const std::string& text);
void ChangeText(Label* label, int64_t number);

template <class... Args>
void Call(const Callback<Args...>& callback, std::type_identity_t<Args>... args) {
  callback(args...);
}

bool HasText(const std::string& text);  // more than white space
std::string FirstCharToUpper(const std::string& s);

float VisualRotationAngleUpAxis(Vector3 v);   // degrees from upright, negative to the left or downward
float SignedAngle(Vector2 from, Vector2 to);  // degrees, counterclockwise
float SignedArea(const std::vector<Vector2>& orderedVertices);  // positive if clockwise

void CopyWorldTransform(const Transform& from, Transform& to);

int ToLayer(int layerMask);  // the highest layer in the mask; 31 for an empty mask
void SetLayerRecursively(Object* object, int layerIndex);
void SetLayerMaskRecursively(Object* object, int layerMask);

using engine::Shuffle;
template <class T>
void Shuffle(std::vector<T>& list) {
  Shuffle(list, Random::Game());
}

// Each pair of equal elements adds one element to the result, so duplicates multiply.
template <class T>
void Intersection(const std::vector<T>& a, const std::vector<T>& b, std::vector<T>& resultIn) {
  resultIn.clear();
  for (const T& x : a) {
    for (const T& y : b) {
      if (x == y) resultIn.push_back(x);
    }
  }
}

}  // namespace QvUtil
