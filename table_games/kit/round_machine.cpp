/*
 * Takes in round records from a table entry, a push or a sync, and steps the phases of a round by
 * them. `InitState` reads and sorts a record, then hands it to the phase it leads to; `takeUp`
 * sets the watch, clock and deadline from it. From then on `count` compares the deadline with the
 * clock each frame and closes betting once it has passed.
 */
#include "table_games/kit/round_machine.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/engine.h"

RoundMachine::RoundMachine(ServerClock& clock, RoundWatch& watch, RoundRules rules)
    : clock_(clock), watch_(watch), rules_(std::move(rules)) {}

void RoundMachine::Init() {
  state_ = State::NONE;
  counting_.cancel();
  watch_.stop();
}

// ---- records

std::optional<RoundMachine::Record> RoundMachine::read(const JSON& data) const {
  // "stateTotalTime" and "stateGapTime" are not required; `read` takes them as they come.
  const std::string needed[] = {"state", rules_.roundKey, rules_.timeKey, "expire", "stateDelayTime"};
  if (!std::ranges::all_of(needed, [&](const std::string& key) { return data[key].exist(); })) return std::nullopt;
  constexpr std::int64_t latest = 1'000'000'000'000;  // within it no sum overflows
  const auto seconds = [&](std::string_view key) { return std::clamp<std::int64_t>(data[key].l(), 0, latest); };
  return Record{.data = data,
                .isBetting = data["state"].i() == 0,
                .round = data[rules_.roundKey].l(),
                .time = seconds(rules_.timeKey),
                .expire = seconds("expire"),
                .delay = seconds("stateDelayTime"),
                .total = seconds("stateTotalTime"),
                .gap = seconds("stateGapTime")};
}

void RoundMachine::InitState(Source source, const JSON& data) {
  const std::optional<Record> record = read(data);
  if (!record) return logError("a round record is not whole");
  // A record of time 100 with a delay of 3 is stale once the clock stands at 104. At an entry none
  // is stale, as the clock is yet to be set by it.
  const bool isStale = source != Source::Entry && record->time + record->delay < clock_.seconds();
  if (rules_.sortsOutRecords && isStale) return;
  if (source == Source::Push) onReceiveRoundInfo(data);

  if (record->isBetting) setStateBet(source, *record);
  else if (source == Source::Entry) setStateWait(source, *record);
  else if (source == Source::Sync) checkState(*record);
  else if (rules_.sortsOutRecords && !isCurrent(*record)) setStateWait(Source::Sync, *record);
  else stateGetShow(*record);
}

void RoundMachine::takeUp(const Record& record) {
  watch_.begin(record.round);
  clock_.setSeconds(record.time + (record.isBetting ? rules_.bettingClockLead : 0));
  expireTime_ = record.expire;
  if (record.isBetting) watch_.closing = record.expire;
  // Lets `counterTimeIsUp` work once more, for the new deadline.
  isTimeUp_ = false;
  watchFor(record);
  // One frame call serves all rounds until `Init` cancels it.
  if (counting_.isWaiting()) return;
  counting_ = engine().calls().every(this, 0, [this] {
    count();
    return false;
  });
}

void RoundMachine::watchFor(const Record& record) { watch_.expect(record.expire + record.delay + rules_.syncPatience); }

// ---- the phases

void RoundMachine::setStateBet(Source source, const Record& record) {
  // A repeated betting record would otherwise start the same round over again.
  if (rules_.sortsOutRecords && isCurrent(record)) return;
  state_ = State::BET;
  if (rules_.lastInfoComesFirst) onStateShowLastInfo();
  takeUp(record);
  onWaitBet(source, record.data);
  if (!rules_.lastInfoComesFirst) onStateShowLastInfo();
}

void RoundMachine::setStateWait(Source source, const Record& record) {
  state_ = State::WAIT_START;
  onWaitNext();
  onCounterTimesUp();
  if (rules_.lastInfoComesFirst) onStateShowLastInfo();
  takeUp(record);
  onStateGetWait(source);
  if (!rules_.lastInfoComesFirst) onStateShowLastInfo();
}

void RoundMachine::checkState(const Record& record) {
  // A sync must not disturb a show that is already running.
  if (isCurrent(record) && state_ == State::SHOW) return;
  if (isCurrent(record) && record.hasJustBegun()) stateGetShow(record);
  else setStateWait(Source::Sync, record);
}

void RoundMachine::stateGetShow(const Record& record) {
  // Outside these two states a result is dropped, so a repeated one can't start the show twice.
  if (state_ != State::BET && state_ != State::WAIT_SHOW) return;
  const bool isHeld = state_ == State::BET && rules_.holdsEarlyResult;
  state_ = State::GET_SHOW;
  result_ = record.data;
  // Only the watch's patience is renewed. Clock and deadline stay those of betting, so the
  // countdown still runs out and `setStateWaitShow` then starts the show.
  if (isHeld) return watchFor(record);
  takeUp(record);
  // With an expire of 100, a total of 20 and a gap of 5, a result is in time before 85 when
  // counted from the start, and before 95 when counted from the end.
  const bool isInTime = rules_.lateCountsFromStart ? record.hasJustBegun() : record.time + record.gap < record.expire;
  if (isInTime) setStateShow();
  else setStateWait(Source::Sync, record);
}

void RoundMachine::setStateWaitShow() {
  // Called when betting is closed: a result that is held is shown at once, else the machine waits
  // for it.
  if (state_ == State::GET_SHOW) setStateShow();
  else if (state_ == State::BET) state_ = State::WAIT_SHOW;
}

void RoundMachine::setStateShow() {
  state_ = State::SHOW;
  onSetStartShow(result_);
}

// ---- the countdown

int RoundMachine::returnCountDown() const {
  // The second of the deadline still gives 0; time is up only at -1, one second later.
  return static_cast<int>(std::clamp<std::int64_t>(expireTime_ - clock_.seconds(), -1, 1'000'000));
}

void RoundMachine::count() {
  if (isBeforeShow()) onSetCounterLab(returnCountDown());
  if (returnCountDown() < 0) counterTimeIsUp(false);
}

void RoundMachine::counterTimeIsUp(bool fromRecconect) {
  // Whoever comes first, the frame call or the table, closes the phase; later calls do nothing
  // until the next `takeUp`.
  if (std::exchange(isTimeUp_, true)) return;
  onCounterTimesUp();
  // GET_SHOW counts here because an early result may be held while betting is still open.
  if (state_ == State::BET || state_ == State::GET_SHOW) onBetCounterDone(fromRecconect);
}
