/*
 * Works on the bytes of a Cairo surface that holds one coverage value per pixel. Each operation
 * leaves its source alone and returns a new `Coverage`, built through `changed`, which also takes
 * care of flushing before the read and marking after the write. `blurred` then smooths its copy in
 * place, and `outside` builds on `blurred`. Copies of a `Coverage` share the same pixels, because
 * the surface is held by a shared pointer.
 */
#include "engine/drawing/coverage.h"

#include <cairo.h>

namespace {

// The mean over 2 * reach + 1 values around each place; nothing is covered beyond the ends.
void blurLine(std::uint8_t* line, std::ptrdiff_t step, int length, int reach, std::vector<std::uint8_t>& before) {
  // The line is overwritten as it goes, so the sums are taken from a copy. One running sum gains
  // the value entering on the right and loses the one leaving on the left, whatever the reach.
  before.resize(static_cast<std::size_t>(length));
  for (int i = 0; i < length; ++i) before[static_cast<std::size_t>(i)] = line[i * step];
  const int width = 2 * reach + 1;
  int sum = 0;
  for (int i = 0; i < std::min(reach, length); ++i) sum += before[static_cast<std::size_t>(i)];
  for (int i = 0; i < length; ++i) {
    if (i + reach < length) sum += before[static_cast<std::size_t>(i + reach)];
    if (i - reach > 0) sum -= before[static_cast<std::size_t>(i - reach - 1)];
    line[i * step] = static_cast<std::uint8_t>((sum + width / 2) / width);
  }
}

}  // namespace

Coverage::Coverage(int width, int height)
    : width_(width), height_(height),
      surface_(cairo_image_surface_create(CAIRO_FORMAT_A8, width, height), cairo_surface_destroy) {}

std::uint8_t* Coverage::row(int y) const {
  // Rows are a stride apart, which can be more than the width.
  return cairo_image_surface_get_data(surface_.get()) + y * cairo_image_surface_get_stride(surface_.get());
}

template <class Change>
Coverage Coverage::changed(Change change) const {
  // Cairo may still hold back drawing; without the flush the bytes read below could be out of
  // date.
  cairo_surface_flush(surface_.get());
  Coverage result(width_, height_);
  for (int y = 0; y < height_; ++y) {
    // The result is cut down to a byte without a check, so `change` must stay within 0 to 255.
    for (int x = 0; x < width_; ++x) result.row(y)[x] = static_cast<std::uint8_t>(change(x, y));
  }
  cairo_surface_mark_dirty(result.surface_.get());
  return result;
}

Coverage Coverage::blurred(int reach) const {
  Coverage result = changed([&](int x, int y) { return row(y)[x]; });
  const std::ptrdiff_t stride = cairo_image_surface_get_stride(result.surface_.get());
  std::vector<std::uint8_t> room;
  // Three boxes in a row come close to the bell curve, and end exactly at the reach.
  for (int pass = 0; pass < 3; ++pass) {
    // The three parts add up to the reach: 10 gives 3, 3 and 4, while 1 gives 0, 0 and 1, and a
    // part of 0 is skipped.
    const int part = (reach + pass) / 3;
    for (int y = 0; part > 0 && y < height_; ++y) blurLine(result.row(y), 1, width_, part, room);
    for (int x = 0; part > 0 && x < width_; ++x) blurLine(result.row(0) + x, stride, height_, part, room);
  }
  cairo_surface_mark_dirty(result.surface_.get());
  return result;
}

Coverage Coverage::outside(int reach, int dx, int dy) const {
  const Coverage soft = blurred(reach);
  return soft.changed([&](int x, int y) {
    const int fromX = x - dx, fromY = y - dy;
    const bool within = fromX >= 0 && fromX < width_ && fromY >= 0 && fromY < height_;
    // Places that the offset takes from beyond the picture count as uncovered. With `dx` 3, the
    // pixel at x 2 would read from -1 and gets 255.
    return 255 - (within ? soft.row(fromY)[fromX] : 0);
  });
}

Coverage Coverage::strengthened(float factor) const {
  return changed([&](int x, int y) { return std::clamp(row(y)[x] * factor, 0.0f, 255.0f); });
}
