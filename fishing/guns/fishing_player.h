// One of the four seats: its gun, its money plate and the rules for a shot.
//
// Screen seats are 0 bottom left, 1 bottom right, 2 top left and 3 top right; the own one is always at the bottom. The
// own gun is worked by `FishingGunController`, those of the others by their `FishingShotReplay`.
#pragma once

#include "fishing/common/fishing_part.h"
#include "fishing/guns/player_info.h"
#include "fishing/guns/shot_replay.h"

class FishingGun;
class FishingGunController;
class FishingLockIcon;
class Label;

class FishingPlayer : public FishingPart {
public:
  static void describe(ClassTable<FishingPlayer>& table);

  static constexpr int mostBullets = 15;  // of one seat, in flight
  // Also the kind of the bullet. A level outside 0 to 9 gives 0, and an error in the log.
  static int ReturnGunSkin(int level);

  int seatIndex = 0;
  FishingPlayerInfo myPlayer;
  Ref<FishingGun> fishingGun;
  Ref<FishingGunController> controller;
  Ref<FishingLockIcon> lockIcon;
  FishingShotReplay replay{*this};
  int totalBulletCount = 0;

  // ---- who sits here
  void ResetAll();
  // Takes the "player" of a seat entry; `first` is set at table entry.
  void Setup(const JSON& player, bool first);
  void showAway(bool isAway) { isAFKIcon_->setShown(isAway); }  // until the next shot
  void SetKeepIcon(bool isKeep);
  void OnRightHereOver();  // hides the mark that shows the player his seat

  // ---- the gun
  void Bet();  // fires, if there is room for a bullet and the money for it
  void countBullets(int change) { totalBulletCount += change; }
  double barbetteBet() const;
  void AddBet() { changeBet(1); }
  void SubBet() { changeBet(-1); }
  void entrySetSkin(int level);  // takes that bet level, with its skin
  void SetSkin(int skin);
  void SetLockFlipFlop();

  // ---- the money
  void BorrowMoney(double amount, bool isGold, bool isBullet);
  // Of a win, the amount is let go; of bullets, it is what is still owed.
  void ReturnMoney(double amount, bool isGold, bool isBullet);
  void ReturnAllMoney();
  int winEffectCount() const { return totalWinEffectCount_; }
  void setWinEffectCount(int count) { totalWinEffectCount_ = std::max(count, 0); }

  const Node& scoreLabel() const;                        // where coins fly
  const Node& winAnchor() const { return *winAnchor_; }  // where a won amount rises

  void created() override;

private:
  void showLastInfo(double serial);
  void followLock(const std::string& lockedTarget, bool first);
  void SwitchGun(bool active);
  void UpdateView(bool onlyAssets);
  void changeBet(int by);
  void refuseShot();

  Ref<Node> myScorePanel_, myGun_, myGunDisable_, mySelfThings_, rightHere_, waitingLabel_, keepIcon_, winAnchor_;
  Ref<Node> isAFKIcon_;
  Ref<Label> levelLabel_, goldLabel_, chipLabel_, gemLabel_, nameLabel_, BetInfoLabel_;
  int totalWinEffectCount_ = 0;
  bool onSeating_ = false;
};
