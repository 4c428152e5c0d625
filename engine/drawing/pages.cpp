/*
 * Packs small images into shared square textures and hands out pictures that know their part of
 * one. Each page pairs a texture with the shelves that tell which room is taken. `add` tries the
 * caller's page, then all pages in order, then a new one, while `pageFor` looks ahead for a page
 * that could hold a whole group. The pages stay in the list; only the room on them is given back.
 */
#include "engine/drawing/pages.h"

#include "engine/drawing/shelves.h"

#include <cstring>

struct Pages::Page {
  TexturePtr texture = std::make_shared<Texture>(side, side);
  Shelves shelves{side, side};
};

// The shared pointer remembers the type it was made with, so the destructor also runs when the
// last owner holds a plain Picture. Its own share in the page keeps the shelves alive until then.
struct Pages::Placed : Picture {
  PagePtr page;
  Shelves::Spot spot;
  ~Placed() { page->shelves.giveBack(spot); }
};

namespace {

// Repeats the outermost pixels all around, so that smooth scaling mixes in nothing foreign.
Image framed(const Image& image) {
  Image result(image.width + 2, image.height + 2);
  for (int y = 0; y < result.height; ++y) {
    // The first two rows of the result both come from row 0 of the image, and the last two from
    // its last row.
    const std::uint8_t* row = image.at(0, std::clamp(y - 1, 0, image.height - 1));
    const auto length = static_cast<std::size_t>(image.width) * 4;
    std::memcpy(result.at(0, y), row, 4);
    std::memcpy(result.at(1, y), row, length);
    std::memcpy(result.at(image.width + 1, y), row + length - 4, 4);
  }
  return result;
}

}  // namespace

Pages::Pages() { nothing_->blank(); }

// The reference points into `pages_` and holds only until the next page is added, so callers that
// keep the page copy it.
const Pages::PagePtr& Pages::addPage() {
  pages_.push_back(std::make_shared<Page>());
  Page& page = *pages_.back();
  const auto white = page.shelves.take(4, 4);
  Image image(white->width, white->height);
  std::fill(image.pixels.begin(), image.pixels.end(), std::uint8_t(255));
  page.texture->put(std::move(image), white->x, white->y);
  // Relies on the first spot of an empty page being its corner: 2 pixels in is the middle of the 4
  // x 4 block, where smooth sampling meets nothing but white.
  page.texture->setWhite({2.0f / side, 2.0f / side});
  return pages_.back();
}

const TexturePtr& Pages::first() { return (pages_.empty() ? addPage() : pages_.front())->texture; }

Pages::PagePtr Pages::pageFor(std::span<const Vec2> sizes) {
  constexpr float spare = 1.25f;  // what stays free between pictures
  float rows = 0;
  for (const Vec2 size : sizes) {
    const Vec2 pixels = size * density_;
    // Estimates the rows of a page that the area fills: ten pictures of 256 x 256 pixels need 10 *
    // 65536 * 1.25 / 2048 = 400. Larger ones don't count, as they get their own texture. With a
    // density of 0 the sum is 0 and there is no page.
    if (std::max(pixels.x, pixels.y) <= largestSide) rows += pixels.x * pixels.y * spare / side;
  }
  if (rows == 0 || rows > side) return nullptr;
  const auto fits = [&](const PagePtr& page) { return static_cast<float>(page->shelves.emptyRows()) >= rows; };
  first();  // there is one, but it is left to glyphs and to what stands alone
  const auto found = std::find_if(pages_.begin() + 1, pages_.end(), fits);
  return found == pages_.end() ? addPage() : *found;
}

PicturePtr Pages::add(Image image, std::string name, float density, PagePtr& home) {
  const Vec2 size{static_cast<float>(image.width) / density, static_cast<float>(image.height) / density};
  if (image.pixels.empty()) return std::make_shared<Picture>(Picture{std::move(name), nothing_, {}, size, {}});
  // With its frame the largest picture that goes on a page takes 512 x 512.
  if (std::max(image.width, image.height) > largestSide) {
    return std::make_shared<Picture>(
        Picture{std::move(name), std::make_shared<Texture>(std::move(image)), {0, 0, 1, 1}, size, {}});
  }
  const auto take = [&] { return home->shelves.take(image.width + 2, image.height + 2); };
  std::optional<Shelves::Spot> spot = home ? take() : std::nullopt;
  for (std::size_t i = 0; !spot; ++i) {
    home = i == pages_.size() ? addPage() : pages_[i];
    spot = take();
  }
  home->texture->put(framed(image), spot->x, spot->y);
  const auto share = [](int pixels) { return static_cast<float>(pixels) / side; };
  const auto placed = std::make_shared<Placed>();
  placed->name = std::move(name);
  placed->texture = home->texture;
  // Leaves out the frame: a spot at x = 100 gives a picture that starts at 101 / 2048.
  placed->part = {share(spot->x + 1), share(spot->y + 1), share(image.width), share(image.height)};
  placed->size = size;
  placed->page = home;
  placed->spot = *spot;
  return placed;
}
