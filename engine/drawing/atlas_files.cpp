/*
 * Collects a bundle's pictures into sets by atlas name. Recipe files come first: each picture is
 * completed with the recipes that it is like, and its frames are added with a function that draws
 * them at a given density. Painted sheets follow, each a JSON file with a PNG of the same name
 * beside it. A recipe file and a sheet of one name share a set.
 */
#include "engine/drawing/atlas_files.h"

#include "engine/drawing/painted_atlas.h"
#include "engine/drawing/recipe.h"
#include "engine/drawing/recipe_store.h"
#include "engine/drawing/recipe_values.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"

#include <ranges>

namespace {

constexpr int mostRecipes = 200;  // in one picture

const DataElement* namedRecipe(const DataElement& file, std::string_view name) {
  for (const DataElement& element : file.children) {
    if (element.name == "recipe" && element.text("name") == name) return &element;
  }
  return nullptr;
}

// Applies the same values to the attributes of the shapes at every depth.
void fillIn(std::vector<DataElement>& shapes, const DataElement& values) {
  for (DataElement& shape : shapes) {
    for (auto& [name, value] : shape.attributes) value = withAttributes(std::move(value), values);
    fillIn(shape.children, values);
  }
}

void completeShapes(std::vector<DataElement>& shapes, const DataElement& file, const std::string& bundle, int& left);

// The picture with the recipes that it names: of its own file ("tile") or of another ("kit.tile"). They may name
// further ones in turn, up to a limit that also ends circles.
DataElement complete(const DataElement& picture, const DataElement& file, const std::string& bundle, int& recipesLeft) {
  DataElement whole = picture;
  completeShapes(whole.children, file, bundle, recipesLeft);
  const auto likes = splitWords(picture.text("like"));
  for (const std::string& like : likes | std::views::reverse) {
    // The count is shared by the whole picture: 200 recipes pass, the next one is reported, and
    // what has been put together so far is returned.
    if (--recipesLeft < 0) return picture.report("a picture is made of too many recipes"), whole;
    const auto dot = like.find('.');
    const auto other = dot == like.npos ? nullptr : engine().content().data(like.substr(0, dot), "pictures", bundle);
    const DataElement* home = dot == like.npos ? &file : other.get();
    // Without a dot, npos + 1 is 0 and all of "tile" is the name; "kit.tile" leaves "tile".
    const DataElement* recipe = home ? namedRecipe(*home, std::string_view(like).substr(dot + 1)) : nullptr;
    // Names without a dot inside the recipe are looked up in its home file, not in the caller's.
    if (recipe) whole = mergedRecipe(whole, complete(*recipe, *home, bundle, recipesLeft));
    else picture.report("there is no recipe \"" + like + "\"");
  }
  return whole;
}

// A group may be like a recipe too. Where it stands is its own affair; its other attributes are for the recipe.
void completeShapes(std::vector<DataElement>& shapes, const DataElement& file, const std::string& bundle, int& left) {
  static const auto places = splitWords("at size inset angle scale turn alpha paired thick side");
  const auto isPlace = [](const DataAttribute& one) { return std::ranges::find(places, one.name) != places.end(); };
  for (DataElement& shape : shapes) {
    if (shape.name != "group" || !shape.attribute("like")) {
      completeShapes(shape.children, file, bundle, left);
      continue;
    }
    // Splits the group in two: the copy loses its place and goes through the recipe, the shape
    // keeps nothing but its place. With at "10 0" and colour "red", the group stays at 10 0 and
    // red becomes a value for the recipe.
    DataElement called = shape;
    std::erase_if(called.attributes, isPlace);
    called = complete(called, file, bundle, left);
    fillIn(called.children, called);
    std::erase_if(shape.attributes, std::not_fn(isPlace));
    // The copy lost its own size above, so one found here is the recipe's. It serves only where
    // the group gives neither size nor inset.
    const std::string* size = called.attribute("size");
    if (size && !shape.attribute("size") && !shape.attribute("inset")) shape.attributes.push_back({"size", *size});
    shape.children = std::move(called.children);
  }
}

Picture::Border borderOf(const DataElement& picture) {
  const auto widths = Layer(picture).numbers("border");
  if (widths.size() == 1) return {widths[0], widths[0], widths[0], widths[0]};
  if (widths.size() == 4) return {widths[0], widths[1], widths[2], widths[3]};
  if (!widths.empty()) picture.report("a border has one width, or four: left, bottom, right, top");
  return {};
}

// "coin_000", "coin_001" …
std::string numbered(const std::string& name, int frame) {
  const std::string digits = std::to_string(frame);
  // 7 gives "_007" and 1234 gives "_1234". The test comes first, as 3 - 4 would wrap around in an
  // unsigned size.
  return name + "_" + std::string(digits.size() < 3 ? 3 - digits.size() : 0, '0') + digits;
}

void addRecipes(PictureSet& to, const DataElement& file, const std::string& bundle, const RecipeStore& store) {
  constexpr double mostFrames = 1000;
  for (const DataElement& element : file.children) {
    if (element.name == "recipe") continue;
    const std::string name = element.text("name");
    if (element.name != "picture" || name.empty()) {
      element.report(element.name == "picture" ? "a picture needs a name" : "\"" + element.name + "\" is no picture");
      continue;
    }
    int recipesLeft = mostRecipes;
    const auto picture = std::make_shared<const DataElement>(complete(element, file, bundle, recipesLeft));
    const Vec2 size = Layer(*picture).vector("size", {64, 64});
    // Clamped before the cast, since a double beyond int has no defined conversion. 0 frames make
    // one picture under its plain name.
    const int frames = static_cast<int>(std::clamp(picture->number("frames"), 0.0, mostFrames));
    // Shifts only the numbers in the names: with 10 the frames begin at "_010", but their shares
    // still begin at 0.
    const int first = static_cast<int>(std::clamp(picture->number("first"), 0.0, mostFrames));
    for (int i = 0; i < std::max(frames, 1); ++i) {
      // A loop starts over where it would reach the end; what runs once gets there.
      const int end = std::max(picture->flag("once") ? frames - 1 : frames, 1);
      // Four frames of a loop get the shares 0, 0.25, 0.5 and 0.75; with "once" they get 0, 1/3,
      // 2/3 and 1. An end of at least 1 avoids a division by 0.
      const auto draw = [picture, share = float(i) / float(end), store](float density) {
        return store.draw(recipeAt(*picture, share), density);
      };
      to.add(frames > 0 ? numbered(name, first + i) : name, {size, borderOf(*picture), draw, nullptr, frames > 0 ? picture.get() : nullptr});
    }
  }
}

}  // namespace

