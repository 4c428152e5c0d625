#include "practice/service.h"

#include <set>

namespace practice {
namespace {

// Faults of single requests, by the name of their order.
const std::set<std::string> faults{"cut",   "late",  "silence", "broken", "refuse",
                                   "reply", "short", "missing", "stop",   "slow"};

Fault faultOf(const JSON& order) {
  Fault fault{.kind = order["do"].str(),
              .route = order["route"].str(),
              .times = order.has("times") ? order["times"].i() : 1,
              .seconds = order["seconds"].d(),
              .sample = order["sample"].str(),
              .body = order["body"].ToString()};
  if (!order.has("body")) fault.body.clear();
  if (fault.kind != "refuse") return fault;
  if (fault.route.empty()) fault.route = "handshake";
  fault.body = envelope(order.has("code") ? order["code"].i() : 1).ToString();
  return fault;
}

}  // namespace

Service::Service(const Options& options)
    : certificates_(certificatesIn(options.data / "certificates")),
      backend_(options.data, options.replies, options.bundles),
      game_(backend_, options.identity.value_or(certificates_.server), certificates_.authority, options.game),
      web_(backend_, options.identity.value_or(certificates_.server), options.webPort,
           [this](const JSON& wish) { return order(wish); }) {
  backend_.setPlaces(web(), gamePort());
  game_.start();
  web_.start();
}

std::string Service::web() const { return "https://127.0.0.1:" + std::to_string(web_.port()) + "/"; }

JSON Service::order(const JSON& order) {
  const std::string what = order["do"].str(), route = order["route"].str();
  if (what == "seen") return countSeen(order);
  if (what == "cut" && route.empty()) {
    game_.cut();
  } else if (what == "silence" && route.empty()) {
    game_.silence();
  } else if (what == "kick") {
    game_.kick(order["reason"].str());
  } else if (what == "push") {
    game_.push(route, order.has("body") ? order["body"].ToString() : backend_.push(route, order["sample"].str()));
  } else if (what == "forget") {
    backend_.forgetFaults();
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
  const auto holds = [&](const char* name) { return !order.has(name) || order[name].i() == data[name].i(); };
  return {{"error", holds("count") && holds("again") ? 0 : 1}, {"data", data}};
}

}  // namespace practice
