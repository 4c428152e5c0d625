#include "engine/drawing/picture_set.h"

#include "engine/drawing/tile.h"

void PictureSet::add(const std::string& name, Original original) { entries_[name] = {std::move(original), nullptr}; }

const PictureSet::Original* PictureSet::original(std::string_view picture) const {
  const auto found = entries_.find(picture);
  return found == entries_.end() ? nullptr : &found->second;
}

void PictureSet::make(const std::string& name, const Entry& entry) const {
  entry.shown = std::make_shared<Shown>();
  entry.shown->name = name;
  entry.shown->size = entry.size;
  entry.shown->border = entry.border;
  show(entry);
}

void PictureSet::show(const Entry& entry) const {
  if (pages_.density() == 0) {
    entry.shown->texture = pages_.nothing();
    return;
  }
  const std::string& name = entry.shown->name;
  Image image = entry.draw(pages_.density());
  if (image.pixels.empty()) image = drawTile(name, entry.size, pages_.density());
  entry.shown->place = pages_.add(std::move(image), name, pages_.density());
  entry.shown->texture = entry.shown->place->texture;
  entry.shown->part = entry.shown->place->part;
}

PicturePtr PictureSet::find(std::string_view picture) const {
  const auto found = entries_.find(picture);
  if (found == entries_.end()) return nullptr;
  const Entry& wanted = found->second;
  if (wanted.shown) return wanted.shown;
  make(found->first, wanted);
  if (!wanted.sheet) return wanted.shown;
  for (const auto& [name, entry] : entries_) {
    if (entry.sheet == wanted.sheet && !entry.shown) make(name, entry);
  }
  wanted.sheet->letGo();
  return wanted.shown;
}

std::vector<std::string> PictureSet::names(std::string_view prefix) const {
  std::vector<std::string> result;
  for (auto at = entries_.lower_bound(prefix); at != entries_.end() && at->first.starts_with(prefix); ++at) {
    result.push_back(at->first);
  }
  return result;
}

void PictureSet::redraw() {
  std::vector<SheetPtr> sheets;
  for (const auto& [name, entry] : entries_) {
    if (!entry.shown) continue;
    show(entry);
    if (entry.sheet) sheets.push_back(entry.sheet);
  }
  for (const SheetPtr& sheet : sheets) sheet->letGo();
}

bool PictureSet::isUsed() const {
  const auto isHeld = [](const auto& named) { return named.second.shown.use_count() > 1; };
  return std::any_of(entries_.begin(), entries_.end(), isHeld);
}

void PictureSet::drop() {
  for (const auto& [name, entry] : entries_) entry.shown = nullptr;
}

void PictureSet::blank() {
  for (const auto& [name, entry] : entries_) {
    if (!entry.shown) continue;
    entry.shown->place = nullptr;
    entry.shown->texture = pages_.nothing();
  }
}
