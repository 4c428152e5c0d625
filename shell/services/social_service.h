// The social network, as far as the client needs it. Each platform has its own way to it.
#pragma once

#include "session/json/json.h"

#include <functional>
#include <memory>
#include <string>

class SocialService {
public:
  virtual ~SocialService() = default;

  // Whether there is one. Without it nobody signs in, nothing is shared, and no event is told.
  virtual bool isThere() const = 0;

  // Both ask the player, who sees one question at a time: the next one takes the place of the last, which is not
  // answered any more. The id is empty when they did not sign in, or were refused.
  virtual void signIn(std::function<void(const std::string& id)> answer) = 0;
  enum class End { Agreed, Cancelled, Refused };
  virtual void share(const std::string& link, std::function<void(End end)> answer) = 0;

  // Something that has happened in the client, for the operator's statistics.
  virtual void tell(const std::string& event, float value, const JSON& parameters) = 0;

  // Where the picture of a player is found.
  virtual std::string pictureOf(const std::string& id) const = 0;
};

// The one of this platform.
std::unique_ptr<SocialService> socialService();
