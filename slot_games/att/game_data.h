// What ATT reads beside the cards: the pay row of each deal, its four jackpots, the extra win and the gamble's odds.
#pragma once

#include "slot/kit/poker/poker_data.h"

class ATT_GameData : public PokerData {
public:
  static constexpr int payRows = 3;
  // From the top hand down to four of a kind.
  using Jackpots = std::array<double, 4>;
  static int slotOf(int type) { return poker::TopHand - type; }
  // As many as the list has; the others stay.
  static void readJackpots(const JSON::Value& list, Jackpots& into);

  // A big hand is shown as the sum of itself and the smaller hands in it. These are all its parts, itself first.
  static std::vector<int> partsOf(int type);
  // What each hand adds to such a sum.
  static PayRow netOf(PayRow sent);

  static void describe(ClassTable<ATT_GameData>& table) { table.base<PokerData>(); }

  int targetPoint = 0;  // the pay row of this deal
  Jackpots mJP{};       // as the last reply has told
  Jackpots normalJP{};  // where each begins again
  std::vector<double> gambleOdds;

protected:
  void readTheme(const JSON& theme) override;
  void readOwnDeal(const JSON& result) override;
  double readOwnDraw(const JSON& result) override;
};
