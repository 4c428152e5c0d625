/*
 * Starts the celebrations of a slot game by level and ends them. shown() prepares the shared
 * effect and puts this page's node in the place of the global top bar, with a TurnedBar that says
 * whether the game is upright. celebrate() sets that direction first and then starts the effect.
 * hidden() hides the effect and puts the former bar back.
 */
#include "showroom/samples/wins_page.h"

#include "shell/common/common_manager.h"
#include "shell/effects/effect_manager.h"
#include "shell/effects/win_effect_controller_card.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"

namespace {

// Says how the game is shown, and nothing else.
struct TurnedBar : TopBar {
  TYPE type = TYPE::Landscape;
  TYPE viewType() const override { return type; }
};

}  // namespace

void WinsPage::describe(ClassTable<WinsPage>& table) {
  table.field("ends", &WinsPage::ends_)
      .field("winCard", &WinsPage::winCard_)
      .operation("showCard", &WinsPage::showCard)
      .operation("start", &WinsPage::start)
      .operation("startUpright", &WinsPage::startUpright)
      .operation("replay", &WinsPage::replay)
      .operation("stop", &WinsPage::stop)
      .operation("close", &WinsPage::close);
}

void WinsPage::start(int level) { celebrate(level, false, false); }
void WinsPage::startUpright(int level) { celebrate(level, true, false); }
void WinsPage::replay() { celebrate(4, false, true); }
void WinsPage::showCard() { winCard_->StartEffect(0, {}); }

// The buttons turn with the game, as its bar does; else they would cover the number.
void WinsPage::turn(bool upright) {
  node().get<TurnedBar>()->type = upright ? TopBar::TYPE::Portrait : TopBar::TYPE::Landscape;
  ends_->setAngle(upright ? 90 : 0);
  ends_->setScale(upright ? 0.78f : 1);
  ends_->setPosition(upright ? Vec3{440, 0, 0} : Vec3{0, -284, 0});
}

void WinsPage::celebrate(int level, bool upright, bool isReplay) {
  turn(upright);
  // A level outside 1 to 4 turns the buttons but starts nothing.
  switch (level) {
    case 1: return effect_->StartMediWin(48'500, 5, isReplay);
    case 2: return effect_->StartBigWin(375'000, 6, isReplay);
    case 3: return effect_->StartMegaWin(2'640'000, 7, isReplay);
    case 4: return effect_->StartSuperWin(18'250'000, 8, isReplay);
  }
}

// Leaves the buttons turned as they are; close() is what sets them back.
void WinsPage::stop() { effect_->StopEffect(); }

void WinsPage::close(bool rightNow) {
  effect_->CloseEffect(rightNow);
  turn(false);
}

// As a slot game does when it opens.
void WinsPage::shown() {
  global().InstanceSlotTemplates();
  common().setTargetSlotGameForValueFormat();
  effect_ = global().slotEffect->get<EffectManager>();
  effect_->Init();
  effect_->node().show();
  // Added once and found again on later visits. It must be there before turn(), which writes the
  // direction into it.
  if (!node().get<TurnedBar>()) node().add<TurnedBar>();
  turn(false);
  // shown() and hidden() have to alternate: a second shown() in a row would save the page's own
  // node as the former bar.
  top_ = std::exchange(global().top, node());
}

void WinsPage::hidden() {
  // effect_ is empty until the page has been shown once.
  if (effect_) effect_->node().hide();
  global().top = top_;
}
