/*
 * Draws pictures on demand and keeps one shared object for each name, so that later changes reach
 * those who hold it. A first request goes through find, make and show; redraw calls show again to
 * change the same object in place. Sheets can be prepared through ahead, and find collects the
 * result with takeAhead. Ahead::draw touches none of the set's maps, which have no lock.
 */
#include "engine/drawing/picture_set.h"

#include "engine/drawing/tile.h"

// The new entry starts undrawn. Whoever holds the replaced picture keeps it, but redraw and blank
// no longer reach it.
void PictureSet::add(const std::string& name, Original original) { entries_[name] = {std::move(original), nullptr}; }

const PictureSet::Original* PictureSet::original(std::string_view picture) const {
  const auto found = entries_.find(picture);
  return found == entries_.end() ? nullptr : &found->second;
}

void PictureSet::make(const std::string& name, const Entry& entry, Image image) const {
  entry.shown = std::make_shared<Shown>();
  entry.shown->name = name;
  entry.shown->size = entry.size;
  entry.shown->border = entry.border;
  show(entry, std::move(image));
}

void PictureSet::show(const Entry& entry, Image image) const {
  // Without a density there are no pixels yet. Size and border are known, and a later redraw fills
  // the same object.
  if (pages_.density() == 0) {
    entry.shown->texture = pages_.nothing();
    return;
  }
  const std::string& name = entry.shown->name;
  if (image.pixels.empty()) image = drawTile(name, entry.size, pages_.density());
  entry.shown->place = pages_.add(std::move(image), name, pages_.density(), homeOf(entry.family));
  entry.shown->texture = entry.shown->place->texture;
  entry.shown->part = entry.shown->place->part;
}

// The first picture of a family to be drawn looks for a page with the sizes of all members, even
// those not drawn yet. Pictures without a family share the home under null.
Pages::PagePtr& PictureSet::homeOf(const void* family) const {
  const auto [home, isNew] = homes_.try_emplace(family);
  if (isNew && family) {
    std::vector<Vec2> sizes;
    for (const auto& [name, entry] : entries_) {
      if (entry.family == family) sizes.push_back(entry.size);
    }
    home->second = pages_.pageFor(sizes);
  }
  return home->second;
}

PicturePtr PictureSet::find(std::string_view picture) const {
  const auto found = entries_.find(picture);
  if (found == entries_.end()) return nullptr;
  const Entry& wanted = found->second;
  if (wanted.shown) return wanted.shown;
  if (!wanted.sheet) {
    make(found->first, wanted, draw(wanted));
    return wanted.shown;
  }
  std::map<std::string, Image> drawn = takeAhead(wanted.sheet);
  for (const auto& [name, entry] : entries_) {
    // A picture of the sheet that was made before keeps its object, since somebody may hold it.
    if (entry.sheet != wanted.sheet || entry.shown) continue;
    const auto image = drawn.find(name);
    make(name, entry, image == drawn.end() ? draw(entry) : std::move(image->second));
  }
  wanted.sheet->letGo();
  return wanted.shown;
}

void PictureSet::Ahead::draw() {
  // A late caller waits until the first has finished, so the images are complete when draw
  // returns.
  std::call_once(once_, [this] {
    for (const auto& [name, drawOne] : pictures_) images_[name] = drawOne(density_);
    sheet_->letGo();
  });
}

std::vector<std::shared_ptr<PictureSet::Ahead>> PictureSet::ahead() const {
  std::map<SheetPtr, std::shared_ptr<Ahead>> more;
  for (const auto& [name, entry] : entries_) {
    if (!entry.sheet || entry.shown || ahead_.contains(entry.sheet) || pages_.density() == 0) continue;
    auto& sheet = more[entry.sheet];
    if (!sheet) {
      entry.sheet->fetch();
      sheet = std::make_shared<Ahead>();
      sheet->sheet_ = entry.sheet;
      sheet->density_ = pages_.density();
    }
    sheet->pictures_.emplace_back(name, entry.draw);
  }
  ahead_.merge(more);
  std::vector<std::shared_ptr<Ahead>> all;
  for (const auto& [sheet, ahead] : ahead_) all.push_back(ahead);
  return all;
}

std::map<std::string, Image> PictureSet::takeAhead(const SheetPtr& sheet) const {
  const auto found = ahead_.extract(sheet);
  if (!found) return {};
  Ahead& ahead = *found.mapped();
  ahead.draw();
  // The window may have changed its size since.
  return ahead.density_ == pages_.density() ? std::move(ahead.images_) : std::map<std::string, Image>();
}

std::vector<std::string> PictureSet::names(std::string_view prefix) const {
  std::vector<std::string> result;
  for (auto at = entries_.lower_bound(prefix); at != entries_.end() && at->first.starts_with(prefix); ++at) {
    result.push_back(at->first);
  }
  return result;
}

void PictureSet::redraw() {
  homes_.clear();
  std::vector<SheetPtr> sheets;
  for (const auto& [name, entry] : entries_) {
    if (!entry.shown) continue;
    show(entry, draw(entry));
    if (entry.sheet) sheets.push_back(entry.sheet);
  }
  for (const SheetPtr& sheet : sheets) sheet->letGo();
}

bool PictureSet::isUsed() const {
  // The set itself holds one reference; a second one belongs to somebody outside.
  const auto isHeld = [](const auto& named) { return named.second.shown.use_count() > 1; };
  return std::any_of(entries_.begin(), entries_.end(), isHeld);
}

// Meant for when isUsed is false: a picture still held would lose its tie to the set, and the next
// find would make a second one.
void PictureSet::drop() {
  ahead_.clear();
  homes_.clear();
  for (const auto& [name, entry] : entries_) entry.shown = nullptr;
}

void PictureSet::blank() {
  for (const auto& [name, entry] : entries_) {
    if (!entry.shown) continue;
    entry.shown->place = nullptr;
    entry.shown->texture = pages_.nothing();
  }
}
