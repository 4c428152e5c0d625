/*
 * Reads the gold strips of the theme and checks and completes each reply against them. readOwn()
 * refuses a reply whose gold flags or strip references do not fit, so the reels can later use both
 * without checks of their own. Then it adjusts the prizes for display: whole-plate prizes get
 * their symbol in the cells, and line wins their listed price.
 */
#include "slot_games/cjsh/game_data.h"

#include "engine/engine.h"
#include "engine/time/random.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

namespace {

// The whole plate is shown as its one symbol. Only the picture of it in free games leaves the wilds as they are.
void fillWholePlate(const GameSettings& game, SpinData& spin) {
  for (SlotData::Prize& prize : spin.slotdata.prize_list) {
    if (prize.type == allPlatePrize) std::ranges::fill(prize.pos, prize.item);
  }
  for (SlotData::Prize& prize : spin.slotdata.ap_list) {
    if (spin.now_times == 0) std::ranges::fill(prize.pos, prize.item);
    else std::ranges::replace(prize.pos, game.scatter, prize.item);
  }
}

// A line shows what the pay table has for it, times its gold. The reply's own figure stays its `final_win`.
void priceLines(const SlotButtonController& bar, SlotData& plate) {
  for (SlotData::Prize& prize : plate.prize_list) {
    // Prizes without a line, and lines for which the table gives nothing, keep the amount of the
    // reply.
    const double listed = prize.line < 0 ? 0 : bar.WinScore(prize.item, prize.count, 100, true);
    if (listed > 0) prize.base_win = listed * prize.times;
  }
}

}  // namespace

GoldRows goldOf(const SpinData& spin, int reel) {
  GoldRows rows{};
  const std::string& gReels = spin.plate["gReels"].str();
  // Flags run reel by reel, unlike the positions of a prize: row 2 of reel 3 is 3 * 4 + 2 = 14.
  for (std::size_t row = 0; row < rows.size(); ++row) rows[row] = gReels.at(reel * rows.size() + row) == '1';
  return rows;
}

void CJSH_GameData::readTheme(const JSON& theme) {
  // A theme that is read again replaces the strips instead of adding to them.
  g_Ribbon_data_.clear();
  for (const auto& strip : theme["gReels"]) {
    std::vector<int>& flags = g_Ribbon_data_.emplace_back();
    for (const auto& flag : strip.value) flags.push_back(flag.value.i());
  }
}

std::optional<GoldStrip::Run> CJSH_GameData::goldRunOf(const JSON::Value& triple) const {
  // Anything but three entries becomes strip -1 and is refused with the unknown ones. An empty
  // strip is refused too, since a run needs at least one flag.
  const int strip = triple.count() == 3 ? triple[0].i() : -1;
  if (strip < 0 || strip >= std::ssize(g_Ribbon_data_) || g_Ribbon_data_[strip].empty()) return std::nullopt;
  return GoldStrip::Run{g_Ribbon_data_[strip], triple[1].i(), triple[2].i()};
}

GoldStrip::Run CJSH_GameData::anyGoldRun() const {
  if (g_Ribbon_data_.empty()) return {};
  Random& random = engine().random();
  const std::vector<int>& flags = g_Ribbon_data_[random.whole(0, static_cast<int>(g_Ribbon_data_.size()))];
  // The default run has a single flag of 0, so it shows no gold.
  if (flags.empty()) return {};
  return {.flags = flags, .stop = random.whole(0, static_cast<int>(flags.size()))};
}

bool CJSH_GameData::readOwn(const JSON& /*result*/, SpinData& into) {
  const GameSettings& game = scene().settings();
  // goldOf() reads one character for each cell, so the length must match exactly.
  if (std::ssize(into.plate["gReels"].str()) != game.cells()) return false;
  for (int reel = 0; reel < game.reels; ++reel) {
    if (!goldRunOf(into.plate["gStrip"][reel])) return false;
  }
  // Changes begin only after all checks, so a refused reply keeps its prizes as they were read.
  fillWholePlate(game, into);
  priceLines(scene().bar(), into.slotdata);
  return true;
}
