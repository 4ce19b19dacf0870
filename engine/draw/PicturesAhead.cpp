#include "engine/draw/PicturesAhead.h"

#include <set>

#include "engine/draw/Device.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Texture.h"

namespace engine {

void PicturesAhead::OnStarted() {
  if (!Device::Current()) return;  // nothing will be seen
  std::set<Texture*> fresh;
  for (Object* from : templates) {
    if (!from) continue;
    for (const Drawable* drawable : from->GetAllBelow<Drawable>()) {
      Texture* texture = drawable->texture();
      if (texture && texture->isNew()) fresh.insert(texture);
    }
  }
  if (!fresh.empty()) Texture::Decode(std::vector(fresh.begin(), fresh.end()));
}

}  // namespace engine
