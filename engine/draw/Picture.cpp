#include "engine/draw/Picture.h"

#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#include <turbojpeg.h>
#include <webp/decode.h>

#include <algorithm>
#include <memory>

#include "engine/base/Content.h"

namespace engine {
namespace {

constexpr int longestSide = 8192;  // pixels; a few bytes can promise far more

enum class Kind { None, Png, Jpeg, Webp };

Kind KindOf(std::string_view file) {
  if (file.starts_with("\x89PNG\r\n\x1a\n")) return Kind::Png;
  if (file.starts_with("\xff\xd8\xff")) return Kind::Jpeg;
  if (file.starts_with("RIFF") && file.substr(0, 12).ends_with("WEBP")) return Kind::Webp;
  return Kind::None;
}

const uint8_t* Bytes(std::string_view file) {
  return reinterpret_cast<const uint8_t*>(file.data());
}

struct EndJpeg {
  void operator()(void* decoder) const { tjDestroy(decoder); }
};
using JpegDecoder = std::unique_ptr<void, EndJpeg>;

bool ReadSize(std::string_view file, int& width, int& height) {
  int unused;
  switch (KindOf(file)) {
    case Kind::Png:
      return stbi_info_from_memory(Bytes(file), static_cast<int>(file.size()), &width, &height, &unused);
    case Kind::Jpeg: {
      const JpegDecoder decoder(tjInitDecompress());
      return tjDecompressHeader3(decoder.get(), Bytes(file), file.size(), &width, &height, &unused,
                                 &unused) == 0;
    }
    case Kind::Webp:
      return WebPGetInfo(Bytes(file), file.size(), &width, &height);
    case Kind::None:
      return false;
  }
  return false;
}

std::optional<PictureSize> SizeOf(std::string_view file) {
  PictureSize size;
  if (!ReadSize(file, size.width, size.height)) return {};
  const auto [least, most] = std::minmax(size.width, size.height);
  return least > 0 && most <= longestSide ? std::optional(size) : std::nullopt;
}

// Whether all of it was there. The pixels have room for it.
bool DecodeInto(std::string_view file, Picture& picture) {
  auto* pixels = reinterpret_cast<uint8_t*>(picture.pixels.data());
  const size_t room = picture.pixels.size() * sizeof(Color32);
  if (KindOf(file) == Kind::Webp)
    return WebPDecodeRGBAInto(Bytes(file), file.size(), pixels, room, 4 * picture.width);
  if (KindOf(file) == Kind::Jpeg) {
    const JpegDecoder decoder(tjInitDecompress());
    return tjDecompress2(decoder.get(), Bytes(file), file.size(), pixels, picture.width, 0, picture.height,
                         TJPF_RGBA, TJFLAG_STOPONWARNING) == 0;
  }
  int width, height, channels;
  const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> decoded(
      stbi_load_from_memory(Bytes(file), static_cast<int>(file.size()), &width, &height, &channels, 4),
      stbi_image_free);
  if (decoded) std::copy_n(decoded.get(), room, pixels);
  return decoded != nullptr;
}

}  // namespace

std::optional<Picture> Picture::Decode(std::string_view file) {
  const auto size = SizeOf(file);
  if (!size) return {};
  Picture picture{size->width, size->height, Pixels(static_cast<size_t>(size->width) * size->height)};
  return DecodeInto(file, picture) ? std::optional(std::move(picture)) : std::nullopt;
}

std::string Picture::ToPng() const {
  std::string file;
  auto write = [](void* file, void* data, int size) {
    static_cast<std::string*>(file)->append(static_cast<char*>(data), static_cast<size_t>(size));
  };
  stbi_write_png_to_func(write, &file, width, height, 4, pixels.data(), width * 4);
  return file;
}

std::optional<PictureSize> PictureSize::OfFile(const std::string& path) {
  // A JPEG may tell a long story before its size.
  for (size_t mostBytes : {size_t{4} << 10, std::string::npos}) {
    if (const auto size = SizeOf(Content::ReadPath(path, mostBytes).value_or(""))) return size;
  }
  return {};
}

}  // namespace engine
