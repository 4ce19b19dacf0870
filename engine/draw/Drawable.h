// Base class of everything visible.
//
// A drawable fills a mesh in its object's own units. The renderer keeps the mesh, and draws all drawables in
// one order (Sorting.h). The mesh is filled again only after Redraw(), or when the size of the object's
// rectangle changes. Colour, tone, visibility, sorting, texture and material can be changed at any time, and
// take effect in the next frame.
#pragma once

#include <memory>
#include <optional>

#include "engine/draw/DrawGroup.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshBuilder.h"
#include "engine/draw/Toning.h"

namespace engine {

struct Brushes;

class Drawable : public Component {
 public:
  bool visible = true;
  Color color;             // multiplied with the mesh's own
  Toning tone;             // combined with the mesh's own
  Ref<Material> material;  // shared; null: the usual one of the class

  // A copy of the material for this drawable alone. From the first call on, it is drawn with the copy.
  Material& OwnMaterial();

  // Sets a shader's number for this drawable alone: in its tone if possible, otherwise in its own material.
  void SetFloat(std::string_view name, float value);

  // Redraw marks the mesh as out of date. Classes that can tell this from their fields override HasChanged.
  void Redraw() { meshOutOfDate_ = true; }
  virtual bool HasChanged() const { return false; }

  // The colour that the mesh is multiplied by. Shapes with their own colours in the mesh return white, and
  // must be redrawn to change them.
  virtual Color tint() const { return color; }

  // The drawing order; absent: that of the nearest group (in the user interface, the canvas).
  virtual std::optional<Sorting> sorting() const { return {}; }

  virtual Texture* texture() const { return nullptr; }  // null: plain white

  // Fills an empty builder. An object with a rectangle draws relative to its pivot, like
  // RectTransform::rect().
  virtual void BuildMesh(MeshBuilder& mesh) = 0;

  // Called right after BuildMesh if there is a screen, for drawables that paint their own texture.
  virtual void PaintTexture(const Brushes&) {}

  void OnFieldsWritten() override { Redraw(); }

  FIELDS(visible, color, tone, material)

  static constexpr int isDrawable = 16;  // a trait of the class, like DrawGroup's

  template <class T>
  static int TraitsOf() {
    return Component::TraitsOf<T>() | isDrawable;
  }

 protected:
  virtual Material& UsualMaterial() const;

 private:
  friend class Renderer;

  Material& MaterialInUse() const { return own_ ? *own_ : material ? *material : UsualMaterial(); }

  std::unique_ptr<Material> own_;
  MeshBuilder mesh_;
  bool meshOutOfDate_ = true;

  // As the renderer last drew it.
  struct Look {
    uint32_t moved = 0;  // the transform's version
    Color32 tint;
    Tone tone;
    Material* material = nullptr;
    Texture* texture = nullptr;
    bool onPage = false;  // with other pictures (PicturePages.h)
    int layer = 0;        // the object's

    bool operator==(const Look&) const = default;
  };
  Look look_;
  Rect area_;
};

}  // namespace engine
