#include "engine/model/ShapePicture.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"
#include "engine/scene/Screen.h"

namespace engine {
namespace {

constexpr float widest = 1080;  // pixels
constexpr float coarse = 432;   // the same, while it moves
constexpr float rim = 60;       // units beyond the screen that repeat its edge: a board may shake the screen
constexpr int atOnce = 100;     // rows of a fine picture in one frame, without graphics hardware
constexpr double rest = 0.2;    // seconds without a change, after which it gets a fine picture
constexpr double arrival = 1;   // the same at first, while the rest of the screen appears, too
constexpr float nearest = 0.5f, farthest = 60;

}  // namespace

View ShapePicture::view() const {
  View view;
  view.pixels = Screen::Size();
  if (eye) view.toCamera = glm::inverse(eye->LocalToWorld());
  const float angle =
      2 * std::atan(std::tan(glm::radians(fieldOfView) / 2) * view.pixels.y / Screen::least.y);
  view.projection = glm::perspectiveLH_NO(angle, view.pixels.x / view.pixels.y, nearest, farthest);
  view.projection[2] += Vector4(middle * 2.0f / view.pixels, 0, 0);
  return view;
}

Ray ShapePicture::RayThrough(Vector2 screen) const {
  const View seen = view();
  const Vector2 place = screen / seen.pixels * 2.0f - 1.0f - Vector2(seen.projection[2]);
  const Vector3 ahead(place / Vector2(seen.projection[0][0], seen.projection[1][1]), 1);
  const Matrix4 toWorld = glm::inverse(seen.toCamera);
  return {Vector3(toWorld[3]), glm::normalize(glm::mat3(toWorld) * ahead)};
}

std::vector<const Shape*> ShapePicture::Shown() const {
  const Vector3 from = eye ? eye->Position() : Vector3(0);
  std::vector<const Shape*> shown;
  for (const Shape* shape : Shape::All()) {
    if ((layers >> shape->object().layer & 1) && shape->Mesh() && shape->IsThereFor(from))
      shown.push_back(shape);
  }
  return shown;
}

Vector2 ShapePicture::Pixels() const {
  return Screen::Size() * std::min(Screen::PixelsPerUnit(), widest / Screen::Size().x);
}

std::string ShapePicture::Looks() const {
  std::string looks;
  looks.reserve(seen_.size());
  std::vector<const Material*> materials;  // each only once, even if several shapes use it
  const auto add = [&]<class... T>(const T&... values) {
    (looks.append(reinterpret_cast<const char*>(&values), sizeof values), ...);
  };
  add(view(), Pixels(), lamp, background);
  for (const Shape* shape : Shown()) {
    add(shape->transform().LocalToWorld(), shape->model.get(), shape->mesh, shape->together, shape->isScenery,
        shape->castsShadow);
    for (size_t part = 0; part < shape->Parts(); ++part) {
      const Material* material = &shape->MaterialOf(part);
      add(material);
      if (std::ranges::find(materials, material) == materials.end()) materials.push_back(material);
    }
  }
  for (const Material* material : materials) looks += material->Manner();
  return looks;
}

// Without graphics hardware, the first shadows take a whole frame, and the picture follows in the next one.
bool ShapePicture::IsPutOff() const {
  return seen_.empty() && Device::Current() && Device::Current()->isSoftware();
}

bool ShapePicture::HasChanged() const {
  return Device::Current() && (IsDue() || Looks() != seen_);
}

bool ShapePicture::IsDue() const {
  return !picture().isKept() || (isCoarse() && Clock::UnscaledTime() >= rests_);
}

void ShapePicture::BuildMesh(MeshBuilder& mesh) {
  if (IsPutOff()) return;
  const Vector2 size = Screen::Size(), more = size + 2 * rim, part = rim / size;
  mesh.AddRect({-more.x / 2, -more.y / 2, more.x, more.y},
               {-part.x, -part.y, 1 + 2 * part.x, 1 + 2 * part.y});
}

void ShapePicture::PaintTexture(const Brushes& brushes) {
  std::string looks = Looks();
  const bool isPutOff = IsPutOff(), isOther = seen_ != looks, moves = isOther || !picture().isKept();
  if (!moves && !IsDue()) return;  // only the mesh was out of date
  seen_ = std::move(looks);
  if (!painter_) painter_ = std::make_unique<ShapePainter>();
  const View seen = view();
  const Vector3 toLamp = glm::normalize(glm::mat3(glm::inverse(seen.toCamera)) * lamp);
  const ShapePainter::Sight sight{seen, toLamp, background, Shown()};
  const Vector2 pixels = Pixels();
  const auto resize = [&](RenderTexture& picture, float share) {
    picture.Resize(static_cast<int>(std::round(pixels.x * share)),
                   static_cast<int>(std::round(pixels.y * share)));
  };

  if (isOther || !painter_->hasShadows()) painter_->PaintShadows(sight, brushes);
  const bool isSoftware = brushes.device.isSoftware();
  if (moves && isSoftware) {
    if (isOther) rests_ = Clock::UnscaledTime() + (isPutOff ? arrival : rest);
    fineRows_ = 0;
    resize(coarse_, std::min(coarse / pixels.x, 1.0f));
    if (!isPutOff) painter_->Paint(sight, coarse_, brushes);
    return;
  }
  resize(fine_, 1);
  if (isSoftware && !fine_.isKept()) return fine_.Clear(background);  // allocating it takes a whole frame
  const int rows = isSoftware ? std::min(atOnce, fine_.height()) : fine_.height();
  const int row = std::min(fineRows_, fine_.height() - rows);
  painter_->PaintFine(sight, row, rows, fine_, brushes);
  fineRows_ = row + rows;
}

void ShapePicture::OnDisabled() {
  painter_.reset();
  fine_.Resize(1, 1);
  coarse_.Resize(1, 1);
  fineRows_ = 0;
  seen_.clear();
}

}  // namespace engine
