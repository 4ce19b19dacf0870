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

}  // namespace

std::unique_ptr<Texture> Texture::FromFile(const std::string& name) {
  for (const char* ending : {".png", ".jpg", ".webp"}) {
    std::string file = Concat("pictures/", name, ending), path = Content::PathOf(file);
    if (path.empty()) continue;
    if (auto size = PictureSize::OfFile(path)) {
      std::unique_ptr<Texture> texture(new Texture(size->width, size->height));
      texture->file_ = file;
      return texture;
    }
    Log::Error(file, ": this is not a picture, or it is damaged");
    auto texture = std::make_unique<Texture>(Placeholder(64, 64));
    texture->isDamaged_ = true;
    return texture;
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
  isDamaged_ = false;
  object_ = {};
  HasChanged();
}

void Texture::HasChanged() {
  static std::atomic<uint32_t> last = 0;
  version_ = ++last;
}

std::string Texture::path() const {
  return Content::PathOf(file_);
}

void Texture::Decode(std::span<Texture* const> textures) {
  std::atomic<size_t> next = 0;
  auto work = [&] {
    for (size_t i; (i = next++) < textures.size();) {
      Texture& texture = *textures[i];
      texture.isNew_ = false;
      texture.decoded_ = DevicePicture::OfFile(texture.path(), texture.sharesPage());
    }
  };
  std::vector<std::thread> others;
  for (size_t i = 1; i < std::min<size_t>(textures.size(), std::thread::hardware_concurrency()); ++i) {
    others.emplace_back(work);
  }
  work();
  for (std::thread& other : others) other.join();
}

DevicePicture Texture::TakePixels(bool framed) {
  std::optional<DevicePicture> pixels;
  if (fixed()) {
    pixels = std::exchange(decoded_, {});
    if (!pixels || pixels->isFramed() != framed) pixels = DevicePicture::OfFile(path(), framed);
    isNew_ = false;
    if (!pixels) SetDamaged();
  }
  if (!pixels) pixels.emplace(picture_, framed);
  silhouette_ = pixels->silhouette();
  return std::move(*pixels);
}

const DeviceObject& Texture::OnDevice(Device& device) {
  if (!object_.Lives()) {
    DevicePicture pixels = TakePixels(false);
    isOpaque_ = pixels.isOpaque();
    object_ = device.MakeTexture(width_, height_, Device::Format::Color, DevicePicture::sizes);
    pixels.Upload(device, object_);
  }
  return object_;
}

void Texture::HasArrived(DeviceObject object, const DevicePicture& pixels) {
  object_ = std::move(object);
  isOpaque_ = pixels.isOpaque();
  silhouette_ = pixels.silhouette();
  isNew_ = false;
}

void Texture::SetDamaged() {
  Log::Error(file_, ": the picture is damaged");
  SetPicture(Placeholder(width_, height_));
  isDamaged_ = true;
}

void Texture::HasLeft() {
  object_ = {};
  decoded_.reset();
  isNew_ = true;
}

}  // namespace engine
