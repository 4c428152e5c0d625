// The bank's sample players. README.md tells what each is for.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class SampleCustomers : public Domain {
public:
  static constexpr const char *saver = "15001", *bankrupt = "16001", *apprentice = "16002", *master = "16003",
                              *careful = "16004";

  explicit SampleCustomers(World& world);
};

}  // namespace practice
