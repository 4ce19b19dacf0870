#include "engine/draw/PictureSet.h"

#include <algorithm>

#include "engine/base/Static.h"
#include "engine/draw/Device.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/PictureDecoding.h"
#include "engine/draw/PicturePages.h"
#include "engine/scene/Object.h"

namespace engine {

// A picture that was loaded for a set. Sets share it, and it is unloaded after the last of them.
class PictureSet::Guest {
 public:
  const Ref<Texture> texture;
  const float size;  // in pixels

  explicit Guest(Texture& texture)
      : texture(&texture), size(static_cast<float>(texture.width()) * static_cast<float>(texture.height())) {
    if (texture.isNew()) decoding_ = PictureDecoding::Start(texture.path(), texture.sharesPage());
  }

  bool isThere() const { return !decoding_; }

  void Receive(Device& device, PicturePages& pages, int& pixels) {
    if (std::exchange(isNew_, false)) return;  // a frame that asks for pictures is long enough
    if (!decoding_ || !decoding_->done()) return;
    bool isLost = object_.id() && !object_.Lives();                         // with its device
    if (!texture || !texture->isNew() || isLost) return decoding_.reset();  // the game could not wait for it
    auto& decoded = decoding_->pixels;
    if (!decoded) {
      texture->SetDamaged();
    } else if (texture->sharesPage()) {
      texture->HasArrived({}, *decoded);
      pixels -= pages.Add(*texture, std::move(*decoded));
    } else {
      if (!object_.Lives()) {
        object_ = device.MakeTexture(decoded->width(), decoded->height(), Device::Format::Color,
                                     DevicePicture::sizes);
        pixels -= decoded->width() * decoded->height();  // a driver may clear them first
      }
      if (!decoded->Upload(device, object_, 0, 0, pixels)) return;
      texture->HasArrived(std::move(object_), *decoded);
    }
    decoding_.reset();
  }

 private:
  std::shared_ptr<PictureDecoding> decoding_;  // null once the picture is loaded
  DeviceObject object_;                        // the texture that is being filled
  bool isNew_ = true;
};

struct PictureSet::Guests {
  struct Entry {
    Ref<Texture> texture;
    std::weak_ptr<Guest> guest;  // expired once no set contains it
    bool isThere = false;        // it is loaded, or has failed
  };
  std::vector<Entry> all;  // in the order in which they were asked for

  static Guests& Get() {
    static Static<Guests> guests;
    return *guests;
  }

  std::shared_ptr<Guest> Invite(Texture& texture) {
    auto known = std::ranges::find(all, &texture, [](const Entry& entry) { return entry.texture.get(); });
    if (known == all.end()) {
      if (!texture.isNew()) return nullptr;  // the game has it already
      known = all.insert(known, {&texture, {}});
    }
    auto guest = known->guest.lock();
    if (!guest) *known = {&texture, guest = std::make_shared<Guest>(texture)};
    return guest;
  }
};

void PictureSet::Add(const std::vector<std::string>& names) {
  for (const std::string& name : names) Add(name, LoadAsset<Texture>(name));
}

void PictureSet::Add(const Object& object) {
  for (const Drawable* drawable : object.GetAllBelow<Drawable>()) {
    if (Texture* texture = drawable->texture()) Add(texture->name(), texture);
  }
}

void PictureSet::Add(const std::string& name, Texture* texture) {
  auto isSame = [&](const Asked& asked) { return asked.texture.get() == texture; };
  if (texture && std::ranges::any_of(asked_, isSame)) return;
  bool isFile = texture && texture->fixed();  // else it is damaged, or was made by the program
  bool isSeen = Device::Current() != nullptr;
  asked_.push_back({name, texture, isFile && isSeen ? Guests::Get().Invite(*texture) : nullptr});
}

float PictureSet::progress() const {
  float all = 0, there = 0;
  for (const Asked& asked : asked_) {
    if (!asked.guest) continue;
    all += asked.guest->size;
    there += asked.guest->isThere() ? asked.guest->size : 0;
  }
  return all > 0 ? there / all : 1;
}

bool PictureSet::done() const {
  return std::ranges::all_of(asked_,
                             [](const Asked& asked) { return !asked.guest || asked.guest->isThere(); });
}

std::vector<std::string> PictureSet::failed() const {
  std::vector<std::string> names;
  for (const Asked& asked : asked_) {
    if (!asked.texture || asked.texture->isDamaged()) names.push_back(asked.name);
  }
  return names;
}

void PictureSet::Receive(Device& device, PicturePages& pages) {
  int pixels = 1 << 19;  // 2 MB: more would make the frame long
  for (auto& entry : Guests::Get().all) {
    if (pixels <= 0) return;
    auto guest = entry.isThere ? nullptr : entry.guest.lock();
    if (!guest) continue;
    guest->Receive(device, pages, pixels);
    entry.isThere = guest->isThere();
  }
}

bool PictureSet::isAnyLeaving() {
  return std::ranges::any_of(Guests::Get().all, [](auto& entry) { return entry.guest.expired(); });
}

void PictureSet::LetGo(const std::unordered_set<const Texture*>& seen, PicturePages& pages) {
  std::erase_if(Guests::Get().all, [&](auto& entry) {
    if (!entry.guest.expired()) return false;
    if (!entry.texture) return true;
    if (seen.contains(entry.texture)) return false;
    pages.Remove(*entry.texture);
    entry.texture->HasLeft();
    return true;
  });
}

}  // namespace engine
