/*
 * Sends one comet from each cell whose entry is not negative to a common target. The copies are
 * kept, and the next call takes them again from the first.
 */
#include "slot/kit/free/scatter_comets.h"

#include "engine/layouts/layout.h"
#include "slot/kit/show/comet.h"
#include "slot/kit/show/highlights.h"

void ScatterComets::fly(const std::vector<int>& scatters, const Highlights& from, const Node& to) {
  std::size_t count = 0;
  for (int cell = 0; cell < std::ssize(scatters); ++cell) {
    if (scatters[cell] < 0) continue;
    // After a call with three scatters, one with four makes a single new copy.
    if (count == copies_.size()) copies_.emplace_back(copyOf(*comet_));
    const Node& comet = *copies_[count++];
    run(comet.get<Comet>()->fly(comet.toLocal(from.placeOf(cell)).flat(), to));
  }
}
