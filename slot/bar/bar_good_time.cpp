/*
 * Keeps the state of a good time and tells the player when it changes. `setTimeLeft` does the work
 * for a start, a countdown and an end, and `inGParty` on the controller remembers which messages
 * are due.
 */
#include "slot/bar/bar_good_time.h"

#include "engine/text/label.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/scenes/scene_change_texture.h"
#include "slot/bar/slot_button_controller.h"

namespace {

bool playerSeesMachine() {
  const NOWSTATE position = global().navigation.state;
  return !SceneChangeTexture::now().isLoading() && (position == NOWSTATE::MAC_IDLE || position == NOWSTATE::MAC_PLAY);
}

}  // namespace

void BarGoodTime::describe(ClassTable<BarGoodTime>& table) {
  table.field("gParty_obj", &BarGoodTime::gParty_obj_).field("GParty_lab", &BarGoodTime::GParty_lab_);
}

void BarGoodTime::setTimeLeft(int type, int seconds) {
  SlotButtonController& controller = bar();
  if (controller.isReplay) return;
  const TextTable& texts = controller.msg_json;
  gPartyExpire_ = global().QOR->timestamp() + seconds;
  if (seconds < 1) {
    setLabel("");
    // The flag is cleared first, so an end that the player doesn't see passes without a message.
    if (std::exchange(controller.inGParty, false) && playerSeesMachine()) prompt(texts.message("gpartyEnd_msg"));
    return;
  }
  // Here the order is reversed: the flag is set only if the player sees the machine, so the start
  // is still announced by a later call.
  if (playerSeesMachine() && !std::exchange(controller.inGParty, true)) prompt(texts.message("gpartyStart_msg"));
  // Type 3 with 125 seconds left takes the text "gparty_lab_003" with 2 and 5.
  setLabel(withLineBreaks(texts.format(formatText("gparty_lab_{0:000}", type), seconds / 60, seconds % 60)));
}

void BarGoodTime::setLabel(const std::string& text) {
  if (!GParty_lab_) return;
  GParty_lab_->setText(bar().isReplay ? "" : text);
  if (gParty_obj_) gParty_obj_->setShown(!GParty_lab_->text().empty());
}

void BarGoodTime::focusChanged(bool hasFocus) {
  // Ends a good time that ran out before the focus came back.
  if (hasFocus && bar().inGParty && global().QOR->timestamp() >= gPartyExpire_) setTimeLeft(0, 0);
}
