/*
 * Translates between the common dice session and Klaklouk's messages. Stakes become a plain list
 * of amounts whose position is the area, and the same pair of functions serves the stored bet.
 * Table records become limits for each VIP level.
 */
#include "table_games/klaklouk/klaklouk_session.h"

#include "table_games/dice/dice_throw.h"

namespace {

// A stake of 50 on area 2 gives 0, 0, 50, 0, 0, 0. The amount is assigned, not added, so a bet
// should hold one stake for each area.
JSON writeAmounts(const Bet& bet) {
  std::array<Amount, diceFaces> amounts{};
  for (const Stake& stake : bet) amounts.at(static_cast<std::size_t>(stake.area)) = stake.amount;
  return JSON::Parse(amounts);
}

// Zero amounts become stakes too; entries past the last area are ignored, and a short list gives
// fewer stakes.
Bet readAmounts(const JSON& list) {
  Bet bet;
  for (int area = 0; area < std::min(list.count(), diceFaces); ++area) bet.push_back({area, list[area].l()});
  return bet;
}

int asNumber(const std::string& tableID) { return JSON::Value(tableID).i(); }

struct KlaKloukTableInfo : DiceTableInfo {
  void read(const JSON& record, int level) override {
    type = asNumber(id);
    curPlayer = record["curPlayer"].i();
    maxPlayer = record["maxPlayer"].i();
    minBet = record["betRange"][0].l();
    maxBet = record["betRange"][1].l();
    const JSON ranges = readRule(record["bet"].json(), level);
    // Without a rule for this level the limits stay as they were.
    if (!ranges) return;
    for (int vip = 0; BetLimits& own : limits) {
      const JSON::Value& range = ranges[vip++];
      own.areas.assign(diceFaces, {range[0].l(), range[1].l()});
      // One range holds for all areas, so the total may reach the maximum on each: a range of 10
      // to 500 gives 3000.
      own.maxTotal = BetSlip::sum(Bet(diceFaces, {.amount = range[1].l()}));
    }
  }
};

}  // namespace

KlaKlouk::KlaKlouk()
    : DiceSession({.server = "klaKlouk",
                   .entryGame = "entryGame",
                   .entryTable = "entryTable",
                   .exitTable = "exitTable",
                   .getHistory = "getHistories",
                   .tableStatusPush = "TABLE_STATE",
                   .leaveTablePush = "KICKED_TABLE",
                   .tableListKey = "ruleList",
                   .tableBetKey = "tableBetted",
                   .lastBetKey = "KLAKLOUK_BETINFO"},
                  [] { return std::make_unique<KlaKloukTableInfo>(); }, {.storedForm = {writeAmounts, readAmounts}}) {}

void KlaKlouk::listenEvent() {
  DiceSession::listenEvent();
  On("FORCE_KICKED", [this](const JSON&) { onShowErrorMsg(""); });
}

Bet KlaKlouk::readRunningBet(const JSON& reply) const { return readAmounts(reply["betInfo"]["gold"].json()); }

void KlaKlouk::readAcceptedBet(const JSON& reply) {
  // An empty list leaves the slip untouched instead of clearing it.
  if (!reply["betted"].empty()) slip.load(readAmounts(reply["betted"].json()));
}

JSON KlaKlouk::entryBody(const std::string& tableID) const {
  return {{"tableID", asNumber(tableID)}, {"timestamp", timestamp()}};
}

JSON KlaKlouk::betBody(const Bet& bet) const { return {{"tableID", nullptr}, {"betInfo", writeAmounts(bet)}}; }

JSON KlaKlouk::historyBody() const { return {{"tableID", asNumber(player.tableID)}}; }
