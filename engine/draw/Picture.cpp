#include "engine/draw/Picture.h"

#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#include <webp/decode.h>

#include "engine/base/Content.h"

namespace engine {
namespace {

bool IsWebp(std::string_view file) {
  return file.size() >= 12 && file.starts_with("RIFF") && file.substr(8, 4) == "WEBP";
}

const uint8_t* Bytes(std::string_view file) {
  return reinterpret_cast<const uint8_t*>(file.data());
}

std::optional<PictureSize> WebpSize(std::string_view file) {
  PictureSize size;
  if (!IsWebp(file) || !WebPGetInfo(Bytes(file), file.size(), &size.width, &size.height)) return {};
  return size;
}

std::optional<Picture> DecodeWebp(std::string_view file) {
  auto size = WebpSize(file);
  if (!size) return {};
  Picture picture{size->width, size->height,
                  std::vector<Color32>(static_cast<size_t>(size->width) * size->height)};
  auto* pixels = reinterpret_cast<uint8_t*>(picture.pixels.data());
  size_t room = picture.pixels.size() * sizeof(Color32);
  bool worked = WebPDecodeRGBAInto(Bytes(file), file.size(), pixels, room, 4 * picture.width);
  return worked ? std::optional(std::move(picture)) : std::nullopt;
}

}  // namespace

std::optional<Picture> Picture::Decode(std::string_view file) {
  if (IsWebp(file)) return DecodeWebp(file);
  // The decoder fills up a JPEG that breaks off without a word; a whole one has an end mark.
  if (file.starts_with("\xff\xd8") && file.rfind("\xff\xd9") == file.npos) return {};
  int width, height, channels;
  stbi_uc* decoded =
      stbi_load_from_memory(Bytes(file), static_cast<int>(file.size()), &width, &height, &channels, 4);
  if (!decoded) return {};
  auto* pixels = reinterpret_cast<const Color32*>(decoded);
  Picture picture{width, height, {pixels, pixels + static_cast<size_t>(width) * height}};
  stbi_image_free(decoded);
  return picture;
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
    const std::string file = Content::ReadPath(path, mostBytes).value_or("");
    if (IsWebp(file)) return WebpSize(file);
    PictureSize size;
    int length = static_cast<int>(file.size()), channels;
    if (stbi_info_from_memory(Bytes(file), length, &size.width, &size.height, &channels)) return size;
  }
  return {};
}

}  // namespace engine
