/*
 * Splits a weather's name into kinds and a seed, and gives each pair of kind and subject a random
 * sequence of its own. A sequence is made at its first use from a digest of pair and seed, so the
 * order in which subjects turn up doesn't matter.
 */
#include "engine/script/weather.h"

#include <sstream>
#include <stdexcept>

namespace {

constexpr const char* allKinds = "late,sparse,again,cut,away";

std::set<std::string, std::less<>> listed(const std::string& names) {
  std::set<std::string, std::less<>> kinds;
  std::istringstream list(names);
  for (std::string kind; std::getline(list, kind, ',');) kinds.insert(kind);
  return kinds;
}

// The same on every machine.
unsigned digestOf(std::string_view text) {
  unsigned digest = 2166136261u;
  for (const char letter : text) digest = (digest ^ static_cast<unsigned char>(letter)) * 16777619u;
  return digest;
}

}  // namespace

Weather::Weather(const std::string& name) {
  const std::size_t colon = name.find(':');
  // "7" is all seed and brings all kinds; "late:7" has the seed "7".
  seed_ = colon == name.npos ? name : name.substr(colon + 1);
  // Without this return an empty name, having no colon, would bring all kinds.
  if (name.empty()) return;
  kinds_ = listed(colon == name.npos ? allKinds : name.substr(0, colon));
  for (const std::string& kind : kinds_) {
    if (!listed(allKinds).contains(kind)) throw std::invalid_argument("no weather is called " + kind);
  }
}

bool Weather::strikes(std::string_view kind, const std::string& subject, int onceIn) {
  return has(kind) && chance(kind, subject).whole(0, onceIn) == 0;
}

Random& Weather::chance(std::string_view kind, const std::string& subject) {
  const std::string name = std::string(kind) + " " + subject;
  const auto [found, isNew] = chances_.try_emplace(name);
  // Seeded once only: seeding at each call would repeat the first draw for ever.
  if (isNew) found->second.seed(digestOf(name + " " + seed_));
  return found->second;
}

double Weather::absence() { return strikes("away", "", 8) ? chance("away", "").real(1, 10) : 0; }
