/*
 * Cuts a page into shelves from top to bottom and each shelf into spans from left to right, both
 * without gaps. Taking a spot splits a free shelf or span in two, and giving it back joins free
 * neighbours again, so the lists stay in order and cover the whole page.
 */
#include "engine/drawing/shelves.h"

namespace {

// Joins a free entry of a list with a free neighbour behind it.
template <class List, class IsFree, class Join>
void joinFree(List& list, IsFree isFree, Join join) {
  // After a join the index stays, so a run of three free entries becomes one.
  for (std::size_t i = 0; i + 1 < list.size();) {
    if (!isFree(list[i]) || !isFree(list[i + 1])) {
      ++i;
      continue;
    }
    join(list[i], list[i + 1]);
    list.erase(list.begin() + static_cast<std::ptrdiff_t>(i) + 1);
  }
}

}  // namespace

std::optional<Shelves::Spot> Shelves::take(int width, int height) {
  constexpr int step = 8;  // heights of shelves, so that more pictures find a fitting one
  // A height of 13 gives 16: a shelf in use then fits from 13 up to 24 rows.
  const int wanted = (height + step - 1) / step * step;
  const auto room = [&](const Shelf& shelf) {
    return std::find_if(shelf.spans.begin(), shelf.spans.end(),
                        [&](const Span& span) { return !span.used && span.width >= width; });
  };
  std::size_t best = shelves_.size();
  for (std::size_t i = 0; i < shelves_.size(); ++i) {
    const Shelf& shelf = shelves_[i];
    // A shelf in use may be a little too high, an empty one is cut to size.
    const bool fits = shelf.height >= height && (shelf.isEmpty() || shelf.height <= wanted + step);
    if (!fits || room(shelf) == shelf.spans.end()) continue;
    // The lowest fitting shelf wins, and the upper one among equals.
    if (best == shelves_.size() || shelf.height < shelves_[best].height) best = i;
  }
  if (best == shelves_.size()) return std::nullopt;

  if (shelves_[best].isEmpty() && shelves_[best].height > wanted) {
    Shelf rest = shelves_[best];
    rest.y += wanted;
    rest.height -= wanted;
    shelves_[best].height = wanted;
    shelves_.insert(shelves_.begin() + static_cast<std::ptrdiff_t>(best) + 1, std::move(rest));
  }
  // Taken only now, as the insertion above may have moved the shelves in memory.
  Shelf& shelf = shelves_[best];
  const auto span = shelf.spans.begin() + (room(shelf) - shelf.spans.cbegin());
  const Spot spot{span->x, shelf.y, width, height};
  // The remainder is worked out before the span is overwritten, and inserted last because that can
  // invalidate the iterator.
  const Span rest{span->x + width, span->width - width, false};
  *span = {spot.x, width, true};
  if (rest.width > 0) shelf.spans.insert(span + 1, rest);
  return spot;
}

int Shelves::emptyRows() const {
  int rows = 0;
  for (const Shelf& shelf : shelves_) rows += shelf.isEmpty() ? shelf.height : 0;
  return rows;
}

// Finds the spot by its x and y alone. Spans are joined before shelves, because a shelf counts as
// empty only when it is down to a single free span.
void Shelves::giveBack(const Spot& spot) {
  for (Shelf& shelf : shelves_) {
    if (shelf.y != spot.y) continue;
    for (Span& span : shelf.spans) {
      if (span.x == spot.x) span.used = false;
    }
    joinFree(shelf.spans, [](const Span& span) { return !span.used; },
             [](Span& span, const Span& next) { span.width += next.width; });
  }
  joinFree(shelves_, [](const Shelf& shelf) { return shelf.isEmpty(); },
           [](Shelf& shelf, const Shelf& next) { shelf.height += next.height; });
}
