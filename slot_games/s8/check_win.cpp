/*
 * Plays the wins of the four plates in two steps: first the plates that are all of one kind, then
 * all prizes together. `Install` hands both to the scene's `WinShow`, each with the condition for
 * playing it, and ties `CloseAllAni` to the closing of the show. The first step clears up after
 * itself, so the second begins on unlit cabinets; the second has no end of its own and leaves its
 * lights to that closing. All of it is drawn from `plates()`, the result of the last reply.
 */
#include "slot_games/s8/check_win.h"

#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/s8/cabinet.h"
#include "slot_games/s8/roll_controller.h"
#include "slot_games/s8/scene.h"

namespace {

// These are places in `scaleDuration_`, so their order must be that of the list in the layout.
enum Pulse { ForLines, ForOnePlate, ForSeveral };
constexpr double fadeSeconds = 0.25;

}  // namespace

void S8_Main_CheckWin::describe(ClassTable<S8_Main_CheckWin>& table) {
  using Self = S8_Main_CheckWin;
  table.field("any7Parent", &Self::any7Parent_)
      .field("any7WinLabel", &Self::any7WinLabel_)
      .field("any7CountLabel", &Self::any7CountLabel_)
      .field("allApUITexture", &Self::allApUITexture_)
      .field("bigAPTexture", &Self::bigAPTexture_)
      .field("apWinLabel", &Self::apWinLabel_)
      .field("lineColours", &Self::lineColours_)
      .field("apColours", &Self::apColours_)
      .field("markColour", &Self::markColour_)
      .field("scaleDuration", &Self::scaleDuration_);
}

// A scene of another class makes the cast throw.
S8_SSManager& S8_Main_CheckWin::game() const { return dynamic_cast<S8_SSManager&>(scene()); }
const s8::Spin& S8_Main_CheckWin::plates() const { return game().plates(); }
S8_Cabinet& S8_Main_CheckWin::cabinet(int plate) const { return game().slotani().cabinet(plate); }

void S8_Main_CheckWin::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  WinShow& show = scene.show();
  show.addStep("wholePlates", {[this] { return plates().apCount() > 0; }, [this] { return APPerform(); }});
  show.addStep("prizes", {[this] { return plates().hasPrize(); }, [this] { return WinLinePerform(); }});
  show.ownSkipShow = [this] { GodSpeedAniShow(); };
  show.closes.add(*this, [this] { CloseAllAni(); });
}

void S8_Main_CheckWin::CloseAllAni() {
  for (int place = 0; place < s8::plates; ++place) cabinet(place).close();
  // These two belong to no cabinet, so closing the cabinets would leave them standing.
  any7Parent_->hide();
  allApUITexture_->hide();
}

Colour S8_Main_CheckWin::frameColourOf(const s8::PlateResult& plate) const {
  // A plate that isn't whole becomes -1 and takes the common colour, as does a kind without an
  // entry: with three colours, kind 2 has its own and kind 3 does not.
  const int kind = plate.apId.value_or(-1);
  return kind >= 0 && kind < std::ssize(apColours_) ? apColours_[kind] : markColour_;
}

// ---- whole plates

Routine S8_Main_CheckWin::APPerform() {
  // Being big takes both several plates and a kind of at least 1. Two whole plates of kind 0 get
  // the sound "BigAll", but the clip "all" and the pulse of a single plate.
  const bool several = plates().apCount() >= 2, isBig = several && plates().whichAp >= 1;
  const double pulse = scaleDuration_.at(isBig ? ForSeveral : ForOnePlate);
  scene().sounds().playEffect(several ? "BigAll" : "All");
  for (int place = 0; place < s8::plates; ++place) {
    const s8::PlateResult& plate = plates().current_data[place];
    if (plate.apId) cabinet(place).OpenFrame(plate.showPos, frameColourOf(plate), pulse);
    else cabinet(place).dim(s8::Marks().set());
  }
  const std::string clip = isBig ? "bigAll" : "all";
  std::vector<ShowClips::Cue> cues{{"APController 0", [this] { showWholePlates(); }}};
  co_await scene().clips().play(clip, std::move(cues));
  // Waited for while the pictures still stand; they fade only afterwards.
  co_await scene().round().showGoodTimeReward();
  fadeWholePlates();
  // The fades run side by side, 0.15 seconds in the cabinets and 0.25 for the joint picture.
  // Waiting for the longer one lets both finish before `CloseAllAni` hides them.
  co_await seconds(fadeSeconds);
  CloseAllAni();
}

