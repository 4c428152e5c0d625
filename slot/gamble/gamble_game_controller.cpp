/*
 * Runs the double-up, in which a player stakes a win on a card again and again. InitGamble
 * prepares an opening and StartGamble a round; ClickItem asks the server, and the answer starts
 * the reveal. After it, stateidle chooses between another round, the limit and a full streak. A
 * take runs through the payout to ExitGamble, which hands the saved amounts to OnTake_. state_
 * decides which clicks count: IDLE a card or the take, FINAL the take, TAKE a faster payout,
 * CHOOSE none of these.
 */
#include "slot/gamble/gamble_game_controller.h"

#include "engine/base/log.h"
#include "engine/drawing/sprite.h"
#include "engine/motion/timeline.h"
#include "engine/motion/tween.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "lobby/top_bar/top_ui.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "slot/gamble/gamble_game_data.h"
#include "slot/gamble/gamble_history.h"
#include "slot/gamble/gamble_payout.h"
#include "slot/gamble/gamble_streak.h"

namespace {

enum Side : std::size_t { Back, Front };

std::string moneyOf(double amount) { return formatNumber(amount, common().getSlotGameValueFormat()); }

}  // namespace

void Gamble_gameController::describe(ClassTable<Gamble_gameController>& table) {
  using Self = Gamble_gameController;
  table.field("container", &Self::container_)
      .field("animator", &Self::animator_)
      .field("ani_name", &Self::ani_name_)
      .field("gamedata", &Self::gamedata_)
      .field("payout", &Self::payout_)
      .field("history", &Self::history_)
      .field("streak", &Self::streak_)
      .field("bet_lab", &Self::bet_lab_)
      .field("win_lab", &Self::win_lab_)
      .field("final_lab", &Self::final_lab_)
      .field("buttonState", &Self::buttonState_)
      .field("Poker", &Self::Poker_)
      .field("Poker_uitex", &Self::Poker_uitex_)
      .field("Poker_tex", &Self::Poker_tex_)
      .field("finalWinCard", &Self::finalWinCard_)
      .field("winCard_tex", &Self::winCard_tex_)
      .field("win_card", &Self::win_card_)
      .field("lose_card", &Self::lose_card_)
      .field("littlewin_card", &Self::littlewin_card_)
      .field("final_fade", &Self::final_fade_)
      .field("LittleWin_tweealpha", &Self::LittleWin_tweealpha_)
      .field("fail", &Self::fail_)
      .field("Clearance", &Self::Clearance_)
      .field("server_item", &Self::server_item_);
  // The steps of a round are offered here by name. Some of them, such as ChengeOld and
  // littlewin_aniF, are reached by that string, so a renamed method must keep it.
  table.operation("ClickItem", &Self::ClickItem)
      .operation("ClickTake", &Self::ClickTake)
      .operation("ClickFinalTake", &Self::ClickFinalTake)
      .operation("FPoker", &Self::FPoker)
      .operation("FPokerOpen0", &Self::FPokerOpen0)
      .operation("FPokerClose1", &Self::FPokerClose1)
      .operation("FPokerAudio", &Self::FPokerAudio)
      .operation("ClickItem_a", &Self::ClickItem_a)
      .operation("DPoker", &Self::DPoker)
      .operation("Poker_Front", &Self::Poker_Front)
      .operation("TurnPokerOut", &Self::TurnPokerOut)
      .operation("ChengeOld", &Self::ChengeOld)
      .operation("stateidle", &Self::stateidle)
      .operation("Lose_StateFinal", &Self::Lose_StateFinal)
      .operation("StarTake", &Self::StarTake)
      .operation("OnCrackMachine", &Self::OnCrackMachine)
      .operation("OnCrackMachineRunNum", &Self::OnCrackMachineRunNum)
      .operation("CrackMachineEnd", &Self::CrackMachineEnd)
      .operation("Win_aniT", &Self::Win_aniT)
      .operation("Win_aniF", &Self::Win_aniF)
      .operation("lose_aniT", &Self::lose_aniT)
      .operation("lose_aniF", &Self::lose_aniF)
      .operation("littlewin_aniT", &Self::littlewin_aniT)
      .operation("littlewin_alphaZero", &Self::littlewin_alphaZero)
      .operation("littlewin_aniF", &Self::littlewin_aniF);
}

