/*
 * Builds the session of a dice game from its names on the wire: routes, bet checks and the key of
 * the last bet are put together before the base class is constructed. listenEvent ties the
 * server's pushes to the hooks and to the base class, while readRule picks a table's chips and
 * ranges by the player's level.
 */
#include "table_games/dice/dice_session.h"

namespace {

JSON bandOf(const JSON::Value& bands, int level) {
  for (const auto& [unnamed, band] : bands) {
    const int lowest = band["level"][0].i(), highest = band["level"][1].i();
    // Both ends are inclusive, and a highest below 1 means no upper end: [10, 0] admits 10 and all
    // above, [1, 9] stops at 9. The first band that fits is taken.
    if (level >= lowest && (level <= highest || highest < 1)) return band.json();
  }
  return nullptr;
}

TableSession::Settings settingsOf(const DiceSession::Wire& wire, TableList::Make makeTable, BetRules rules) {
  using enum BetRules::Check;
  rules.chipChecks = {Exclusion, AreaRange, TotalMaximum, Gold};
  rules.wholeChecks = {AreaRange, Gold, TotalMaximum};
  // The minimum of the total stands in this list alone, because a bet grows chip by chip and may
  // start out below it.
  rules.sendChecks = {TotalMinimum, TotalMaximum, AreaRange, Gold};
  const std::string table = wire.server + ".tableHandler.";
  return {.entryGame = {wire.server + ".gameHandler." + wire.entryGame},
          .entryTable = {table + wire.entryTable},
          .exitTable = {table + wire.exitTable},
          .betTable = {table + "bet"},
          .syncRoundInfo = {table + "syncRoundInfo"},
          .tableListKey = wire.tableListKey,
          .makeTable = std::move(makeTable),
          .betRules = std::move(rules),
          .lastBetKey = wire.lastBetKey + "{0}"};
}

}  // namespace

JSON DiceTableInfo::readRule(const JSON& rule, int level) {
  betRuleJSON = rule;
  limitBetVIP = rule["minVIP"].i();
  // Without a fitting band the limits stay as they were. The ranges are looked up separately
  // below, as their bands may have other bounds.
  if (const JSON units = bandOf(rule["units"], level)) {
    limits.resize(static_cast<std::size_t>(units["betUnitsByVIP"].count()));
    for (int vip = 0; BetLimits& own : limits) {
      // resize keeps the entries of an earlier reading, so their chips have to go before the new
      // ones are added.
      own.chips.clear();
      for (const auto& [unnamed, chip] : units["betUnitsByVIP"][vip++]) own.chips.push_back(chip.l());
    }
  }
  return bandOf(rule["ranges"], level)["rangeByVIP"].json();
}

DiceSession::DiceSession(Wire names, TableList::Make makeTable, BetRules rules)
    : TableSession(settingsOf(names, std::move(makeTable), std::move(rules))), wire(std::move(names)) {}

void DiceSession::listenEvent() {
  On("BETINFO", [this](const JSON& payload) {
    takePlayerCount(payload);
    if (player.isAtTable()) onReceiveBetInfo(payload);
  });
  On("ROUNDINFO", [this](const JSON& record) {
    if (player.isAtTable()) onReceiveRoundInfo(record);
  });
  On(wire.tableStatusPush, [this](const JSON& payload) { takeTableStatus(payload); });
  On(wire.leaveTablePush, [this](const JSON& payload) { takeLeaveTable(payload); });
  On("UPDATEPLAYERINFO", [this](const JSON& payload) {
    takePlayerCount(payload);
    takePlayerInfo(payload);
  });
}

void DiceSession::takePlayerCount(const JSON& payload) {
  if (payload["curPlayer"].exist() && tables.update(player.tableID, payload)) onPlayerCount(table()->curPlayer);
}

bool DiceSession::getHistory(std::function<void(const JSON&)> next) {
  return send(tableRow(wire.getHistory), historyBody(), [next](int, const JSON& reply) { next(reply); });
}

void DiceSession::performanceFinish() {
  Row row = tableRow("performanceFinish");
  row.passes = {TooLate};
  row.queues = false;
  send(row, {{"roundNO", watch.round()}});
}
