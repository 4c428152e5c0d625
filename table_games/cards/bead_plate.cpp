/*
 * Lays the results of a shoe out on a grid and draws them with their pair dots. show copies the
 * part of the history that fits and decides whether its last bead blinks; step asks for a redraw
 * while it does; build draws from the copy and the current time. MarkGrid does the geometry of
 * cells and lines.
 */
#include "table_games/cards/bead_plate.h"

#include <cmath>
#include <numbers>

#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/time/clock.h"

std::span<const char* const> choiceNames(BeadPlate::Keeps) {
  static constexpr const char* names[] = {"first", "newest"};
  return names;
}

void BeadPlate::describe(ClassTable<BeadPlate>& table) {
  table.base<Widget>()
      .field("columns", &BeadPlate::columns_)
      .field("keeps", &BeadPlate::keeps_)
      .field("blinkTime", &BeadPlate::blinkTime_);
}

void BeadPlate::show(const CardHistory& history, bool isNew) {
  // Ten columns make 60 cells, so 75 results give 60 beads and 20 give 20. Negative columns give
  // 0. The product is taken in ptrdiff_t, wider than int on 64-bit platforms.
  const auto count = std::clamp<std::ptrdiff_t>(std::ptrdiff_t{columns_} * rows, 0, std::ssize(history));
  // With 75 results and 60 cells, Newest starts at index 15.
  const auto first = keeps_ == Keeps::First ? history.begin() : history.end() - count;
  beads_.assign(first, first + count);
  blinksUntil_.reset();
  // The last bead must be the last result: with First and a full grid the new one is not shown, so
  // nothing blinks.
  if (isNew && blinkTime_ != 0 && count > 0 && first + count == history.end()) {
    blinksUntil_ = blinkTime_ < 0 ? std::numeric_limits<double>::max() : engine().clock().realTime() + blinkTime_;
  }
  changed();
}

void BeadPlate::step() {
  if (!blinksUntil_) return;
  // The redraw below also follows the end of the blinking, so the bead gets back its full opacity.
  if (engine().clock().realTime() >= *blinksUntil_) blinksUntil_.reset();
  changed();
}

void BeadPlate::build(Mesh& mesh) {
  if (columns_ <= 0) return;
  const MarkGrid grid{node().bounds(), columns_};
  grid.addLines(mesh);
  const auto picture = [this](const std::string& name) { return engine().pictures().find(name, node().bundle()); };
  const std::array beads{picture("bead_0"), picture("bead_1"), picture("bead_2")};  // by winner
  const PicturePtr bankerDot = picture("bead_banker_pair"), playerDot = picture("bead_player_pair");
  // Swings between 0.2 and 1, once a second.
  const auto pulse = static_cast<float>(0.6 + 0.4 * std::cos(2 * std::numbers::pi * engine().clock().realTime()));

  for (int place = 0; const CardResult& result : beads_) {
    // Place 7 is column 1, row 1.
    const Rect at = grid.cell(place / rows, place % rows);
    // Counted before the skip, so an unknown result leaves its cell empty; the last bead then has
    // place equal to the size.
    ++place;
    if (result.winner == CardResult::unknown) continue;
    const Colour tint = colour() * Colour{.a = isBlinking() && place == std::ssize(beads_) ? pulse : 1};
    mesh.add(*beads.at(static_cast<std::size_t>(result.winner)), at, tint);
    if (result.bankerPair) mesh.add(*bankerDot, at, tint);
    if (result.playerPair) mesh.add(*playerDot, at, tint);
  }
}

void MarkGrid::addLines(Mesh& mesh) const {
  constexpr Colour ink{0.45f, 0.33f, 0.2f, 0.22f};
  for (int column = 1; column < columns; ++column) mesh.addPlain({cell(column, 0).x, all.y, 1, all.height}, ink);
  for (int row = 0; row < rows - 1; ++row) mesh.addPlain({all.x, cell(0, row).y, all.width, 1}, ink);
}

Rect MarkGrid::cell(int column, int row) const {
  const float width = all.width / static_cast<float>(columns), height = all.height / rows;
  // Row 0 is at the top while y grows upwards, so the lower edge of a row lies row + 1 heights
  // below the top.
  return {all.x + static_cast<float>(column) * width, all.top() - static_cast<float>(row + 1) * height, width, height};
}
