/*
 * Reads the events of the gold bar from the game information, and plays its spins. `InitData`
 * builds `eventList` anew, so calling it again doubles nothing. `MacSpin` does not consult that
 * list: it sends the bet level, writes the balances of the reply straight into the user, and then
 * hands the reply on.
 */
#include "models/bank/gold_mary.h"

#include <cmath>

#include "engine/base/owned.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "shell/root/global.h"

namespace {

constexpr int placeAmongGemGames = 1;

GoldMaryEventData::Row readRow(const JSON::Value& item) {
  using enum GoldMaryEventData::Type;
  // A row without a type is kept apart from one whose type is not "piece".
  const auto type = !item["type"].exist() ? untyped : item["type"].str() == "piece" ? piece : other;
  return {item["roomNO"].i(), type, item["min"].i(), item["max"].i()};
}

void take(double& place, const JSON::Value& amount, std::int64_t upbound) {
  // A balance the reply leaves out stays as it is. With a bound of 1000, 1200.8 becomes 1000, and
  // 800.8 becomes 800.
  if (amount.exist()) place = std::min(std::trunc(amount.d()), static_cast<double>(upbound));
}

}  // namespace

GoldMary& goldMary() { return *global().QOR->service<GoldMary>(); }

void GoldMary::onFirstLogin(std::function<void()> done) {
  InitData();
  done();
}

void GoldMary::InitData() {
  eventList.clear();
  for (const auto& [name, told] : qor.gameInfo_json["gem"][placeAmongGemGames]["bar"]) {
    GoldMaryEventData event{.bet = told["bets"].i()};
    for (const auto& [rowName, row] : told["paytable"]) event.paytable.push_back(readRow(row["gameItem"]));
    eventList.push_back(std::move(event));
  }
}

void GoldMary::MacSpin(const Tracked& owner, int betlevel, Completion next) {
  const auto answer = owned(owner, std::move(next));
  qor.Request(*this, Protocol::Request::GoldMarySpin, {{"betlevel", betlevel}}, [answer](int error, const JSON& reply) {
    if (error == 0) {
      User& player = user();
      player.gPartyIsUpdate.hasChanged();
      // Other requests note this count when they ask and hand it to `takeWallet`, so a write that
      // bypasses `takeWallet` has to be counted too.
      ++player.walletWrites;
      take(player.player_gem, reply["gem"], User::upbound_gem);
      take(player.player_chip, reply["chip"], player.upbound_chip());
      take(player.player_gold, reply["gold"], player.upbound_gold());
    }
    // A failed spin is answered as well, with the wallet untouched.
    answer(error, reply);
  });
}
