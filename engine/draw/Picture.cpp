#include "engine/draw/Picture.h"

#include <png.h>
#include <turbojpeg.h>
#include <webp/decode.h>

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/base/Content.h"

namespace engine {
namespace {

// These limits are checked by the file's header, before decoding: a few bytes can claim gigabytes.
constexpr int longestSide = 4096;        // pixels; phones show no more
constexpr size_t longestPixel = 8;       // bytes, in any file format
constexpr size_t mostNotes = 256 << 10;  // bytes in a file besides the pixels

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
      if (file.size() < 24 || file.substr(12, 4) != "IHDR") return false;
      width = static_cast<int>(png_get_uint_32(Bytes(file) + 16));
      height = static_cast<int>(png_get_uint_32(Bytes(file) + 20));
      return true;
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

void TakeBytes(png_struct* png, png_byte* to, size_t count) {
  auto& left = *static_cast<std::string_view*>(png_get_io_ptr(png));
  if (left.size() < count) png_error(png, "it is cut off");
  std::copy_n(left.begin(), count, to);
  left.remove_prefix(count);
}

// Decodes row by row, so that a file with more data than its header says needs no more memory. An error jumps
// back to setjmp, so nothing between there and here may need a destructor.
bool DecodePng(std::string_view file, Picture& picture) {
  auto fail = [](png_struct* png, const char*) { png_longjmp(png, 1); };
  auto ignore = [](png_struct*, const char*) {};
  png_struct* png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, fail, ignore);
  png_info* info = png_create_info_struct(png);
  const bool isWhole = info && setjmp(png_jmpbuf(png)) == 0;
  if (isWhole) {
    png_set_read_fn(png, &file, TakeBytes);
    png_set_keep_unknown_chunks(png, PNG_HANDLE_CHUNK_NEVER, nullptr, -1);  // texts can be large, too
    png_read_info(png, info);
    const bool fits = std::cmp_equal(png_get_image_width(png, info), picture.width) &&
                      std::cmp_equal(png_get_image_height(png, info), picture.height);
    if (!fits) png_error(png, "a second header has another size");
    png_set_expand(png);
    png_set_scale_16(png);
    png_set_gray_to_rgb(png);
    png_set_add_alpha(png, 255, PNG_FILLER_AFTER);
    for (int passes = png_set_interlace_handling(png); passes > 0; --passes) {
      for (int y = 0; y < picture.height; ++y)
        png_read_row(png, &picture.pixels[static_cast<size_t>(y) * picture.width].r, nullptr);
    }
  }
  png_destroy_read_struct(&png, &info, nullptr);
  return isWhole;
}

// Whether the whole picture could be read. The picture already has room for its pixels.
bool DecodeInto(std::string_view file, Picture& picture) {
  auto* pixels = reinterpret_cast<uint8_t*>(picture.pixels.data());
  const size_t room = picture.pixels.size() * sizeof(Color32);
  if (KindOf(file) == Kind::Webp)
    return WebPDecodeRGBAInto(Bytes(file), file.size(), pixels, room, 4 * picture.width);
  if (KindOf(file) == Kind::Jpeg) {
    const JpegDecoder decoder(tjInitDecompress());
    return tjDecompress2(decoder.get(), Bytes(file), file.size(), pixels, picture.width, 0, picture.height,
                         TJPF_RGBA, TJFLAG_STOPONWARNING | TJFLAG_LIMITSCANS) == 0;
  }
  return DecodePng(file, picture);
}

}  // namespace

std::optional<Picture> Picture::Decode(std::string_view file) {
  const auto size = SizeOf(file);
  if (!size) return {};
  const size_t pixels = static_cast<size_t>(size->width) * size->height;
  if (file.size() > longestPixel * pixels + mostNotes) return {};  // most of it is no part of the picture
  Picture picture{size->width, size->height, Pixels(pixels)};
  return DecodeInto(file, picture) ? std::optional(std::move(picture)) : std::nullopt;
}

std::string Picture::ToPng() const {
  png_image image{.version = PNG_IMAGE_VERSION,
                  .width = static_cast<png_uint_32>(width),
                  .height = static_cast<png_uint_32>(height),
                  .format = PNG_FORMAT_RGBA,
                  .flags = PNG_IMAGE_FLAG_FAST};
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string file(size, 0);
  if (!png_image_write_to_memory(&image, file.data(), &size, 0, pixels.data(), 0, nullptr)) size = 0;
  file.resize(size);
  return file;
}

std::optional<PictureSize> PictureSize::OfFile(const std::string& path) {
  // A JPEG may have long notes before its size.
  for (size_t mostBytes : {size_t{4} << 10, std::string::npos}) {
    if (const auto size = SizeOf(Content::ReadPath(path, mostBytes).value_or(""))) return size;
  }
  return {};
}

}  // namespace engine
