/*
 * Runs a caught fish that blows up others, from the catch to the end of its clips. Die sends the
 * fish in reach to the queue if this client made the kill; AddTotalWin sums the victims' wins and
 * must run before ShowDie, which takes a card, hands it that sum and plays the blast. The end of a
 * clip drives the next stage through onShowOver. The series repeats proposal and answer for its
 * points, with explodedNum_ as its place in the list and effected_ as the sign that the next
 * proposal may go out.
 */
#include "fishing/specials/fish_item.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/timeline.h"
#include "fishing/common/win_labels.h"
#include "fishing/fish/aquarium.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"
#include "fishing/specials/item_card.h"

namespace {

constexpr float wholeScreen = 760;  // the reach of a bomb's ring
constexpr int faces = 6;

void putOnField(Node& node, Vec2 at) { node.setWorldPosition(at * (1 / Node::pixelsPerUnit)); }

}  // namespace

using Item = FishingFishItem;

void Item::describe(ClassTable<Item>& table) {
  table.base<FishingFish2D>()
      .field("shows", &Item::shows_)
      .field("boomEffect", &Item::boomEffect_)
      .field("circleEffect", &Item::circleEffect_)
      .field("finalDiceSprite", &Item::finalDiceSprite_)
      .field("card", &Item::card_)
      .field("faces", &Item::faces_)
      .field("bombRadius", &Item::bombRadius_)
      .field("zeroDelay", &Item::zeroDelay_);
}

void Item::created() {
  FishingFish2D::created();
  shows_->ended.add(*this, [this](const std::string& clip) { onShowOver(std::string(clip)); });
}

// Clears what an earlier catch left behind, so the same object can swim again. SetWinInfo has to
// fill spec_ before Die reads it.
bool Item::Setup(const FishRecord& record, std::int64_t timestamp) {
  alreadyDie_ = false;
  totalWin_ = 0;
  winEffect_ = nullptr;
  spec_ = nullptr;
  circleEffect_->show();
  shows_->play("rest");
  return FishingFish2D::Setup(record, timestamp);
}

void Item::SetWinInfo(double bet, int playerIndex, const JSON& itemInfo) {
  bet_ = bet;
  playerIndex_ = playerIndex;
  spec_ = itemInfo;
}

void Item::Die() {
  if (std::exchange(alreadyDie_, true)) return;
  // A roll outside 1 to 6 has no picture among the faces, so the fish leaves without a proposal.
  if (hasDie() && (dice() < 1 || dice() > faces)) return OnSwimFinish();
  proposeVictims(hasDie() ? FishingQueueMgr::Item::GoldenDice : FishingQueueMgr::Item::Bomb, CenterPosition());
}

void Item::proposeVictims(FishingQueueMgr::Item item, Vec2 origin) {
  // Without this, each client that shows the catch would propose victims for it.
  if (!killByMe) return;
  const FishingAquarium& aquarium = *fsm().aquarium;
  const auto found = bombRadius_ > 0 ? aquarium.ScanFishes(*this, origin, bombRadius_) : aquarium.FishesInScreen(*this);
  std::vector<FishingQueueMgr::Fish> victims;
  for (const FishingFish* fish : found) victims.push_back({fish->groupID, fish->kind.name, fish->groupIndex});
  fsm().fishingMgr->queues.addItemFishBet(item, victims);
}

void Item::AddTotalWin(std::span<const FishingDeadFishInfo> basket) {
  for (const FishingDeadFishInfo& victim : basket) {
    // Victims of other item fish may be in the basket too. The sum grows across calls, so a series
    // hands its card a running total.
    if (victim.killerItem == id) totalWin_ += victim.winGold + victim.winChip;
  }
}

void Item::ShowDie() {
  if (!alreadyDie_) return OnSwimFinish();  // it was caught before the player came
  if (isDead) return;
  // The qualified call passes by Item::Die, which would return at once because alreadyDie_ is set.
  FishingFish::Die();
  takeCard(1, hasDie() ? dice() : 1);
  if (winEffect_) winEffect_->OnBoom(totalWin_);
  // The bomb's card opens at once; with a die it waits until the explosion clip ends and the face
  // comes up.
  if (winEffect_ && !hasDie()) winEffect_->Open();
  explode(CenterPosition(), bombRadius_ > 0 ? bombRadius_ : wholeScreen, "explosion");
}

void Item::takeCard(int blasts, int factor) {
  winEffect_ = fsm().winLabels->takeCard(card_);
  if (winEffect_) winEffect_->Setup(playerIndex_, bet_, blasts, factor);
}

void Item::explode(Vec2 at, float reach, const std::string& clip) {
  putOnField(*boomEffect_, at);
  // The reach is a radius, the size a width: reach 130 on a picture 520 wide gives 260 / 520 =
  // 0.5.
  boomEffect_->setScale(2 * reach / boomEffect_->size().x);
  circleEffect_->hide();
  if (clip == "explosion") looks_->play("blown");
  shows_->play(clip);
  fsm().aquarium->ShowShine();
  fsm().Shake();
  fsm().playSE(bombRadius_ > 0 ? fsm().seBoomNormal : fsm().seBoomBig);
}

