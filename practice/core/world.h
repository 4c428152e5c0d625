// All that the domains share, and the table of what each of them answers.
//
// A domain reaches most of it through its own base class (domain.h). Whoever comes from outside holds `mutex`.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

#include "practice/core/call.h"
#include "practice/core/players.h"
#include "practice/core/replies.h"
#include "practice/core/timers.h"

namespace practice {

class Domain;

class World {
public:
  struct Folders {
    std::filesystem::path data, samples, bundles;
  };
  // What the game server does for the domains.
  struct Lines {
    std::function<int(const std::string& road)> open;
    // To all players if `gid` is empty.
    std::function<void(std::string road, std::string gid, std::string name, std::string body)> push;
  };

  World(const Folders& folders, Timers& timers, bool scripted);
  ~World();

  // Makes a domain, as D(world, arguments...).
  template <class D, class... Arguments> D& add(Arguments&&... arguments) {
    auto made = std::make_shared<D>(*this, std::forward<Arguments>(arguments)...);
    domains_.push_back(made);
    return *made;
  }
  // A domain that has been added. Throws std::logic_error if there is none of that class.
  template <class D> D& domain() const {
    for (const auto& one : domains_) {
      if (D* found = dynamic_cast<D*>(one.get())) return *found;
    }
    throw std::logic_error("a practice domain asks for one that isn't there");
  }

  // What the route's function or else its sample answers, with all amendments; no document if there is neither.
  JSON answer(Call& call);
  // What a client gets that downloads the path.
  std::optional<std::string> file(const std::string& path, const std::string& sample = "") const;
  // The envelope of the domain that has carried the order out; no document if none has.
  JSON obey(const JSON& order);

  bool isEntrance(const Call& call) const;
  // The routes of that road, be it that they have only a sample.
  std::set<std::string> routes(const std::string& road) const;

  const Folders folders;
  const bool scripted;
  Players players;
  Replies replies;
  Timers& timers;
  Lines lines;
  int gamePort = 0;  // of the lobby's game server
  std::mutex mutex;

private:
  friend class Domain;
  using File = std::function<std::optional<std::string>(const std::string&, const std::string&)>;

  std::set<std::string> names_, entrances_;
  std::map<std::string, std::function<JSON(Call&)>> routes_;  // by road and name: "web/member/login"
  std::multimap<std::string, std::function<void(Call&, const JSON&)>> amendments_;
  std::multimap<std::string, std::function<JSON(const JSON&)>> orders_;
  std::map<std::string, File> files_;
  std::map<std::uint64_t, Timers::Id> waiting_;  // the domains' timers
  std::uint64_t timersMade_ = 0;
  std::vector<std::shared_ptr<Domain>> domains_;
};

// Whether a route or path is the wanted one or, after a slash, ends with it. An empty one fits all.
bool fits(const std::string& route, const std::string& wanted);

}  // namespace practice
