/*
 * Picks an effect template by the size of a win and hands out pooled effects and numbers, and
 * cards that are copied afresh. A win passes through in two stages: `show` starts the effect, and
 * the effect calls `showNumber` when it ends unforced and has no collector. The number then gives
 * the money back to the seat and returns itself to the pool once it has risen.
 */
#include "fishing/common/win_labels.h"

#include "engine/layouts/layout.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/specials/item_card.h"

void FishingWinNum::describe(ClassTable<FishingWinNum>& table) {
  table.field("label", &FishingWinNum::label_).field("gem", &FishingWinNum::gem_);
}

void FishingWinNum::Setup(const FishingWin& win) {
  constexpr Vec2 upOffset{0, 50};
  FishingPlayer& seat = fsm().seat(win.playerIndex);
  const Vec2 anchor = fieldPosition(seat.winAnchor());
  label_->setText("+" + fsm().money(win.win));
  gem_->setShown(win.winType == WIN_TYPE::GEM);
  node().setPosition(anchor);
  node().show();
  // The number goes back to its pool when the tween ends, 0.9 seconds on.
  TweenPosition::begin(node(), anchor + upOffset, 0.9).end.code = [this] { fsm().winLabels->Recycle(*this); };
  // The counterpart of `BorrowMoney` in the effect's `Setup`. It comes as the number starts to
  // rise, not when it is gone.
  seat.ReturnMoney(win.win, win.winType == WIN_TYPE::GOLD, false);
  fsm().playGold();
}

void FishingWinLabels::describe(ClassTable<FishingWinLabels>& table) {
  table.field("effects", &FishingWinLabels::effectTemplates_).field("numbers", &FishingWinLabels::numberTemplates_);
  table.field("cards", &FishingWinLabels::cardTemplates_).field("openCards", &FishingWinLabels::openCards_);
}

void FishingWinLabels::started() {
  effects_.fill(*effectTemplates_, 3);
  numbers_.fill(*numberTemplates_, 3);
}

// The bands run from high to low and the first that fits wins, so their order matters. A rate of
// 45 gives "MegaWin"; with `noFontCard` the banners are passed over and it falls through to
// "Normal6".
std::string FishingWinLabels::GetByWinRate(int winRate, bool noFontCard) {
  struct Band {
    int from;
    const char* effect;
    bool isBanner = false;
  };
  static constexpr Band bands[] = {{300, "BossWin", true}, {41, "MegaWin", true}, {25, "BigWin", true},
                                   {20, "Normal6"},        {10, "Normal5"},       {7, "Normal4"},
                                   {5, "Normal3"},         {3, "Normal2"},        {1, "Normal1"}};
  for (const Band& band : bands) {
    if (winRate >= band.from && !(band.isBanner && noFontCard)) return band.effect;
  }
  return "";
}

void FishingWinLabels::show(const std::string& effect, const FishingWin& win) {
  // The empty name that `GetByWinRate` gives below 1 finds no template unless one is named so, and
  // then no effect starts.
  if (FishingWinEffect* taken = effects_.Get(effect)) taken->Setup(win);
}

void FishingWinLabels::showNumber(const FishingWin& win) {
  if (FishingWinNum* number = numbers_.Get(win.isMe ? "WinLabelMineSelf" : "WinLabelNotMineSelf")) number->Setup(win);
}

FishingItemEffect* FishingWinLabels::takeCard(const std::string& cardName) {
  const Node* original = cardTemplates_->find(cardName);
  // Cards aren't pooled: each is a new copy under `openCards_`, where `CloseCard` and `recycleAll`
  // look for it.
  return original ? copyOf(*original, openCards_.get()).get<FishingItemEffect>() : nullptr;
}

void FishingWinLabels::CloseCard(const std::string& cardName, int playerIndex) {
  for (const Node* open : openCards_->children()) {
    auto* card = open->get<FishingItemEffect>();
    // Several seats may have a card of the same name open, so the seat must match too.
    if (open->name() == cardName && card->playerIndex() == playerIndex) card->Close();
  }
}

void FishingWinLabels::recycleAll() {
  openCards_->destroyChildren();
  // Forced, so that clearing the table doesn't make new numbers rise.
  effects_.PushAll([](FishingWinEffect& effect) { effect.Recycle(true); });
  // Hidden by hand, since the pool's `PushAll` doesn't pass through `Recycle`, which hides a node.
  numbers_.PushAll([](FishingWinNum& number) { number.node().hide(); });
}