PictureSets readAtlases(const std::string& bundle, Pages& pages, const std::filesystem::path& cache) {
  PictureSets sets;
  const auto set = [&](const std::string& name) -> PictureSet& {
    auto& found = sets[name];
    if (!found) found = std::make_shared<PictureSet>(name, pages);
    return *found;
  };
  Content& content = engine().content();
  const RecipeStore store(cache);
  for (const std::string& stem : content.stems("pictures", bundle)) {
    if (const auto file = content.data(stem, "pictures", bundle)) addRecipes(set(stem), *file, bundle, store);
  }
  const auto files = content.files(bundle);
  for (const std::string& path : files) {
    const std::string stem = path.substr(0, path.rfind('.')), sheet = stem + ".png";
    // "ui.v2/coins.hd.json" belongs to the atlas "ui.v2/coins": the search for a dot begins after
    // the last slash, or at 0 where there is none.
    const std::string atlas = stem.substr(0, stem.find('.', stem.rfind('/') + 1));
    // The binary search needs the file list sorted.
    const bool isAtlas = path.ends_with(".json") && std::binary_search(files.begin(), files.end(), sheet);
    const auto json = isAtlas ? content.read(path, bundle) : std::nullopt;
    if (!json) continue;
    // Holds copies of both names, so that it can still read the sheet after the loop has moved on.
    const auto readSheet = [bundle, sheet] { return engine().content().read(sheet, bundle); };
    addPainted(set(atlas), *json, bundle + "/" + path, readSheet);
  }
  return sets;
}
