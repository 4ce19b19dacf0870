#include "engine/draw/PictureDecoding.h"

#include "engine/base/Beside.h"

namespace engine {

std::shared_ptr<PictureDecoding> PictureDecoding::Start(std::string path, bool framed) {
  auto decoding = std::make_shared<PictureDecoding>();
  Beside::Start(decoding, [path = std::move(path), framed, decoding = decoding.get()] {
    decoding->pixels = DevicePicture::OfFile(path, framed);
    decoding->done_ = true;
  });
  return decoding;
}

}  // namespace engine
