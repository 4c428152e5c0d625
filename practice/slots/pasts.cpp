#include "practice/slots/pasts.h"

#include "practice/slots/catalogue.h"
#include "session/socket/protocol.h"

namespace practice {

Pasts::Pasts(World& world) : Domain(world, "pasts") { game(Protocol::Request::slotMacInfo, &Pasts::tell); }

void Pasts::Column::count(bool hasWon) {
  ++spins.front();
  if (!hasWon) return;
  spins.pop_back();
  spins.insert(spins.begin(), 0);
}

JSON Pasts::Column::told() const {
  return {{"badSpin", spins[0]}, {"luckySpin", JSON::Parse({spins[1], spins[2], spins[3]})}};
}

Pasts::Past& Pasts::of(const MachineSeat& seat) {
  const auto [found, isNew] = pasts_.try_emplace(seat.id());
  Past& past = found->second;
  for (int row = 0; isNew && row < 4; ++row) {
    past.megaWins.spins.push_back(random().whole(20, 900));
    past.features.spins.push_back(random().whole(5, 200));
    past.count += past.megaWins.spins.back();
  }
  return past;
}

void Pasts::count(const MachineSeat& seat, bool isMegaWin, bool hasFeature, const std::string& replayID) {
  Past& past = of(seat);
  ++past.count;
  past.megaWins.count(isMegaWin);
  past.features.count(hasFeature);
  if (!isMegaWin) return;
  past.replayIDs.pop_back();
  past.replayIDs.insert(past.replayIDs.begin(), replayID);
}

JSON Pasts::tell(Call& call) {
  if (!call.sample.empty()) return sample(call);
  const MachineSeat seat(call.body);
  const SlotGame* rules = world().domain<Catalogue>().rules(seat.gameID);
  if (!rules) return envelope(Machines::outOfOrder);
  const Past& past = of(seat);
  const std::string version = rules->theme(seat.room)["version"].str();
  const JSON first = past.megaWins.told();
  first.Add("replayID", JSON::Parse({past.replayIDs[0], past.replayIDs[1], past.replayIDs[2]}));
  first.Add("version", JSON::Parse({version, version, version}));
  return success(
      {{"firstHistory", first}, {"secondHistory", past.features.told()}, {"count", past.count}, {"countMax", 99999}});
}

JSON Pasts::replay(const MachineSeat& seat, const std::string& replayID) {
  if (!replayID.starts_with("past-") || !world().domain<Catalogue>().rules(seat.gameID)) return nullptr;
  auto& drawn = of(seat).drawn;
  if (!drawn.contains(replayID)) drawn[replayID] = drawWin(seat);
  return drawn[replayID];
}

// The best of a few hundred spins at the lowest bet.
JSON Pasts::drawWin(const MachineSeat& seat) {
  const Catalogue& catalogue = world().domain<Catalogue>();
  SlotGame& rules = *catalogue.rules(seat.gameID);
  const JSON row = catalogue.row(seat.gameID);
  const Spin spin{JSON(), seat.room, 0, row["line"].i(), row["lineBets"][seat.room][0].d(), random(), JSON()};
  const auto worth = [&](const JSON& result) {
    return result["totalWin"][0].d() + result["totalWin"][1].d() * spin.lines;
  };
  JSON best = nullptr;
  for (int turn = 0; turn < 400; ++turn) {
    const JSON result = rules.draw(spin)["spinResult"].json();
    if (!best || worth(result) > worth(best)) best = result;
  }
  const JSON record{{"bet", spin.lineBet * spin.lines}, {"macNO", seat.machine}, {"spinResult", best}};
  rules.completeRecord(record, spin);
  return record;
}

}  // namespace practice
