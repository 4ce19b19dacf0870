// The base of everything that is seen.
//
// A drawable fills a mesh in its object's own units. The renderer keeps that mesh, and draws all of them in
// one order (Sorting.h). The mesh is filled again only after Redraw(), or when the object's rectangle has
// another size; colour, tone, visibility, sorting, texture and material can be written at any time and show
// in the next frame.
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
  Toning tone;             // laid over the mesh's own
  Ref<Material> material;  // shared; none: the usual one for its kind

  // A copy of the material for this drawable alone, which it is drawn with from the first call on.
  Material& OwnMaterial();

  // A number by its name, for this drawable alone: into its tone, or else into a material of its own.
  void SetFloat(std::string_view name, float value);

  // The mesh is out of date. Those that can tell by their fields say so when they are asked.
  void Redraw() { meshOutOfDate_ = true; }
  virtual bool HasChanged() const { return false; }

  // What the mesh is multiplied with. Shapes that bring their own colours along answer white; they are
  // redrawn to change colour.
  virtual Color tint() const { return color; }

  // In front of what; none: as the nearest group says (the interface lies as its canvas does).
  virtual std::optional<Sorting> sorting() const { return {}; }

  virtual Texture* texture() const { return nullptr; }  // none: plain white

  // Fills an empty builder. An object with a rectangle draws relative to its pivot, like
  // RectTransform::rect().
  virtual void BuildMesh(MeshBuilder& mesh) = 0;

  // Right after that, where there is a screen: for one that shows what it paints itself.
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

  // As the renderer drew it last.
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
