/*
 * Shows the daily rewards as a row and pays out the one that is due. Opening depends on the shared
 * reward model: if it has nothing to give, the window closes at once and the greeting moves on.
 * setItems fills pooled items from the model and marks the first reward not yet taken. ClickGet
 * asks the model for the payment, and after a success the window closes once the player has left
 * the message.
 */
#include "account/greeting/login_activity_ui.h"

#include "account/screens/refusals.h"
#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "models/activities/activity_new.h"
#include "models/player/user.h"
#include "shell/common/written.h"
#include "shell/effects/gold_flight.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"

namespace {

// Also the upper limit of the scale: 5 days stay at 1, while 10 days give 7 / 10 = 0.7.
constexpr float daysThatFit = 7;  // a longer row is shrunk
constexpr int richestPack = 5;
constexpr Refusal<loginActivityUI> rewardRefusals[] = {{0, nullptr, nullptr}};

}  // namespace

void loginActivityPrizeItemUI::describe(ClassTable<loginActivityPrizeItemUI>& table) {
  table.field("haveGet_obj", &loginActivityPrizeItemUI::haveGet_obj_)
      .field("target_obj", &loginActivityPrizeItemUI::target_obj_)
      .field("prize_spr", &loginActivityPrizeItemUI::prize_spr_)
      .field("todaysPrize_spr", &loginActivityPrizeItemUI::todaysPrize_spr_)
      .field("gold_lab", &loginActivityPrizeItemUI::gold_lab_)
      .field("day_lab", &loginActivityPrizeItemUI::day_lab_);
}

// Items come from a pool and may have shown another day before, so every property is set on each
// call, including those that switch something off.
void loginActivityPrizeItemUI::InitData(const LOGINREWARD& reward, int place, bool isTarget) {
  node().setName("day_" + std::to_string(reward.day));
  day_lab_->setText(node().getInParents<WindowBase>()->texts().format("day_format", reward.day));
  gold_lab_->setText(goldText(static_cast<double>(reward.gold)));
  haveGet_obj_->setShown(reward.haveGet);
  target_obj_->setShown(isTarget);
  // Place 0 is the single coin, place 1 is pack_0 and place 6 is pack_5. Later places keep pack_5,
  // so a longer row needs no further pictures.
  const std::string picture = place == 0 ? "single_coin" : "pack_" + std::to_string(std::min(place - 1, richestPack));
  // Both sprites get the picture, although the ordinary one is hidden on the target day.
  for (Sprite* prize : {prize_spr_.get(), todaysPrize_spr_.get()}) prize->setPicture(picture);
  prize_spr_->node().setShown(!isTarget);
  prize_spr_->node().setAlpha(reward.haveGet ? 0.5f : 1);
}

void loginActivityUI::describe(ClassTable<loginActivityUI>& table) {
  table.base<WindowBase>()
      .field("items_tran", &loginActivityUI::items_tran_)
      .field("item_obj", &loginActivityUI::item_obj_)
      .operation("ClickGet", &loginActivityUI::ClickGet);
}

void loginActivityUI::greet(Step, Next next) {
  keep(std::move(next));
  Open();
}

void loginActivityUI::Open() {
  // Close() is needed even though nothing was opened, because it runs the continuation that
  // greet() has kept.
  if (!loginReward().canOpenReward()) return Close();
  GreetingWindow::Open();
  setItems();
}

void loginActivityUI::setItems() {
  const std::vector<LOGINREWARD>& rewards = loginReward().rewards;
  // If all rewards have been taken this is the end of the list, which no index below matches, so
  // no day is marked.
  const auto target = std::ranges::find(rewards, false, &LOGINREWARD::haveGet);
  prizeItemUIs_.fill(*item_obj_, rewards.size(), [&](loginActivityPrizeItemUI& item, int i) {
    item.InitData(rewards.begin()[i], i, rewards.begin() + i == target);
  });
  items_tran_->setScale(daysThatFit / std::max(daysThatFit, static_cast<float>(rewards.size())));
}

void loginActivityUI::ClickGet() {
  loginReward().getReward(*this, [this](int error, const JSON& reply) {
    // It may have been paid by an earlier press, whose answer was lost.
    if (error > 0) user().GetProfile([](const JSON&) { topBar()->refreshMoney(); });
    // A positive error both reloads the profile and is reported here; a negative one is only
    // reported.
    if (error != 0) return refuse(*this, error, rewardRefusals);
    const std::string gold = goldText(reply["gold"].d());
    // Runs when the message is left, not when the answer arrives, so the coins fly after the
    // player has read the amount. Close() comes last because it hands over to the next greeting.
    const auto leave = [this] {
      topBar()->refreshMoney();
      for (const Node* day : items_tran_->children()) GoldFlight::start(*day->find("target_obj"), 10);  // today's
      Close();
    };
    global().bgmManager->playCoins();
    WindowManager::Alert(*this, {.content = texts().format("getSuccess_format", gold),
                                 .next = leave,
                                 .sign = {"sign_gold", gold}});
  });
}
