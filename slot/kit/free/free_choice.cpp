/*
 * Puts the choice of free games to the player and sends the answer to the server. ask runs the
 * whole course: it opens the panel, lets auto-spin, listeners and the countdown have their turn,
 * and then waits until accept has stored the reply in the game's data. All of them go through
 * choose, where chosen_, set once and cleared by open, turns every later choice away.
 */
#include "slot/kit/free/free_choice.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "engine/time/answer.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "session/socket/network.h"
#include "shell/root/global.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"

namespace {

constexpr float fadedAlpha = 0.2f;
constexpr double fadeSeconds = 0.3;

}  // namespace

void FreeChoice::describe(ClassTable<FreeChoice>& table) {
  table.field("options", &FreeChoice::options_)
      .field("countdown", &FreeChoice::countdown_)
      .field("resetTime", &FreeChoice::resetTime_)
      .field("timeOutSelect", &FreeChoice::timeOutSelect_)
      .field("takenSeconds", &FreeChoice::takenSeconds_)
      .field("inReplays", &FreeChoice::inReplays_)
      .operation("choose", &FreeChoice::choose);
}

Routine FreeChoice::ask() {
  const bool isReplay = scene_->bar().isReplay;
  if (isReplay && !inReplays_) co_return;
  open();
  // A recorded kind past the end is shown as the last option. As the first choice it also keeps
  // auto-spin and the countdown from choosing.
  if (isReplay) choose(std::clamp(scene_->data().freeGameNum(), 0, static_cast<int>(options_.size()) - 1));
  chooseForAutoSpin();
  opens();
  co_await countDown();
  co_await seconds(takenSeconds_);
  if (isReplay) co_return;

  const Answer<bool> accepted;
  const auto answer = [this, take = accepted.taker()](int error, const JSON& reply) {
    // accept runs before take, so whoever awaits ask finds the data stored.
    if (error == 0 && accept(reply)) take(true);
    else global().QOR->error_callback();
  };
  const JSON modeOpts{{"type", chosen_}};
  slot().FreeSpin(*this, modeOpts, answer);
  while (!accepted) co_await nextFrame();
}

void FreeChoice::open() {
  chosen_ = -1;
  for (const auto& option : options_) {
    // Undoes at once the fading of the last choice.
    TweenAlpha::begin(*option, 1, 0);
    option->find("taken")->hide();
  }
  scene_->OnCloseEffect();
  scene_->bar().closeInfo();
  scene_->bar().SetMsgLab("");
  scene_->sounds().playMusic("choice_music");
  tellTime(resetTime_);
  node().show();
}

// The first entry of its list leaves the choice to chance.
void FreeChoice::chooseForAutoSpin() {
  const SlotButtonAuto& autoSpin = scene_->bar().autoSpin();
  if (!autoSpin.isStart() || !autoSpin.isOn(SlotButtonAuto::FreeChoiceBool)) return;
  const int entry = autoSpin.index(SlotButtonAuto::FreeChoiceIDX);
  // Entry 1 is option 0. An entry beyond the options is refused by choose, and the countdown goes
  // on.
  choose(entry > 0 ? entry - 1 : engine().random().whole(0, static_cast<int>(options_.size())));
}

// The second after 0 takes the default. Who reads the rules meanwhile is called back in time.
Routine FreeChoice::countDown() {
  constexpr double lastCall = 5;
  // Starts one second above: with resetTime_ 10, left is 11 and 10 is shown, and from left 1 down
  // to the end 0 is shown.
  for (double left = resetTime_ + 1; isWaiting() && left > 0;) {
    tellTime(static_cast<int>(std::ceil(left)) - 1);
    co_await nextFrame();
    if (left < lastCall) scene_->bar().closeInfo();
    if (NetWorkManager::isConnect()) left -= engine().clock().frameTime();
  }
  // Does nothing if the loop ended through a choice, and neither does the line after it.
  choose(scene_->data().defaultFreeGame().value_or(timeOutSelect_));
  choose(0);  // in place of a default that is none of the options
}

void FreeChoice::tellTime(int left) {
  const std::string text = left < 0 ? "" : formatText(scene_->gameTexts().message("rest"), left);
  if (countdown_) countdown_->setText(text);
  else scene_->bar().SetMsgLab(text);
}

void FreeChoice::choose(int option) {
  if (!isWaiting() || option < 0 || option >= std::ssize(options_)) return;
  chosen_ = option;
  tellTime(-1);
  scene_->sounds().playStop("choice_taken");
  for (int place = 0; place < std::ssize(options_); ++place) {
    if (place == option) options_[place]->find("taken")->show();
    else TweenAlpha::begin(*options_[place], fadedAlpha, fadeSeconds);
  }
}

bool FreeChoice::accept(const JSON& reply) {
  SpinParser& data = scene_->data();
  // Read before readChosen, which may set the flag: a jackpot known from before isn't started a
  // second time.
  const bool hadJackpot = data.haveJpPrize;
  // The gold is looked up first, so a reply without it doesn't reach the data.
  if (!reply["gold"].exist() || !data.readChosen(chosen_, reply)) {
    logError("game ", data.gameID, ": the reply to the choice has no free games that can be shown");
    return false;
  }
  if (data.haveJpPrize && !hadJackpot) topUI().startJpGame(data.jpPrize.JPZero, data.jpPrize.JPOne);
  if (!reply["spinResult"].has("nextMode")) scene_->bar().OnSet(reply);
  user().mac_gold = reply["gold"].d();
  user().mac_chip = reply["chip"].d();
  return true;
}
