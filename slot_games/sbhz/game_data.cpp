/*
 * Reads the theme's strips, and from each reply the locked reels, the hook and the roulette's
 * fruit. locked_ grows from spin to spin and is emptied by a paid one, so replies must be read in
 * the order of play.
 */
#include "slot_games/sbhz/game_data.h"

#include "engine/base/log.h"
#include "models/slots/slot.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot_games/sbhz/symbols.h"

#include <algorithm>

using namespace sbhz;

bool FirstLock(const SpinData& spin, int reel) {
  const std::vector<int>& sent = spin.slotdata.first_reels;
  // Cells lie row by row: of 15 cells in 3 rows, reel 2 owns cells 2, 7 and 12, which must read 0,
  // 1, 2.
  const int reels = static_cast<int>(sent.size()) / monkeyRows;
  for (int row = 0; row < monkeyRows; ++row) {
    if (sent.at(reel + row * reels) != row) return false;
  }
  return std::ranges::count(spin.standingReels, reel) == 0;
}

void SBHZ_GameData::readTheme(const JSON& theme) {
  initReelIDX_.clear();
  for (const auto& strip : theme["initReelIdx"]) initReelIDX_.push_back(strip.value.i());
  itemStrips_ = theme.has("itemStrips") ? Slot::ParseRibbonAry(theme["itemStrips"].json()) : Strips();
}

std::vector<int> SBHZ_GameData::initStrip(int reel) const {
  const int strip = reel < std::ssize(initReelIDX_) ? initReelIDX_[reel] : -1;
  return strip >= 0 && strip < std::ssize(ribbon_data) ? ribbon_data[strip] : std::vector<int>();
}

bool SBHZ_GameData::readOwn(const JSON& result, SpinData& into) {
  const bool isPaid = into.now_times == 0;
  if (isPaid) locked_.clear();
  // Copied before the loop adds to it, so a reel that locks now counts as standing only from the
  // next spin.
  into.standingReels = locked_;
  for (int reel = 0; reel < row; ++reel) {
    if (FirstLock(into, reel)) locked_.push_back(reel);
  }
  if (!isPaid || into.hook != 1) into.hook = -1;
  if (!isPaid) readWildsAsMonkey(into.slotdata);
  if (isPaid && result.has("free")) readRoulette(result["free"]);
  return true;
}

void SBHZ_GameData::readRoulette(const JSON::Value& free) {
  const int type = free["type"].i();
  replaceItemIDX_ = free["item"].exist() ? free["item"].i() : -1;
  itemStrip_ = type >= 0 && type < std::ssize(itemStrips_) ? itemStrips_[type] : std::vector<int>();
  if (itemStrip_.empty()) logWarning("the roulette draws no fruit, since the theme has no strip ", type);
}

void SBHZ_GameData::readWildsAsMonkey(SlotData& plate) const {
  const auto rewrite = [this](std::vector<int>& cells) {
    for (int cell = 0; cell < std::ssize(cells); ++cell) {
      // With five cells to a row, a wild in cell 7 becomes 1. FirstLock() reads first_reels, which
      // stay untouched.
      if (cells[cell] == scene().settings().wild) cells[cell] = cell / row;
    }
  };
  rewrite(plate.reels);
  for (SlotData::Prize& prize : plate.prize_list) rewrite(prize.pos);
  for (SlotData::Prize& prize : plate.ap_list) rewrite(prize.pos);
}
