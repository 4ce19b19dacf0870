#include "engine/draw/Texture.h"

#include <algorithm>
#include <atomic>
#include <thread>
#include <utility>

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

// Colours multiplied by their alpha can be blended between pixels without a dark rim.
std::vector<Color32> ForDevice(Picture picture, bool& isOpaque) {
  auto& pixels = picture.pixels;
  isOpaque = true;
  for (Color32& p : pixels) {
    if (p.a == 255) continue;
    isOpaque = false;
    auto times = [&](uint8_t part) { return static_cast<uint8_t>((part * p.a + 127) / 255); };
    p = {times(p.r), times(p.g), times(p.b), p.a};
  }
  auto row = [&](int y) { return pixels.begin() + static_cast<ptrdiff_t>(y) * picture.width; };
  for (int low = 0, high = picture.height - 1; low < high; ++low, --high) {
    std::swap_ranges(row(low), row(low + 1), row(high));
  }
  return std::move(pixels);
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
  HasChanged();
}

void Texture::HasChanged() {
  static std::atomic<uint32_t> last = 0;
  version_ = ++last;
}

void Texture::Decode(std::span<Texture* const> textures) {
  std::atomic<size_t> next = 0;
  auto work = [&] {
    for (size_t i; (i = next++) < textures.size();) {
      Texture& texture = *textures[i];
      texture.decoded_ = true;
      texture.picture_ = Picture::Decode(Content::Read(texture.file_).value_or("")).value_or(Picture{});
    }
  };
  std::vector<std::thread> others;
  for (size_t i = 1; i < std::min<size_t>(textures.size(), std::thread::hardware_concurrency()); ++i) {
    others.emplace_back(work);
  }
  work();
  for (std::thread& other : others) other.join();
}

std::vector<Color32> Texture::Pixels() {
  if (!fixed()) return ForDevice(picture_, isOpaque_);
  if (picture_.pixels.empty()) {
    Texture* self = this;
    Decode({&self, 1});
  }
  if (!picture_.pixels.empty()) return ForDevice(std::exchange(picture_, {}), isOpaque_);
  Log::Error(file_, ": the picture is damaged");
  SetPicture(Placeholder(width_, height_));
  return ForDevice(picture_, isOpaque_);
}

const DeviceObject& Texture::OnDevice(Device& device) {
  if (!object_.Lives()) {
    constexpr int sizes = 4;
    auto pixels = Pixels();
    object_ = device.MakeTexture(width_, height_, Device::Format::Color, sizes);
    device.ChangeColors(object_, sizes, {0, 0, width_, height_}, std::move(pixels));
  }
  return object_;
}

}  // namespace engine