void Gamble_gameController::play(Clip clip) { animator_->play(ani_name_.at(clip)); }
bool Gamble_gameController::hasWon() const { return gamedata_->now_win > 0; }

void Gamble_gameController::setChoosable(bool usable) {
  for (const Ref<Button>& button : buttonState_) button->setUsable(usable);
}

void Gamble_gameController::showAmounts(double bet, double win) {
  bet_lab_->setText(moneyOf(bet));
  win_lab_->setText(moneyOf(win));
}

// ---- opening and closing

void Gamble_gameController::InstallGamble(const std::string& scorecard, TakeEvent take_event) {
  // Needed before InitGamble and ExitGamble: the first shows the score card stored here, the
  // second calls OnTake_, and an empty std::function throws when it is called.
  OnTake_ = std::move(take_event);
  gamedata_->scorecard_str = scorecard;
  history_->show(scorecard);
}

void Gamble_gameController::InitGamble(double enterGold, double saveGold, double enterChip, double saveChip,
                                       double totalbet) {
  container_->setSize(topUI().container().size());
  gambleMaxBet_ = GamblePayout::gambleMaxBet();
  if (totalbet >= gambleMaxBet_) global().QOR->error_callback();

  gamedata_->enterGold = enterGold;
  gamedata_->saveGold = saveGold;
  gamedata_->enterChip = enterChip;
  gamedata_->saveChip = saveChip;
  payout_->reset();
  streak_->reset();
  history_->show(gamedata_->scorecard_str);
  history_->dim();
  // Undoes the other picture, which stateidle sets when the limit is reached.
  finalWinCard_->setPicture(winCard_tex_.at(0));
  FPokerOpen0();
  FPokerClose1();
  play(Closed);
  StartGamble(totalbet);
}

void Gamble_gameController::StartGamble(double stake) {
  // The stake counts as the win until a card is chosen, so a take before the first card still pays
  // it and hasWon is true. The win label shows 0 meanwhile.
  gamedata_->now_bet = gamedata_->now_win = stake;
  showOnly(nullptr);
  showAmounts(stake, 0);
  setChoosable(true);
  // ExitGamble has set the speed to 0; without this, the clips of the next opening would stand
  // still.
  animator_->setSpeed(1);
  state_ = STATE::IDLE;
}

void Gamble_gameController::ExitGamble() {
  state_ = STATE::CHOOSE;
  animator_->setSpeed(0);
  OnTake_(gamedata_->saveGold, gamedata_->saveChip);
}

void Gamble_gameController::hidden() {
  // MacDouble is given the Opening as its owner. A new one in its place keeps a request of the
  // closed opening apart from the next.
  opening_ = std::make_unique<Opening>();
  state_ = STATE::CHOOSE;
}

// ---- a round

void Gamble_gameController::ClickItem(int type) {
  if (state_ != STATE::IDLE) return;
  // Set before the request, so a second click cannot send another choice while the answer is on
  // its way.
  state_ = STATE::CHOOSE;
  setChoosable(false);
  slot().MacDouble(*opening_, {.choose = type, .serverItem = server_item_},
                   [this](int error, const JSON& answer) { onAnswer(error, answer); });
}

void Gamble_gameController::onAnswer(int error, const JSON& answer) {
  if (error != 0 || !gamedata_->read(answer)) return global().QOR->error_callback();
  const int item = gamedata_->item;
  // std::ssize is signed, so a negative item compares correctly. With 52 pictures, 0 to 51 are
  // known; any other card is logged and the round goes on.
  const bool isKnown = item >= 0 && item < std::ssize(Poker_tex_);
  if (!isKnown) logWarning("the double-up has no picture for the card ", item);
  Poker_uitex_->setPicture(isKnown ? Poker_tex_[item] : "");
  win_lab_->setText(moneyOf(gamedata_->now_win));
  play(Reveal);
}

void Gamble_gameController::FPoker() {
  Poker_.at(Back)->hide();
  Poker_.at(Front)->show();
}

