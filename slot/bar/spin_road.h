// The way of a spin to the server and back, and all that its reply leaves to be done once the win has been shown: the
// line of the history, the marquee, a new level, a reward of the good time.
#pragma once

#include "session/completion.h"
#include "slot/bar/bar_part.h"

class SpinRoad : public BarPart {
public:
  static void describe(ClassTable<SpinRoad>&) {}

  // Ends in the game's `OnSpin`, in IDLE after a refusal that the player has read, or in the end of the session.
  void spin();
  void secondSpin(const std::string& holds, Completion next);
  // Lets the game's data class read a reply or a recorded spin.
  void read(const JSON& reply, std::function<void()> next);
  void forget();  // the last reply

  void prepareHistory(const JSON& reply);
  bool writeHistory();  // once for each reply; tells whether there was a line to write
  void announce();      // the win, and what the server has to tell
  void showLevelUp();
  JSON gPartyReward() const { return reply_["gParty"].i() == 1 ? reply_["goodTime"].json() : nullptr; }

  bool hadJackpot = false;  // as the game has reported at the end of the round

private:
  void MacSpinErr(int error, const JSON& reply);
  void lackCredit();
  void refuse(int error);
  void accept(const JSON& reply, std::function<void()> next);

  struct HistoryLine {
    double win = 0;
    int time = 0;
    bool isDue = false;
  };
  struct LevelUp {
    int lv = 0;
    JSON reward;
  };

  JSON reply_ = nullptr;
  HistoryLine history_;
  std::optional<LevelUp> levelUp_;
};
