/*
 * A sample page that plays the win effects with fixed amounts. shown() builds the shared
 * templates, fetches the EffectManager from them and puts the page's own node in the place of
 * global().top, so topBar() finds the TurnedBar there. The operations then set the orientation on
 * that bar and start an effect, and hidden() closes the effect and puts the former top back.
 */
#include "shell/samples/wins_page.h"

#include "shell/common/common_manager.h"
#include "shell/effects/effect_manager.h"
#include "shell/root/global.h"

namespace {

// Says how the game is shown, and nothing else.
struct TurnedBar : TopBar {
  TYPE type = TYPE::Landscape;
  TYPE viewType() const override { return type; }
};

}  // namespace

void WinsPage::describe(ClassTable<WinsPage>& table) {
  table.operation("start", &WinsPage::start)
      .operation("startUpright", &WinsPage::startUpright)
      .operation("replay", &WinsPage::replay)
      .operation("stop", &WinsPage::stop)
      .operation("close", &WinsPage::close);
}

void WinsPage::start(int level) { celebrate(level, false, false); }
void WinsPage::startUpright(int level) { celebrate(level, true, false); }
void WinsPage::replay() { celebrate(4, false, true); }

// Level 2 upright, for example, turns the bar to Portrait and starts StartBigWin with 375'000. A
// level outside 1 to 4 changes the orientation and starts nothing.
void WinsPage::celebrate(int level, bool upright, bool isReplay) {
  node().get<TurnedBar>()->type = upright ? TopBar::TYPE::Portrait : TopBar::TYPE::Landscape;
  switch (level) {
    case 1: return effect_->StartMediWin(48'500, 5, isReplay);
    case 2: return effect_->StartBigWin(375'000, 6, isReplay);
    case 3: return effect_->StartMegaWin(2'640'000, 7, isReplay);
    case 4: return effect_->StartSuperWin(18'250'000, 8, isReplay);
  }
}

void WinsPage::stop() { effect_->StopEffect(); }
void WinsPage::close(bool rightNow) { effect_->CloseEffect(rightNow); }

// As a slot game does when it opens.
void WinsPage::shown() {
  // The order matters: common() and slotEffect below need what these two calls build.
  global().InstanceCommon();
  global().InstanceSlotTemplates();
  common().setTargetSlotGameForValueFormat();
  effect_ = global().slotEffect->get<EffectManager>();
  effect_->Init();
  effect_->node().show();
  // The node keeps its bar while hidden, so a page that is shown again doesn't get a second one.
  if (!node().get<TurnedBar>()) node().add<TurnedBar>();
  top_ = std::exchange(global().top, node());
}

void WinsPage::hidden() {
  // Still null if the page was never shown.
  if (effect_) {
    effect_->CloseEffect(true);
    effect_->node().hide();
  }
  global().top = top_;
}
