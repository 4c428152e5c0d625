// The win on the control bar: it counts up with the celebration of its level, and then runs into the credit.
//
// The label only follows: the ends of count-up and take come by the clock, so a hidden bar never holds up a round.
#pragma once

#include "engine/sound/sound_source.h"
#include "slot/bar/bar_part.h"
#include "slot/bar/win_levels.h"

class Label;
class TakeRun;
class TweenRunNum;
struct BarGame;

class BarWin : public BarPart {
public:
  using Next = std::function<void()>;
  static void describe(ClassTable<BarWin>& table);

  void lendSounds(BarGame& game) const;  // and times
  int soundLevelOf(double win) const;

  void show(const std::string& text);
  void show(double win) { show(money(win)); }
  const std::string& shownText() const;

  // ---- the count-up
  void countUp(double base, double final, Next next);
  double countTime(double win) const;  // the seconds that it takes, in a spin of the kind that runs
  void skipCountUp();  // works once for each; `next` is dropped
  TweenRunNum& runningTotal() const;  // for a game that shows it a second time
  void allowSkip() { isSkipped_ = false; }
  bool skipsBigWin() const { return skipsBigWin_; }  // auto-spin has decided so for this win

  // ---- the take
  void take(double base, double final, Next next);
  void cutTake();  // `next` is dropped

  // The one timer that a stop or a cut of the take cancels.
  void wait(double seconds, Next next);
  // Ends all that counts or waits, without a word to anybody.
  void stop();

  // ---- the highest level of this spin
  WinLevel highest() const { return highest_; }
  void raise(WinLevel level) { highest_ = std::max(highest_, level); }
  void beginSpin();

private:
  void celebrate(WinLevel level, double win, double seconds);
  void startSound(WinLevel level, int sound);
  void endCountUp();
  void runIntoCredit(double win, Next next);
  double takeTime() const;

  Ref<TweenRunNum> totalwin_tweenrun_;
  Ref<Label> totalwin_lab_;
  Ref<TakeRun> takeRun_;
  std::vector<double> take_bet_, take_time_;  // a win of up to so many bets counts for so many seconds
  std::vector<double> fgUnder8RunTime_;       // in free games, below the first level
  std::vector<SoundPtr> take_clip_;
  SoundPtr fgUnder8_clip_, takeLoop_clip_, takeDone_clip_;

  Call countEnds_, pending_;
  WinLevel highest_ = WinLevel::None;
  bool isSkipped_ = false, skipsBigWin_ = false, musicIsPaused_ = false, musicIsLowered_ = false;
};
