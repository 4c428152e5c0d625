/*
 * Keeps a seat's display and gun in line with `myPlayer`. Server data comes in through `Setup`,
 * which passes it on to the lock, the gun and the labels; bet changes run through `entrySetSkin`
 * and `SetSkin`, and shots through `Bet`. Amounts held back are kept apart from the balance in
 * three arrears fields, and each change to them redraws only the money labels.
 */
#include "fishing/guns/fishing_player.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/motion/timeline.h"
#include "engine/text/label.h"
#include "fishing/common/win_labels.h"
#include "fishing/fish/aquarium.h"
#include "fishing/guns/fishing_gun.h"
#include "fishing/guns/gun_controller.h"
#include "fishing/guns/lock_icon.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"
#include "models/player/user.h"
#include "shell/root/global.h"
#include "shell/root/idle_watch.h"

void FishingPlayer::describe(ClassTable<FishingPlayer>& table) {
  using Seat = FishingPlayer;
  table.field("seatIndex", &Seat::seatIndex)
      .field("fishingGun", &Seat::fishingGun)
      .field("controller", &Seat::controller)
      .field("lockIcon", &Seat::lockIcon)
      .field("myScorePanel", &Seat::myScorePanel_)
      .field("myGun", &Seat::myGun_)
      .field("myGunDisable", &Seat::myGunDisable_)
      .field("mySelfThings", &Seat::mySelfThings_)
      .field("rightHere", &Seat::rightHere_)
      .field("waitingLabel", &Seat::waitingLabel_)
      .field("keepIcon", &Seat::keepIcon_)
      .field("isAFKIcon", &Seat::isAFKIcon_)
      .field("winAnchor", &Seat::winAnchor_)
      .field("levelLabel", &Seat::levelLabel_)
      .field("goldLabel", &Seat::goldLabel_)
      .field("chipLabel", &Seat::chipLabel_)
      .field("gemLabel", &Seat::gemLabel_)
      .field("nameLabel", &Seat::nameLabel_)
      .field("BetInfoLabel", &Seat::BetInfoLabel_)
      .operation("AddBet", &Seat::AddBet)
      .operation("SubBet", &Seat::SubBet)
      .operation("SetLockFlipFlop", &Seat::SetLockFlipFlop);
}

void FishingPlayer::created() {
  if (auto* marker = rightHere_->get<Timeline>()) marker->ended.add(*this, [this](const auto&) { OnRightHereOver(); });
}

int FishingPlayer::ReturnGunSkin(int level) {
  // Three levels share a skin: 0 to 2 give 0, 3 to 5 give 1, 6 to 8 give 2. Level 9 would give 3
  // and is capped at 2.
  if (level >= 0 && level <= 9) return std::min(level / 3, 2);
  logError("no gun has the bet level ", level);
  return 0;
}

const Node& FishingPlayer::scoreLabel() const { return goldLabel_->node(); }

// ---- who sits here

void FishingPlayer::ResetAll() {
  myPlayer = {};
  totalBulletCount = totalWinEffectCount_ = 0;
  replay.clear();
  controller->lockOn(nullptr);
  showAway(false);
  SetKeepIcon(false);
  SwitchGun(false);
  UpdateView(false);
}

void FishingPlayer::Setup(const JSON& player, bool first) {
  myPlayer.Setup(player, fsm().game.gid);
  // Held-back wins outlast new server data only while a win effect is still counted.
  // `bulletArrears` is not touched here.
  if (totalWinEffectCount_ == 0) myPlayer.arrears = myPlayer.arrearsChip = 0;
  if (myPlayer.isMe && player["lastInfo"].has("serial")) showLastInfo(player["lastInfo"]["serial"].d());
  if (!myPlayer.isMe) {
    // The level is put on the ladder first, because the skin is worked out from it.
    myPlayer.curBetLevel = fsm().game.levelOnLadder(myPlayer.curBetLevel);
    myPlayer.barbetteSkin = ReturnGunSkin(myPlayer.curBetLevel);
    followLock(myPlayer.inSeat ? player["lockedTarget"].str() : "", first);
  }
  SwitchGun(myPlayer.inSeat);
  UpdateView(false);
}

// A series of blasts was paid while the player was away. He is told once, however often the server repeats it.
void FishingPlayer::showLastInfo(double serial) {
  // `exchange` sets the flag and returns its old value, so only the first call gets past this
  // line.
  if (std::exchange(fsm().fishingMgr->queues.noticeGetLastInfo, true)) return;
  fsm().showLastWin(serial);
  ReturnMoney(serial, true, false);
  fsm().winLabels->CloseCard("dice", seatIndex);
}

void FishingPlayer::followLock(const std::string& lockedTarget, bool first) {
  // The two sides are equal just when the controller's state disagrees with the server, so
  // `SetIsLock`, which also resets the icon, runs only on a change.
  if (controller->isLock() == lockedTarget.empty()) controller->SetIsLock(!lockedTarget.empty());
  const FishingFish* fish = fsm().aquarium->find(FishingGun::fishOf(lockedTarget));
  // At table entry only the lock state is taken over, not the fish. A fish that is unknown or off
  // the screen leaves the former target in place.
  if (!fish || !fish->inScreen() || first || fishingGun->lockTarget == fish->id) return;
  fishingGun->lockTarget = fish->id;
  lockIcon->SetFish(fish->kind.index, fish);
}

