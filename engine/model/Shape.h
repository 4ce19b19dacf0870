// A mesh of a model that hangs on an object, as large and as turned as that is. A ShapePicture shows it, for
// as long as its object is active.
//
// The mesh is drawn in parts, each with a material. Those belong to the model and are shared with all who
// show it: a shape can be given others, or make one its own to change that for itself alone.
#pragma once

#include "engine/model/Model.h"
#include "engine/scene/Component.h"

namespace engine {

class Shape : public Component {
 public:
  Ref<Model> model;
  int mesh = 0;                          // in the model
  std::vector<Ref<Material>> materials;  // by part; where there is none, the model's own
  int uvIndex = 0;                       // 1: paint lies on it by its second set of uvs, if it has one

  float together = 1;      // 1: it sits among others, which keep light from it; 0: it is alone
  bool isScenery = false;  // stands around what is looked at: left out while it would hide that
  bool castsShadow = true;
  bool isTouchable = true;       // else rays go through it
  bool isGlassTouchable = true;  // else they go through what is see-through of it

  const Model::Mesh* Mesh() const;  // none when the model has no such one
  size_t Parts() const;

  bool CastsShadow() const { return castsShadow && !isScenery; }

  // What a part is drawn with, and what the model has for it: that tells its name, too, and whether it is
  // seen from behind.
  Material& MaterialOf(size_t part) const;
  const Model::Look& LookOf(size_t part) const;
  void SetMaterial(size_t part, Material* material);  // none: the model's own
  bool IsGlass(size_t part) const;                    // what lies behind is seen through it

  // A copy of what the part is drawn with, for this shape alone, from the first call on.
  Material& OwnMaterial(size_t part);

  // Around all of it, in the world.
  struct Ball {
    Vector3 middle{0};
    float radius = 0;
  };
  Ball Around() const;

  // Whether it is there for an eye that stands there: scenery isn't, between that and the world's origin.
  bool IsThereFor(Vector3 eye) const;

  // The active ones.
  static const std::vector<Shape*>& All();

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(model, mesh, materials, uvIndex, together, isScenery, castsShadow, isTouchable, isGlassTouchable)

 private:
  std::vector<std::unique_ptr<Material>> own_;  // by part
};

}  // namespace engine
