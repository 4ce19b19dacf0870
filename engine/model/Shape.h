// Shows a mesh of a model at the place of its object, with the object's rotation and scale. A ShapePicture
// draws it as long as the object is active.
//
// The mesh is drawn in parts, each with a material. The materials belong to the model, and all its shapes
// share them. To change a material for one shape alone, give the shape another one or its own copy.
#pragma once

#include "engine/model/Model.h"
#include "engine/scene/Component.h"

namespace engine {

class Shape : public Component {
 public:
  Ref<Model> model;
  int mesh = 0;                          // in the model
  std::vector<Ref<Material>> materials;  // by part; if there is none: the model's own
  int uvIndex = 0;                       // 1: textures use the second set of uvs, if there is one

  float together = 1;      // 1: surrounding shapes keep light from it; 0: lit as if alone
  bool isScenery = false;  // surrounds the main object, and is left out while it would hide that
  bool castsShadow = true;
  bool isTouchable = true;       // false: rays go through it
  bool isGlassTouchable = true;  // false: rays go through its transparent parts

  const Model::Mesh* Mesh() const;  // null if the model has no such mesh
  size_t Parts() const;

  bool CastsShadow() const { return castsShadow && !isScenery; }

  // The material that a part is drawn with, and the model's look for that part, which also tells its name and
  // whether it is visible from behind.
  Material& MaterialOf(size_t part) const;
  const Model::Look& LookOf(size_t part) const;
  void SetMaterial(size_t part, Material* material);  // null: the model's own
  bool IsGlass(size_t part) const;                    // whether it is transparent

  // A copy of the part's material for this shape alone. From the first call on, the part is drawn with it.
  Material& OwnMaterial(size_t part);

  // A sphere around the whole shape, in the world.
  struct Ball {
    Vector3 middle{0};
    float radius = 0;
  };
  Ball Around() const;

  // Whether an eye at that place sees the shape. Scenery on the eye's side of the world's origin is left out.
  bool IsThereFor(Vector3 eye) const;

  // All active shapes.
  static const std::vector<Shape*>& All();

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(model, mesh, materials, uvIndex, together, isScenery, castsShadow, isTouchable, isGlassTouchable)

 private:
  std::vector<std::unique_ptr<Material>> own_;  // by part
};

}  // namespace engine
