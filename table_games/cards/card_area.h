// One field of a card table: its name, everybody's total, the player's stack and the piles of the others.
#pragma once

#include <span>

#include "engine/layouts/component_class.h"
#include "table_games/kit/bet.h"

class ChipStack;
class Label;
class TableFlight;

class CardArea : public Component {
public:
  static void describe(ClassTable<CardArea>& table);

  int number() const { return number_; }  // one of `CardAreas`

  void setLit(bool isLit);
  void setWon(bool hasWon) { won_->setShown(hasWon); }
  void showTotal(Amount total, bool leads);
  // `chips` are the table's values, by which stacks are coloured. 0 takes the stack away.
  void showOwn(Amount amount, std::span<const Amount> chips);
  // Two bettors in a row share a pile, and after the last pile comes the first again.
  void showOthers(std::span<const Amount> bettors, std::span<const Amount> chips);

  // ---- the chips at the end of a round
  Amount ownStake() const;
  bool hasChips() const;
  void sendChips(const Node& ownTo, const Node& othersTo, double seconds);  // stakes and wins
  void bringStakes(const Node& from, double seconds);
  void bringWins(const Node& from, double ownWin, std::span<const Amount> chips, double seconds);
  void writeOwn(double amount);
  // The stakes lie at their places, and no wins beside them.
  void restChips();

  void created() override;
  void started() override;

private:
  void clickTableBet();

  int number_ = 0;
  Colour normalColour_, leadingColour_;
  Ref<Node> lit_, won_, own_;
  Ref<Label> name_lab_, total_lab_, myGold_lab_;
  Ref<ChipStack> stack_, ownWin_;
  std::vector<Ref<ChipStack>> piles_, winPiles_;
  std::vector<Ref<TableFlight>> ownPacks_, otherPacks_;  // each the stake, then the win
};
