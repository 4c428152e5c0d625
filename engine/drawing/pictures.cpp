/*
 * Leads names to pictures through the atlas, the bundles in reach and at last a set of tiles. The
 * atlases of a bundle are read when a lookup first needs them and stay until unload. All sets draw
 * onto the same Pages, whose density setScale and putOffDrawing control. The revision counts
 * changes to pictures that others may already hold.
 */
#include "engine/drawing/pictures.h"

#include "engine/drawing/atlas_files.h"
#include "engine/drawing/sheets_ahead.h"
#include "engine/drawing/tile.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"

#include <ranges>

struct Pictures::Inside {
  // Stands before the sets, which refer to it: members are made in this order and destroyed in the
  // reverse one.
  Pages pages;
  std::map<std::string, PictureSets, std::less<>> bundles;  // those that were asked for
  PictureSet tiles{"", pages};
  std::filesystem::path cache;
  std::uint32_t revision = 0;
  std::vector<std::weak_ptr<SheetsAhead>> ahead;

  // An empty result is kept as well, so a bundle is read once until it is unloaded.
  const PictureSets& setsOf(const std::string& bundle) {
    const auto known = bundles.find(bundle);
    if (known != bundles.end()) return known->second;
    return bundles[bundle] = readAtlases(bundle, pages, cache);
  }
  template <class Act> void forAll(Act act) {
    act(tiles);
    for (const auto& [bundle, sets] : bundles) {
      for (const auto& [name, set] : sets) act(*set);
    }
  }
};

Pictures::Pictures() : inside_(std::make_unique<Inside>()) {
  engine().content().unloaded.add([this](const std::string& bundle) { unload(bundle); });
}
Pictures::~Pictures() = default;

PicturePtr Pictures::find(std::string_view picture, std::string_view bundle, const AtlasPtr& atlas) {
  if (picture.empty()) return nullptr;
  if (PicturePtr found = atlas ? atlas->find(picture) : nullptr) return found;
  for (const std::string& place : engine().content().reach(bundle)) {
    for (const auto& [name, set] : inside_->setsOf(place)) {
      if (PicturePtr found = set->find(picture)) return found;
    }
  }
  // Tiles are kept by name alone, so one serves all bundles. They come last, so a real picture
  // that appears later wins in new lookups.
  PictureSet& tiles = inside_->tiles;
  if (PicturePtr known = tiles.find(picture)) return known;
  const std::string name(picture);
  tiles.add(name, {tileSize, {}, [name](float density) { return drawTile(name, tileSize, density); }, nullptr});
  return tiles.find(picture);
}

// Compares the object, not the name: a drawn picture may be called the same as a tile.
bool Pictures::isTile(const Picture& picture) const { return inside_->tiles.find(picture.name).get() == &picture; }

std::vector<std::string> Pictures::names(std::string_view prefix, std::string_view bundle, const AtlasPtr& atlas) {
  std::vector<std::string> found;
  if (atlas) found = atlas->names(prefix);
  for (const std::string& place : engine().content().reach(bundle)) {
    for (const auto& [name, set] : inside_->setsOf(place)) {
      if (found.empty()) found = set->names(prefix);
    }
  }
  return found;
}

AtlasPtr Pictures::atlas(std::string_view name, std::string_view bundle) {
  for (const std::string& place : engine().content().reach(bundle)) {
    const PictureSets& sets = inside_->setsOf(place);
    if (const auto found = sets.find(name); found != sets.end()) return found->second;
  }
  return nullptr;
}

std::vector<AtlasPtr> Pictures::atlases(std::string_view bundle) {
  const auto sets = inside_->setsOf(std::string(bundle)) | std::views::values;
  return {sets.begin(), sets.end()};
}

std::shared_ptr<void> Pictures::drawAhead(const std::vector<AtlasPtr>& atlases) {
  const auto drawing = std::make_shared<SheetsAhead>(atlases);
  // Only weak references are kept here: the caller's pointer decides how long the drawing lives,
  // and ended ones are swept out.
  std::erase_if(inside_->ahead, [](const auto& old) { return old.expired(); });
  inside_->ahead.push_back(drawing);
  return drawing;
}

bool Pictures::isDrawingAhead() const {
  return std::ranges::any_of(inside_->ahead, [](const auto& one) {
    const auto drawing = one.lock();
    return drawing && !drawing->isReady();
  });
}

PicturePtr Pictures::whole(Image image) {
  const Vec2 size{static_cast<float>(image.width), static_cast<float>(image.height)};
  return std::make_shared<Picture>(Picture{"", std::make_shared<Texture>(std::move(image)), {0, 0, 1, 1}, size, {}});
}

PicturePtr Pictures::addToPage(Image image, std::string name, float density) {
  return inside_->pages.add(std::move(image), std::move(name), density);
}

TexturePtr Pictures::plain() { return inside_->pages.first(); }

void Pictures::unload(std::string_view bundle) {
  const auto found = inside_->bundles.find(bundle);
  if (found == inside_->bundles.end()) return;
  // Blanked before the sets are let go, because widgets may hold the pictures for longer.
  for (const auto& [name, set] : found->second) set->blank();
  inside_->bundles.erase(found);
  ++inside_->revision;
}

void Pictures::dropUnused() {
  if (!inside_->tiles.isUsed()) inside_->tiles.drop();
  for (const auto& [bundle, sets] : inside_->bundles) {
    for (const auto& [name, set] : sets) {
      // A count of 1 is the map's own reference. A set that somebody holds as an atlas is spared
      // even when none of its pictures is in use.
      if (set.use_count() == 1 && !set->isUsed()) set->drop();
    }
  }
}

// The density is rounded up to halves: 1.2 gives 2.39, then 3, then 1.5, while 1.004 still gives
// 1. The pages must have it before the sets redraw, as these ask them for it.
void Pictures::setScale(float scale) {
  // In steps, so that a window that is being resized does not draw them all in every frame.
  const float density = std::clamp(std::ceil(scale * 2 - 0.01f) / 2, 0.5f, 4.0f);
  if (density == inside_->pages.density()) return;
  inside_->pages.setDensity(density);
  inside_->forAll([](PictureSet& set) { set.redraw(); });
  ++inside_->revision;
}

// setScale never arrives at 0, so its next call redraws all that was asked for until then.
void Pictures::putOffDrawing() { inside_->pages.setDensity(0); }

std::uint32_t Pictures::revision() const { return inside_->revision; }

void Pictures::setCache(std::filesystem::path folder) { inside_->cache = std::move(folder); }
const std::filesystem::path& Pictures::cache() const { return inside_->cache; }
