#include "engine/model/ShapesAhead.h"

#include "engine/scene/Object.h"

namespace engine {

void ShapesAhead::OnCreated() {
  Model::Mesh mesh;
  mesh.solid = {{{.position = {-1, 0, 0}}, {.position = {1, 0, 0}}, {.position = {0, 1, 0}}},
                {0, 1, 2, 0, 1, 2}};
  mesh.parts = {{0, 0, 3}, {1, 3, 3}};
  mesh.boxes = {Model::Box{{-1, 0, 0}, {1, 1, 0}}};
  sample_.meshes.push_back(std::move(mesh));
  for (float clear : {0.0f, 0.5f}) {
    Model::Look& look = sample_.looks.emplace_back();
    look.material = std::make_unique<Material>();
    look.material->SetFloat("clear", clear);
  }
  object().Add<Shape>()->model = &sample_;
}

// Starts in the second frame, after the program's own first picture.
void ShapesAhead::PaintTexture(const Brushes& brushes) {
  const ShapePainter::Sight sight{View{}, {0, 1, 0}, Color{}, {object().Get<Shape>()}};
  ++frames_;
  if (frames_ == 2) painter_->PaintShadows(sight, brushes);
  if (frames_ == 3) painter_->Paint(sight, coarse_, brushes);
  if (frames_ < 4) return;
  painter_->PaintFine(sight, 0, 5, fine_, brushes);
  painter_.reset();
}

}  // namespace engine
