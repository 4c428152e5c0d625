/*
 * Turns sic bo's table records into bet limits and adds two requests to those of the dice session.
 * `Sicbo` gives its base the names used with the server and a maker of table infos that are built
 * with `fixedBets`. `read` then joins the record's minima, which depend on the VIP level, with the
 * maxima from those lists.
 */
#include "table_games/sicbo/sicbo_session.h"

namespace {

constexpr int smallArea = 0, bigArea = 1, firstSingleFace = 44;

// Areas 0, 1 and 44 upwards share one range of stakes; 2 to 43 have the other.
const char* rangeKeyOf(int area) { return area <= bigArea || area >= firstSingleFace ? "smallBigSingle" : "other"; }

}  // namespace

void SicboTableInfo::read(const JSON& record, int level) {
  type = record["type"].i();
  curPlayer = record["curPlayer"].i();
  jp = record["jp"].l();
  maxPlayer = record["entry"]["maxPlayer"].i();
  limitEntryVIP = record["entry"]["minVIP"].i();
  limitGold = record["entry"]["minGold"].l();
  const JSON ranges = readRule(record["bet"].json(), level);
  minBet = betRuleJSON["ranges"][0]["rangeByVIP"]["smallBigSingle"][limitBetVIP][0].l();
  const bool hasOwnList = type >= 0 && type < std::ssize(fixedBets_);
  // A type without a list of its own falls back to list 0: with two lists, type 5 does so. The
  // figure taken is the maximum of the first area.
  maxBet = fixedBets_.at(hasOwnList ? static_cast<std::size_t>(type) : 0).front();
  // Without ranges the limits stay as they were, though the fields above are already new.
  if (!ranges) return;

  const std::vector<Amount>& maxima = fixedBets_.at(id == quickTable ? 1 : 0);
  for (int vip = 0; BetLimits& own : limits) {
    // A table can be read again, and without clearing, its areas would be appended a second time.
    own.areas.clear();
    own.maxTotal = 0;
    for (int area = 0; const Amount most : maxima) {
      own.areas.push_back({ranges[rangeKeyOf(area++)][vip][0].l(), most});
      // The total allows the maximum on every area at once: maxima of 100, 200 and 300 add up to
      // 600.
      own.maxTotal += most;
    }
    ++vip;
  }
}

Sicbo::Sicbo()
    : DiceSession({.server = "sicBo",
                   .entryGame = "entry",
                   .entryTable = "entry",
                   .exitTable = "exit",
                   .getHistory = "getHistory",
                   .tableStatusPush = "TABLESTATUS",
                   .leaveTablePush = "LEAVETABLE",
                   .tableListKey = "tableList",
                   .tableBetKey = "tableBet",
                   .lastBetKey = "SICBO_BETINFO"},
                  [this] { return std::make_unique<SicboTableInfo>(fixedBets); },
                  {.exclusive = std::pair(smallArea, bigArea)}) {}

bool Sicbo::getTableInfo(const std::string& tableID, std::function<void(const JSON&)> next) {
  // The number that comes with the reply is dropped, so `next` can judge by the reply alone.
  return send(tableRow("getTableInfo"), {{"tableID", tableID}}, [next](int, const JSON& reply) { next(reply); });
}

bool Sicbo::getBetRank(std::function<void(const JSON&)> next) {
  return send(tableRow("getBetRank"), nullptr, [next](int, const JSON& reply) { next(reply); });
}

JSON Sicbo::betBody(const Bet& bet) const { return {{"tableID", nullptr}, {"betInfo", BetForm::pairs().write(bet)}}; }
