/*
 * Keeps the symbols of the replaced reels in `myOpen_` from `PlayAni` until `StopAni`, and the
 * steps between look up their reels there. `SetRollStop` dresses those reels so that only scatters
 * are seen, and shows the covers. `reelLanded` starts a routine that undoes this for one reel once
 * it stands still.
 */
#include "slot_games/ck/replacement.h"

#include "engine/drawing/sprite.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/reels/wild_reels.h"
#include "slot/kit/scene/slot_scene.h"

#include <utility>

namespace {

// Also a mark: `uncoverAtRest` clears the cells that wear exactly this dress and keeps any other.
const std::string unseen = "nothing";  // a picture

// All that a reel holds, inside its window and next to it.
void redress(Reel& reel, const std::function<std::string(int symbol, const std::string& dress)>& dressOf) {
  // Goes one cell past the window at each end: with four rows, from -1 to 4.
  for (int row = -1; row <= reel.rows(); ++row) reel.setDress(row, dressOf(reel.symbolAt(row), reel.dressAt(row)));
}

}  // namespace

void CK_ChekcNextReplace::describe(ClassTable<CK_ChekcNextReplace>& table) {
  table.field("fanSprite", &CK_ChekcNextReplace::fanSprite_)
      .field("curtains", &CK_ChekcNextReplace::curtains_)
      .field("handsels", &CK_ChekcNextReplace::handsels_);
}

// Needs `Install` first. The cast throws if the scene's plate is not a `ReelSet`.
Reel& CK_ChekcNextReplace::reel(int number) const { return dynamic_cast<ReelSet&>(scene_->plate()).reel(number); }

void CK_ChekcNextReplace::PlayAni(CK_GameData::Replaced open) {
  myOpen_ = std::move(open);
  fanSprite_->show();
}

void CK_ChekcNextReplace::dropCurtains() {
  std::vector<int> reels;
  for (const auto& [number, symbol] : myOpen_) reels.push_back(number);
  curtains_->reveal(reels);
}

void CK_ChekcNextReplace::SetRollStop() {
  // Holds the scatter by value, since the reel keeps this function after `SetRollStop` has
  // returned.
  const auto dressOf = [scatter = scene_->settings().scatter](int symbol, const auto&) {
    return symbol == scatter ? "" : unseen;
  };
  for (const auto& [number, symbol] : myOpen_) {
    reel(number).dress = dressOf;
    // Puts the same rule on the cells that the reel holds now.
    redress(reel(number), dressOf);
    Node& cover = *handsels_.at(number)->find("spr");
    const std::string picture = symbolPicture(symbol);
    for (int row = 0; row < cover.childCount(); ++row) cover.child(row).get<Sprite>()->setPicture(picture);
    cover.show();
    handsels_[number]->show();
  }
}

void CK_ChekcNextReplace::ReturnSpeed() {
  fanSprite_->hide();
  curtains_->fade();
}

void CK_ChekcNextReplace::reelLanded(int number) {
  if (myOpen_.contains(number)) run(uncoverAtRest(number));
}

// A landed reel may still be moving, so this waits frame by frame. Then symbols and cover change
// without a wait between them, and the reel is not seen bare.
Routine CK_ChekcNextReplace::uncoverAtRest(int number) {
  while (!reel(number).isAtRest()) co_await nextFrame();
  redress(reel(number), [](int, const std::string& dress) { return dress == unseen ? "" : dress; });
  handsels_[number]->find("spr")->hide();
}

void CK_ChekcNextReplace::hideScatters() {
  for (const auto& [number, symbol] : myOpen_) {
    for (int row = 0; row < reel(number).rows(); ++row) reel(number).setDress(row, symbolPicture(symbol));
  }
}

void CK_ChekcNextReplace::StopAni() {
  // Comes first, so that no waiting `uncoverAtRest` touches a reel that has been cleared.
  stopRoutines();
  // Empties the map as it goes, so a second call finds no reels to clear.
  for (const auto& [number, symbol] : std::exchange(myOpen_, {})) {
    reel(number).dress = nullptr;
    redress(reel(number), [](int, const std::string&) { return ""; });
    handsels_.at(number)->hide();
  }
  fanSprite_->hide();
  curtains_->clear();
}
