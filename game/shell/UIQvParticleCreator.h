// Starts the effects of a screen or widget by name. They exist until DestroyCreatedObjects is called.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "game/Engine.h"

class UIQvParticleCreator {
 public:
  struct ParticleSettings {
    std::string name;
    Ref<Object> templateObject;  // has the effect, which starts when switched on
    Ref<Transform> parent;
    bool keepTransform = false;  // starts with the template's position and rotation

    template <class Visitor>
    void VisitFields(Visitor& visit) {
      visit("name", name);
      visit("template", templateObject);
      visit("parent", parent);
      visit("keepTransform", keepTransform);
    }
  };

  std::vector<ParticleSettings> settings;

  const ParticleSettings* GetSettings(const std::string& name) const;

  // The effect starts at origin, if one is given.
  void CreateAndRunParticles(const std::string& name, const Transform* origin);
  void CreateAndRunParticles(const Object* templateObject, Transform* parent, const Transform* origin,
                             bool keepTransform);
  Object* Create(const Object& templateObject, Object* parent);
  void DestroyCreatedObjects();

  FIELDS(settings)

 private:
  std::vector<Ref<Object>> created;
};
