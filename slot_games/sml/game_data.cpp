/*
 * Turns the server's reply into rings, stops and wins, and the theme into the pay table that odds
 * reads. InitMainData fixes the order: the ring types, then the stops, then the multipliers, and
 * only then the wins, which need all of these as well as the bets and the board's symbols from the
 * scene. If the stops are refused, it goes to the error callback and next is not called.
 */
#include "slot_games/sml/game_data.h"

#include "engine/base/log.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "slot/bar/slot_button_controller.h"
#include "slot_games/sml/scene.h"

#include <algorithm>

namespace {

constexpr int firstLow = 8, firstHigh = 11, levels = 3;  // two runs of three symbols pay by the level
constexpr int barPositions[] = {3, 4, 39, 40, 41};

// A missing multiplier leaves a win as it is, but a 0 that is present stays 0.
int valueOr1(const JSON::Value& value) { return value.exist() ? value.i() : 1; }

}  // namespace

// Only the first stop decides, and it must exist, so the stops have to be read before this is
// asked.
bool SML_GameData::Ring::haveBar() const { return std::ranges::count(barPositions, stops.front().id) > 0; }

bool SML_GameData::HaveBar() const {
  return std::ranges::any_of(rings, [](const Ring& ring) {
    return ring.haveBar() || ring.type == BarGroups || ring.type == BarAllAtOnce || ring.type == EmptyBar;
  });
}

std::optional<int> SML_GameData::trainRing() const {
  // A train needs at least one car behind its first stop.
  for (const int ring : {0, 1}) {
    if (rings[ring].isTrain() && rings[ring].stops.size() > 1 && !IsTreasureBowl()) return ring;
  }
  return std::nullopt;
}

void SML_GameData::readTheme(const JSON& theme) {
  int symbol = 0;
  for (int& pay : normalDynamicOddsValue_) pay = theme["payout"][symbol++].i();
  // With fewer than three levels, symbols 8 to 13 keep what payout gave them.
  const bool hasLevels = theme["dynamicPayout"].count() >= levels;
  for (int level = 0; hasLevels && level < levels; ++level) {
    normalDynamicOddsValue_[firstHigh + level] = theme["dynamicPayout"][level][0].i();
    normalDynamicOddsValue_[firstLow + level] = theme["dynamicPayout"][level][1].i();
  }
}

int SML_GameData::odds(int symbol, int level) const {
  // Symbol 9 at level 2 reads entry 10, and symbol 12 at level 0 reads entry 11; symbol 5 reads
  // entry 5 at any level.
  const bool goesByLevel = symbol >= firstLow && symbol < firstHigh + levels;
  return normalDynamicOddsValue_.at(goesByLevel ? (symbol < firstHigh ? firstLow : firstHigh) + level : symbol);
}

void SML_GameData::InitMainData(double, const JSON& data, Next next) {
  const JSON::Value& plate = data["plate"];
  // The types go in before readStops, which needs them to tell whether a car may cross; new rings
  // also drop the stops of the last spin.
  rings = {Ring{plate["top"].i(), {}}, Ring{plate["down"].i(), {}}};
  if (!readStops(plate["reels"])) {
    logError("game ", gameID, ": the spin lacks the stops of a ring, or has one outside it");
    return global().QOR->error_callback();
  }
  topXNum = valueOr1(plate["topX"]);
  downXNum = valueOr1(plate["downX"]);
  bowlMultiplier = valueOr1(plate["treasure"]);
  bomb = valueOr1(plate["show"]) == 1;
  workOutWins();
  readTotal(data);
  if (next) next();
}

bool SML_GameData::readStops(const JSON::Value& reels) {
  // A level outside 0 to 2 leaves the earlier one in force.
  if (const int level = reels[0].i(); level >= 0 && level < levels) dynamicOdds = level;
  int ring = 0;
  for (int place = 1; place < reels.count(); ++place) {
    const int position = reels[place].i();
    // Reels of [1, 5, 7, -1, 30] give level 1, stops 5 and 7 above and stop 30 below; a second
    // negative entry is refused.
    if (position < 0) {
      if (++ring > 1) return false;
      continue;
    }
    // Even a super train must have its first stop on its own ring.
    const bool mayCross = rings[ring].type == superTrain && !rings[ring].stops.empty();
    if (position >= Lamps::bridge || (position / Lamps::perRing != ring && !mayCross)) return false;
    rings[ring].stops.push_back({position});
  }
  return !rings[0].stops.empty() && !rings[1].stops.empty();
}

void SML_GameData::workOutWins() {
  const auto& game = dynamic_cast<const SML_SSManager&>(scene());
  const SML_BetController::Bets& bets = game.bet->bets();
  // With the bowl, each staked symbol wins wherever the stops lie; otherwise the flags start
  // cleared.
  for (int idx = 0; idx < SML_BetController::symbols; ++idx) winNum[idx] = IsTreasureBowl() && bets[idx] > 0;
  for (Ring& ring : rings) {
    for (MaryData& stop : ring.stops) {
      const int symbol = game.board.mPathObjNum[stop.id];
      const std::optional<int> idx = SML_BetController::indexOf(symbol);
      if (!idx || bets[*idx] == 0) continue;
      // The first stop pays once. A later one takes the multiplier of the ring it lies on, not of
      // the ring that lists it: a stake of 10, odds of 5 and a topXNum of 3 make 150.
      const int times = &stop == &ring.stops.front() ? 1 : stop.id < Lamps::perRing ? topXNum : downXNum;
      stop.win = static_cast<double>(bets[*idx]) * odds(symbol, dynamicOdds) * times;
      winNum[*idx] = true;
    }
  }
}

// A jackpot is money, and counts as the whole units that it makes.
void SML_GameData::readTotal(const JSON& result) {
  SlotData& total = mainResult();
  total.totalWin = result["totalWin"][0].d();
  total.totalWin_str = formatNumber(total.totalWin, "N0");
  haveJpPrize = result["jpPrize"].exist();
  if (haveJpPrize) {
    const double unitValue = dynamic_cast<const SML_SSManager&>(scene()).NowRatio();
    jpPrize = readJackpot(result["jpPrize"], scene().bar().isReplay);
    // A jackpot of 2500 at 1000 a unit adds 2.
    total.totalWin += std::trunc(result["jpPrize"]["win"].d() / std::max(unitValue, 1.0));
    total.totalWin_str = winText(total.totalWin + result["totalWin"][1].d());
  }
  total.addWin = total.totalWin;
}
