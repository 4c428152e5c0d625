/*
 * Answers the social network's routes: sign-in works out an id and keeps it in the world, and
 * file() puts that id into the documents read afterwards.
 */
#include "practice/social.h"

#include <iostream>

#include "practice/secrets.h"

namespace practice::social {

JSON signIn(Call& call, World& world) {
  const std::string name = call.body["name"].str();
  const bool refused = name == "refused" || call.sample == "refused";
  const JSON reply = world.replies.document("web/social/login", refused ? "refused" : call.sample);
  if (refused) {
    call.status = 403;
    return reply;
  }
  // Thirteen hexadecimal digits are 52 bits, which fits the integer and stays exact even where a
  // client reads the id as a double.
  world.socialID = std::to_string(std::stoull(digestOf(name).substr(0, 13), nullptr, 16));
  reply["id"] = world.socialID;
  reply["name"] = name;
  return reply;
}

JSON list(Call& call, World&) {
  std::cerr << "practice: " << call.route << " " << call.body.ToString() << std::endl;
  return JSON();
}

std::optional<std::string> file(const std::string& path, const World& world) {
  if (path.ends_with("/picture")) return world.replies.file("web/social/picture.png");
  const JSON reply = world.replies.document("web/social/" + path);
  if (!reply) return std::nullopt;
  // Each entry is told as belonging to whoever signed in last.
  for (const auto& [_, one] : reply["data"]) one["id"] = world.socialID;
  return reply.ToString();
}

}  // namespace practice::social
