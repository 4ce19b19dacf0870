#include "game/shell/UIQvParticleCreator.h"

#include "game/core/QvUtil.h"

const UIQvParticleCreator::ParticleSettings* UIQvParticleCreator::GetSettings(const std::string& name) const {
  auto found = std::ranges::find(settings, name, &ParticleSettings::name);
  return found == settings.end() ? nullptr : &*found;
}

void UIQvParticleCreator::CreateAndRunParticles(const std::string& name, const Transform* origin) {
  if (auto* found = GetSettings(name))
    CreateAndRunParticles(found->templateObject, found->parent, origin, found->keepTransform);
}

void UIQvParticleCreator::CreateAndRunParticles(const Object* templateObject, Transform* parent,
                                                const Transform* origin, bool keepTransform) {
  if (!templateObject) return;
  const Transform& authored = templateObject->transform();
  Object* effect = Create(*templateObject, parent ? &parent->object() : nullptr);
  Transform& place = effect->transform();
  auto standAt = [&](Vector3 world) { place.SetLocalPosition(parent ? parent->ToLocal(world) : world); };
  place.SetLocalPosition(Vector3(0));
  place.SetLocalScale(Vector3(1));
  place.SetLocalEuler(Vector3(0));
  if (keepTransform) {
    standAt(authored.Position());
    place.SetRotation(authored.Rotation());
  }
  if (origin) standAt(origin->Position());
  QvUtil::Show(effect);
}

Object* UIQvParticleCreator::Create(const Object& templateObject, Object* parent) {
  return created.emplace_back(templateObject.Copy(parent, false));
}

void UIQvParticleCreator::DestroyCreatedObjects() {
  for (Object* effect : std::exchange(created, {})) {
    if (effect) effect->Destroy();
  }
}
