#include "engine/model/ShapePainter.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/Object.h"

namespace engine {
namespace {

constexpr int samples = 4;  // of each pixel in a fine picture
constexpr int shadowTexels = 1024;
constexpr float groundWidth = 7;  // metres that the soft shadow spans, the same as in Toy.frag

// The lamp's view: everything within three metres of the middle.
Matrix4 SeenFrom(Vector3 lamp) {
  constexpr Vector3 middle{0, 0.6f, 0};
  constexpr float reach = 2.9f, away = 7;
  return glm::orthoLH_NO(-reach, reach, -reach, reach, 0.0f, 2 * away) *
         glm::lookAtLH(middle + lamp * away, middle, Vector3(0, 1, 0));
}

// The view from below: the lowest points are the nearest.
Matrix4 SeenFromBelow() {
  Matrix4 matrix(0);
  matrix[0][0] = matrix[2][1] = 2 / groundWidth;
  matrix[1][2] = 0.1f;
  matrix[3][3] = 1;
  return matrix;
}

// Tells whether a ball is visible between two heights of the picture.
class Frame {
 public:
  Frame(const Matrix4& toScreen, Vector2 heights) {
    const Matrix4 rows = glm::transpose(toScreen);
    sides_ = {rows[3] + rows[0], rows[3] - rows[0], rows[1] - rows[3] * heights.x,
              rows[3] * heights.y - rows[1]};
    for (Vector4& side : sides_) side /= glm::length(Vector3(side));
  }
  bool Meets(const Shape::Ball& ball) const {
    return std::ranges::all_of(
        sides_, [&](const Vector4& side) { return glm::dot(side, Vector4(ball.middle, 1)) > -ball.radius; });
  }

