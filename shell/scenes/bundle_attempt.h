// Loads bundles, and when that fails tries again for as long as the player wants.
//
// Without a network it first waits until there is one. After the third failure that counts it gives up with a message.
#pragma once

#include "engine/time/routine.h"

struct BundleAttempt {
  enum class Counted {
    Online,   // the servers have had their chance
    Offline,  // the network comes and goes
  };
  // One try, and whether it has brought everything.
  using Try = std::function<Routine(bool& ready)>;

  static Routine run(Counted counted, const Try& load, bool& ready);
};
