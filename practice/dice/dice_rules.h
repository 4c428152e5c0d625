// What the areas of a dice game win on, and what they pay.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "session/json/json.h"

namespace practice {

struct Throw {
  std::array<int, 3> faces{};

  static std::optional<Throw> parse(const std::string& text);  // "2 4 6"
  int total() const { return faces[0] + faces[1] + faces[2]; }
  bool isTriple() const { return faces[0] == faces[1] && faces[1] == faces[2]; }
};

// An area wins if all that it names holds.
struct DiceArea {
  std::vector<int> faces;              // at least these are thrown
  int fromTotal = 3, toTotal = 18;
  std::optional<bool> triple;          // it is one, or it is none
  int pays = 1;                        // to 1
  bool forEachDie = false;             // that shows its face
  std::array<std::int64_t, 2> most{};  // that it takes, by the type of the table

  // What comes back for a stake of 1, the stake included; 0 if it has lost.
  int returnOn(const Throw& dice) const;
};

std::vector<DiceArea> sicboAreas();  // from the game's own content, as its board has them
std::vector<DiceArea> klaKloukAreas();

}  // namespace practice
