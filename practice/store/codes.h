// Gift codes. They stand in replies/codes.json, each with what it gives; a player can use each once.
//
//   "CODE": {"content": {"gold": 500, "chip": 0, "gem": 0}, "vip": 3}    "vip" raises the player to that level
//   "CODE": {"error": 207}                                               is always refused so
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Codes : public Domain {
public:
  explicit Codes(World& world);

private:
  JSON redeem(Call& call);
};

}  // namespace practice
