// What is written on and around a card table: the state of the round, everybody's totals, how many play.
#pragma once

#include "engine/layouts/component_class.h"
#include "table_games/cards/card_record.h"

class CardArea;
class CardCounter;
class CardRecordPanel;
class Label;

class CardTable : public Component {
public:
  enum class LabelState {
    EMPTY, BET, BET_DONE, WAIT_NEXT_ROUND, WAIT_SHUFFLE,
    PLAYER_CHECK, BANKER_CHECK, PLAYER_THIRD, BANKER_THIRD,  // while the cards are turned
    WAIT_END,
  };

  static void describe(ClassTable<CardTable>& table);

  CardCounter& counter() const { return *counterUI_; }
  CardRecordPanel& record() const { return *recordUI_; }
  const std::vector<Ref<CardArea>>& areas() const { return areas_; }  // as the layout has them; each knows its number

  // At a table entry.
  void reset(int curPlayer);
  void setCurPlayerCount(int count);
  void setAreasLit(bool isLit);
  void showWinners(const CardResult& result);  // an empty one has none

  // The totals of all players; that of the side which has more is marked.
  void initTopBetInfo(const CardTableBets& bets);
  void cleanTopBetInfo();

  void setStateLabelSprite(LabelState state);
  LabelState labelState() const { return labelState_; }

private:
  std::string wordsOf(LabelState state) const;

  Ref<CardCounter> counterUI_;
  Ref<CardRecordPanel> recordUI_;
  std::vector<Ref<CardArea>> areas_;
  Ref<Label> curPlayerCount_lab_, state_lab_;
  Ref<Node> statePlate_;
  LabelState labelState_ = LabelState::EMPTY;
};