void Item::showFace(int pips) {
  node().setAngle(0);
  finalDiceSprite_->setPicture(faces_ + std::to_string(std::min(pips, faces)));
  shows_->play("face");
}

void Item::onShowOver(const std::string& clip) {
  if (clip == "rest") return;
  // A bomb is done after its explosion and the golden dice after the face, so just the explosion
  // of a die leads on to another clip.
  if (clip != "explosion" || !hasDie()) return OnSwimFinish();
  showFace(dice());
  if (winEffect_) winEffect_->Open();
}

FishingWinCollector* Item::collector() { return winEffect_.get(); }

void Item::NotThingToDie() {
  // Adding 0 lets the card find that nothing is owed and count the blast as done. The closure
  // holds the card itself, as Setup may have cleared winEffect_ by then.
  if (winEffect_) winEffect_->after(zeroDelay_, [card = winEffect_] { card->AddWin(0); }, Follow::GameTime);
}

void Item::saveFixGold(double gold) {
  // The card multiplies by the factor at its end, so it is taken out here: 600 with a die of 3
  // goes in as 200.
  if (winEffect_) winEffect_->AddWin(gold / winEffect_->factor());
}

// ---- the series

using Series = FishingFishItemNormalDice;

void Series::describe(ClassTable<Series>& table) {
  table.base<FishingFishItem>().field("preBoomEffect", &Series::preBoomEffect_);
}

// Unlike the bomb, the series dies at once on the catch and takes its card here, with one answer
// to wait for per point. This first explosion is mere show: it proposes nothing and leaves
// explodedNum_ at 0.
void Series::Die() {
  constexpr float ownBurst = 130;
  if (std::exchange(alreadyDie_, true)) return;
  FishingFish::Die();
  if (explosionNum() == 0) return OnSwimFinish();
  explodedNum_ = 0;
  effected_ = true;
  takeCard(explosionNum(), 1);
  explode(CenterPosition(), ownBurst, "explosion");
}

// The explosion leads to the face, and the face to the card, the first marker and the delayed
// start of the repeating job. A fire clip finishes the fish once the last point has been answered.
void Series::onShowOver(const std::string& clip) {
  if (clip == "explosion") showFace(explosionNum());
  if (clip == "fire" && explodedNum_ >= explosionNum()) OnSwimFinish();
  if (clip != "face") return;
  if (winEffect_) winEffect_->Open();
  ShowPreBoomEffect();
  const auto start = [this] {
    fsm().scheduler.RegsterJob(id + "normalDiceBoomBoomBoom", [this] { ScanGiseisha(); }, spec_["serial"]["gap"].d());
  };
  fsm().scheduler.RegsterOnce(id + "normalDiceBoomBoomBoomPre", start, 1);
}

Vec2 Series::GetBoomPos() const {
  const JSON::Value& point = spec_["serial"]["step"][explodedNum_]["v"];
  // For a player on top both axes change sign: (120, -40) becomes (-120, 40).
  return Vec2{point[0].f(), point[1].f()} * (fsm().game.iAmOnTop ? -1 : 1);
}

void Series::ShowPreBoomEffect() {
  putOnField(*preBoomEffect_, GetBoomPos());
  preBoomEffect_->setShown(explodedNum_ < explosionNum());
}

// A tick proposes the next point or, if the last proposal is still open, ends the series. With
// three points, ticks one to three propose if the answers keep up; a fourth finds nothing left, or
// waits for the third answer while there is a card.
void Series::ScanGiseisha() {
  const int left = explosionNum() - explodedNum_;
  const bool waitsForTheLast = left == 1 && !effected_ && winEffect_;  // which has as long as its card
  if (left <= 0 || waitsForTheLast) return;
  if (std::exchange(effected_, false)) return proposeVictims(FishingQueueMgr::Item::NormalDice, GetBoomPos());
  fsm().seat(playerIndex_).showAway(true);
  if (winEffect_) winEffect_->Close();
  OnSwimFinish();
}

void Series::ShowDie() {
  constexpr double preBoomInterval = 1.5;
  if (!alreadyDie_) return OnSwimFinish();
  effected_ = true;
  // GetBoomPos reads explodedNum_, so the blast has to come before the increment or it would go
  // off at the next point.
  explode(GetBoomPos(), bombRadius_, "fire");
  preBoomEffect_->hide();
  ++explodedNum_;
  if (winEffect_) winEffect_->OnBoom(totalWin_);
  fsm().scheduler.RegsterOnce(id + "Pre", [this] { ShowPreBoomEffect(); }, preBoomInterval);
}

void Series::OnSwimFinish() {
  // These names must match the registered ones; a job left behind would call into a fish that has
  // finished swimming.
  for (const char* job : {"Pre", "normalDiceBoomBoomBoomPre", "normalDiceBoomBoomBoom"}) {
    fsm().scheduler.UnRegsterJob(id + job);
  }
  preBoomEffect_->hide();
  FishingFishItem::OnSwimFinish();
}
