#pragma once

namespace practice {

class World;

// Adds every domain of the service. One that uses another while it is made comes after it.
void addDomains(World& world);

}  // namespace practice