void Gamble_gameController::FPokerOpen0() { Poker_.at(Back)->show(); }
void Gamble_gameController::FPokerClose1() { Poker_.at(Front)->hide(); }

void Gamble_gameController::FPokerAudio() {
  if (!hasWon()) return payout_->playEffect(fail_);
  // The count before this win picks the sound, so addWin has to follow; the other way round, each
  // win would play the sound of the next. A win beyond the last sound is silent but still counted.
  if (streak_->levelup() < std::ssize(Clearance_)) payout_->playEffect(Clearance_[streak_->levelup()]);
  streak_->addWin();
}

void Gamble_gameController::ClickItem_a() { play(hasWon() ? Win : Loss); }

void Gamble_gameController::ChengeOld() {
  history_->show(gamedata_->scorecard_str);
  history_->addLook(hasWon());
}

void Gamble_gameController::stateidle() {
  // The limit is tested first, so a win that also fills the streak is treated as the limit. With a
  // limit of 1000, a win of 1000 plays Limit and one of 999 may go on, with 999 as the next stake.
  // During Limit the state stays CHOOSE, so no card can be clicked; after a full streak, FINAL
  // allows only the take.
  if (gamedata_->now_win >= gambleMaxBet_) {
    payout_->stopMusic();
    finalWinCard_->setPicture(winCard_tex_.at(1));
    play(Limit);
  } else if (streak_->isFull()) {
    state_ = STATE::FINAL;
    play(FifthWin);
  } else {
    StartGamble(gamedata_->now_win);
  }
}

void Gamble_gameController::Lose_StateFinal() { ExitGamble(); }

// ---- the take

void Gamble_gameController::ClickTake() {
  if (state_ != STATE::IDLE && state_ != STATE::FINAL) return;
  state_ = STATE::CHOOSE;
  gamedata_->now_bet = 0;
  showAmounts(0, gamedata_->now_win);
  showOnly(hasWon() ? win_card_ : lose_card_);
  animator_->setSpeed(1);
  animator_->play("Gamble_TakeOut_ani");
}

void Gamble_gameController::StarTake() {
  // Lets ClickFinalTake hurry the payout, once: that click sets CHOOSE again, and ExitGamble does
  // so when the payout ends by itself.
  state_ = STATE::TAKE;
  payout_->take([this] { ExitGamble(); });
}

void Gamble_gameController::ClickFinalTake() {
  if (state_ != STATE::TAKE) return;
  state_ = STATE::CHOOSE;
  payout_->hurry();
}

// ---- the limit

void Gamble_gameController::OnCrackMachine() {
  showAmounts(0, gamedata_->now_win);
  Win_aniT();
  payout_->Cheer();
}

void Gamble_gameController::OnCrackMachineRunNum() {
  state_ = STATE::TAKE;
  // Unlike in StarTake, the end of the payout does not leave the double-up here; CrackMachineEnd
  // does, once the payout has reached the limit.
  payout_->celebrate([this] { state_ = STATE::CHOOSE; });
}

void Gamble_gameController::CrackMachineEnd() {
  if (!payout_->hasReachedLimit()) return;
  Win_aniF();
  ExitGamble();
}

// ---- the overlays. Their tweens start as they are shown.

void Gamble_gameController::showOnly(const Ref<Node>& overlay) {
  final_lab_->setText(moneyOf(gamedata_->now_win));
  // Pointers are compared, so at most one overlay shows, and nullptr hides all three. The fade
  // belongs to the win and lose cards and stays hidden behind the little win.
  for (const Ref<Node>& one : {win_card_, lose_card_, littlewin_card_}) one->setShown(one.get() == overlay.get());
  final_fade_->setShown(win_card_->isShown() || lose_card_->isShown());
}

void Gamble_gameController::littlewin_aniT() {
  // Holds the overlay open on the way in: littlewin_aniF does nothing until littlewin_alphaZero
  // has allowed the closing and turned the tween round.
  littleWinMayClose_ = false;
  showOnly(littlewin_card_);
}

void Gamble_gameController::littlewin_alphaZero() {
  littleWinMayClose_ = true;
  LittleWin_tweealpha_->reverse();
}

void Gamble_gameController::littlewin_aniF() {
  if (littleWinMayClose_) showOnly(nullptr);
}
