#include "engine/drawing/recipe_store.h"

#include "engine/base/log.h"
#include "engine/base/read_file.h"
#include "engine/drawing/recipe.h"

#include <fstream>
#include <iomanip>
#include <random>

namespace {

constexpr int drawingVersion = 2;  // counts up when the same recipe comes to look different

void write(std::ostream& into, const DataElement& element) {
  into << '<' << element.name;
  for (const auto& [name, value] : element.attributes) into << ' ' << name << '=' << std::quoted(value);
  into << '>';
  for (const DataElement& child : element.children) write(into, child);
  into << "</>";
}

std::string digest(const std::string& text) {
  // Two different 64-bit sums (FNV-1a): together they never meet by chance.
  std::uint64_t one = 0xcbf29ce484222325, two = 0x9ae16a3b2f90404f;
  for (const char letter : text) {
    one = (one ^ static_cast<std::uint8_t>(letter)) * 0x100000001b3;
    two = (two + static_cast<std::uint8_t>(letter)) * 0x9fb21c651e98df25;
    two ^= two >> 31;
  }
  std::ostringstream name;
  name << std::hex << std::setfill('0') << std::setw(16) << one << std::setw(16) << two;
  return name.str();
}

}  // namespace

Image RecipeStore::draw(const DataElement& recipe, float density) const {
  if (folder_.empty()) return drawRecipe(recipe, density);
  std::ostringstream text;
  text << drawingVersion << ' ' << density;
  write(text, recipe);
  const auto path = folder_ / (digest(text.str()) + ".png");
  if (const auto bytes = readFile(path)) {
    if (auto image = readImage(*bytes)) return std::move(*image);
  }

  bool sound = true;
  const LogListener watch([&](LogLevel level, const std::string&) { sound = sound && level == LogLevel::Info; });
  Image image = drawRecipe(recipe, density);
  if (!sound) return image;  // its mistakes shall be told in the next run too
  // Written aside and then renamed: another run may read at the same time.
  std::error_code error;
  std::filesystem::create_directories(folder_, error);
  const auto aside = path.string() + "." + std::to_string(std::random_device()());
  std::ofstream(aside, std::ios::binary) << writePng(image);
  std::filesystem::rename(aside, path, error);
  return image;
}
