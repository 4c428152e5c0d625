#include "engine/drawing/picture_set.h"

#include "engine/drawing/tile.h"

void PictureSet::add(const std::string& name, Vec2 size, Picture::Border border, Draw draw) {
  entries_[name] = {{size, border, std::move(draw)}, nullptr};
}

const PictureSet::Original* PictureSet::original(std::string_view picture) const {
  const auto found = entries_.find(picture);
  return found == entries_.end() ? nullptr : &found->second;
}

void PictureSet::show(const std::string& name, const Entry& entry) const {
  Image image = entry.draw(pages_.density());
  if (image.pixels.empty()) image = drawTile(name, entry.size, pages_.density());
  const PicturePtr place = pages_.add(std::move(image), name, pages_.density());
  entry.shown->texture = place->texture;
  entry.shown->part = place->part;
  entry.shown->place = place;
}

PicturePtr PictureSet::find(std::string_view picture) const {
  const auto found = entries_.find(picture);
  if (found == entries_.end()) return nullptr;
  const Entry& entry = found->second;
  if (!entry.shown) {
    entry.shown = std::make_shared<Shown>();
    entry.shown->name = found->first;
    entry.shown->size = entry.size;
    entry.shown->border = entry.border;
    show(found->first, entry);
  }
  return entry.shown;
}

std::vector<std::string> PictureSet::names(std::string_view prefix) const {
  std::vector<std::string> result;
  for (auto at = entries_.lower_bound(prefix); at != entries_.end() && at->first.starts_with(prefix); ++at) {
    result.push_back(at->first);
  }
  return result;
}

void PictureSet::redraw() {
  for (const auto& [name, entry] : entries_) {
    if (entry.shown) show(name, entry);
  }
}

void PictureSet::dropUnused() {
  for (const auto& [name, entry] : entries_) {
    if (entry.shown.use_count() == 1) entry.shown = nullptr;
  }
}

void PictureSet::blank() {
  for (const auto& [name, entry] : entries_) {
    if (!entry.shown) continue;
    entry.shown->place = nullptr;
    entry.shown->texture = pages_.nothing();
  }
}
