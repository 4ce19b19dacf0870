#include "engine/draw/Texture.h"

#include <bit>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/draw/Device.h"

namespace engine {
namespace {

Picture Placeholder(int width, int height) {
  constexpr int square = 16;
  Picture picture{width, height, {}};
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      bool odd = (x / square + y / square) % 2;
      picture.pixels.push_back(odd ? Color32{255, 0, 255} : Color32{40, 0, 40});
    }
  }
  return picture;
}

// Colours multiplied with their alpha can be blended between pixels without a dark rim. Rows start from the
// bottom.
std::vector<Color32> ForDevice(const Picture& picture) {
  std::vector<Color32> pixels;
  pixels.reserve(picture.pixels.size());
  for (int y = picture.height; y-- > 0;) {
    for (int x = 0; x < picture.width; ++x) {
      Color32 p = picture.At(x, y);
      auto times = [&](uint8_t part) { return static_cast<uint8_t>((part * p.a + 127) / 255); };
      pixels.emplace_back(times(p.r), times(p.g), times(p.b), p.a);
    }
  }
  return pixels;
}

}  // namespace

std::unique_ptr<Texture> Texture::FromFile(const std::string& name) {
  for (const char* ending : {".png", ".jpg"}) {
    std::string file = Concat("pictures/", name, ending), path = Content::PathOf(file);
    if (path.empty()) continue;
    if (auto size = PictureSize::OfFile(path)) {
      std::unique_ptr<Texture> texture(new Texture(size->width, size->height));
      texture->file_ = file;
      return texture;
    }
    Log::Error(file, ": this is no picture, or a damaged one");
    return std::make_unique<Texture>(Placeholder(64, 64));
  }
  return nullptr;
}

Texture::Texture(Picture picture) {
  SetPicture(std::move(picture));
}

void Texture::SetPicture(Picture picture) {
  width_ = picture.width;
  height_ = picture.height;
  picture_ = std::move(picture);
  file_.clear();
  object_ = {};
}

std::vector<Color32> Texture::Pixels() {
  if (file_.empty()) return ForDevice(picture_);
  if (auto decoded = Picture::Decode(Content::Read(file_).value_or(""))) return ForDevice(*decoded);
  Log::Error(file_, ": the picture is damaged");
  SetPicture(Placeholder(width_, height_));
  return ForDevice(picture_);
}

const DeviceObject& Texture::OnDevice(Device& device) {
  if (!object_.Lives()) {
    int sizes = std::bit_width(static_cast<unsigned>(std::max(width_, height_)));
    object_ = device.MakeTexture(width_, height_, Device::Format::Color, sizes);
    device.Change(object_, Device::Format::Color, 0, {0, 0, width_, height_}, Pixels().data());
    device.FillSizes(object_);
  }
  return object_;
}

}  // namespace engine
