#include "engine/draw/PicturePages.h"

#include "engine/draw/Device.h"

namespace engine {
namespace {

constexpr int sizes = 4;               // in which a page keeps its pictures, each half of the one before
constexpr int rim = 1 << (sizes - 1);  // one pixel of the smallest

int RoundUp(int length) {
  return (length + rim - 1) / rim * rim;
}

// With a rim all around, to a size that can be halved.
std::vector<Color32> Framed(const std::vector<Color32>& pixels, int width, int height, int framedWidth,
                            int framedHeight) {
  std::vector<Color32> framed;
  framed.reserve(static_cast<size_t>(framedWidth) * framedHeight);
  for (int y = 0; y < framedHeight; ++y) {
    size_t row = static_cast<size_t>(std::clamp(y - rim, 0, height - 1)) * width;
    for (int x = 0; x < framedWidth; ++x) {
      framed.push_back(pixels[row + static_cast<size_t>(std::clamp(x - rim, 0, width - 1))]);
    }
  }
  return framed;
}

}  // namespace

class PicturePages::Page : public Texture {
 public:
  Shelves shelves;

  Page(Device& device, int side) : Texture(side, side), shelves(side, side) {
    object_ = device.MakeTexture(side, side, Device::Format::Color, sizes);
  }

  const DeviceObject& OnDevice(Device&) override { return object_; }
};

PicturePages::PicturePages(Device& device) : device_(device) {}
PicturePages::~PicturePages() = default;

PicturePages::Place PicturePages::Find(Texture* texture) {
  if (texture && !texture->fixed()) return {texture};
  if (texture && std::max(texture->width(), texture->height()) > largest) return {texture};
  Known& known = known_[texture];
  if (known.place.page && known.texture == texture) return known.place;
  known.texture = texture;
  constexpr int plain = 8;
  known.place = texture ? Add(texture->Pixels(), texture->width(), texture->height())
                        : Add(std::vector<Color32>(plain * plain), plain, plain);
  return known.place;
}

PicturePages::Place PicturePages::Add(const std::vector<Color32>& pixels, int width, int height) {
  int framedWidth = RoundUp(width + 2 * rim), framedHeight = RoundUp(height + 2 * rim);
  std::optional<Shelves::Place> place;
  if (!pages_.empty()) place = pages_.back()->shelves.Add(framedWidth, framedHeight);
  if (!place) {
    // The first page is small: it is there sooner, and the first screen needs no more.
    pages_.push_back(std::make_unique<Page>(device_, pages_.empty() ? 1024 : 2048));
    place = pages_.back()->shelves.Add(framedWidth, framedHeight);
  }
  Page& page = *pages_.back();
  device_.ChangeColors(page.OnDevice(device_), sizes, {place->x, place->y, framedWidth, framedHeight},
                       Framed(pixels, width, height, framedWidth, framedHeight));
  auto side = static_cast<float>(page.width());
  return {&page, Vector2(width, height) / side, Vector2(place->x + rim, place->y + rim) / side};
}

}  // namespace engine
