// How rough the world of a script is. "7" brings every kind of trouble, "late:7" one, "late,cut:7" two; an empty name is
// fair weather. The same name brings the same each time.
//
//   late     answers take up to 3 s; what the server pushes meanwhile comes before them
//   sparse   what says nothing new is missing or null: amounts that did not change, empty lists, empty texts
//   again    a push that tells a state comes twice, and a sync repeats what it has told before
//   cut      the line to a game server drops in the middle of a request, and is away for 1 to 8 s
//   away     the window loses the focus for a while
//
// All but the last happens in the servers that a script is played against. Only who drives the client can leave its
// window.
#pragma once

#include "engine/time/random.h"

#include <map>
#include <set>
#include <string>
#include <string_view>

class Weather {
public:
  // Throws std::invalid_argument for a kind that it doesn't know.
  explicit Weather(const std::string& name = "");

  bool isFair() const { return kinds_.empty(); }
  bool has(std::string_view kind) const { return kinds_.contains(kind); }
  // Whether it happens this time: once in so many times. Each kind has a chance of its own for each subject, such as a
  // route, so that one more request changes nothing for the others.
  bool strikes(std::string_view kind, const std::string& subject, int onceIn);
  Random& chance(std::string_view kind, const std::string& subject);

  // The seconds for which the window is left now; mostly 0.
  double absence();

private:
  std::set<std::string, std::less<>> kinds_;
  std::string seed_;
  std::map<std::string, Random> chances_;  // by kind and subject
};
