/*
 * Sends a spin to the server, sorts its answer and hands a good reply to the game. Both spin and
 * secondSpin end in accept, which notes credit, level and history, then lets the data class read
 * the reply and go on to the roll. A refusal stops automatic play and brings the bar back to IDLE.
 * What accept has noted in reply_, history_ and levelUp_ is used later, when the bar calls
 * writeHistory, announce and showLevelUp at its own points of the round.
 */
#include "slot/bar/spin_road.h"

#include "engine/base/owned.h"
#include "lobby/top_bar/top_ui.h"
#include "models/bank/game_credit.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "models/slots/slot.h"
#include "models/social/marquee.h"
#include "session/facade/qor.h"
#include "shell/effects/effect_manager.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/global.h"
#include "shell/windows/window_manager.h"
#include "slot/bar/bar_bet.h"
#include "slot/bar/bar_win.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/bar/win_marquee.h"
#include "store/offers/bankrupt_offer.h"

namespace {

constexpr int firstSpinStep = 3;  // of a newcomer

// A reply without the credit is as good as none.
int errorOf(int error, const JSON& reply) { return error == 0 && !reply["gold"].exist() ? -1 : error; }

}  // namespace

void SpinRoad::spin() {
  SlotButtonController& controller = bar();
  const auto answer = [this](int error, const JSON& reply) { MacSpinErr(errorOf(error, reply), reply); };
  // Comes first, because the unit value and the bet read below must be those of the committed bet.
  controller.bet->commit();
  if (controller.game.specialSpin) {
    return slot().MacSpin(controller.seat(), controller.inGParty, controller.bet->unitValue(), nullptr,
                          controller.game.specialSpin(), answer);
  }
  slot().target_bet_level = controller.betLevel();
  slot().target_lineBet = controller.lineBet();
  slot().target_line = controller.lines();
  slot().isExcited = controller.inGParty;
  slot().MacSpin(controller.seat(), nullptr, nullptr, answer);
}

void SpinRoad::MacSpinErr(int error, const JSON& reply) {
  // Cleared for every answer, so that after a refusal no line of an earlier spin can still be
  // written.
  history_.isDue = false;
  if (error == Slot::creditTooLow) return lackCredit();
  if (error == Slot::itemInGoodTime) return refuse(error);
  if (error != 0) return global().QOR->errorMsg_callback(JSON{{"route", "spin"}, {"error", error}}.ToString());

  // The second entry tells whether there is a double gamble, the first whether another may follow:
  // [0, 1] gives true and false, [1, 0] gives false for both. Where nothing is told,
  // doubleGambleState is false and hasNextGamble true.
  const bool tellsGambles = bar().game.haveDoubleGamble && reply["hasNextGamble"].isArray();
  bar().doubleGambleState = tellsGambles && reply["hasNextGamble"][1].i() == 1;
  bar().hasNextGamble = !tellsGambles || (bar().doubleGambleState && reply["hasNextGamble"][0].i() == 1);
  accept(reply, [this, reply] {
    const auto roll = [this] { bar().game.OnSpin(-1); };
    bar().game.game_data->InitMainData(bar().bet->spinLineBet(), reply["spinResult"].json(), roll);
  });
}

// The news of gold may have got lost with the line. Then it comes into the machine now, and the bar rests.
void SpinRoad::lackCredit() {
  if (GameCredit::isOut()) return refuse(Slot::creditTooLow);
  bar().stopPlayingByItself();
  const auto credit = [] { return user().mac_gold + user().mac_chip; };
  // `before` is fixed here, ahead of the transfer. With 120 before and 620 after, the bar goes to
  // IDLE; if it is still 120, the spin is refused. With less than 1 in the wallet, only the
  // comparison is made.
  const auto goOn = [this, credit, before = credit()] {
    if (credit() <= before) return refuse(Slot::creditTooLow);
    topUI().refreshMoney();
    bar().Notify(BarState::IDLE);
  };
  readWallet(bar().seat(), [this, goOn] {
    if (user().player_gold + user().player_chip < 1) goOn();
    else GameCredit::moveWalletIn(bar().seat(), goOn);
  });
}

void SpinRoad::refuse(int error) {
  const bool lacksCredit = error == Slot::creditTooLow;
  // Must precede the IDLE in rest: in automatic play, onIdle would at once send the next spin into
  // the same refusal.
  bar().stopPlayingByItself();
  const auto rest = [this, lacksCredit] {
    if (lacksCredit) bar().game.On208();
    else slot().ReleaseItem();
    bar().Notify(BarState::IDLE);
  };
  if (lacksCredit && openBankrupt()) return rest();
  const std::string text = bar().msg_json.message(lacksCredit ? "msg_lab_003" : "gpartyNoItem_msg");
  WindowManager::Alert(bar().seat(), text, rest);
}

