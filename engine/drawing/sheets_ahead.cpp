/*
 * Gathers the sheets that picture sets have to draw ahead and shares them out among at most three
 * threads, which take the next one from a common counter.
 */
#include "engine/drawing/sheets_ahead.h"

#include "engine/time/lockstep.h"

SheetsAhead::SheetsAhead(const std::vector<AtlasPtr>& atlases) : atlases_(atlases) {
  constexpr std::size_t mostThreads = 3;
  for (const AtlasPtr& atlas : atlases) {
    if (const auto* set = dynamic_cast<const PictureSet*>(atlas.get())) {
      std::ranges::move(set->ahead(), std::back_inserter(sheets_));
    }
  }
  // Without sheets no thread would ever fulfil the promise.
  if (sheets_.empty()) all_.set_value();
  for (std::size_t i = 0; i < std::min(mostThreads, sheets_.size()); ++i) {
    threads_.emplace_back([this](const std::stop_token& stop) { work(stop); });
  }
}

void SheetsAhead::work(const std::stop_token& stop) {
  for (std::size_t i = started_++; i < sheets_.size() && !stop.stop_requested(); i = started_++) {
    sheets_[i]->draw();
    // Only one thread sees the count reach the full number, so the promise is set once.
    if (++done_ == sheets_.size()) all_.set_value();
  }
}

bool SheetsAhead::isReady() const { return Lead::isReady(ready_); }
