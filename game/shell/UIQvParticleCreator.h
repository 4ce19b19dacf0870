// Effects that a screen or a widget starts by name. They stay until their owner clears them away.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "game/Engine.h"

class UIQvParticleCreator {
 public:
  struct ParticleSettings {
    std::string name;
    Ref<Object> templateObject;  // carries the effect, which starts when it is switched on
    Ref<Transform> parent;
    bool keepTransform = false;  // it starts where the template stands, and turned like that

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

  // At the origin, where one is given.
  void CreateAndRunParticles(const std::string& name, const Transform* origin);
  void CreateAndRunParticles(const Object* templateObject, Transform* parent, const Transform* origin,
                             bool keepTransform);
  Object* Create(const Object& templateObject, Object* parent);
  void DestroyCreatedObjects();

  FIELDS(settings)

 private:
  std::vector<Ref<Object>> created;
};
