// What is at stake in a double-up, and what the server has last said of it.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/json/json.h"

class Gamble_GameData : public Component {
public:
  static void describe(ClassTable<Gamble_GameData>&) {}

  // As the player sees money.
  double now_bet = 0;  // 0 once it is answered or taken
  double now_win = 0;  // the stake, until the answer has come

  // As the servers count it.
  double saveGold = 0, saveChip = 0;    // the machine's credit, with the win in it
  double enterGold = 0, enterChip = 0;  // what the top bar showed at the opening

  int item = 0;               // what was drawn
  std::string scorecard_str;  // a character for each of the machine's last draws, the newest first
  bool haveNextGamble = false;

  // False, with nothing changed, for an answer that lacks the win or the credit.
  bool read(const JSON& answer) {
    if (!answer["totalWin"].exist() || !answer["gold"].exist()) return false;
    now_bet = 0;
    now_win = answer["totalWin"].d();
    item = answer["item"].i();
    scorecard_str = answer["scorecard"].text();
    saveGold = answer["gold"].d();
    saveChip = answer["chip"].d();
    return true;
  }
};
