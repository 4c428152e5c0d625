/*
 * Tells for each incoming symbol whether it is gold, from the strip while the reel runs and from
 * the result once it stops. GoldItemNum_ carries a block of four across calls.
 */
#include "slot_games/cjsh/gold_strip.h"

#include <algorithm>

namespace {

constexpr int block = std::tuple_size_v<GoldRows>;

}  // namespace

bool GoldStrip::Run::isGoldAt(long long position) const {
  const auto length = std::ssize(flags);
  // Wraps negative positions too: with length 5, -1 becomes (-1 + 5) % 5 = 4.
  return flags[(position % length + length) % length] == 1;
}

GoldRows GoldStrip::Run::rowsAtStop() const {
  GoldRows rows{};
  for (long long row = 0; row < block; ++row) rows[row] = isGoldAt(stop + row);
  return rows;
}

void GoldStrip::roll(Run run, GoldRows result) {
  run_ = std::move(run);
  result_ = result;
  position_ = run_.start;
}

void GoldStrip::rest(GoldRows rows) {
  // Gold at the top may be a cut block: two gold rows leave 2, so two more follow above. A full
  // block gives 4 % 4 = 0.
  GoldItemNum_ = rows.front() ? static_cast<int>(std::ranges::count(rows, true)) % block : 0;
}

bool GoldStrip::next(std::optional<int> row) {
  // The top row comes in last, so the block count is set here for the symbols above it.
  if (row == 0) rest(result_);
  if (row && *row >= 0 && *row < block) return result_[*row];

  position_ = row ? 1LL * run_.stop + *row : position_ - 1;
  const bool isFlagged = run_.isGoldAt(position_);
  if (GoldItemNum_ == block) GoldItemNum_ = 0;
  else if (GoldItemNum_ > 0 || isFlagged) ++GoldItemNum_;
  return isFlagged || GoldItemNum_ > 0;
}
