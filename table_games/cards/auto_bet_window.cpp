/*
 * Edits the scene's auto-bet settings in place and starts auto-bet from them. The click handlers
 * change the shared settings first and then redraw the whole window from them, so marks and
 * numbers agree after a click. The two number keys open a choosing window and finish later, in a
 * callback. ClickStart closes this window and hands over to AutoBet, which reads the same
 * settings.
 */
#include "table_games/cards/auto_bet_window.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "shell/widgets/choose_object_ui.h"
#include "table_games/cards/auto_bet.h"
#include "table_games/cards/card_scene.h"

namespace {

// Keeps the order of the values, so the place of a text is also the index that is stored: 50 in
// {10, 20, 50, 100} is 2.
ChooseObjectUI::Texts textsOf(std::span<const int> values) {
  ChooseObjectUI::Texts texts;
  for (const int value : values) texts.push_back(formatNumber(static_cast<double>(value), "N0"));
  return texts;
}

}  // namespace

void AutoBetWindow::describe(ClassTable<AutoBetWindow>& table) {
  table.base<WindowBase>()
      .field("normalChoice_obj", &AutoBetWindow::normalChoice_obj_)
      .field("changeChoice_obj", &AutoBetWindow::changeChoice_obj_)
      .field("countStopChoice_obj", &AutoBetWindow::countStopChoice_obj_)
      .field("allEndChoice_obj", &AutoBetWindow::allEndChoice_obj_)
      .field("countStopValue_lab", &AutoBetWindow::countStopValue_lab_)
      .field("autoChangeValue_lab", &AutoBetWindow::autoChangeValue_lab_)
      .operation("SetTypeIDX", &AutoBetWindow::SetTypeIDX)
      .operation("ClickCountStopChoice", &AutoBetWindow::ClickCountStopChoice)
      .operation("ClickAllEndStopChoice", &AutoBetWindow::ClickAllEndStopChoice)
      .operation("ClickCountStopValue", &AutoBetWindow::ClickCountStopValue)
      .operation("ClickAutoChangeValue", &AutoBetWindow::ClickAutoChangeValue)
      .operation("ClickStart", &AutoBetWindow::ClickStart);
}

// A reference to the settings AutoBet owns. An edit takes effect there at once, and closing the
// window does not undo it.
AutoSettings& AutoBetWindow::settings() const { return CardScene::of(node()).autoBet().settings; }

void AutoBetWindow::Open() {
  // Rearms the start key, which ClickStart disarms at the first click.
  isStarted_ = false;
  showSettings();
  WindowBase::Open();
}

void AutoBetWindow::showSettings() {
  normalChoice_obj_->setShown(!settings().swaps);
  changeChoice_obj_->setShown(settings().swaps);
  countStopChoice_obj_->setShown(settings().countStop);
  allEndChoice_obj_->setShown(settings().allEndStop);
  countStopValue_lab_->setText(std::to_string(settings().limit()));
  autoChangeValue_lab_->setText(std::to_string(settings().interval()));
}

void AutoBetWindow::SetTypeIDX(int type) {
  // A type other than 1 means repeating the bet unchanged.
  settings().swaps = type == 1;
  showSettings();
}

void AutoBetWindow::ClickCountStopChoice() {
  settings().countStop = !settings().countStop;
  showSettings();
}

void AutoBetWindow::ClickAllEndStopChoice() {
  settings().allEndStop = !settings().allEndStop;
  showSettings();
}

void AutoBetWindow::ClickCountStopValue() {
  const auto take = [this](int chosen) {
    settings().countStopIDX = chosen;
    // A chosen number turns the stop on, even if it was off before.
    settings().countStop = true;
    showSettings();
  };
  chooseWindow().OpenChooseWindow(*this, textsOf(AutoSettings::countStop_value), take, settings().countStopIDX);
}

void AutoBetWindow::ClickAutoChangeValue() {
  const auto take = [this](int chosen) {
    settings().changeAutoIDX = chosen;
    // Choosing an interval also selects the swapping type; SetTypeIDX redraws for both changes.
    SetTypeIDX(1);
  };
  chooseWindow().OpenChooseWindow(*this, textsOf(AutoSettings::changeAuto_value), take, settings().changeAutoIDX);
}

void AutoBetWindow::ClickStart() {
  // Sets and tests the flag in one step, so a second click does nothing until the window is opened
  // again.
  if (std::exchange(isStarted_, true)) return;
  CardScene& scene = CardScene::of(node());
  const BetSlip& slip = scene.session().slip;
  // Auto-bet repeats the last bet, so that must reach the table's minimum. A total of 0 with a
  // minimum of 10 ends here with a message, and its callback closes the window.
  if (slip.lastTotal() < slip.limits().minTotal) return alert("firstAutoError_msg", [this] { Close(); });
  Close();
  scene.autoBet().StartAutoEvent();
}
