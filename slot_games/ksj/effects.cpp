/*
 * Adds the scatters' lights and colours, the multiplier and the prize texts to KSJ's spins. Before
 * a roll the last lights go out and the board takes its colour or the multiplier its new value;
 * then each reel that lands lights its scatters, and the show repeats them in a step of its own.
 * Paid spins, with `now_times` 0, and free spins part ways in several places.
 */
#include "slot_games/ksj/effects.h"

#include "engine/drawing/sprite.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/prize_text.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/ksj/game_data.h"
#include "slot_games/ksj/multiplier.h"
#include "slot_games/ksj/scatter_lights.h"

#include <algorithm>
#include <span>

namespace {

// The lowest of the scatter symbols: the dearer colours have higher numbers, which is why the code
// below compares with `>` and `>=`.
constexpr int red = KSJ_GameData::redScatterIDX;
constexpr int colourReel = KSJ_GameData::colourReel, firstScatterReel = KSJ_GameData::firstScatterReel;

}  // namespace

void KSJ_Effects::describe(ClassTable<KSJ_Effects>& table) {
  table.field("scatterAni", &KSJ_Effects::scatterAni_)
      .field("multiple", &KSJ_Effects::multiple_)
      .field("tinted", &KSJ_Effects::tinted_)
      .field("orbs", &KSJ_Effects::orbs_);
}

const KSJ_GameData& KSJ_Effects::data() const { return dynamic_cast<const KSJ_GameData&>(scene().data()); }
ReelSet& KSJ_Effects::reels() const { return dynamic_cast<ReelSet&>(scene().plate()); }

void KSJ_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  scatterAni_->Install(scene.settings());
  WinShow& show = scene.show();
  show.addStep("scatterLoop", {[&show] { return show.hasScatterShow(); }, [this] { return ScatterAni(); }});
}

void KSJ_Effects::reset() {
  scatterAni_->Init();
  multiple_->CloseMultiple();
}

void KSJ_Effects::freeGamesBegin() {
  scatterAni_->Init();
  multiple_->OpenMultiple();
}

// ---- the roll

void KSJ_Effects::changeStrip(int reel, std::vector<int>& strip) const { data().colourStrip(reel, strip); }

Routine KSJ_Effects::beforeRoll() {
  const SpinData& spin = scene().spin();
  scatterAni_->Init();
  // Ends the disguise that `keepColourSecret` may have put on the last reel in the roll before.
  reels().reel(colourReel).dress = nullptr;
  if (spin.now_times == 0) {
    takeColour(data().freeGameScatterNum());
  } else if (spin.multiplier != multiple_->multiple()) {
    multiple_->SetMultipleToBig(spin.multiplier);
    scene().sounds().playEffect("multiplier");
  }
  co_return;
}

void KSJ_Effects::takeColour(int scatter) {
  for (const auto& sprite : tinted_) sprite->setColour(scatterAni_->colourOf(scatter));
  for (const auto& sprite : orbs_) sprite->setPicture("orb_" + std::to_string(scatter));
}

void KSJ_Effects::reelLanded(int reel) {
  lightScatters(reel);
  const std::vector<int>& flags = scene().spin().slotdata.scatter_flag;
  // Decided when the reel before the last one lands, from the flags of the reels up to there. A
  // flag of 2 or more on one of them is enough.
  const bool holdsLast = reel == colourReel - 1 && std::ranges::max(std::span(flags).first(colourReel)) >= 2;
  if (holdsLast && scene().spin().now_times == 0) keepColourSecret();
}

// While the last reel is held, only the scatter that lands shows its colour.
void KSJ_Effects::keepColourSecret() {
  // The function outlives this call, so it holds its own copy of `rows`. With three rows, a dearer
  // scatter keeps its colour in rows 0 to 2 and looks red in row -1, in row 3 or without a row.
  reels().reel(colourReel).dress = [rows = scene().settings().rows](int symbol, std::optional<int> row) {
    const bool lands = row && *row >= 0 && *row < rows;
    return symbol > red && !lands ? symbolPicture(red) : "";
  };
}

// They flash while they come in a row from the third reel. A dearer colour that wins free games has a halo.
void KSJ_Effects::lightScatters(int reel) {
  const SlotData& plate = scene().spin().slotdata;
  bool inARow = reel >= firstScatterReel;
  // One reel without a scatter breaks the row: if reel 3 has none, those on reel 4 stay unlit. For
  // the first scatter reel there is nothing to check.
  for (int before = firstScatterReel; before < reel; ++before) inARow = inARow && plate.scatter_flag[before] > 0;
  // The prize that wins free games is listed under red, whichever colour has landed.
  const bool haveFreeGame = std::ranges::count(plate.prize_list, red, &SlotData::Prize::item) > 0;
  const bool hasHola = reel == colourReel && haveFreeGame && !reels().isHurried();

  // Steps down one column: with five reels, reel 2 has the cells 2, 7 and 12.
  for (int cell = reel; cell < std::ssize(plate.reels); cell += scene().settings().reels) {
    const int scatter = plate.scatter_pos[cell];
    if (scatter >= red && inARow) scatterAni_->PlayScatterAni(cell, scatter);
    if (scatter > red && hasHola) scatterAni_->showHola(cell, scatter);
  }
}

// ---- the show

Routine KSJ_Effects::ScatterAni() {
  scatterAni_->SetPosAndPlay(scene().spin().slotdata.scatter_pos);
  co_return;
}

std::string KSJ_Effects::prizeText(const SlotData::Prize& prize) const {
  const TextTable& texts = scene().gameTexts();
  const std::string win = winText(prize.base_win);
  if (prize.line < 0) return texts.format("line_msg00", prize.count, signOf(prize.item, texts), win);
  if (scene().spin().now_times == 0) return {};
  // Takes the line bet and the multiplier out of the win, to show what the line itself pays. A win
  // of 60 at a line bet of 2 and times 3 gives 10. A unit of 0 shows 0 and avoids the division.
  const double unit = data().line_bet * prize.times;
  const std::string pay = formatNumber(unit > 0 ? prize.base_win / unit : 0, "N0");
  return texts.format("line_msg02", prize.line + 1, scene().bar().lineBet_str(), pay, prize.times, win);
}
