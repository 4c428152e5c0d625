// Somebody below the player in an agency, or the agent above.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/json/json.h"

struct activityMasterApprenticeData {
  enum Type { apprentice, agent, mentor };

  Type type = apprentice;
  std::string gid, nickname;
  std::int64_t level = 0, gold = 0;
  int lastLoginTime = 0;
  bool heartEnabled = false;  // the player's own marks
  std::string tip;

  static activityMasterApprenticeData read(Type type, const JSON::Value& told);
};

using Downline = std::vector<activityMasterApprenticeData>;

enum class DownlineList { Apprentices, Agents, Both };  // the last has the mentor too
enum class SortKey { Level, Gold, Absence };

// Those who belong to the list: first the mentor, then those with a heart, then the rest; each group by the key.
Downline sortedDownline(Downline all, DownlineList list, SortKey key, bool mostFirst);
