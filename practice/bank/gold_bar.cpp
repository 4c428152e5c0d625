/*
 * Serves a game in which gems buy a random prize; the game information of a call without a sample
 * and the spin itself read the same document, so the client is shown the rows that are drawn from.
 */
#include "practice/bank/gold_bar.h"

#include "practice/player/profiles.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

enum Refusal { NoSuchEvent = 201, TooFewGems = 208 };

}  // namespace

GoldBar::GoldBar(World& world) : Domain(world, "goldBar") {
  game(Protocol::Request::GoldMarySpin, &GoldBar::spin);
  amend("web/prefab/getGameInfo", [this](Call& call, const JSON& data) {
    if (call.sample.empty()) data.Set("gem", gemGames());
  });
}

JSON GoldBar::gemGames() const { return world().replies.document("goldBar"); }

JSON GoldBar::spin(Call& call) {
  const JSON event = gemGames()[1]["bar"][call.body["betlevel"].i()].json();
  Money& wallet = call.player->ledger.wallet;
  if (!event) return envelope(NoSuchEvent);
  if (wallet.gem < event["bets"].d()) return envelope(TooFewGems);

  // The upper bound of whole() is excluded, as the row index needs, so a prize from 5 to 10 is
  // drawn with whole(5, 11). A row that is neither gold nor chip still costs the bet.
  const JSON::Value& item = event["paytable"][random().whole(0, event["paytable"].count())]["gameItem"];
  const int prize = random().whole(item["min"].i(), item["max"].i() + 1);
  wallet.gem -= event["bets"].d();
  if (item["type"].str() == "gold") wallet.gold += prize;
  if (item["type"].str() == "chip") wallet.chip += prize;
  return success(moneyOf(wallet));
}

}  // namespace practice