 private:
  std::array<Vector4, 4> sides_;
};

// The number of triangle corners before the first transparent part.
size_t Opaque(const Shape& shape) {
  const std::vector<Model::Part>& parts = shape.Mesh()->parts;
  for (size_t i = 0; i < parts.size(); ++i) {
    if (shape.IsGlass(i)) return parts[i].first;
  }
  return shape.Mesh()->solid.triangles.size();
}

}  // namespace

void ShapePainter::PaintShadows(const Sight& sight, const Brushes& brushes) {
  PaintLampShadow(sight, brushes);
  PaintGround(sight, brushes);
}

void ShapePainter::Paint(const Sight& sight, RenderTexture& picture, const Brushes& brushes) {
  picture.DrawInto(brushes.device);
  brushes.device.Clear(&sight.background);
  PaintSeen(sight, {-1, 1}, brushes);
  picture.HasChanged();
}

void ShapePainter::PaintFine(const Sight& sight, int row, int rows, RenderTexture& picture,
                             const Brushes& brushes) {
  Device& device = brushes.device;
  const auto width = static_cast<float>(picture.width()), height = static_cast<float>(picture.height());
  const Vector2 size(width, rows);
  if (std::exchange(fineSize_, size) != size || !fine_.Lives()) {
    fine_ = {};  // frees its memory before the next one is made
    fine_ = device.MakeFineTarget(picture.width(), rows, samples);
  }
  const auto low = static_cast<float>(row);
  const Vector2 heights = Vector2(low, low + size.y) / height * 2.0f - 1.0f;
  device.DrawInto(&fine_, {0, -low, width, height});  // the other rows are outside the target
  device.Clear(&sight.background);
  PaintSeen(sight, heights, brushes);
  const bool isWhole = rows == picture.height();
  if (!isWhole) strip_.Resize(picture.width(), rows);
  (isWhole ? picture : strip_).DrawInto(device);
  device.CopyFine(fine_, {0, 0, size.x, size.y});
  if (!isWhole) {  // a device can copy samples only to the same place
    View place;
    place.projection = glm::translate(Matrix4(1), Vector3(0, (heights.x + heights.y) / 2, 0)) *
                       glm::scale(Matrix4(1), Vector3(1, size.y / height, 1));
    picture.DrawInto(device);
    brushes.programs.Use(Material{}, place);
    device.Bind(0, strip_.OnDevice(device), Wrap::Clamp);
    device.Cover({.blend = Blend::None});
  }
  picture.HasChanged();
}

void ShapePainter::PaintLampShadow(const Sight& sight, const Brushes& brushes) {
  Device& device = brushes.device;
  if (!shadow_.Lives()) {
    shadow_ = device.MakeTexture(shadowTexels, shadowTexels, Device::Format::Depth, 1);
    shadowTarget_ = device.MakeDepthTarget(shadow_);
  }
  device.DrawInto(&shadowTarget_, {0, 0, shadowTexels, shadowTexels});
  device.Clear(nullptr);
  PaintDepths(sight, SeenFrom(sight.lamp), {.blend = Blend::None, .depth = true, .setBack = true}, brushes);
}

void ShapePainter::PaintGround(const Sight& sight, const Brushes& brushes) {
  std::vector<std::pair<const Model::Mesh*, Matrix4>> now;
  for (const Shape* shape : sight.shapes) {
    if (shape->CastsShadow()) now.emplace_back(shape->Mesh(), shape->transform().LocalToWorld());
  }
  if (std::exchange(onGround_, now) == now && ground_.isKept()) return;

  constexpr Color nothing{0, 0, 0, 1};
  ground_.Clear(nothing);
  PaintDepths(sight, SeenFromBelow(), {.blend = Blend::None, .depth = true}, brushes);
  Material soft;
  soft.shader = "Soften";
  for (auto [from, to, step] : {std::tuple(&ground_, &halfway_, Vector4(1.0f / groundTexels, 0, 0, 0)),
                                std::tuple(&halfway_, &ground_, Vector4(0, 1.0f / groundTexels, 0, 0))}) {
    soft.SetVector("_Step", step);
    to->DrawInto(brushes.device);
    brushes.programs.Use(soft, View{});
    brushes.device.Bind(0, from->OnDevice(brushes.device), Wrap::Clamp);
    brushes.device.Cover({.blend = Blend::None});
  }
}

void ShapePainter::PaintDepths(const Sight& sight, const Matrix4& toScreen, const DrawState& state,
                               const Brushes& brushes) {
  const Device::Program& program = brushes.programs.For("Toy", "Height");
  if (!program.object.Lives()) return;
  brushes.device.Use(program);
  brushes.device.Set(program, "worldToScreen", toScreen);
  for (const Shape* shape : sight.shapes) {
    if (!shape->CastsShadow()) continue;
    brushes.device.Set(program, "world", shape->transform().LocalToWorld());
    brushes.device.Draw(state, shape->Mesh()->ShapeOnDevice(brushes.device, shape->uvIndex), 0,
                        Opaque(*shape));
  }
}

void ShapePainter::PaintSeen(const Sight& sight, Vector2 heights, const Brushes& brushes) {
  auto& [device, programs, pages] = brushes;
  const Device::Program& program = programs.For("Toy", "Toy");
  if (!program.object.Lives()) return;
  const Matrix4 toScreen = sight.view.projection * sight.view.toCamera;
  const Vector3 eye(glm::inverse(sight.view.toCamera)[3]);

  // Nearer shapes come first, so that no hidden pixels are lit; scenery last, as it is large and mostly
  // hidden.
  struct Seen {
    const Shape* shape;
    float distance;
  };
  std::vector<Seen> seen;
  const Frame frame(toScreen, heights);
  for (const Shape* shape : sight.shapes) {
    const Shape::Ball ball = shape->Around();
    if (frame.Meets(ball)) seen.push_back({shape, glm::distance(ball.middle, eye)});
  }
  std::ranges::stable_sort(seen, {}, [](const Seen& s) { return std::pair(s.shape->isScenery, s.distance); });

  device.Use(program);
  device.Set(program, "worldToScreen", toScreen);
  device.Set(program, "worldToShadow", SeenFrom(sight.lamp));
  device.Set(program, "eye", Vector4(eye, 0));
  device.Set(program, "lamp", Vector4(sight.lamp, 0));
  if (auto* shadow = program.Find("shadow")) device.BindDepth(shadow->unit, shadow_);
  if (auto* contact = program.Find("contact"))
    device.Bind(contact->unit, ground_.OnDevice(device), Wrap::Clamp);

  // These are set here; all others are properties of the material.
  constexpr std::string_view given[] = {"worldToScreen", "worldToShadow", "eye",    "lamp",
                                        "world",         "together",      "ground", "shadow",
                                        "contact",       "materialColor"};
  std::vector<const Device::Program::Uniform*> properties;
  for (const Device::Program::Uniform& uniform : program.uniforms) {
    if (std::ranges::find(given, uniform.name) == std::end(given)) properties.push_back(&uniform);
  }

  const Material* used = nullptr;
  const auto draw = [&](const Shape& shape, bool clear) {
    bool isFirst = true;
    for (size_t i = 0; i < shape.Parts(); ++i) {
      if (shape.IsGlass(i) != clear) continue;
      const Material& material = shape.MaterialOf(i);
      if (std::exchange(isFirst, false)) {
        device.Set(program, "world", shape.transform().LocalToWorld());
        device.Set(program, "together", Vector4(shape.together));
        device.Set(program, "ground", Vector4(shape.isScenery));
      }
      if (std::exchange(used, &material) != &material) {
        for (auto* property : properties) programs.SetProperty(*property, material, bare_);
        const Color& color = material.color;
        device.Set(program, "materialColor", {color.r, color.g, color.b, color.a});
      }
      const Model::Part& part = shape.Mesh()->parts[i];
      device.Draw({.blend = clear ? Blend::Alpha : Blend::None,
                   .depth = true,
                   .writesDepth = !clear,
                   .oneSided = shape.LookOf(i).oneSided},
                  shape.Mesh()->ShapeOnDevice(device, shape.uvIndex), part.first, part.count);
    }
  };
  for (const Seen& each : seen) draw(*each.shape, false);
  std::ranges::stable_sort(seen, std::greater(), &Seen::distance);
  for (const Seen& each : seen) draw(*each.shape, true);
}

}  // namespace engine
