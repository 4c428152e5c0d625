/*
 * Converts between `Image`, with its bytes in the order red, green, blue, alpha, and Cairo
 * surfaces, and builds reading, writing and scaling on that. `surfaceOf` and `imageOf` are the two
 * ways across; they reorder bytes and change no values, so images read from PNG carry colours
 * multiplied by alpha, as Cairo keeps them. `read` tells the file kinds apart for `readImage` and
 * `readPhoto`. `cropped` and `turned` copy pixels directly, without Cairo.
 */
#include "engine/drawing/image.h"

#include "engine/drawing/jpeg.h"
#include "engine/drawing/surface.h"

#include <cairo.h>

#include <bit>
#include <cstring>

namespace {

// The longest side a file may have, for `readImage` and for `readPhoto`.
constexpr int largestSide = 4096, largestPhoto = 16384;

using Surface = std::shared_ptr<cairo_surface_t>;

// Cairo keeps the same pixels as blue, green, red, alpha.
void swapRedAndBlue(const std::uint8_t* from, std::uint8_t* to, int pixels) {
  // The masks below count on the first byte of a pixel being the lowest of the number.
  static_assert(std::endian::native == std::endian::little);
  // Handles two pixels in one number: green and alpha stay, red moves up by 16 bits and blue down
  // by 16. The bytes 10 20 30 40 become 30 20 10 40. Doing it twice restores them, so the same
  // function serves both directions.
  const auto swapped = [](std::uint64_t two) {
    constexpr std::uint64_t first = 0x000000ff000000ff, others = 0xff00ff00ff00ff00;
    return (two & others) | (two & first) << 16 | (two >> 16 & first);
  };
  std::uint64_t two = 0;
  for (; pixels >= 2; pixels -= 2, from += 8, to += 8) {
    std::memcpy(&two, from, 8);
    two = swapped(two);
    std::memcpy(to, &two, 8);
  }
  if (pixels == 0) return;
  // An odd pixel is left over. Only the lower half of `two` is filled and written; what remains in
  // the upper half doesn't reach it.
  std::memcpy(&two, from, 4);
  two = swapped(two);
  std::memcpy(to, &two, 4);
}

// The size that a PNG's header claims, so that a small file can't ask for gigabytes.
bool hasSoundSize(std::string_view file, unsigned largest) {
  // A PNG starts with 8 bytes of signature, then the length and name of the header chunk, 4 bytes
  // each; width and height follow at 16 and 20, highest byte first.
  if (file.size() < 24 || !file.starts_with("\x89PNG\r\n\x1a\n")) return false;
  const auto number = [&](std::size_t at) {
    unsigned value = 0;
    for (std::size_t i = 0; i < 4; ++i) value = value << 8 | static_cast<std::uint8_t>(file[at + i]);
    return value;
  };
  // For a size of 0 the unsigned subtraction wraps round to the largest number, so one comparison
  // lets through just 1 to `largest`.
  return number(16) - 1 < largest && number(20) - 1 < largest;
}

}  // namespace

Surface surfaceOf(const Image& image) {
  Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, image.width, image.height), cairo_surface_destroy);
  std::uint8_t* to = cairo_image_surface_get_data(surface.get());
  const int stride = cairo_image_surface_get_stride(surface.get());
  // Cairo gives no data for a surface it failed to create; the copy is skipped then.
  for (int y = 0; to && y < image.height; ++y) swapRedAndBlue(image.at(0, y), to + y * stride, image.width);
  cairo_surface_mark_dirty(surface.get());
  return surface;
}

