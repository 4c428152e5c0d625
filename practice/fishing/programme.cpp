/*
 * Decides at each call of `next` what a table has to tell its clients: a wave, a list of new
 * groups, or nothing. The due times lie in `nextItem_` and `nextShow_`, and the counters pick the
 * kinds in turn. A boss or wave that is sent from outside also puts off the next show.
 */
#include "practice/fishing/programme.h"

#include <array>
#include <utility>

namespace practice {

namespace {

constexpr double betweenItems = 30, betweenShows = 120, soonAfter = 15;
constexpr int waveAnnouncedAhead = 4;

// The array may be a temporary, since the pointer returned is that of a string literal.
template <class Names> const char* inTurn(const Names& names, int turn) {
  return names[static_cast<std::size_t>(turn) % names.size()];
}

}  // namespace

void Programme::begin(double now) {
  *this = {};
  nextItem_ = now + betweenItems / 2;
  nextShow_ = now + betweenShows / 2;
}

const char* Programme::background() const { return inTurn(std::array{"lagoon", "wreck", "night"}, waves_); }

Programme::Push Programme::next(Sea& sea, double now, bool isHeld) {
  if (wave_ && sea.holds(wave_["groupID"].str(), now)) return {};  // any snapshot would end the wave
  const bool waveEnds = static_cast<bool>(std::exchange(wave_, nullptr));
  const bool bossEnds = !boss_.empty() && !sea.holds(boss_, now);
  const bool showIsDue = !isHeld && now >= nextShow_ && !waveEnds;
  if (showIsDue && shows_ % 2 == 1) {
    ++shows_;
    return {"MIGRATION", sendWave(sea, now)};
  }
  const JSON groups = isHeld ? JSON(0) : sea.replenish(now);
  if (showIsDue && boss_.empty()) {
    // Counts of 0, 2 and 4 give bosses 0, 1 and 2.
    const int bosses = shows_++ / 2;
    groups.Add(send(sea, {{"type", inTurn(std::array{"BS202", "BS203"}, bosses)}}, now));
    // This has to follow `send`, which has just set the usual two minutes.
    if (bosses % 3 == 2) nextShow_ = now + soonAfter;
  }
  if (!isHeld && now >= nextItem_) {
    nextItem_ = now + betweenItems;
    groups.Add(sea.send({{"type", inTurn(std::array{"I001", "I002", "I003"}, items_++)}}, now));
  }
  // Cleared only after the test for a new boss, so none is sent in the call that reports the last
  // one's end.
  if (bossEnds) boss_.clear();
  if (groups.empty() && !waveEnds && !bossEnds) return {};
  const JSON body{{"list", groups}, {"isSupplement", boss_.empty() ? 0 : 1}};
  if (bossEnds) body.Add("isLastBoss", 1);
  return {"AQUARIUM", body};
}

JSON Programme::send(Sea& sea, const JSON& wish, double now) {
  const JSON group = sea.send(wish, now);
  if (!group["type"].str().starts_with("BS")) return group;
  boss_ = group["groupID"].str();
  nextShow_ = now + betweenShows;
  return group;
}

JSON Programme::sendWave(Sea& sea, double now) {
  // The first wave is "P01" and "W1"; the raised count then gives its background, "wreck".
  const std::string pid = inTurn(std::array{"P01", "P02"}, waves_), groupID = "W" + std::to_string(++waves_);
  const std::int64_t start = static_cast<std::int64_t>(now) + waveAnnouncedAhead;
  nextShow_ = now + betweenShows;
  // The sweep spares only item fish, so it has to come before the parade is added.
  sea.sweep();
  wave_ = {{"groupID", groupID}, {"pid", pid}, {"start", start}, {"background", background()},
           {"fishList", sea.sendParade(groupID, pid, start)}};
  return wave_;
}

void Programme::describe(const Sea& sea, const JSON& entry) const {
  entry.Add("background", background());
  if (!wave_) return;
  wave_.Set("fishList", sea.paradeList());
  entry.Add("migration", wave_);
}

}  // namespace practice
