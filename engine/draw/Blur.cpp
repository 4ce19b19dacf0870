#include "engine/draw/Blur.h"

namespace engine {
namespace {

// The picture beside the screen.
constexpr int smaller = 4;       // by this factor than the picture behind a dialog
constexpr int rounds = 5;        // of blurring
constexpr float shade = 0.8f;    // so that the screen stands out
constexpr float margin = 0.12f;  // of the screen, shown at each side: too narrow to repeat its buttons

// How far the blur spreads a change, in screen units. Farther away it is too weak to change a colour.
constexpr float reach = 150;

// The place of a window position in the picture of the screen, which reaches from 0 to 1.
Vector2 PlaceInPicture(Vector2 end, const Rect& screen) {
  return glm::clamp((end - screen.Min()) / Vector2(screen.width, screen.height), -margin, 1 + margin);
}

}  // namespace

// Blurs in the direction of step, which is in pixels of the first picture. The second may be smaller.
void Blur::Pass(RenderTexture& from, RenderTexture& to, Vector2 step, const Color& veil) {
  Material blur;
  blur.shader = "Blur";
  blur.SetVector("_Step", Vector4(step / Vector2(from.width(), from.height()), 0, 0));
  blur.SetColor("_Veil", veil);
  to.DrawInto(device_);
  programs_.Use(blur, View{});
  device_.Bind(0, from.OnDevice(device_), Wrap::Clamp);
  device_.Cover({.blend = Blend::None});
}

void Blur::Take(const Rect& screen, BlurredScreen& picture) {
  picture.FitScreen();
  halfway_.Resize(picture.width(), picture.height());
  picture.DrawInto(device_);
  device_.CopyWindow(screen,
                     {0, 0, static_cast<float>(picture.width()), static_cast<float>(picture.height())});
  Pass(picture, halfway_, {1, 0});
  Pass(halfway_, picture, {0, 1}, picture.veil);
}

bool Blur::ReachesAround(const Rect& part, const Rect& screen, const Rect& window) {
  Vector2 size(screen.width, screen.height), room = Vector2(window.width, window.height) - size;
  Vector2 away = glm::min(part.Min() - screen.Min(), screen.Max() - part.Max()) / size * Screen::Size();
  Vector2 seen = Screen::Size() * margin + reach;
  return (room.x > 0 && away.x < seen.x) || (room.y > 0 && away.y < seen.y);
}

void Blur::FillAround(const Rect& screen, const Rect& window) {
  if (screen == window || screen.width <= 0 || screen.height <= 0) return;
  Take(screen, screen_);
  for (RenderTexture* soft : {&beside_, &besideHalfway_}) {
    soft->Resize(screen_.width() / smaller, screen_.height() / smaller);
  }
  Pass(screen_, beside_, {1, 0});
  for (int i = 0; i < rounds; ++i) {
    Pass(beside_, besideHalfway_, {0, 1});
    Pass(besideHalfway_, beside_, {1, 0});
  }

  Vector2 end = screen.Max();
  const Rect sides[] = {{0, 0, screen.x, window.height},
                        {end.x, 0, window.width - end.x, window.height},
                        {0, 0, window.width, screen.y},
                        {0, end.y, window.width, window.height - end.y}};
  Material material;
  material.color = {shade, shade, shade, 1};
  for (const Rect& side : sides) {
    if (side.width <= 0 || side.height <= 0) continue;
    material.textureOffset = PlaceInPicture(side.Min(), screen);
    material.textureScale = PlaceInPicture(side.Max(), screen) - material.textureOffset;
    device_.DrawInto(nullptr, side);
    programs_.Use(material, View{});
    device_.Bind(0, beside_.OnDevice(device_), Wrap::Mirror);
    device_.Cover({.blend = Blend::None});
  }
}

}  // namespace engine