void FishingPlayer::SwitchGun(bool active) {
  // Must be read before `onSeating_` is overwritten in the next line.
  const bool sitsDown = active && !onSeating_;
  onSeating_ = active;
  myGun_->setShown(active);
  myGunDisable_->setShown(!active);
  mySelfThings_->setShown(myPlayer.isMe);
  lockIcon->node().setShown(myPlayer.isMe || (active && controller->isLock()));
  // A repeated `Setup` of a seated player skips this, so the mark does not come back once
  // `OnRightHereOver` has hidden it.
  if (sitsDown || !active) rightHere_->setShown(myPlayer.isMe);
  if (!active) replay.clear();
}

void FishingPlayer::SetKeepIcon(bool isKeep) {
  keepIcon_->setShown(isKeep);
  waitingLabel_->setShown(!isKeep);
}

void FishingPlayer::OnRightHereOver() { rightHere_->hide(); }

void FishingPlayer::UpdateView(bool onlyAssets) {
  constexpr int OTHER_ASSETS_MAX = 99999999, LEVEL_MAX = 9999;
  goldLabel_->setText(fsm().money(std::min(myPlayer.freeGold(), fsm().game.ASSETS_MAX)));
  chipLabel_->setText(fsm().money(std::clamp<double>(myPlayer.chip, 0, OTHER_ASSETS_MAX)));
  gemLabel_->setText(formatNumber(std::clamp(myPlayer.gem, 0, OTHER_ASSETS_MAX), "N0"));
  // Changes of money stop here; names, level, bet and skin need the full update.
  if (onlyAssets) return;
  nameLabel_->setText(myPlayer.isMe ? user().userdata.nickname : myPlayer.nickname);
  levelLabel_->setText(formatNumber(std::clamp(myPlayer.level, 0, LEVEL_MAX), "N0"));
  BetInfoLabel_->setText(fsm().money(barbetteBet()));
  fishingGun->SetSkin(myPlayer.barbetteSkin);
  myScorePanel_->setShown(myPlayer.inSeat);
}

// ---- the gun

double FishingPlayer::barbetteBet() const { return fsm().game.betAt(myPlayer.curBetLevel); }

void FishingPlayer::Bet() {
  if (totalBulletCount >= mostBullets) return;
  // Comes before the money check, so even a refused shot counts as activity.
  if (myPlayer.isMe) global().idle.resetIdle();
  if (barbetteBet() > myPlayer.freeGold()) return refuseShot();
  if (myPlayer.isMe) fsm().game.shownNoMoney = false;
  showAway(false);
  // The bullet counts itself in `SetUp`, so nothing is added here, and a depot without a bullet
  // leaves the count right.
  fishingGun->Shoot(*this);
}

void FishingPlayer::refuseShot() {
  if (!myPlayer.isMe) return;
  // Relief is offered once; the flag is cleared by a shot that can be paid or by a new touch.
  if (!std::exchange(fsm().game.shownNoMoney, true)) fsm().offerRelief();
  fsm().SetAuto(false);
  // Besides ending lock-on this clears the controller's `isShooting_`, so a finger held down stops
  // firing too.
  controller->SetIsLock(false);
}

void FishingPlayer::changeBet(int by) {
  const int levels = static_cast<int>(fsm().game.betSpacing.size());
  // Adding `levels` keeps the sum from going negative: with 10 levels, one down from 0 gives 9 %
  // 10 = 9, and one up from 9 gives 20 % 10 = 0.
  if (myPlayer.isMe && levels > 0) entrySetSkin((myPlayer.curBetLevel + by + levels) % levels);
}

void FishingPlayer::entrySetSkin(int level) {
  myPlayer.curBetLevel = fsm().game.levelOnLadder(level);
  SetSkin(ReturnGunSkin(myPlayer.curBetLevel));
}

void FishingPlayer::SetSkin(int skin) {
  myPlayer.barbetteSkin = skin;
  // Queues the bet level, not the skin, so `curBetLevel` has to be set before this call, as
  // `entrySetSkin` does.
  fsm().fishingMgr->queues.SetBarbette(myPlayer.curBetLevel);
  UpdateView(false);
}

void FishingPlayer::SetLockFlipFlop() {
  if (myPlayer.isMe) controller->SetIsLock(!controller->isLock());
}

// ---- the money

void FishingPlayer::BorrowMoney(double amount, bool isGold, bool isBullet) {
  (isBullet ? myPlayer.bulletArrears : isGold ? myPlayer.arrears : myPlayer.arrearsChip) += amount;
  UpdateView(true);
}

void FishingPlayer::ReturnMoney(double amount, bool isGold, bool isBullet) {
  double& held = isBullet ? myPlayer.bulletArrears : isGold ? myPlayer.arrears : myPlayer.arrearsChip;
  // Letting go 30 of a held 50 leaves 20, and letting go 80 leaves 0. For bullets the amount
  // replaces what was held.
  held = std::max(isBullet ? amount : held - amount, 0.0);
  UpdateView(true);
}

void FishingPlayer::ReturnAllMoney() {
  myPlayer.arrears = myPlayer.arrearsChip = myPlayer.bulletArrears = 0;
  UpdateView(true);
}
