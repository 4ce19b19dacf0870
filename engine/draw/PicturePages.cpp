#include "engine/draw/PicturePages.h"

#include <algorithm>

#include "engine/draw/Device.h"

namespace engine {

class PicturePages::Page : public Texture {
 public:
  Shelves shelves;

  explicit Page(int side) : Texture(side, side), shelves(side, side) {}

  const DeviceObject& OnDevice(Device& device) override {
    if (!object_.Lives()) {
      object_ = device.MakeTexture(width_, height_, Device::Format::Color, DevicePicture::sizes);
    }
    return object_;
  }
};

PicturePages::PicturePages(Device& device) : device_(device) {}
PicturePages::~PicturePages() = default;

PicturePages::Place PicturePages::Find(Texture* texture) {
  if (texture && !texture->sharesPage()) return {texture};
  Known& known = known_[texture];
  if (known.place.page && known.texture == texture) return known.place;
  constexpr int plain = 8;
  known = texture ? Put(texture, texture->TakePixels(true), texture->width(), texture->height())
                  : Put(nullptr, {{plain, plain, Pixels(plain * plain)}, true}, plain, plain);
  return known.place;
}

int PicturePages::Add(Texture& texture, DevicePicture pixels) {
  int taken = pixels.width() * pixels.height();
  size_t pages = pages_.size();
  known_[&texture] = Put(&texture, std::move(pixels), texture.width(), texture.height());
  return pages < pages_.size() ? taken + pages_.back()->width() * pages_.back()->height() : taken;
}

void PicturePages::Remove(Texture& texture) {
  auto known = known_.find(&texture);
  if (known == known_.end()) return;
  auto& page = static_cast<Page&>(*known->second.place.page);
  page.shelves.Remove(known->second.corner, DevicePicture::Framed(texture.width()));
  if (page.shelves.isEmpty()) page.HasLeft();
  known_.erase(known);
}

PicturePages::Known PicturePages::Put(Texture* texture, DevicePicture pixels, int width, int height) {
  Page* page = nullptr;
  std::optional<Shelves::Place> corner;
  for (size_t i = pages_.size(); !corner && i-- > 0;) {  // newest first: a screen's pictures share a page
    page = pages_[i].get();
    corner = page->shelves.Add(pixels.width(), pixels.height());
  }
  if (!corner) {
    // The first page is small: it is ready sooner, and the first screen needs no more.
    page = pages_.emplace_back(std::make_unique<Page>(page ? 2048 : 1024)).get();
    corner = page->shelves.Add(pixels.width(), pixels.height());
  }
  pixels.Upload(device_, page->OnDevice(device_), corner->x, corner->y);
  auto side = static_cast<float>(page->width());
  Vector2 inside = Vector2(corner->x, corner->y) + static_cast<float>(DevicePicture::rim);
  return {texture, {page, Vector2(width, height) / side, inside / side}, *corner};
}

}  // namespace engine
