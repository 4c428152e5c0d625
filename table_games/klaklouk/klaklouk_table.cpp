/*
 * Reads a round's result, shows the dice and adds the round to the histories once its show is
 * over. keepRecord holds a result back and showHistory releases it to the plate history and the
 * open window. Between them, the clip's operations light the areas and the triple effect.
 */
#include "table_games/klaklouk/klaklouk_table.h"

#include "engine/motion/tweens.h"

// ---- the plate history

void PlateHistory::describe(ClassTable<PlateHistory>& table) {
  table.field("listItem", &PlateHistory::listItem_).field("firstPoint", &PlateHistory::firstPoint_);
}

void PlateHistory::Sync(const JSON& record) {
  // Rows stand for symbols from 1 upward, columns for rounds. A round of 2, 2, 5 marks rows 2 and
  // 5 in its column; the pair gives one mark.
  for (int symbol = 1; const Ref<Node>& row : listItem_) {
    for (int column = 0; column < row->childCount(); ++column) {
      const JSON::Value& round = record["histories"][column];
      row->child(column).setShown(std::ranges::any_of(round, [=](const auto& die) { return die.value.i() == symbol; }));
    }
    ++symbol;
  }
}

void PlateHistory::NewPointPerfor() {
  sendMessage(*firstPoint_, "ResetToBeginning");
  sendMessage(*firstPoint_, "PlayForward");
}

// ---- the table

void KlaKloukTable::describe(ClassTable<KlaKloukTable>& table) {
  table.base<DiceTable>()
      .field("plateHistoryManager", &KlaKloukTable::plateHistoryManager_)
      .field("diceBG", &KlaKloukTable::diceBG_)
      .field("diceShow", &KlaKloukTable::diceShow_)
      .field("lookDiceTime", &KlaKloukTable::lookDiceTime_)
      .field("showShineTime", &KlaKloukTable::showShineTime_)
      .field("fadeOutShineTime", &KlaKloukTable::fadeOutShineTime_)
      .field("maskAlpha", &KlaKloukTable::maskAlpha_)
      .field("minAlpha", &KlaKloukTable::minAlpha_)
      .operation("shineStart", &KlaKloukTable::shineStart)
      .operation("ShowWinArea", &KlaKloukTable::ShowWinArea)
      .operation("FadeOutShine", &KlaKloukTable::FadeOutShine)
      .operation("StillWinArea", &KlaKloukTable::StillWinArea)
      .operation("ShowBottomItem", &KlaKloukTable::ShowBottomItem)
      .operation("onClearWinEffect", &KlaKloukTable::onClearWinEffect);
}

DiceResult KlaKloukTable::readResult(const JSON& record) const {
  const JSON::Value& opt = record["opt"];
  DiceResult read{.dice = DiceThrow::ofSymbols(opt["winItem"].json()), .showType = opt["showType"].i()};
  if (read.dice) {
    // Symbols count from 1 and areas from 0, so 1, 1, 4 gives areas 0, 0, 3, with the repeat kept.
    for (const int symbol : read.dice->faces) read.winAreas.push_back(symbol - 1);
  }
  for (const auto& [unnamed, one] : opt["players"]) {
    // Only the player's own row counts; without one, the win and the money keep their defaults.
    if (one["gid"].str() != session->player.gid) continue;
    read.totalWin = one["totalWin"].d();
    read.money = one.json();
  }
  return read;
}

void KlaKloukTable::keepRecord(Source source, const JSON& record) {
  // A result kept from before the entry must not join the history later. The entry's own record is
  // shown at once, whatever its state.
  if (source == Source::Entry) keptResult_ = nullptr;
  // Showing this record now would reveal the dice in the history before the table has shown them.
  if (source != Source::Entry && record["state"].i() == 1) keptResult_ = record;
  else plateHistoryManager_->Sync(record);
}

void KlaKloukTable::showHistory(bool isRoundOver) {
  if (!isRoundOver || !keptResult_) return;
  plateHistoryManager_->Sync(keptResult_);
  plateHistoryManager_->NewPointPerfor();
  windowHistorySync(keptResult_);
}

// ---- the look at the dice

void KlaKloukTable::onOpenAniDone() {
  // Clears the triple effect before the look at the dice, whose end starts the payout.
  cleanReveal();
  afterInRound(lookDiceTime_, [this] { onPayShow(); });
}

void KlaKloukTable::shineStart() {
  if (!result.dice->isTriple()) return;
  for (const Ref<Node>& part : {diceBG_, diceShow_}) {
    part->show();
    part->setAlpha(minAlpha_);
    // The parts start almost invisible; the background stops at maskAlpha_ so the table shows
    // through, and the dice part goes to full.
    TweenAlpha::begin(*part, part == diceBG_ ? maskAlpha_ : 1, showShineTime_);
  }
}

void KlaKloukTable::FadeOutShine() {
  // Fading leaves both nodes shown at minAlpha_; cleanReveal is what hides them.
  for (const Ref<Node>& part : {diceBG_, diceShow_}) TweenAlpha::begin(*part, minAlpha_, fadeOutShineTime_);
}

void KlaKloukTable::cleanReveal() {
  diceBG_->hide();
  diceShow_->hide();
}