void SpinRoad::secondSpin(const std::string& holds, Completion next) {
  slot().secondSpin(bar().seat(), JSON{{"holds", holds}}, [this, next](int error, const JSON& reply) {
    history_.isDue = false;
    if (errorOf(error, reply) != 0) return global().QOR->error_callback();
    accept(reply, [next, reply] { next(0, reply); });
  });
}

// All is noted before the game hears of it: it may play the whole round before it returns.
void SpinRoad::accept(const JSON& reply, std::function<void()> next) {
  reply_ = reply;
  hadJackpot = false;
  global().bgmManager->stopBGM();
  user().setRookie(firstSpinStep);
  user().mac_gold = reply["gold"].d();
  user().mac_chip = reply["chip"].d();
  // The top bar gets the credit from before the win, while user() already holds the final amounts.
  // The difference is shown later, when the win is taken.
  topUI().setGold(reply["startGold"].d());
  topUI().setChip(reply["startChip"].d());
  if (reply["levelUp"].i() == 1) levelUp_ = LevelUp{user().level(), reply["levelReward"].json()};
  // A reply with nextMode leaves no line due; a later one without it, such as that of a second
  // spin, prepares the line.
  if (!reply.has("nextMode")) prepareHistory(reply);
  read(reply, std::move(next));
}

void SpinRoad::read(const JSON& reply, std::function<void()> next) {
  const auto goOn = [this, next] {
    bar().OnCloseEffect();
    next();
  };
  bar().game.game_data->spinCallBack(reply, owned(bar().seat(), goOn));
}

void SpinRoad::forget() {
  reply_ = nullptr;
  history_ = {};
  levelUp_.reset();
}

// ---- after the win has been shown

void SpinRoad::prepareHistory(const JSON& reply) {
  const JSON::Value& result = reply["spinResult"];
  // The second total counts for each line. With totals of 20 and 3, 10 lines and a line bet of 2,
  // this is (20 + 30) * 2 = 100; the extra win and the jackpot are then added as they are.
  const double lineBets = result["totalWin"][0].d() + result["totalWin"][1].d() * bar().lines();
  const double win = lineBets * bar().bet->spinLineBet() + result["extraWin"].d() + reply["jpPrize"]["win"].d();
  history_ = {win, global().QOR->timestamp(), true};
}

bool SpinRoad::writeHistory() {
  if (!std::exchange(history_.isDue, false)) return false;
  slot().initGameHistory(bar().nowSpinTotalBet() * bar().bet->unitValue(), history_.win, history_.time);
  return true;
}

void SpinRoad::announce() {
  SlotButtonController& controller = bar();
  AnnouncedWin win{.level = controller.win->highest(),
                   .nickname = user().userdata.nickname,
                   .gameID = controller.game.game_id,
                   .score = controller.game.specialSpin ? money(history_.win) : controller.spin().totalwin_str,
                   .machine = controller.mac_no,
                   .room = user().room,
                   .now = global().QOR->timestamp()};
  // Needs both the game's report and the server's prize, for accept has cleared hadJackpot with
  // the new reply.
  if (hadJackpot && reply_.has("jpPrize")) {
    win.jackpotType = reply_["jpPrize"]["type"].i();
    win.score = money(std::floor(reply_["jpPrize"]["win"].d()));
  }
  if (const JSON record = winMarquee(win)) {
    const std::string key = record["key"].str(), keyOfFirstRoom = key + "S1";
    // In room 0 a big win first looks for the text "bigWinS1" and falls back to "bigWin" when
    // there is none.
    const bool hasOwnWords = win.room == 0 && !marquee().text(keyOfFirstRoom).empty();
    marquee().GetMarqueeDataFromPool(hasOwnWords ? keyOfFirstRoom : key, 0, record);
  }
  for (const auto& [name, record] : reply_["marqueeList"]) {
    marquee().GetMarqueeDataFromPool(record["key"].str(), 0, record.json());
  }
}

void SpinRoad::showLevelUp() {
  // Taken out before it is shown, so a level appears once at most; without an effect in the game
  // it is dropped.
  const std::optional<LevelUp> levelUp = std::exchange(levelUp_, std::nullopt);
  if (levelUp && bar().game.effect) bar().game.effect->lvUp(levelUp->lv, levelUp->lv + 1, levelUp->reward, [](bool) {});
}
