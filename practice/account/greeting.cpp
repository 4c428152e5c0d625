/*
 * Holds one switch, set by an order, and while it is on marks the greeting's steps as done in
 * every archive reply that names no sample.
 */
#include "practice/account/greeting.h"

#include "session/facade/text_filter.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

constexpr int stepsOfANewcomer = 20;
constexpr int stepsOfTheGreeting[] = {13, 14, 15};

void markSteps(const JSON& reply) {
  const std::string& content = reply["content"].str();
  const JSON archive = content.empty() ? JSON() : JSON::Parse(TextFilter::toServerStringDecode(content));
  if (!archive.isObject()) return;
  // A player without this list first gets twenty zeros, so that indexes 13 to 15 exist when they
  // are set.
  if (!archive.has("rookie")) archive.Add("rookie", std::vector<int>(stepsOfANewcomer));
  for (const int step : stepsOfTheGreeting) archive["rookie"][step] = 1;
  reply.Set("content", archive.ToString());
}

}  // namespace

Greeting::Greeting(World& world) : Domain(world, "greeting") {
  order("greeting", [this](const JSON& order) {
    isSettled_ = order["settled"].i() == 1;
    return success();
  });
  amend(std::string("game/") + Protocol::Request::getArchive, [this](Call& call, const JSON& reply) {
    if (isSettled_ && call.sample.empty()) markSteps(reply);
  });
}

}  // namespace practice
