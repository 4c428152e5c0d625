// A domain: one subject of the practice service, with its routes, orders, state and samples, in a folder of its own.
//
//   class Bank : public Domain {
//   public:
//     explicit Bank(World& world) : Domain(world, "bank") {
//       web("transaction/deposit", &Bank::deposit);
//       game("assist.bankHandler.getSafe", [this](Call& call) { return success(record(*call.player)); });
//       order("rob", &Bank::rob);
//       every(60, [this] { pushToAll("INTEREST", {{"rate", random().real(0, 0.1)}}); });
//     }
//     …
//
// One line in practice/domains.cpp names it. Its samples lie in a folder "replies" anywhere below its own (replies.h);
// a route that has a sample needs no function. A second route, file or sample of the same name stops the start.
//
// Routes, orders and timers of all domains run one at a time, so a domain needs no lock. Each service has domains of
// its own: state belongs in members, never in statics.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/time/random.h"
#include "practice/core/call.h"
#include "practice/core/players.h"
#include "practice/core/world.h"

namespace practice {

class Domain {
public:
  // Answers a call with a whole envelope: `success(data)` or `envelope(code)`.
  using Route = std::function<JSON(Call& call)>;
  // Changes the "data" of a successful answer.
  using Amendment = std::function<void(Call& call, const JSON& data)>;
  // Carries out an order and gives an envelope, or nullptr when the order is meant for somebody else.
  using Order = std::function<JSON(const JSON& order)>;
  // The content of a file, or nothing if there is none. The path comes from a client.
  using File = std::function<std::optional<std::string>(const std::string& path, const std::string& sample)>;
  using Timer = std::uint64_t;  // never 0

  Domain(const Domain&) = delete;
  virtual ~Domain() = default;

  // ---- What it answers; told in the constructor.

  // A route of the web API, without a leading slash; one of the lobby's game server; one of any road.
  void web(const std::string& name, Route answer) { route("web", name, std::move(answer)); }
  void game(const std::string& name, Route answer) { route("game", name, std::move(answer)); }
  void route(const std::string& road, const std::string& name, Route answer);
  // The route of a game server that is open to those who haven't logged in. It lets them in by setting `call.player`.
  void entrance(const std::string& road, const std::string& name, Route answer);
  // Adds its share to an answer that is another domain's, or a sample's: amend("web/member/login", …).
  void amend(const std::string& roadAndName, Amendment change);
  // The order {"do": WORD}. Domains that know the same word are asked in turn, and before the service itself.
  void order(const std::string& word, Order obey);
  // The files whose path ends with these parts ("games/1000.json"), or else lies in this folder ("avatars/").
  void file(const std::string& pattern, File content);
  // Opens a further game server for the routes of that road, and gives its port.
  int openGameServer(const std::string& road);

  // The same with a member function.
  template <class D, class R> void web(const std::string& name, R D::*answer) { web(name, bound(answer)); }
  template <class D, class R> void game(const std::string& name, R D::*answer) { game(name, bound(answer)); }
  template <class D, class R> void order(const std::string& word, R D::*obey) { order(word, bound(obey)); }
  template <class D, class R> void route(const std::string& road, const std::string& name, R D::*answer) {
    route(road, name, bound(answer));
  }

  // ---- What it has at hand.

  World& world() const { return world_; }  // other domains: world().domain<Slots>()
  Players& players() const { return world_.players; }
  // The sample reply for the call: the one that was ordered, else the one named here, else the route's usual one.
  JSON sample(const Call& call, const std::string& usual = "") const;
  // This domain's piece of the player's stored record, at first an empty object. What is written there is kept.
  JSON record(Player& player) const;

  // Pushes to a player, on the game server of that road; nothing happens if the player isn't there. What a route
  // pushes leaves after its answer.
  void push(const std::string& gid, const std::string& name, const JSON& body, const std::string& road = "game") const;
  // The same to all who have logged in there.
  void pushToAll(const std::string& name, const JSON& body, const std::string& road = "game") const;

  // The service's clock, in seconds since 1970. Under a script it moves with the client's frames.
  double now() const;
  static constexpr int secondsOfADay = 86400;
  int today() const { return static_cast<int>(now() / secondsOfADay); }  // in days since then
  Timer after(double seconds, std::function<void()> act);
  Timer every(double seconds, std::function<void()> act);
  // Harmless for a timer that is over, and for 0.
  void cancel(Timer timer);

  // Whether a script or a test is driving. Then what would surprise it, such as others' wins, happens only on order.
  bool scripted() const { return world_.scripted; }
  // The domain's own chance. Under a script it is seeded, and draws the same whatever other domains do.
  Random& random() { return random_; }

protected:
  Domain(World& world, std::string name);

private:
  template <class D, class R> auto bound(R D::*member) { return std::bind_front(member, static_cast<D*>(this)); }
  void schedule(Timer timer, double time, double period, std::function<void()> act);

  World& world_;
  std::string name_;
  Random random_;
};

}  // namespace practice
