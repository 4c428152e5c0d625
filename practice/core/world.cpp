/*
 * Routes calls, downloads and orders to the functions that domains have entered in its tables. A
 * call goes to its route's function or else to a sample reply, then through the amendments, and
 * ends with a chance to store the players.
 */
#include "practice/core/world.h"

#include <ranges>

namespace practice {
namespace {

auto allOf(const auto& table, const std::string& name) {
  const auto [first, end] = table.equal_range(name);
  return std::ranges::subrange(first, end);
}

}  // namespace

bool fits(const std::string& route, const std::string& wanted) {
  // The slash in front makes whole parts match: "login" fits "member/login" but not
  // "member/prelogin".
  return wanted.empty() || ("/" + route).ends_with(wanted.starts_with('/') ? wanted : "/" + wanted);
}

World::World(const Folders& folders_, Timers& timers_, bool scripted_)
    : folders(folders_), scripted(scripted_), players(folders.data), replies(folders.samples), timers(timers_) {}

World::~World() {
  while (!domains_.empty()) domains_.pop_back();  // each may rely on those before it
}

JSON World::answer(Call& call) {
  const std::string name = call.road + "/" + call.route;
  const auto route = routes_.find(name);
  const JSON reply = route == routes_.end() ? replies.document(name, call.sample) : route->second(call);
  // Amendments see only a successful answer that has data, in the order in which they were added.
  if (reply["error"].i() == 0 && reply["data"].json()) {
    for (const auto& amendment : allOf(amendments_, name)) amendment.second(call, reply["data"].json());
  }
  players.storeNowAndThen();
  return reply;
}

std::optional<std::string> World::file(const std::string& path, const std::string& sample) const {
  const File* ofFolder = nullptr;  // a folder within a folder comes later in the table
  for (const auto& [pattern, content] : files_) {
    // A file pattern wins at once, even over a folder met earlier. Of the folders "a/" and "a/b/",
    // the latter serves "a/b/c.png".
    if (!pattern.ends_with('/') && fits(path, pattern)) return content(path, sample);
    if (pattern.ends_with('/') && path.starts_with(pattern)) ofFolder = &content;
  }
  return ofFolder ? (*ofFolder)(path, sample) : std::nullopt;
}

JSON World::obey(const JSON& order) {
  for (const auto& known : allOf(orders_, order["do"].str())) {
    // Domains are asked in the order of their registration, and the first that gives a document
    // ends the search.
    if (const JSON reply = known.second(order)) return reply;
  }
  return nullptr;
}

bool World::isEntrance(const Call& call) const { return entrances_.contains(call.road + "/" + call.route); }

std::set<std::string> World::routes(const std::string& road) const {
  const std::vector<std::string> sampled = replies.routes(road);
  std::set<std::string> all(sampled.begin(), sampled.end());
  for (const auto& route : routes_) {
    // The set merges a route that has both a function and a sample into one entry.
    if (route.first.starts_with(road + "/")) all.insert(route.first.substr(road.size() + 1));
  }
  return all;
}

}  // namespace practice
