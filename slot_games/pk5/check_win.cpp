/*
 * Presents a won hand: it lights the board and frames the cards, then waves them, with a banner
 * over a darkened stage if the prize is big, and calls `showResult` once that is over. `clear`
 * takes the lights back. Apart from the show, `step` sets the two tips by the state of the bar and
 * of the draw.
 */
#include "slot_games/pk5/check_win.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/poker/poker_draw.h"
#include "slot/kit/poker/poker_scene.h"
#include "slot/kit/poker/poker_table.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/cover.h"
#include "slot/kit/show/show_clips.h"
#include "slot_games/pk5/pay_board.h"

void PK5_Main_CheckWin::describe(ClassTable<PK5_Main_CheckWin>& table) {
  using Self = PK5_Main_CheckWin;
  table.base<PokerShow>()
      .field("holdCard", &Self::holdCard_)
      .field("dealTip", &Self::dealTip_)
      .field("drawTip", &Self::drawTip_)
      .field("black", &Self::black_)
      .field("bigPrice", &Self::bigPrice_)
      .field("royalFlushLights", &Self::royalFlushLights_)
      .field("bigPriceName", &Self::bigPriceName_)
      .field("bigPriceCrest", &Self::bigPriceCrest_)
      .field("flashColour", &Self::flashColour_)
      .field("topFlashColour", &Self::topFlashColour_);
}

void PK5_Main_CheckWin::betChanged(int) { holdCard_->ChangeBetLevel(game()); }

void PK5_Main_CheckWin::step() {
  dealTip_->setShown(scene().bar().state() == BarState::IDLE && !scene().bar().isReplay);
  drawTip_->setShown(game().draw().isPlayersTurn());
}

Routine PK5_Main_CheckWin::present() {
  StartFlash();
  // Both ways wait for the table's wave; `PlayBigwinAnim` has it inside, between darkening the
  // stage and its clip.
  if (poker::isBigPrize(handType())) co_await PlayBigwinAnim();
  else co_await game().table().wave();
  showResult();
}

void PK5_Main_CheckWin::StartFlash() {
  holdCard_->light(handType());
  // The hands are numbered by rank, so this comparison takes in the second hand and the top one,
  // while the lamps below need the top hand itself.
  game().table().frameHand(handType() >= poker::SecondHand ? topFlashColour_ : flashColour_, true);
  royalFlushLights_->setShown(handType() == poker::TopHand);
}

Routine PK5_Main_CheckWin::PlayBigwinAnim() {
  const bool isTop = handType() >= poker::SecondHand;
  const std::string clip = isTop ? "topPrize" : "bigPrize";
  scene().sounds().pauseMusic();
  scene().sounds().playEffect(isTop ? "top_prize" : "big_prize");
  // Name and crest are filled in before the clip starts, since the banner appears at a cue within
  // it.
  bigPriceName_->setText(game().cards().nameOf(handType()));
  bigPriceCrest_->setPicture("crest_" + std::to_string(handType()));
  fadeCover(*black_, true);
  co_await game().table().wave();

  // The clip's own cues decide when the banner comes and the stage lightens, so the timing can
  // change without touching this code.
  std::vector<ShowClips::Cue> cues{{"ShowPriceAni", [this] { bigPrice_->show(); }},
                                   {"Black 0", [this] { fadeCover(*black_, false); }}};
  co_await scene().clips().play(clip, std::move(cues));
  bigPrice_->hide();
  scene().sounds().resumeMusic();
}

void PK5_Main_CheckWin::clear() {
  PokerShow::clear();
  holdCard_->light(poker::NoHand);
  // The royal flush's lamps are put out only here. Cover and banner are hidden again in case the
  // big show did not reach its end.
  for (const auto& shown : {black_, bigPrice_, royalFlushLights_}) shown->hide();
}
