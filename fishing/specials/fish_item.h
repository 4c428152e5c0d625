// A fish that pays nothing itself but blows up others. The client that has caught it proposes the victims; the server
// answers with their catches, and every client shows the blast and the card.
//
// This class is the bomb and, with a radius and a die, the golden dice: both swim on until the answer comes.
#pragma once

#include "fishing/fish/fishing_fish_2d.h"
#include "fishing/fish/item_fish.h"
#include "fishing/session/queue_mgr.h"

class FishingItemEffect;
class Sprite;

class FishingFishItem : public FishingFish2D, public FishingItemFish {
public:
  static void describe(ClassTable<FishingFishItem>& table);

  bool Setup(const FishRecord& record, std::int64_t timestamp) override;
  void Die() override;
  void ShowDie() override;

  void SetWinInfo(double bet, int playerIndex, const JSON& itemInfo) override;
  void AddTotalWin(std::span<const FishingDeadFishInfo> basket) override;
  void NotThingToDie() override;
  void saveFixGold(double gold) override;
  FishingWinCollector* collector() override;

  void created() override;

protected:
  void proposeVictims(FishingQueueMgr::Item item, Vec2 origin);
  void takeCard(int blasts, int factor);
  void explode(Vec2 at, float reach, const std::string& clip);
  void showFace(int pips);
  // A clip of its timeline has ended: "explosion", "face" or "fire".
  virtual void onShowOver(const std::string& clip);

  Ref<FishingItemEffect> winEffect_;
  JSON spec_ = nullptr;
  float bombRadius_ = 0;  // 0: the whole screen
  double totalWin_ = 0;
  int playerIndex_ = 0;
  bool alreadyDie_ = false;

private:
  int dice() const { return spec_["dice"].i(); }
  bool hasDie() const { return !faces_.empty(); }

  Ref<Timeline> shows_;
  Ref<Node> boomEffect_, circleEffect_;
  Ref<Sprite> finalDiceSprite_;
  std::string card_, faces_;  // the name of its card; the prefix of its die's pictures
  double zeroDelay_ = 0.8;    // until the card hears that a blast has hit nothing
  double bet_ = 0;
};

// The dice fish: a series of blasts at points that the server has chosen. One that is not answered before the next
// ends the series.
class FishingFishItemNormalDice : public FishingFishItem {
public:
  static void describe(ClassTable<FishingFishItemNormalDice>& table);

  void Die() override;
  void ShowDie() override;
  void OnSwimFinish() override;

protected:
  void onShowOver(const std::string& clip) override;

private:
  int explosionNum() const { return spec_["serial"]["step"].count(); }
  Vec2 GetBoomPos() const;
  void ShowPreBoomEffect();
  void ScanGiseisha();

  Ref<Node> preBoomEffect_;  // marks the next point
  int explodedNum_ = 0;
  bool effected_ = true;  // the last blast was answered
};
