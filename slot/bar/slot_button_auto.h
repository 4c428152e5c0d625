// Auto-spin without its window: what the player has chosen, and when that ends a run.
//
// The choices are stored on the device at each start, one set for each player and all games, as
// {"tempo": 0, "choice": [a number for each `Choice`]}. What can't be read counts as not stored.
#pragma once

#include "session/json/json.h"
#include "slot/bar/bar_state.h"

class SlotButtonAuto {
public:
  // A switch is on when it is 1; an index names an entry of its table.
  enum Choice {
    CountStopBool, CountStopIDX,    // stop after a number of spins
    BetStopBool, BetStopIDX,        // at a win of a multiple of the bet
    FreeStopBool, BonusStopBool, JpStopBool,
    FreeChoiceBool, FreeChoiceIDX,  // the kind of free games is chosen in advance
    SkipBigWinBool, SkipBigWinIDX,  // big wins below a multiple are not shown at length
    CustomStopBool,                 // at the game's own event
    choiceCount
  };
  static constexpr int skipAllBigWinIDX = 3;

  struct Tables {
    std::vector<int> countStop_value;
    std::vector<double> betStop_value, skipBigWin_value;
    int freeChoices = 0;
  };

  // What a spin has brought.
  struct Outcome {
    double win = 0, bet = 0;
    bool free = false, bonus = false, jackpot = false, custom = false;
  };

  SlotButtonAuto() = default;
  SlotButtonAuto(Tables tables, const std::string& gid, const JSON& defaults);

  int tempoIDX = 0;  // normal, fast, super
  bool isOn(Choice choice) const { return choices_[choice] == 1; }
  int index(Choice choice) const;  // the last entry for one that lies outside its table
  void set(Choice choice, int value) { choices_[choice] = value; }
  const Tables& tables() const { return tables_; }

  void StartAutoEvent();  // stores the choices
  void ResetAuto();
  bool isStart() const { return isStart_; }
  int nowCount() const { return nowCount_; }  // the spin that runs, from 1 on
  int maxCount() const { return maxCount_; }  // 0: no limit
  void addAutoCount();

  // Ends the run if one of its rules holds.
  void CheckAutoState(const Outcome& spin, BarState state);
  // Whether the show of this win is cut short. `threshold` is the multiple from which on a win is big.
  bool CheckSkipBigWin(double win, double bet, double threshold) const;

private:
  template <class Value> Value chosen(const std::vector<Value>& table, Choice choice) const;

  Tables tables_;
  std::string saveKey_;
  std::vector<int> choices_ = std::vector<int>(choiceCount);
  bool isStart_ = false;
  int nowCount_ = 0, maxCount_ = 0;
};
