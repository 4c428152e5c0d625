/*
 * Draws the pictures of an atlas at a fixed density and lays them out on as few sheets as the
 * shelves allow, each with a JSON file that tells where its pictures lie. drawAll settles the
 * final pixel sizes and sorts, sheetWidth picks one width for all sheets, and writeSheets fills
 * sheet after sheet with what the last one had no room for. That this comes to an end rests on
 * drawAll, which lets through no picture larger than an empty sheet.
 */
#include "engine/packer/sheets.h"

#include "engine/base/log.h"
#include "engine/drawing/shelves.h"

#include <nlohmann/json.hpp>

namespace {

constexpr float density = 2;  // pixels for one of the design: enough for the screens of today's phones
constexpr int longestSide = 4096;
// Kept free beside and above each picture, so that no two touch.
constexpr int gap = 1;

// The image is in pixels of the sheet, while the border stays as the original has it, not
// multiplied by the density.
struct Drawn {
  std::string name;
  Image image;
  Picture::Border border;
};

std::vector<Drawn> drawAll(const PictureSet& atlas) {
  std::vector<Drawn> pictures;
  for (const std::string& name : atlas.names("")) {
    const PictureSet::Original& original = *atlas.original(name);
    const int width = static_cast<int>(std::lround(original.size.x * density));
    const int height = static_cast<int>(std::lround(original.size.y * density));
    // The gap counts, as the shelves are asked for it too: 4095 pixels is the most. A larger
    // picture would wait forever in writeSheets.
    if (std::max(width, height) + gap > longestSide) {
      logWarning("the picture \"", name, "\" is too large for a sheet");
      continue;
    }
    Image image = original.draw(density);
    if (image.pixels.empty()) continue;  // has been reported; players see a tile with its name
    // A drawing may come out in another size than asked for. The frame has to match the design's
    // size times the density.
    if (image.width != width || image.height != height) image = scaled(image, width, height);
    pictures.push_back({name, std::move(image), original.border});
  }
  // Tall ones first, so that little is wasted above the pictures of a shelf. Stable, so that equal
  // heights keep the order of the names and the sheets come out the same each time.
  std::stable_sort(pictures.begin(), pictures.end(),
                   [](const Drawn& one, const Drawn& two) { return one.image.height > two.image.height; });
  return pictures;
}

// Wide enough for the widest picture, and about square.
int sheetWidth(const std::vector<Drawn>& pictures) {
  double area = 0;
  int widest = 0;
  for (const Drawn& one : pictures) {
    area += double(one.image.width + gap) * (one.image.height + gap);
    widest = std::max(widest, one.image.width + gap);
  }
  // A tenth is added for what shelves waste: 100 pictures of 99 x 99 take 1,000,000 pixels with
  // their gaps, which gives a width of 1048. The inner max keeps the upper limit from falling
  // below the lower one, which std::clamp demands.
  return std::clamp(static_cast<int>(std::sqrt(area * 1.1)), widest, std::max(widest, longestSide));
}

void paste(const Image& image, Image& sheet, const Shelves::Spot& spot) {
  for (int y = 0; y < image.height; ++y) std::copy_n(image.at(0, y), image.width * 4, sheet.at(spot.x, spot.y + y));
}

}  // namespace

void writeSheets(const PictureSet& atlas, PackedFiles& files) {
  std::vector<Drawn> waiting = drawAll(atlas);
  const int width = sheetWidth(waiting);
  // The first in line always fits an empty sheet, so each round shortens the list. An atlas
  // without pictures writes no file at all.
  for (int number = 0; !waiting.empty(); ++number) {
    Shelves shelves(width, longestSide);
    Image sheet(width, longestSide);
    int height = 0;
    nlohmann::json frames;
    std::vector<Drawn> left;
    for (Drawn& one : waiting) {
      const auto spot = shelves.take(one.image.width + gap, one.image.height + gap);
      if (!spot) {
        // Smaller ones that follow may still find room here. Those left keep their order, tallest
        // first.
        left.push_back(std::move(one));
        continue;
      }
      paste(one.image, sheet, *spot);
      height = std::max(height, spot->y + one.image.height);
      const auto& [l, b, r, t] = one.border;
      frames[one.name] = {{"frame", {{"x", spot->x}, {"y", spot->y}, {"w", one.image.width}, {"h", one.image.height}}},
                          {"border", {l, b, r, t}}};
    }
    // The first sheet of "kit" is kit.png, the next kit.1.png.
    const std::string path = atlas.name() + (number > 0 ? "." + std::to_string(number) : "");
    files[path + ".png"] = writePng(cropped(sheet, 0, 0, width, height));
    files[path + ".json"] = nlohmann::json{{"frames", frames}, {"meta", {{"scale", density}}}}.dump(1);
    waiting = std::move(left);
  }
}
