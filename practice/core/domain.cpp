/*
 * Gives a part of the service its access to the shared World: a Domain registers routes, files and
 * orders there, pushes messages and runs timers. Names of domains, routes and files are claimed by
 * inserting them, and a second claim throws. Timers go by numbers of the World's own, kept in
 * waiting_ until they have run or are cancelled.
 */
#include "practice/core/domain.h"

#include "practice/secrets.h"

namespace practice {
namespace {

void refuseSecond(bool isFirst, const std::string& what) {
  if (!isFirst) throw std::runtime_error("the practice service has a second " + what);
}

}  // namespace

Domain::Domain(World& world, std::string name) : world_(world), name_(std::move(name)) {
  refuseSecond(world_.names_.insert(name_).second, "domain " + name_);
  // Eight hex digits are 32 bits of the name's digest. A scripted run thus repeats its random
  // numbers, and each domain has a seed from its own name.
  if (scripted()) random_.seed(static_cast<unsigned>(std::stoul(digestOf(name_).substr(0, 8), nullptr, 16)));
}

void Domain::route(const std::string& road, const std::string& name, Route answer) {
  const std::string whole = road + (name.starts_with('/') ? "" : "/") + name;
  refuseSecond(world_.routes_.emplace(whole, std::move(answer)).second, "route " + whole + ", in the domain " + name_);
}

void Domain::entrance(const std::string& road, const std::string& name, Route answer) {
  route(road, name, std::move(answer));
  world_.entrances_.insert(road + "/" + name);
}

void Domain::amend(const std::string& roadAndName, Amendment change) {
  world_.amendments_.emplace(roadAndName, std::move(change));
}

void Domain::order(const std::string& word, Order obey) { world_.orders_.emplace(word, std::move(obey)); }

void Domain::file(const std::string& pattern, File content) {
  const bool isFirst = world_.files_.emplace(pattern, std::move(content)).second;
  refuseSecond(isFirst, "file " + pattern + ", in the domain " + name_);
}

int Domain::openGameServer(const std::string& road) { return world_.lines.open(road); }

JSON Domain::sample(const Call& call, const std::string& usual) const {
  // A sample ordered for this call takes precedence over the usual one.
  return world_.replies.document(call.road + "/" + call.route, call.sample.empty() ? usual : call.sample);
}

JSON Domain::record(Player& player) const {
  // The record is created on first use, under the domain's name. As names are unique, domains
  // don't share records.
  if (!player.records[name_].isObject()) player.records.Set(name_, JSON());
  return player.records[name_].json();
}

void Domain::push(const std::string& gid, const std::string& name, const JSON& body, const std::string& road) const {
  // An empty gid addresses everybody, as in pushToAll(), so here it must not get through.
  if (!gid.empty()) world_.lines.push(road, gid, name, body.ToString());
}

void Domain::pushToAll(const std::string& name, const JSON& body, const std::string& road) const {
  world_.lines.push(road, "", name, body.ToString());
}

double Domain::now() const { return world_.timers.now(); }

Domain::Timer Domain::after(double seconds, std::function<void()> act) {
  schedule(++world_.timersMade_, now() + seconds, 0, std::move(act));
  return world_.timersMade_;
}

Domain::Timer Domain::every(double seconds, std::function<void()> act) {
  schedule(++world_.timersMade_, now() + seconds, seconds, std::move(act));
  return world_.timersMade_;
}

void Domain::cancel(Timer timer) {
  // A number that has run out or was cancelled before is no longer in waiting_, and nothing
  // happens.
  if (const auto waiting = world_.waiting_.extract(timer)) world_.timers.cancel(waiting.mapped());
}

// The callback captures this, so the domain has to live as long as its timers. It locks the
// World's mutex itself, whereas after(), every() and cancel() don't.
void Domain::schedule(Timer timer, double time, double period, std::function<void()> act) {
  world_.waiting_[timer] = world_.timers.at(time, [=, this] {
    const std::lock_guard lock(world_.mutex);
    if (world_.waiting_.erase(timer) == 0) return;  // cancelled when it was due already
    // Set again before act() runs, so that the action can cancel its own timer. The period counts
    // from now, not from when the timer was due, so delays add up.
    if (period > 0) schedule(timer, now() + period, period, act);
    act();
    world_.players.storeNowAndThen();
  });
}

}  // namespace practice
