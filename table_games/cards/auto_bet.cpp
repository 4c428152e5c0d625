/*
 * Repeats the player's last bet round after round until a limit, a new shoe, a failed bet or the
 * player stops it. StartAutoEvent saves the settings and bets at once, and onBettingOpens carries
 * on from there. Both go through bet, which counts the bets in nowCount_.
 */
#include "table_games/cards/auto_bet.h"

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "table_games/cards/card_bet_bar.h"
#include "table_games/cards/card_controls.h"
#include "table_games/cards/card_round.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_texts.h"

// The choices are stored by position: count stop, its index, stop at a new shoe, swap index. If
// the type or an index doesn't fit, the defaults replace the whole record.
AutoSettings AutoSettings::read(const std::string& stored) {
  const JSON document = JSON::Parse(stored);
  const JSON::Value &type = document["type"], &choice = document["choice"];
  const auto fits = [](const JSON::Value& value, std::ptrdiff_t count) {
    return value.exist() && value.i() >= 0 && value.i() < count;
  };
  const bool indexesFit = fits(choice[1], std::ssize(countStop_value)) && fits(choice[3], std::ssize(changeAuto_value));
  if (!fits(type, 2) || !indexesFit) return {};
  return {type.i() == 1, choice[0].i() == 1, choice[1].i(), choice[2].i() == 1, choice[3].i()};
}

std::string AutoSettings::write() const {
  const JSON document;
  document.Add("type", int{swaps});
  document.Add("choice", JSON::Parse({int{countStop}, countStopIDX, int{allEndStop}, changeAutoIDX}));
  return document.ToString();
}

void AutoBet::describe(ClassTable<AutoBet>& table) { table.operation("clickCancelAuto", &AutoBet::ResetAuto); }

CardScene& AutoBet::scene() const { return CardScene::of(node()); }

// Reads the store only when the gid changes, so settings altered meanwhile survive another load
// for the same player.
void AutoBet::load(const std::string& gid) {
  if (std::exchange(gid_, gid) != gid) settings = AutoSettings::read(engine().settings().text(saveKey()));
}

void AutoBet::StartAutoEvent() {
  engine().settings().set(saveKey(), settings.write());
  isStart_ = true;
  nowCount_ = 0;
  showState();
  bet(false);
}

void AutoBet::ResetAuto() {
  if (std::exchange(isStart_, false)) showState();
}

void AutoBet::onBettingOpens() {
  // With an interval of 3, the bets that follow the third, sixth and ninth are swapped.
  if (checkCanAutoNextTime()) bet(settings.swaps && nowCount_ % settings.interval() == 0);
}

// Also ends the run when a stop condition holds, so calling it is more than a question.
bool AutoBet::checkCanAutoNextTime() {
  const bool isAtLimit = settings.countStop && nowCount_ >= settings.limit();
  if (isAtLimit || (settings.allEndStop && scene().round().isNewShoe())) ResetAuto();
  return isStart_;
}

void AutoBet::bet(bool swapped) {
  const BetSlip& slip = scene().session().slip;
  // Closed betting or bets already sent skip this attempt without ending the run.
  if (!scene().round().checkNowCanBet() || slip.sentTotal() > 0) return;
  CardControls& controls = scene().controls();
  const Bet& last = slip.last();
  if (!controls.rebet(swapped ? swappedBet(last) : last) || !controls.confirm()) return ResetAuto();
  if (!checkCanAutoNextTime()) return;
  // Counted only after a confirmed bet: with a limit of 10, the tenth raises the count to 10 and
  // the next opening stops the run.
  ++nowCount_;
  showState();
}

void AutoBet::showState() {
  const bool counts = isStart_ && settings.countStop;
  scene().bar().showAuto(isStart_, counts ? cardTexts().format("count_format", nowCount_, settings.limit()) : "");
  scene().round().refreshBar();
  scene().refreshTopButtons();
}
