/*
 * Supplies the routes and rules of this game to the shared card session, and reads its records.
 * Live rounds and the last round both get their cards through `readPlate`, so they are understood
 * alike.
 */
#include "table_games/dragon_tiger/dragon_tiger.h"

#include <algorithm>

namespace {

constexpr CardSettings dragonTigerSettings{
    .routes = {.entryGame = "dragonTiger.gameHandler.entryGame",
               .entryTable = "dragonTiger.tableHandler.entryTable",
               .exitTable = "dragonTiger.tableHandler.exitTable",
               .betTable = "dragonTiger.tableHandler.bet",
               .betFinish = "dragonTiger.tableHandler.performanceFinish",
               .syncRoundInfo = "dragonTiger.tableHandler.syncRoundInfo"},
    .lastBetKey = "DRAGONTIGER_BETINFO",
    .reportNamesRound = true,
    .tieTakesSides = true,
    .labelShowsAnyWin = true};

const DragonTigerReader dragonTigerReader;

}  // namespace

DragonTiger::DragonTiger() : CardSession(dragonTigerSettings, dragonTigerReader) {}

void DragonTigerReader::readOpt(const JSON& opt, const std::string& gid, CardRecord& into) const {
  into.deal = readPlate(opt["plateInfo"].json());
  const JSON& players = opt["players"].json();
  const auto own = std::ranges::find_if(players, [&](const auto& one) { return one.value["gid"].str() == gid; });
  // A player who is not in the list still gets the deal, read above; money and wins stay as the
  // caller set them.
  if (own == players.end()) return;
  into.money = own->value.json();
  into.totalWin = own->value["totalWin"].d();
  for (int area = 0; area < game.areas; ++area) into.wins[static_cast<std::size_t>(area)] = own->value["win"][area].d();
}

void DragonTigerReader::readLastRound(const JSON& lastInfo, CardLastInfo& into) const {
  into.roundNO = lastInfo["info"]["roundNO"].i();
  into.deal = readPlate(lastInfo["info"].json());
}

std::optional<CardDeal> DragonTigerReader::readPlate(const JSON& info) const {
  // The plate holds one card a side, while `readDeal` is given a list for each. A plate of [12, 7]
  // is passed on as [12] and [7].
  return readDeal(JSON::Parse({info["plate"][0]}), JSON::Parse({info["plate"][1]}), info);
}