void S8_Main_CheckWin::showWholePlates() {
  const int kind = plates().whichAp;
  // The list holds the picture for kind 2 first and that for kind 1 second. Any other kind, or a
  // single whole plate, gets its pictures on the plates themselves.
  if (plates().apCount() >= 2 && (kind == 1 || kind == 2)) return showCombined(*bigAPTexture_.at(kind == 2 ? 0 : 1));
  for (int place = 0; place < s8::plates; ++place) {
    const s8::PlateResult& plate = plates().current_data[place];
    // An id need not be a symbol of the game; then the first symbol of the plate gives the
    // picture.
    if (plate.apId) cabinet(place).showWholePlate(scene().settings().knows(*plate.apId) ? *plate.apId : plate.reels[0]);
  }
}

void S8_Main_CheckWin::showCombined(Node& picture) {
  for (const auto& one : bigAPTexture_) one->setShown(one.get() == &picture);
  apWinLabel_->setText(winText(plates().apWin));
  allApUITexture_->setAlpha(0);
  allApUITexture_->show();
  TweenAlpha::begin(*allApUITexture_, 1, fadeSeconds);
}

void S8_Main_CheckWin::fadeWholePlates() {
  for (int place = 0; place < s8::plates; ++place) cabinet(place).fadeWholePlate();
  TweenAlpha::begin(*allApUITexture_, 0, fadeSeconds);
}

// ---- all prizes

// Fast play answers the announcement with its skip before that returns, so all is lit first.
Routine S8_Main_CheckWin::WinLinePerform() {
  LineAniShow();
  scene().round().announceWin(false);
  // The condition is never true, so the step can end only by being stopped from outside.
  co_await until([] { return false; });
}

void S8_Main_CheckWin::LineAniShow() {
  for (int place = 0; place < s8::plates; ++place) showPrizesOf(place);
  scene().bar().SetEquationLab(scene().gameTexts().format("line_msg00", winText(plates().addWin)));
  if (!plates().haveAny7) return;
  any7WinLabel_->setText(winText(plates().any7Win));
  any7CountLabel_->setText("× " + std::to_string(plates().any7Count));
  any7Parent_->show();
}

void S8_Main_CheckWin::showPrizesOf(int place) {
  const s8::PlateResult& plate = plates().current_data[place];
  S8_Cabinet& shown = cabinet(place);
  // `showPos` already joins the cells of all prizes on the plate, so one call frames them, each
  // cell once.
  shown.OpenFrame(plate.showPos, frameColourOf(plate), scaleDuration_.at(ForLines));
  // `readLines` lets only numbers within the routes through, so they can index here.
  // `lineColours_` needs a colour for each of them, or `at` throws.
  for (const int line : plate.showLine) shown.showLine(scene().data().line_route[line], lineColours_.at(line));
  if (plate.haveD9) shown.showD9();
  // The win for sevens is in no plate's amount; it stands only in its own label.
  if (plate.hasPrize()) shown.showAmount(winText(plate.plateAddWin));
}

void S8_Main_CheckWin::GodSpeedAniShow() {
  // The marks are inverted: if cells 0 to 2 win, 3 to 8 go dark, and a plate without marks goes
  // dark as a whole.
  for (int place = 0; place < s8::plates; ++place) cabinet(place).dim(~plates().current_data[place].showPos);
}
