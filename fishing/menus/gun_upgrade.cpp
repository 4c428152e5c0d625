/*
 * Repaints the open panel at each step from the next-level record and the player's gems, and sends
 * the request that buys the level. The record has three states on which the panel hangs: absent
 * means that the price is unknown, empty that nothing is left to unlock, and filled that it can be
 * priced. A successful answer replaces the record, and the next step shows the result.
 */
#include "fishing/menus/gun_upgrade.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "fishing/common/win_labels.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"
#include "models/tables/plugin_game.h"

using Upgrade = FishingUIGunUpgrade;

void Upgrade::describe(ClassTable<Upgrade>& table) {
  table.base<FishingUISlidingWindow>()
      .field("betInfoLabel", &Upgrade::betInfoLabel_)
      .field("bonusLabel", &Upgrade::bonusLabel_)
      .field("needsLabel", &Upgrade::needsLabel_)
      .field("unlockLabel", &Upgrade::unlockLabel_)
      .field("progress", &Upgrade::progress_)
      .field("okObj", &Upgrade::okObj_)
      .field("notOkObj", &Upgrade::notOkObj_)
      .field("priced", &Upgrade::priced_)
      .field("unpriced", &Upgrade::unpriced_)
      .field("allUnlocked", &Upgrade::allUnlocked_)
      .operation("Unlock", &Upgrade::Unlock);
}

void Upgrade::step() {
  if (!isOpen()) return;
  const bool isKnown = fsm().game.nextLevelInfo.has_value();
  const JSON next = fsm().game.nextLevelInfo.value_or(nullptr);
  const int gem = fsm().mySeat().myPlayer.gem, cost = next["cost"].i();
  const bool isOver = isKnown && next.empty();
  priced_->setShown(isKnown && !isOver);
  unpriced_->setShown(!isKnown);
  allUnlocked_->setShown(isOver);
  okObj_->setShown(!isOver && gem >= cost);
  notOkObj_->setShown(!isOver && gem < cost);
  // 30 gems towards a cost of 120 fill a quarter, and 200 stop at full. The test for 0 keeps the
  // division from running without a price.
  progress_->setFill(cost > 0 ? std::min(static_cast<float>(gem) / static_cast<float>(cost), 1.0f) : 0);
  needsLabel_->setText(formatText("{0}/{1}", gem, cost));
  bonusLabel_->setText(fsm().money(next["reward"].d()));
  betInfoLabel_->setText(fsm().money(next["betInfo"].d()));
  const TextTable& texts = fsm().texts();
  unlockLabel_->setText(isKnown ? texts.format("unlockFor", cost) : texts.message("unlock"));
}

void Upgrade::Unlock() {
  // The exchange tests and sets the flag in one go: a press while it is up ends here, any other
  // raises it.
  if (std::exchange(isBuying_, true)) return;
  // The room is noted at the press, because the answer may come after a move to another room,
  // whose ladder it must not overwrite.
  fsm().fishingMgr->Upgradebarbette([this, room = pluginGame().local_room_no](int error, const JSON& data) {
    // The second press of a double tap would buy at a price that was never seen.
    after(0.5, [this] { isBuying_ = false; });
    if (error != 0) return fsm().showMessage(fsm().texts().message("unlockRefused"));
    if (room == pluginGame().local_room_no) OnGunUpgradeCallback(data);
  });
}

void Upgrade::OnGunUpgradeCallback(const JSON& data) {
  fsm().game.readLadder(data["betSpacing"]);
  fsm().game.nextLevelInfo = data["nextLevelInfo"].json();
  // The ladder and the next price are stored by now, whether he still sits or not. The label below
  // needs his seat on the field.
  if (!fsm().isAtTable()) return;
  const FishingPlayer& seat = fsm().mySeat();
  const double reward = data["reward"].d();
  fsm().winLabels->show(FishingWinLabels::GetByWinRate(1, false),
                        {.win = reward, .bet = reward, .playerIndex = seat.seatIndex, .isMe = true,
                         .position = fieldPosition(seat.scoreLabel()) + Vec2{0, 100}});
}
