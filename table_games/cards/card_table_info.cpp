/*
 * Turns a table's record into the limits and chips offered at each VIP level, and keeps its
 * history and round number up to date. A full read picks the bands that fit the given level and
 * fills one entry of limits per VIP level from them. Ranges and chips come from separate lists and
 * are cleared separately, so that neither pass wipes the other's part.
 */
#include "table_games/cards/card_table_info.h"

#include <algorithm>

#include "table_games/cards/card_reader.h"

namespace {

// Both ends are included, and a negative upper end means no end. From 10 to 20 holds 20, from 10
// to -1 holds 50, and an upper end of 0 or a negative lower end holds nothing.
bool holds(const JSON::Value& band, int level) {
  const int lower = band["lowerLV"].i(), upper = band["upperLV"].i();
  return lower >= 0 && level >= lower && (upper < 0 || (upper > 0 && level <= upper));
}

Amount limitOf(const JSON::Value& value) { return std::clamp<Amount>(value.l(), 0, 1'000'000'000'000); }

}  // namespace

void CardTableInfo::read(const JSON& record, int level) {
  const JSON::Value &rule = record["rule"], &bands = rule["bet"];
  type = record["type"].i();
  maxPlayer = record["maxPlayer"].i();
  update(record);
  if (rule["vipEntryLimit"].exist()) {
    limitEntryVIP = rule["vipEntryLimit"].i();
    limitBetVIP = rule["vipBetLimit"].i();
  }
  limitGold = rule["goldLowerLimit"].l();

  const JSON::Value& highest = bands[bands.count() - 1]["vipUpperBet"]["banker"];
  // Uses limitBetVIP as an index, so that field has to be read before this.
  minBet = bands[0]["vipLowerBet"]["banker"][limitBetVIP].l();
  maxBet = highest[highest.count() - 1].l();
  for (const auto& [name, band] : bands) {
    if (holds(band, level)) readRanges(band.json());
  }
  const auto chips = std::ranges::find_if(record["bet"], [&](const auto& band) { return holds(band.value, level); });
  if (chips != record["bet"].end()) readChips(chips->value.json());
}

void CardTableInfo::readRanges(const JSON& band) {
  for (BetLimits& own : limits) own.areas.clear();
  for (int vip = 0; vip < band["vipUpperBet"]["banker"].count(); ++vip) {
    BetLimits& own = limitsAt(vip);
    own.maxTotal = 0;
    for (int area = 0; area < areas_; ++area) {
      const char* key = CardAreas::key(area);
      // Pushed in the order of area numbers, so an area's number is also its index in the list.
      own.areas.push_back({limitOf(band["vipLowerBet"][key][vip]), limitOf(band["vipUpperBet"][key][vip])});
      // With maxima of 1000 on each side, 100 on the tie and 50 on each pair, the total is 1000 +
      // 100 + 50 + 50 = 1200.
      if (area != CardAreas::Player) own.maxTotal += own.areas.back().max;  // only one side can be bet on
    }
    own.minTotal = own.areas[CardAreas::Banker].min;
  }
}

void CardTableInfo::readChips(const JSON& band) {
  for (BetLimits& own : limits) own.chips.clear();
  for (int vip = 0; vip < band["vipBet"].count(); ++vip) {
    for (const auto& [name, chip] : band["vipBet"][vip]) limitsAt(vip).chips.push_back(limitOf(chip));
  }
}

BetLimits& CardTableInfo::limitsAt(int vip) {
  const auto place = static_cast<std::size_t>(vip);
  // Growing the list can move its entries, so a reference from an earlier call must not be kept
  // across this one.
  if (place >= limits.size()) limits.resize(place + 1);
  return limits[place];
}

BetLimits CardTableInfo::offerFor(int vip) const {
  return vip >= 0 && vip < std::ssize(limits) ? limits[static_cast<std::size_t>(vip)] : BetLimits{};
}

void CardTableInfo::update(const JSON& data) {
  TableInfo::update(data);
  // A field that the update does not carry keeps its former value; a history that comes replaces
  // the whole old one.
  if (data["history"].exist()) history = CardReader::readHistory(data["history"].json());
  if (data["roundNO"].exist()) roundNO = data["roundNO"].i();
}
