/*
 * Serves sign-in, sharing and the files below "social/". Signing in sets id_, which read() then
 * writes into the entries of a document, so files read before any sign-in carry an empty id.
 */
#include "practice/social_network/social_network.h"

#include <iostream>

#include "practice/secrets.h"

namespace practice {
namespace {

// Prints what was shared.
JSON list(Call& call) {
  std::cerr << "practice: " << call.route << " " << call.body.ToString() << std::endl;
  return JSON();
}

}  // namespace

SocialNetwork::SocialNetwork(World& world) : Domain(world, "social_network") {
  web("social/login", &SocialNetwork::signIn);
  web("social/share", list);
  web("social/events", [](Call&) { return JSON(); });
  file("social/", [this](const std::string& path, const std::string&) { return read(path); });
}

JSON SocialNetwork::signIn(Call& call) {
  const std::string name = call.body["name"].str();
  // The name chooses the sample, so that a refusal by name and an ordered one take the same path.
  if (name == "refused") call.sample = "refused";
  const JSON reply = sample(call);
  if (call.sample == "refused") {
    call.status = 403;
    return reply;
  }
  // Thirteen hexadecimal digits are 52 bits, so the number stays exact even as a double.
  id_ = std::to_string(std::stoull(digestOf(name).substr(0, 13), nullptr, 16));
  reply["id"] = id_;
  reply["name"] = name;
  return reply;
}

std::optional<std::string> SocialNetwork::read(const std::string& path) const {
  if (path.ends_with("/picture")) return world().replies.file("web/social/picture.png");
  const JSON reply = world().replies.document("web/" + path);
  if (!reply) return std::nullopt;
  for (const auto& [_, one] : reply["data"]) one["id"] = id_;
  return reply.ToString();
}

}  // namespace practice
