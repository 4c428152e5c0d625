/*
 * Joins a web server and a game server to one backend and one world, and carries out the orders
 * that disturb them. An order comes through the web server's callback or straight from a test. The
 * domains see it first, and what they don't know goes to `obey`, all under the world's lock.
 * Pushes of the domains pass through the weather on their way to the game server, which may send
 * them a second time.
 */
#include "practice/service.h"

#include <set>

#include "engine/time/lockstep.h"
#include "practice/domains.h"

namespace practice {
namespace {

// Faults of single requests, by the name of their order.
const std::set<std::string> faults{"cut",   "late",  "silence", "broken", "refuse",
                                   "reply", "short", "missing", "stop",   "slow"};

// Turns an order into a fault that waits for its request. Without "times" it holds for one
// request.
Fault faultOf(const JSON& order) {
  Fault fault{.kind = order["do"].str(),
              .route = order["route"].str(),
              .gameID = order["gameID"].str(),
              .times = order.has("times") ? order["times"].i() : 1,
              .seconds = order["seconds"].d(),
              .sample = order["sample"].str(),
              .body = order["body"].ToString()};
  // An empty body means that none was ordered, so the text of a missing member must not stay here.
  if (!order.has("body")) fault.body.clear();
  if (fault.kind != "refuse") return fault;
  // A refusal without a route is meant for the game server's greeting. Its body is an envelope
  // with the ordered code, or 1 if there is none.
  if (fault.route.empty()) fault.route = "handshake";
  fault.body = envelope(order.has("code") ? order["code"].i() : 1).ToString();
  return fault;
}

}  // namespace

// The members are made in the order of their declaration, and each needs earlier ones: the world
// takes the timers, the backend the world, both servers the backend and the certificates. Keep
// that order in the class.
Service::Service(const Options& options)
    : certificates_(certificatesIn(options.data / "certificates")),
      timers_(options.ledClock ? Lockstep::make() : nullptr),
      world_({options.data, options.replies, options.bundles}, timers_, options.scripted),
      backend_(world_),
      game_(backend_, options.identity.value_or(certificates_.server), certificates_.authority, options.game),
      web_(backend_, options.identity.value_or(certificates_.server), options.webPort, options.keepsLines,
           [this](const JSON& wish) { return order(wish); }) {
  backend_.weather.set(Weather(options.weather));
  // Held to the end, so whoever takes the lock finds the world with all its domains.
  const std::lock_guard lock(world_.mutex);
  world_.replies.web = web();
  // Logins tell this port to the client as "connectorPort".
  world_.gamePort = game_.open("game", options.game.port);
  world_.lines.open = [this](const std::string& road) { return game_.open(road); };
  world_.lines.push = [this](std::string road, std::string gid, std::string name, std::string body) {
    // The body is thinned out for this player first, so a second copy repeats the thinned text.
    const RoughRoad::Push told{road, gid, name, backend_.weather.told(name, gid, body)};
    // The second copy may leave after this function has returned. So the callback holds only
    // `this` and gets the push handed in.
    backend_.weather.push(told, [this](const RoughRoad::Push& push) {
      game_.push({.road = push.road, .gid = push.gid, .loggedIn = true}, push.name, push.body);
    });
  };
  addDomains(world_);
  if (options.domains) options.domains(world_);
  // The servers start last, when the domains that answer are in place.
  game_.start();
  web_.start();
}

std::string Service::web() const { return "https://127.0.0.1:" + std::to_string(web_.port()) + "/"; }

std::string Service::clock() const { return timers_.lockstep() ? timers_.lockstep()->path() : ""; }

std::vector<std::pair<std::string, std::string>> Service::settings() const {
  return {{"CLIENT_GATES", web()},
          {"CLIENT_PRACTICE", web() + "practice"},
          {"CLIENT_SOCIAL", social()},
          {"CLIENT_BILLING", web() + "billing/"},
          {"CLIENT_CA", certificates_.authorityFile},
          {"CLIENT_CERT", certificates_.clientFile},
          {"CLIENT_CERT_PASSWORD", certificates_.clientPassword},
          {"CLIENT_CLOCK", clock()}};
}

void Service::with(const std::function<void(World&)>& look) {
  const std::lock_guard lock(world_.mutex);
  look(world_);
}

void Service::pass(double seconds) {
  if (!timers_.lockstep()) throw std::logic_error("this practice service follows real time");
  // What is already due runs before the clock moves, and the second call waits for what the step
  // has made due.
  timers_.lockstep()->settle();
  timers_.lockstep()->advance(seconds);
  timers_.lockstep()->settle();
}

JSON Service::order(const JSON& order) {
  const std::lock_guard lock(world_.mutex);
  const JSON reply = world_.obey(order);
  return reply ? JSON::Parse(reply.ToString()) : obey(order);  // a domain's documents stay under the lock
}

// Runs under the world's lock, which `order` takes. "cut" and "silence" without a route act at
// once on open connections; with a route they fall through to the faults and wait for a request.
JSON Service::obey(const JSON& order) {
  const std::string what = order["do"].str(), route = order["route"].str(), gameID = order["gameID"].str();
  // Without a gameID this means the lobby's road "game". With one the road stays empty, which
  // stands for all, and the gameID picks the connections.
  const GameServer::Audience audience{.road = gameID.empty() ? "game" : "", .gameID = gameID};
  if (what == "seen") return countSeen(order);
  if (what == "cut" && route.empty()) {
    game_.cut(audience);
  } else if (what == "silence" && route.empty()) {
    game_.silence(audience);
  } else if (what == "kick") {
    game_.kick(audience, order["reason"].str());
  } else if (what == "push") {
    const JSON::Value sample = world_.replies.document("push/" + route, order["sample"].str());
    const std::string body = (order.has("body") ? order["body"] : sample).ToString();
    // An ordered push skips `told`, so its body goes out as given, though perhaps twice. The
    // audience is copied into the callback because that may run later.
    backend_.weather.push({audience.road, "", route, body}, [this, audience](const RoughRoad::Push& push) {
      game_.push(audience, push.name, push.body);
    });
  } else if (what == "forget") {
    backend_.forgetFaults();
  } else if (what == "rough") {
    backend_.weather.set(Weather(order["weather"].str()));
  } else if (faults.contains(what)) {
    backend_.add(faultOf(order));
  } else {
    return envelope(404);
  }
  return envelope(0);
}

JSON Service::countSeen(const JSON& order) const {
  const auto requests = seen(order["route"].str());
  const auto again = std::ranges::count(requests, true, &Backend::Seen::again);
  const JSON data{{"count", requests.size()}, {"again", again}};
  // A number that the order doesn't name holds by itself. If it names "count": 2 and there were 3
  // requests, the error is 1, and the data still tell the 3.
  const auto holds = [&](const char* name) {
    return !order.has(name) || order[name].i() == data[name].i() || !backend_.weather.isFair();
  };
  return {{"error", holds("count") && holds("again") ? 0 : 1}, {"data", data}};
}

}  // namespace practice
