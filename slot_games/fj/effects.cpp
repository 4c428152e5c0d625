/*
 * Ties FJ's board, symbol change and lion to the kit. `Install` adds two steps to the win show,
 * and `beforeRoll` gives the middle reel its `dress`, which picks the picture for a board.
 * `changePlate` runs the change through the cues of two clips, one after the other. All of them
 * read the scene's spin at the moment they run.
 */
#include "slot_games/fj/effects.h"

#include "engine/text/format.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/fj/lion.h"
#include "slot_games/fj/symbol_change.h"

namespace {

constexpr int mostBangs = 10;

}  // namespace

void FJ_Effects::describe(ClassTable<FJ_Effects>& table) {
  table.field("change", &FJ_Effects::change_).field("lion", &FJ_Effects::lion_);
}

void FJ_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  change_->Install(scene);
  scene.show().addStep("lion", {[this] { return lionReelsShown() > 0; }, [this] { return AllLionPerform(); }});
  // Tested when the step is due, not at install; `APPerform` relies on it when it takes the front
  // of the list.
  const auto fillsPlate = [&scene] { return !scene.spin().slotdata.ap_list.empty(); };
  scene.show().addStep("allPlate", {fillsPlate, [this] { return APPerform(); }});
}

void FJ_Effects::reset() {
  change_->reset();
  lion_->Close();
}

// ---- the board

Routine FJ_Effects::beforeRoll() {
  // Each roll starts again with the first "bang".
  addNowBangNum_ = 0;
  Reel& reel = dynamic_cast<ReelSet&>(scene().plate()).reel(ChangePlan::boardReel);
  reel.dress = [this](int symbol, std::optional<int> row) { return dress(symbol, row); };
  co_return;
}

// A board that passes shows the spin's "bang" in turn; one that lands, the symbol that will change.
std::string FJ_Effects::dress(int symbol, std::optional<int> row) {
  const GameSettings& game = scene().settings();
  if (symbol != game.own["boardIDX"].i()) return {};
  const JSON& plate = scene().spin().plate;
  const int bangCount = std::min(plate["bang"].count(), mostBangs);
  // Without a row, or with one outside the window, the board only passes.
  const bool lands = row && *row >= 0 && *row < game.rows;
  // Leaves before the modulo below could divide by zero.
  if (!lands && bangCount == 0) return {};
  // The list repeats: with 3 entries, the fourth passing board shows the first again.
  const JSON::Value& named = lands ? plate["bef"] : plate["bang"][addNowBangNum_++ % bangCount];
  return named.exist() ? boardPicture(game, named.i()) : "";
}

Routine FJ_Effects::changePlate() {
  FJ_SymbolChange& change = *change_;
  change.StarBoardTurn(planChange(scene().settings(), scene().spin()));
  // The cues hold `change` by reference; it lives in this routine's frame, which outlasts both
  // clips.
  std::vector<ShowClips::Cue> turn{{"turnOver", [&] { change.turnOver(); }},
                                   {"throwBombs", [&] { change.throwBombs(); }},
                                   {"PlayBombAudio", [&] { change.burst(); }}};
  // The slide waits for this clip to end, since its cues throw and burst the bombs.
  co_await scene().clips().play("change", std::move(turn));

  change.OpenSmoke();
  change.StartExtension();
  std::vector<ShowClips::Cue> slide{{"ChangeRowItem", [&] { change.ChangeRowItem(); }},
                                    {"ExtensionClear", [&] { change.ExtensionClear(); }}};
  co_await scene().clips().play("extension", std::move(slide));
  change.reset();
  scene().sounds().resumeMusic();
}

// ---- the lion

// He waits for the change, if there is one.
int FJ_Effects::lionReelsShown() const {
  const SpinData& spin = scene().spin();
  return spin.changed ? 0 : lionReels(scene().settings(), spin.slotdata.reels);
}

Routine FJ_Effects::AllLionPerform() {
  scene().sounds().pauseMusic();
  scene().sounds().playEffect("all_lion");
  co_await dance("lion", lionReelsShown(), false);
  scene().sounds().resumeMusic();
}

Routine FJ_Effects::APPerform() {
  const GameSettings& game = scene().settings();
  scene().sounds().pauseMusic();
  // Only a plate of lions gets the dance with fireworks; another symbol is left to the kit's own
  // show.
  if (scene().spin().slotdata.ap_list.front().item != game.own["lionIDX"].i()) co_await scene().show().allPlate();
  else co_await dance("lionPlate", game.reels, true);
  scene().sounds().resumeMusic();
}

Routine FJ_Effects::dance(std::string clip, int reels, bool withFireworks) {
  lion_->Open(reels, scene().settings().reels, withFireworks);
  co_await scene().clips().play(std::move(clip));
  lion_->Close();
}

std::string FJ_Effects::prizeText(const SlotData::Prize& prize) const {
  if (prize.type != allPlatePrize) return {};
  const TextTable& texts = scene().gameTexts();
  const std::string win = winText(prize.base_win);
  // The item's number serves as the key of its name in the game's texts.
  return texts.format("line_msg03", texts.message(std::to_string(prize.item)), win);
}
