/*
 * Puts the state of a round, the betting totals and the player count onto the labels, plate and
 * areas bound in describe(). Callers push each change in, and the areas are addressed by their own
 * numbers rather than by their place in the list. Only the state label remembers what it shows, so
 * that a repeated state changes nothing.
 */
#include "table_games/cards/card_table.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "table_games/cards/card_area.h"
#include "table_games/cards/card_counter.h"
#include "table_games/cards/card_record_panel.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_texts.h"

void CardTable::describe(ClassTable<CardTable>& table) {
  table.field("counterUI", &CardTable::counterUI_)
      .field("recordUI", &CardTable::recordUI_)
      .field("areas", &CardTable::areas_)
      .field("curPlayerCount_lab", &CardTable::curPlayerCount_lab_)
      .field("statePlate", &CardTable::statePlate_)
      .field("state_lab", &CardTable::state_lab_);
}

// Clears the record panel with an empty history. The lights, totals and state label of the areas
// are not touched here.
void CardTable::reset(int curPlayer) {
  setCurPlayerCount(curPlayer);
  recordUI_->showHistory(0, {}, false);
  recordUI_->targetToIconView();
}

void CardTable::setCurPlayerCount(int count) {
  curPlayerCount_lab_->setText(cardTexts().format("curPlayer_format", count));
}

void CardTable::setAreasLit(bool isLit) {
  for (const auto& area : areas_) area->setLit(isLit);
}

void CardTable::showWinners(const CardResult& result) {
  for (const auto& area : areas_) area->setWon(result.wins(area->number()));
}

void CardTable::initTopBetInfo(const CardTableBets& bets) {
  const Amount banker = bets.at(CardAreas::Banker).total, player = bets.at(CardAreas::Player).total;
  for (const auto& area : areas_) {
    const int number = area->number();
    // Equal totals mark neither side: 500 against 300 marks the banker, 300 against 300 nobody.
    // Ties and pairs are never marked.
    const bool leads =
        (number == CardAreas::Banker && banker > player) || (number == CardAreas::Player && player > banker);
    area->showTotal(bets.at(static_cast<std::size_t>(number)).total, leads);
  }
}

void CardTable::cleanTopBetInfo() {
  for (const auto& area : areas_) area->showTotal(0, false);
}

void CardTable::setStateLabelSprite(LabelState state) {
  // The new state is stored and compared with the old one in one step, so setting the same state
  // twice does not make the plate pop up again.
  if (std::exchange(labelState_, state) == state) return;
  statePlate_->hide();  // so that it pops up anew
  // The plate stays hidden with its old picture and words, which the next state replaces before it
  // is shown.
  if (state == LabelState::EMPTY) return;
  // Every state other than the two betting ones, thus waiting and turning cards alike, shares the
  // "rest" picture.
  const char* plate = state == LabelState::BET ? "open" : state == LabelState::BET_DONE ? "placed" : "rest";
  statePlate_->get<Sprite>()->setPicture(std::string("table_state_") + plate);
  state_lab_->setText(wordsOf(state));
  statePlate_->show();
}

std::string CardTable::wordsOf(LabelState state) const {
  const TextTable texts = cardTexts();
  // The sentence comes from the texts common to the card games, the side's name from the bundle of
  // this node.
  const auto ofSide = [&](const char* format, int side) { return texts.format(format, cardAreaName(node(), side)); };
  // There is no default case, so a compiler that checks enum switches can point out a new state
  // without words.
  switch (state) {
    case LabelState::EMPTY: break;
    case LabelState::BET: return texts.message("stateBet");
    case LabelState::BET_DONE: return texts.message("stateBetDone");
    case LabelState::WAIT_NEXT_ROUND: return texts.message("stateWaitNextRound");
    case LabelState::WAIT_SHUFFLE: return texts.message("stateWaitShuffle");
    case LabelState::WAIT_END: return texts.message("stateWaitEnd");
    case LabelState::PLAYER_CHECK: return ofSide("check_format", CardAreas::Player);
    case LabelState::BANKER_CHECK: return ofSide("check_format", CardAreas::Banker);
    case LabelState::PLAYER_THIRD: return ofSide("third_format", CardAreas::Player);
    case LabelState::BANKER_THIRD: return ofSide("third_format", CardAreas::Banker);
  }
  return "";
}