// Expects four bytes per pixel in Cairo's ARGB32 form; `read` repaints other formats before it
// calls this.
Image imageOf(cairo_surface_t* surface) {
  cairo_surface_flush(surface);
  Image image(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
  const std::uint8_t* from = cairo_image_surface_get_data(surface);
  const int stride = cairo_image_surface_get_stride(surface);
  for (int y = 0; from && y < image.height; ++y) swapRedAndBlue(from + y * stride, image.at(0, y), image.width);
  return image;
}

static std::optional<Image> read(std::string_view file, int largest, int wanted) {
  if (file.starts_with("\xff\xd8")) return readJpeg(file, largest, wanted);
  // Checked before Cairo decodes anything. `wanted` matters to JPEGs only; a PNG is loaded at full
  // size.
  if (!hasSoundSize(file, static_cast<unsigned>(largest))) return std::nullopt;
  // Cairo asks for the file piece by piece. `file` itself is the reading position and gets shorter
  // with each call; a file that ends too soon yields an error and so no image.
  const auto take = [](void* rest, unsigned char* into, unsigned length) {
    auto& left = *static_cast<std::string_view*>(rest);
    if (left.size() < length) return CAIRO_STATUS_READ_ERROR;
    std::memcpy(into, left.data(), length);
    left.remove_prefix(length);
    return CAIRO_STATUS_SUCCESS;
  };
  const Surface loaded(cairo_image_surface_create_from_png_stream(take, &file), cairo_surface_destroy);
  if (cairo_surface_status(loaded.get()) != CAIRO_STATUS_SUCCESS) return std::nullopt;
  if (cairo_image_surface_get_format(loaded.get()) == CAIRO_FORMAT_ARGB32) return imageOf(loaded.get());
  // Pictures without transparency come in another form; painting them over gives the common one.
  const int width = cairo_image_surface_get_width(loaded.get()), height = cairo_image_surface_get_height(loaded.get());
  const Surface common(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(common.get()), cairo_destroy);
  cairo_set_source_surface(pen.get(), loaded.get(), 0, 0);
  cairo_paint(pen.get());
  return imageOf(common.get());
}

std::optional<Image> readImage(std::string_view file) { return read(file, largestSide, largestSide); }

std::optional<Image> readPhoto(std::string_view file, int side) {
  auto image = read(file, largestPhoto, side);
  // `fitted` shrinks what is still larger than `side` after reading, and passes on the rest
  // unchanged.
  return image ? std::optional(fitted(std::move(*image), side)) : std::nullopt;
}

Image fitted(Image image, int side) {
  const int longer = std::max(image.width, image.height);
  if (longer <= side) return image;
  // Keeps the proportions: 4000 by 1000 at side 1000 becomes 1000 by 250. A very thin picture
  // would round down to 0, hence at least 1.
  const auto smaller = [&](int length) { return std::max(length * side / longer, 1); };
  return scaled(image, smaller(image.width), smaller(image.height));
}

std::string writePng(const Image& image) {
  std::string file;
  const auto write = [](void* into, const unsigned char* data, unsigned length) {
    static_cast<std::string*>(into)->append(reinterpret_cast<const char*>(data), length);
    return CAIRO_STATUS_SUCCESS;
  };
  // The temporary surface lives until this statement ends, so the bare pointer holds for the whole
  // call.
  cairo_surface_write_to_png_stream(surfaceOf(image).get(), write, &file);
  return file;
}

Image scaled(const Image& image, int width, int height) {
  if (image.width == width && image.height == height) return image;
  // Without an area there is nothing to draw, and the divisions below would have a zero.
  if (image.width <= 0 || image.height <= 0 || width <= 0 || height <= 0) return {};
  const Surface from = surfaceOf(image);
  const Surface to(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
  const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(to.get()), cairo_destroy);
  // Must come before the source is set, as Cairo fixes a source to the scale in force at that
  // moment. Filter and extend come after, since they belong to the pattern made by setting the
  // source.
  cairo_scale(pen.get(), double(width) / image.width, double(height) / image.height);
  cairo_set_source_surface(pen.get(), from.get(), 0, 0);
  cairo_pattern_set_filter(cairo_get_source(pen.get()), CAIRO_FILTER_GOOD);
  // Otherwise the filter would mix in transparent pixels from beyond the picture and leave a faint
  // rim.
  cairo_pattern_set_extend(cairo_get_source(pen.get()), CAIRO_EXTEND_PAD);
  cairo_paint(pen.get());
  return imageOf(to.get());
}

Image cropped(const Image& image, int x, int y, int width, int height) {
  Image part(width, height);
  // The wanted part may reach beyond the picture; only the overlap is copied. With x -2, width 10
  // and a picture 5 wide, columns 2 to 6 are filled from 0 to 4. If nothing overlaps, `left <
  // right` keeps the copied length from going negative.
  const int left = std::max(0, -x), right = std::min(width, image.width - x);
  for (int row = std::max(0, -y); row < std::min(height, image.height - y) && left < right; ++row) {
    std::memcpy(part.at(left, row), image.at(x + left, y + row), static_cast<std::size_t>(right - left) * 4);
  }
  return part;
}

// Turns anticlockwise with row 0 at the top: for one quarter, the top left pixel comes from the
// top right. Quarter turns swap width and height. Any value other than 1 or 2 takes the last
// branch, three quarters.
Image turned(const Image& image, int quarters) {
  const int right = image.width - 1, bottom = image.height - 1;
  Image result = quarters == 2 ? Image(image.width, image.height) : Image(image.height, image.width);
  for (int y = 0; y < result.height; ++y) {
    for (int x = 0; x < result.width; ++x) {
      const std::uint8_t* from = quarters == 1   ? image.at(right - y, x)
                                 : quarters == 2 ? image.at(right - x, bottom - y)
                                                 : image.at(y, bottom - x);
      std::memcpy(result.at(x, y), from, 4);
    }
  }
  return result;
}
