// A win runs into the credit: the top bar's gold and chips and a label count together, with a sound that loops and one
// at the end.
//
//   <TakeRun label="win_lab" seconds="0.75" loop="take_loop" end="take_done"/>
//   take->start({gold, chip, win}, {gold + win, chip, 0}, [this] { leave(); });
//
// It needs nobody to see it: hidden, it still comes to its end. Whoever hides it for good calls `stop`.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/sound/sound_source.h"

class Label;

class TakeRun : public Component {
public:
  static void describe(ClassTable<TakeRun>& table);

  struct Amounts {
    double gold = 0, chip = 0;  // of the top bar, as the servers count them
    double win = 0;             // of the label, as the player sees it
  };

  double seconds = 0.5;
  int coins = 8;        // that fly to the purse meanwhile; none when it is over in a moment
  SoundPtr loop, end;  // either may be empty
  Ref<Label> label;    // in the slot game's value format

  // Takes the place of a run that is under way. `next` is never called inside.
  void start(Amounts from, Amounts to, std::function<void()> next);
  // Goes on from the amounts shown, and ends in that many seconds.
  void hurry(double inSeconds);
  // Ends at once: the last amounts, the end sound, `next`.
  void finish();
  // Stands still and falls silent; `next` is dropped.
  void stop();

  bool isRunning() const { return counting_.isWaiting(); }

private:
  void countFor(double duration);
  void show(const Amounts& amounts);

  Amounts to_, shown_;
  std::function<void()> next_;
  Call counting_;
};
