/*
 * Dresses the symbols of one reel and places tiles, shine and marks on its gold. roll() stores the
 * coming rows, the reel then asks for a picture with each symbol, and land() makes the coming rows
 * the standing ones. Shine and marks read the standing rows, so they fit the plate only after
 * land().
 */
#include "slot_games/cjsh/gold_wheel.h"

#include "slot/kit/reels/reel.h"
#include "slot/kit/settings/game_settings.h"

#include <algorithm>

namespace {

constexpr int dearest = 0;  // it keeps its gold picture on a locked reel
constexpr float shineReach = 14;

}  // namespace

void CJSH_GoldWheel::describe(ClassTable<CJSH_GoldWheel>& table) {
  table.field("tiles", &CJSH_GoldWheel::tiles_)
      .field("blazes", &CJSH_GoldWheel::blazes_)
      .field("shine", &CJSH_GoldWheel::shine_)
      .field("locked", &CJSH_GoldWheel::locked_)
      .field("doubleText", &CJSH_GoldWheel::doubleText_);
}

void CJSH_GoldWheel::Install(Reel& reel, int rollNo) {
  reel_ = reel;
  rollNo_ = rollNo;
  // Each call moves the strip one symbol on, so the reel must ask exactly once for each symbol
  // that comes in.
  reel.dress = [this](int symbol, std::optional<int> row) { return dress(symbol, strip_.next(row)); };
}

std::string CJSH_GoldWheel::dress(int symbol, bool isGold) const {
  return isGold && (!isLocked() || symbol == dearest) ? "gold_" + symbolPicture(symbol) : "";
}

// ---- rolling and standing

void CJSH_GoldWheel::show(GoldRows rows) {
  coming_ = rows;
  // A later roll continues a block that these rows cut at the top.
  strip_.rest(rows);
  land();
  setShining(false);
}

void CJSH_GoldWheel::roll(GoldStrip::Run run, GoldRows result) {
  coming_ = result;
  strip_.roll(std::move(run), result);
  setShining(false);
  for (const auto& tile : tiles_) tile->hide();
}

void CJSH_GoldWheel::land() {
  rows_ = coming_;
  for (int row = 0; row < std::ssize(rows_); ++row) {
    tiles_.at(row)->setShown(rows_[row] && !isLocked());
    reel_->setDress(row, dress(reel_->symbolAt(row), rows_[row]));
  }
}

void CJSH_GoldWheel::setLocked(bool locked) {
  locked_->setShown(locked);
  // Tiles and pictures depend on the lock, so they are set anew.
  land();
}

// ---- with a win

void CJSH_GoldWheel::setShining(bool shines) {
  // `last` is one past the lowest gold row. Rows 0, 1, 1, 0 give first 1 and last 3, so the shine
  // spans tiles 1 and 2. Without gold, first is the end and last the beginning, and nothing is
  // shown.
  const auto first = std::ranges::find(rows_, true), last = std::find(rows_.rbegin(), rows_.rend(), true).base();
  shine_->setShown(shines && first < last);
  if (!shine_->isShown()) return;
  const Node &top = *tiles_.at(first - rows_.begin()), &bottom = *tiles_.at(last - rows_.begin() - 1);
  shine_->setY((top.y() + bottom.y()) / 2);
  // Heights are measured between tile centres, so one tile height is added: tiles 100 high at 50
  // and -50 give 100 + 100 + 14 = 214.
  shine_->setSize(top.size() + Vec2{shineReach, top.y() - bottom.y() + shineReach});
}

void CJSH_GoldWheel::mark(int row, int symbol) {
  // A prize may cover rows that are not gold; these get no mark.
  if (!rows_.at(row)) return;
  if (symbol == dearest) blazes_.at(row)->show();
  doubleText_->setY(tiles_.at(row)->y());
  doubleText_->show();
}

void CJSH_GoldWheel::clearMarks() {
  doubleText_->hide();
  for (const auto& blaze : blazes_) blaze->hide();
}
