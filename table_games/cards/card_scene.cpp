/*
 * Links the session to the parts of the table. Pushed records, entries and syncs all end in
 * `CardRound::setBaccaratState`, each with its own source, and bets go to the table's figures and
 * chips. `isSeated_` guards these paths, so that nothing is drawn for a player who has left. The
 * order in `tableEntered` matters most, since applying a record clears the slip and the chips.
 */
#include "table_games/cards/card_scene.h"

#include "engine/base/log.h"
#include "shell/root/global.h"
#include "table_games/cards/auto_bet.h"
#include "table_games/cards/card_bet_bar.h"
#include "table_games/cards/card_controls.h"
#include "table_games/cards/card_round.h"
#include "table_games/cards/card_show.h"
#include "table_games/cards/card_table.h"
#include "table_games/cards/card_windows.h"
#include "table_games/kit/table_windows.h"

using Source = CardRound::Source;

void CardScene::describe(ClassTable<CardScene>& table) {
  table.base<TableScene>()
      .field("stateManager", &CardScene::round_)
      .field("eventManager", &CardScene::controls_)
      .field("tableManager", &CardScene::table_)
      .field("performanceManager", &CardScene::show_)
      .field("btnUI", &CardScene::bar_)
      .field("auto", &CardScene::auto_)
      .field("windows", &CardScene::windows_)
      .operation("clickLeaveTable", &CardScene::clickLeaveTable);
}

void CardScene::install() {
  session_ = manager->node().get<CardSession>();
  ways = {.waitsAtEntry = false,
          .alertsWhenSentAway = false,
          .loadingEndsAtGameEntry = session().game.loadingEndsAtGameEntry};
  session().onReceiveBetInfo = [this](const CardTableBets& bets) { onReceiveBetInfo(bets); };
  session().onReceiveRoundInfo = [this](const CardRecord& record) {
    if (isSeated_) round().setBaccaratState(record, Source::Push);
  };
  round().install();
  controls().install();
}

// Empty limits if the table isn't known, so callers get no chips to draw.
BetLimits CardScene::offer() const {
  const CardTableInfo* own = session().cardTable();
  return own ? own->offerFor(session().player.vip) : BetLimits{};
}

// ---- to the table and away from it

void CardScene::tableEntered(TableSession::Entry, const JSON& reply) {
  CardSession& own = session();
  isSeated_ = true;
  autoBet().ResetAuto();
  autoBet().load(own.player.gid);
  round().reset();
  table().reset(own.table() ? own.table()->curPlayer : 0);
  own.slip.chooseChip(0);
  bar().reset(own.slip.limits().chips);

  const std::optional<CardRecord> record = own.reader.readEntry(reply, own.player.gid);
  if (!record) {
    // Without a usable record the round stays in NONE, and a sync is asked to bring the state.
    logInfo("a table's entry has no known state or no end");
    own.sync();
    return;
  }
  // Copied before the record is applied, because an entry into betting starts the slip anew and
  // would lose the running bet.
  const Bet running = own.slip.accepted();
  round().setBaccaratState(*record, Source::Entry);
  // Must follow the record: `reset` has left the bet state at LICENSING, in which bets aren't
  // drawn, and applying the record also clears the chips of others.
  onReceiveBetInfo(own.reader.readBets(reply["status"].json(), own.player.gid));
  if (BetSlip::sum(running) > 0) controls().restore(running);
  if (record->lastInfo) showLastInfo(*record->lastInfo);
}

void CardScene::tableLeft() {
  // Lowered first, so that a record or bets arriving from now on are ignored.
  isSeated_ = false;
  autoBet().ResetAuto();
  round().reset();
  windows_->closeAllWindow();
}

void CardScene::vipChanged(bool mayBetNow) {
  TableScene::vipChanged(mayBetNow);
  if (!mayBetNow || !isSeated_) return;
  session().slip.chooseChip(0);
  bar().reset(session().slip.limits().chips);
  // Sets the same state again to refresh the bar and the lit areas, which depend on whether the
  // player may bet.
  round().setBetState(round().getBetState());
}

int CardScene::returnUiOpenCount() const { return windows_->returnTableUiOpenCount(); }

// ---- at it

void CardScene::synced(int code, const JSON& reply) {
  if (code != 0 || !isSeated_) return;
  // The server has no record yet but names a time, so the wait is moved there and the state stays.
  if (reply["nextTime"].exist()) return session().watch.expect(reply["nextTime"].l());
  const std::optional<CardRecord> record = session().reader.readSync(reply, session().player.gid);
  if (!record) return;
  round().setBaccaratState(*record, Source::Sync);
  // A bet that has waited for the connection counts in the round that was open when it arrived.
  const Bet running = record->runningBet();
  // Read after the record is applied, when a new round has already emptied the slip. A bet still
  // on its way counts too, so it isn't put down a second time.
  const bool isKnown = session().slip.acceptedTotal() + session().slip.sentTotal() > 0;
  if (BetSlip::sum(running) > 0 && !isKnown) controls().restore(running);
}

void CardScene::onReceiveBetInfo(const CardTableBets& bets) {
  if (!isSeated_) return;
  if (session().table()) table().setCurPlayerCount(session().table()->curPlayer);
  // During the deal the chips of others stay off the table, but the count of players above is
  // still brought up to date.
  if (round().getBetState() == CardRound::BetState::LICENSING) return;
  table().initTopBetInfo(bets);
  show().setOtherGold(bets);
}

void CardScene::restAtTable() {
  setPositionTable();
  // Auto-bet keeps the top buttons off between its bets as well.
  if (autoBet().isStart()) setTopBtnEnable(false);
}

void CardScene::refreshTopButtons() {
  setTopBtnEnable(!autoBet().isStart() && global().navigation.state != NOWSTATE::PLUGINGAME_PLAY);
}

void CardScene::showOwnBet() {
  show().setMyGold(session().slip);
  bar().setTotalBet(session().slip.total());
}

// A server may tell of the same round again. Each shoe counts its rounds anew.
void CardScene::showLastInfo(const CardLastInfo& lastInfo) {
  const CardDeal deal = lastInfo.deal.value_or(CardDeal{});
  const std::tuple round{session().player.tableID, lastInfo.roundNO, deal.player, deal.banker};
  // The check for a win comes first, so a round that isn't settled isn't noted as told and can
  // still open the window later. A missing deal compares as two empty hands.
  if (!lastInfo.totalWin || std::exchange(toldRound_, round) == round) return;
  windows_->window<CardLastRound>()->initData(lastInfo);
}
