/*
 * Queues the requests that enter and leave a machine, sends them one at a time and then reads the
 * wallet. `wayThrough` builds the queue, and `run` sends its front and calls itself again after a
 * good answer. An empty queue, an error or too long a wait leads to `Errands::end`. The callbacks
 * share ownership of the `Errands`, which keeps it alive between requests.
 */
#include "models/slots/way_home.h"

#include <list>

#include "engine/engine.h"
#include "models/player/wallet.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "shell/root/global.h"

namespace {

// Requests that go out one after the other, until one gets no good answer.
struct Errands {
  struct Errand {
    const char* route;
    JSON body;
  };
  std::list<Errand> left;
  Slot::Done done;
  Call patience;

  void end() {
    patience.cancel();
    // Emptying `done` before the call makes sure it runs once, and tells `run` that all is over.
    if (const auto next = std::exchange(done, {})) next();
  }
};

void run(const std::shared_ptr<Errands>& errands) {
  if (errands->left.empty()) return errands->end();
  // A copy, because `pop_front` destroys the element.
  const auto [route, body] = errands->left.front();
  errands->left.pop_front();
  constexpr double longest = 10;  // seconds
  // Each errand gets its own ten seconds; the answer cancels them.
  errands->patience = engine().calls().after(&slot(), longest, [errands] { errands->end(); });
  // It is not important: who gives up on it is not asked again.
  global().QOR->Request(slot(), route, body, RequestKind::Plain, [errands](int error, const JSON&) {
    // An answer that comes after the time ran out must not send the next errand.
    if (!errands->done) return;
    errands->patience.cancel();
    error == 0 ? run(errands) : errands->end();
  });
}

std::list<Errands::Errand> wayThrough(const std::string& gameID, int room, int machine) {
  using namespace Protocol::Request;
  const auto body = [&](const std::string& server, const JSON& more) {
    const JSON told{{"serverID", server}, {"gameID", gameID}, {"roomNO", room}};
    for (const auto& [name, value] : more) told.Add(name, value);
    return told;
  };
  const std::string host = slot().machineServer(gameID, room, machine);
  // With no server for the machine the queue is empty, and only the wallet is read.
  if (host.empty()) return {};
  std::list<Errands::Errand> errands;
  // Each server of the room is entered before the machine is. Two servers make five errands: two
  // entries, then machine entry, machine exit and theme exit.
  for (const std::string& server : slot().getGameData(gameID)->serverID_ary[static_cast<std::size_t>(room)]) {
    errands.push_back({slotThemeEntry, body(server, {})});
  }
  errands.push_back(
      {slotMacEntry, body(host, {{"macNO", machine}, {"lastInfoFlag", 1}, {"reEntryFlag", 1}, {"password", ""}})});
  errands.push_back({slotMacExit, body(host, {{"macNO", machine}, {"rsvFlag", 0}, {"password", ""}})});
  errands.push_back({slotThemeExit, body(slot().roomServer(gameID, room), {})});
  return errands;
}

}  // namespace

void bringHomeFromMachine(const std::string& gameID, int room, int machine, Slot::Done next) {
  slot().local_game_id.clear();
  const auto read = [next = std::move(next)] { readWallet(slot(), next); };
  run(std::make_shared<Errands>(Errands{wayThrough(gameID, room, machine), read}));
}
