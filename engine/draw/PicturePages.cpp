#include "engine/draw/PicturePages.h"

#include "engine/draw/Device.h"

namespace engine {
namespace {

constexpr int side = 2048;             // of a page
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

std::vector<Color32> Halved(const std::vector<Color32>& pixels, int width, int height) {
  std::vector<Color32> half;
  half.reserve(pixels.size() / 4);
  for (int y = 0; y < height; y += 2) {
    for (int x = 0; x < width; x += 2) {
      const Color32* at = &pixels[static_cast<size_t>(y) * width + x];
      auto mean = [&](auto part) {
        return static_cast<uint8_t>((part(at[0]) + part(at[1]) + part(at[width]) + part(at[width + 1]) + 2) /
                                    4);
      };
      half.emplace_back(mean([](Color32 c) { return c.r; }), mean([](Color32 c) { return c.g; }),
                        mean([](Color32 c) { return c.b; }), mean([](Color32 c) { return c.a; }));
    }
  }
  return half;
}

}  // namespace

class PicturePages::Page : public Texture {
 public:
  Shelves shelves{side, side};

  explicit Page(Device& device) : Texture(side, side) {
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
  if (texture) return known.place = Add(texture->Pixels(), texture->width(), texture->height());
  constexpr int plain = 8;
  known.place = Add(std::vector<Color32>(plain * plain), plain, plain);
  return known.place;
}

PicturePages::Place PicturePages::Add(std::vector<Color32> pixels, int width, int height) {
  int framedWidth = RoundUp(width + 2 * rim), framedHeight = RoundUp(height + 2 * rim);
  std::optional<Shelves::Place> place;
  if (!pages_.empty()) place = pages_.back()->shelves.Add(framedWidth, framedHeight);
  if (!place) {
    pages_.push_back(std::make_unique<Page>(device_));
    place = pages_.back()->shelves.Add(framedWidth, framedHeight);
  }
  Page& page = *pages_.back();
  Vector2 offset = Vector2(place->x + rim, place->y + rim) / static_cast<float>(side);

  pixels = Framed(pixels, width, height, framedWidth, framedHeight);
  for (int size = 0; size < sizes; ++size) {
    if (size) pixels = Halved(pixels, framedWidth * 2, framedHeight * 2);
    device_.Change(page.OnDevice(device_), Device::Format::Color, size,
                   {place->x >> size, place->y >> size, framedWidth, framedHeight}, pixels.data());
    framedWidth /= 2;
    framedHeight /= 2;
  }
  return {&page, Vector2(width, height) / static_cast<float>(side), offset};
}

}  // namespace engine
