#include "engine/draw/Picture.h"

#include <stb/stb_image.h>
#include <stb/stb_image_write.h>

namespace engine {

std::optional<Picture> Picture::Decode(std::string_view file) {
  // The decoder fills up a JPEG that breaks off without a word; a whole one has an end mark.
  if (file.starts_with("\xff\xd8") && file.rfind("\xff\xd9") == file.npos) return {};
  int width, height, channels;
  stbi_uc* decoded = stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(file.data()),
                                           static_cast<int>(file.size()), &width, &height, &channels, 4);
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
  PictureSize size;
  int channels;
  return stbi_info(path.c_str(), &size.width, &size.height, &channels) ? std::optional(size) : std::nullopt;
}

}  // namespace engine
