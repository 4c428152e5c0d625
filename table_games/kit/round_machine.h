// Turns the server's round records into the phases of a live table. It shows nothing: each step is a hook.
//
//   BET ── time is up, the stop-bet sound ends ── WAIT_SHOW ── the result ── SHOW ── the next betting record ── BET
//
// A result that comes while betting is still being closed waits in GET_SHOW. One that comes too late, or of a round
// that was not seen, leads to WAIT_START. Each record that is taken up names the round and the deadline of the watch,
// so the steps of the round before are dropped, and a record that stays away brings one sync.
//
// The table answers `onBetCounterDone` with its stop-bet sound, and calls `setStateWaitShow` when that has ended.
#pragma once

#include "session/json/json.h"
#include "table_games/kit/round_watch.h"

// All in which the games differ.
struct RoundRules {
  std::string timeKey = "timestamp", roundKey = "roundNO";
  bool sortsOutRecords = true;  // drops stale and repeated ones, and shows no result of another round
  int bettingClockLead = 0;     // seconds that the clock is set ahead of a betting record
  int syncPatience = 0;         // seconds to wait for a record, beyond its "stateDelayTime"
  bool holdsEarlyResult = true;
  bool lateCountsFromStart = false;  // a result is too late "stateGapTime" after its start; else that before its end
  bool lastInfoComesFirst = false;   // before a record is taken up; else after the table has heard of it
};

class RoundMachine : public Tracked {
public:
  enum class State { NONE, BET, WAIT_SHOW, GET_SHOW, SHOW, WAIT_START };
  enum class Source { Entry, Push, Sync };

  RoundMachine(ServerClock& clock, RoundWatch& watch, RoundRules rules = {});

  // At a table entry, and on leaving: no round is taken up.
  void Init();
  // Takes up a record. One without state, round or times is dropped with a line in the log.
  void InitState(Source source, const JSON& record);
  // Closes betting, unless that has happened. It does so by itself when the countdown has passed 0.
  void counterTimeIsUp(bool fromRecconect);
  void setStateWaitShow();

  State state() const { return state_; }
  bool isBeforeShow() const { return state_ == State::BET || state_ == State::WAIT_SHOW || state_ == State::GET_SHOW; }
  int returnCountDown() const;  // whole seconds to the end of the phase; -1 once that has passed

  Hook<void(const JSON& record)> onReceiveRoundInfo;  // a push that is not stale, before anything else
  Hook<void(Source source, const JSON& record)> onWaitBet;
  Hook<void(int seconds)> onSetCounterLab;  // each frame, before the show
  Hook<void()> onCounterTimesUp;            // a phase has run out, or WAIT_START begins
  Hook<void(bool fromRecconect)> onBetCounterDone;
  Hook<void(const JSON& record)> onSetStartShow;
  Hook<void()> onWaitNext;                   // the first to hear of WAIT_START
  Hook<void(Source source)> onStateGetWait;  // Entry, or Sync for any result that is not shown
  Hook<void()> onStateShowLastInfo;          // with BET and WAIT_START

private:
  struct Record {
    JSON data = nullptr;
    bool isBetting = false;
    std::int64_t round = 0, time = 0, expire = 0, delay = 0, total = 0, gap = 0;
    bool hasJustBegun() const { return time < expire - total + gap; }
  };

  std::optional<Record> read(const JSON& data) const;
  bool isCurrent(const Record& record) const { return record.round == watch_.round(); }
  void takeUp(const Record& record);
  void watchFor(const Record& record);
  void setStateBet(Source source, const Record& record);
  void setStateWait(Source source, const Record& record);
  void checkState(const Record& record);
  void stateGetShow(const Record& record);
  void setStateShow();
  void count();

  ServerClock& clock_;
  RoundWatch& watch_;
  const RoundRules rules_;
  State state_ = State::NONE;
  std::int64_t expireTime_ = 0;
  bool isTimeUp_ = false;
  JSON result_ = nullptr;  // the record to be shown
  Call counting_;
};
