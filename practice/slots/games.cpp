// The slot games that the service can play.
#include "practice/slots/catalogue.h"

namespace practice {

// One line each: catalogue.add<XX>();
void addSlotGames([[maybe_unused]] Catalogue& catalogue) {}

}  // namespace practice
