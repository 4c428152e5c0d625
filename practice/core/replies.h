// The sample replies: small JSON files, one for each route. All folders named "replies" below practice/ count as one,
// so each domain keeps its own.
//
//   web/member/login.json                        the web API's answer to "member/login"
//   game/lobby.centerHandler.entry.json          the game server's answer to that route
//   game/lobby.centerHandler.entry/machine.json  another sample for the same route, "machine"
//   tables/center.sessionHandler.get.json        the answer of a further game server, whose road is "tables"
//   push/JP.json                                 the body of a push
//   bundles/AssetFileHash/changed.json           what that sample changes in the packer's list of bundles
//   avatars/20001.png                            a player's picture
//   config/appData.json, config/language/…       configuration files; those in "language" serve all five languages
//
// A file is read anew each time, so an edited reply counts at once. "{web}" in it stands for the service's own address.
#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

class JSON;

namespace practice {

class Replies {
public:
  // Finds the samples below the folder. Throws std::runtime_error if two have the same name.
  explicit Replies(const std::filesystem::path& root);

  // A file such as "config/appData.json", or its sample of that name; nothing if there is none. Both names may come
  // from a client.
  std::optional<std::string> file(const std::string& name, const std::string& sample = "") const;
  // The reply of that route, or its sample of that name; no document if there is none.
  JSON document(const std::string& route, const std::string& sample = "") const;

  // The routes for which a folder has replies, or the samples of a route.
  std::vector<std::string> routes(const std::string& folder) const;

  std::string web;  // the service's address, "https://…/"

private:
  std::map<std::string, std::filesystem::path> files_;  // by name
};

}  // namespace practice
