/*
 * Plays the blast of the current run with one routine per cell. PlayBlast starts them all together
 * and waits until standing_, which each routine lowers as its last act, is back at zero. A cell
 * first waits by its distance from the middle; then it swells and bursts if it is in the main
 * group, or just bursts later if it is not. heard_ and shakes_ are set anew for each blast, so
 * that many cells can ask for the same sound or the shake and get it once.
 */
#include "slot_games/bsfk/blast.h"

#include "engine/layouts/layout.h"
#include "engine/motion/frame_animation.h"
#include "engine/motion/particles.h"
#include "engine/motion/tweens.h"
#include "shell/ui/shaker.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/bsfk/scene.h"
#include "slot_games/bsfk/tiles.h"
#include "slot_games/bsfk/vault.h"

#include <algorithm>

namespace {

constexpr double swellsAfter = 0.625;  // seconds
constexpr int gemKinds = 11;           // the bonus items are the same gems once more
constexpr const char* bombSounds[] = {"Shantou_Blasting", "Blasting_Small", "Blasting_Medium", "Blasting_Large", ""};

// The ring is the larger of the distances in columns and in rows, so rings are squares. On the
// board of 7 × 7, cell 24 is ring 0, cell 17 (row 2, column 3) is ring 1 and cell 0 is ring 3.
int ringOf(int cell) {
  constexpr int middle = bsfk::side / 2;
  return std::max(std::abs(cell % bsfk::side - middle), std::abs(cell / bsfk::side - middle));
}

}  // namespace

void BSFK_BlastPerform::describe(ClassTable<BSFK_BlastPerform>& table) {
  using Self = BSFK_BlastPerform;
  table.field("frame", &Self::frame_)
      .field("burst", &Self::burst_)
      .field("bonusCollect", &Self::bonusCollect_)
      .field("bombs", &Self::bombs_)
      .field("living", &Self::living_)
      .field("shaker", &Self::shaker_)
      .field("tints", &Self::tints_)
      .field("levelTime", &Self::levelTime_)
      .field("mainTime", &Self::mainTime_)
      .field("nearTime", &Self::nearTime_)
      .field("haveBonusAddTime", &Self::haveBonusAddTime_);
}

// The routines stop before the children go, so that no waiting cell adds a copy afterwards.
// Stopped cells do not lower standing_, which is why PlayBlast sets it afresh after this call.
void BSFK_BlastPerform::clear() {
  stopRoutines();
  living_->destroyChildren();
  shaker_->Stop();
}

Routine BSFK_BlastPerform::PlayBlast() {
  const bsfk::Run& current = scene_->reply().currentRun();
  clear();
  heard_.clear();
  shakes_ = current.haveAP;
  // The count is complete before the first cell starts, so it cannot reach zero while cells are
  // still being launched.
  standing_ = static_cast<int>(current.mainBlast.size() + current.otherBlast.size());
  scene_->sounds().playStop(current.bonusNum == 0 ? "Charge"
                            : scene_->IsGodSpeed() ? "Collectbonus_Fast"
                                                   : "Collectbonus_Common");
  if (current.bonusNum > 0) scene_->bonusRotation->ShowCollect();
  for (const int cell : current.mainBlast) run(blastCell(cell, true));
  for (const int cell : current.otherBlast) run(blastCell(cell, false));
  co_await until([this] { return standing_ == 0; });
}

Routine BSFK_BlastPerform::blastCell(int cell, bool isMain) {
  const bsfk::Run& current = scene_->reply().currentRun();
  const double speed = scene_->blastSpeed();
  const double forItems = current.bonusNum > 0 ? haveBonusAddTime_ : 0;
  co_await seconds(ringOf(cell) * levelTime_ / speed);
  if (isMain) {
    const bool isBonus = current.bonusNum > 0 && bsfk::isBonusItem(current.first_reels[cell]);
    // With the header's times at speed 1, this is 0.8 - 0.625 = 0.175 seconds, or 0.675 with bonus
    // items. Within a ring the main cells thus burst after 0.8 or 1.3 seconds and the others after
    // 1 or 1.5. mainTime_ must not be below swellsAfter.
    const double swelling = (mainTime_ + forItems - swellsAfter) / speed;
    const Ref<Node> frame = addAt(*frame_, cell);
    if (isBonus) flyToVault(cell);
    co_await seconds(swellsAfter / speed);
    scene_->tiles().Collection(cell, swelling);
    co_await seconds(swelling);
    frame->destroy();
    burst(cell, true);
    if (isBonus) {
      scene_->sounds().playStop("Collectbonus");
      // The first item to burst adds the number for the whole run. The entry in heard_ keeps the
      // other items from adding it again.
      if (heard_.insert("Collectbonus").second) scene_->bonusRotation->AddCollect(current.bonusNum);
    }
  } else {
    co_await seconds((nearTime_ + forItems) / speed);
    burst(cell, false);
  }
  // Both branches must reach this line, or PlayBlast would go on waiting.
  --standing_;
}

// The item rises from its gem, and arrives as that bursts.
void BSFK_BlastPerform::flyToVault(int cell) {
  const double speed = scene_->blastSpeed();
  Node& item = addAt(*bonusCollect_, cell);
  TweenFlight& flight = *item.get<TweenFlight>();
  // Delay and flight together last as long as blastCell takes from here to the burst: 0.625 +
  // 0.675 = 1.3 seconds at speed 1 with the header's times. A change to the timing there has to be
  // made here too.
  flight.delay = swellsAfter / speed;
  flight.duration = (mainTime_ + haveBonusAddTime_ - swellsAfter) / speed;
  flight.end.code = [&item] { item.hide(); };
}

void BSFK_BlastPerform::burst(int cell, bool isMain) {
  const int symbol = scene_->reply().currentRun().first_reels[cell];
  // The first cell to burst uses up the flag, whichever symbol it holds, so the shake opens the
  // blast and does not wait for the cell with apIDX.
  if (std::exchange(shakes_, false)) shaker_->Shake();
  playOnce("Disappear");
  scene_->tiles().SetBomb(cell);
  Particles& splinters = *addAt(*burst_, cell).getInDescendants<Particles>();
  // Bonus items 12 to 22 take the tints of gems 1 to 11. A symbol beyond the list leaves the tints
  // of the copy as they are.
  const int gem = bsfk::isBonusItem(symbol) ? symbol - gemKinds : symbol;
  if (gem < std::ssize(tints_)) splinters.tints = {tints_[gem]};
  if (!bsfk::isBomb(symbol)) return;

  // The kind is the index into both bombSounds and bombs_. bombs_ may be shorter than the enum; a
  // kind without a template gets no copy.
  const auto kind = static_cast<std::size_t>(isMain ? bsfk::Bomb::Plain : bsfk::SelectBomb(symbol));
  playOnce(bombSounds[kind]);
  playOnce("Blasting");
  if (kind < bombs_.size()) addAt(*bombs_[kind], cell);
}

Node& BSFK_BlastPerform::addAt(const Node& original, int cell) {
  Node& copy = copyOf(original, living_.get());
  copy.setPosition(scene_->tiles().centreOf(cell));
  // The waits are divided by the same speed, so the frames keep pace with them.
  if (auto* frames = copy.getInDescendants<FrameAnimation>()) frames->rate *= scene_->blastSpeed();
  copy.show();
  return copy;
}

// However many cells ask for it in one blast.
void BSFK_BlastPerform::playOnce(const std::string& sound) {
  if (heard_.insert(sound).second) scene_->sounds().playStop(sound);
}
