/*
 * Runs the top bar: money, jackpot line, avatar, music and layout. SetTopState turns the
 * navigation's state into flags, and arrange derives the whole layout from those flags, the view
 * type and the room, so a change to any of them is followed by arrange. Money comes in through
 * refreshMoney, which caps the amounts and passes gold and chips to their counters. Whether the
 * buttons work is one flag, which TopMenu reads before it acts.
 */
#include "lobby/top_bar/top_ui.h"

#include "engine/device/settings.h"
#include "engine/drawing/picture_view.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/motion/timeline.h"
#include "engine/text/label.h"
#include "engine/time/random.h"
#include "lobby/jackpot_label.h"
#include "lobby/top_bar/jackpot_ranking.h"
#include "lobby/top_bar/top_menu.h"
#include "models/player/user.h"
#include "models/slots/jackpot_viewer.h"
#include "models/store/store.h"
#include "models/store/store_package.h"
#include "shell/common/common_manager.h"
#include "shell/media/avatar_manager.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/ui/cut_text.h"
#include "social/marquee_ui.h"

namespace {

constexpr int roomWithoutJackpots = 3;

void closeBindTip() {
  // The window may not exist, so the result is tested.
  if (auto* tip = common().window("bindTipUI")) tip->Close();
}

}  // namespace

// Throws when there is no bar or when it is of another type, so callers must come after the bar
// has been created.
TopUI& topUI() {
  auto* bar = dynamic_cast<TopUI*>(topBar());
  if (!bar) throw std::logic_error("there is no top bar yet");
  return *bar;
}

void TopUI::describe(ClassTable<TopUI>& table) {
  table.field("gold", &TopUI::gold_)
      .field("chip", &TopUI::chip_)
      .field("menu", &TopUI::menu_)
      .field("marqueeUI", &TopUI::marqueeUI_)
      .field("jpSortingUI", &TopUI::jpSortingUI_)
      .field("container", &TopUI::container_)
      .field("shape", &TopUI::shape_)
      .field("parts", &TopUI::parts_)
      .field("nickname_lab", &TopUI::nickname_lab_)
      .field("JP0_title", &TopUI::JP0_title_)
      .field("JP0_value", &TopUI::JP0_value_)
      .field("JP1_value", &TopUI::JP1_value_)
      .field("avatar_texture", &TopUI::avatar_texture_)
      .field("background_texture", &TopUI::background_texture_)
      .field("bg_texts", &TopUI::bg_texts_)
      .field("randomBgm", &TopUI::randomBgm_);
}

void TopUI::Install() {
  runJP_ = false;
  exitJpGame();
  // Forced, because a bar that is already in landscape would otherwise return before arrange.
  setType(TYPE::Landscape, true);
  doRandomBGM();
  jackpotViewer().Install();
  setNickname(user().userdata.nickname);
  refreshMoney();
  jpSortingUI_->Install();
  installAvatar();
  listenToMessages();
}

// The first flag tells whether the player has a picture.
void TopUI::installAvatar() {
  const PicturePtr standard = global().tool.getDefaultAvatar();
  // Without the flag the standard picture becomes the user's own, so the test below ends the
  // method and nothing is fetched.
  if (!user().userdata.hasFlag(0)) user().avatar = standard;
  // A player whose picture isn't here yet sees the standard one until it arrives.
  setAvatar(user().avatar ? user().avatar : standard);
  if (user().avatar) return;
  global().avatarManager->GetAvatar(user().gid, [self = Ref(this)](const std::string&, const PicturePtr& picture) {
    // The bar may have gone by the time the picture comes, and the picture itself may be missing;
    // the standard one then stays.
    if (!self || !picture) return;
    user().avatar = picture;
    self->setAvatar(picture);
  });
}

void TopUI::setNickname(const std::string& nickname) { setCutText(*nickname_lab_, nickname); }

void TopUI::setAvatar(const PicturePtr& picture) { avatar_texture_->setPicture(picture); }

void TopUI::ClickBuy() { menu_->ClickBuy(); }

// ---- money

void TopUI::setGold(double value) {
  // Kept before the event, so that a listener reads the capped value; the label is drawn only
  // after it.
  gold_->keep(std::min(value, static_cast<double>(user().upbound_gold())));
  onTopAssetChange();
  gold_->draw();
  // Both depend on the gold and are marked as out of date; chips and gems don't do this.
  storePackage().setStateDirty();
  store().setCashDetailDirty();
}

void TopUI::setChip(double value) {
  chip_->keep(std::min(value, static_cast<double>(user().upbound_chip())));
  onTopAssetChange();
  chip_->draw();
}

void TopUI::setGem(double value) {
  // Made whole first, then capped. It has no counter to draw.
  gem_value_ = std::min(toWhole<int>(value), User::upbound_gem);
  onTopAssetChange();
}

void TopUI::refreshMoney() {
  setGold(user().show_gold());
  setChip(user().show_chip());
  setGem(user().show_gem());
}

// ---- the jackpot line

void TopUI::startJpGame(std::int64_t lobbyJP, std::int64_t gameJP) {
  // Set before nameJackpot, which chooses the title by it: in room 2 the key is room2JP_title,
  // outside a game powerJP_title.
  inJpGame_ = true;
  JP0_value_->hold(static_cast<double>(lobbyJP));
  JP1_value_->hold(static_cast<double>(gameJP));
  nameJackpot();
}

void TopUI::exitJpGame() {
  inJpGame_ = false;
  JP0_value_->release();
  JP1_value_->release();
  nameJackpot();
}

void TopUI::nameJackpot() {
  const std::string key = inJpGame_ ? formatText("room{0}JP_title", room_) : "powerJP_title";
  JP0_title_->setText(global().tool.texts("common", "Top").message(key));
}

// ---- where the player is

void TopUI::SetTopState(NOWSTATE state, bool commonOpen) {
  using enum NOWSTATE;
  // Stored even for the states that return below, so a WAIT between MAC_IDLE and MACLOBBY makes
  // WAIT the earlier state.
  const NOWSTATE before = std::exchange(lastState_, state);
  // A delayed enabling from the former state must not switch the buttons on in this one.
  enabling_.cancel();
  if (state == BOOT || state == GATE || state == AUTH || state == H5 || state == WAIT) return;

  inGame_ = state != LOBBY && state != FRONTPAGE;
  runJP_ = state == MACLOBBY || state == MAC_IDLE || state == MAC_PLAY;
  arrange();
  if (inGame_) closeBindTip();

  // A new tune is drawn on entering the lobby, except from MACLOBBY or MAC_IDLE, and on going from
  // MAC_IDLE back to MACLOBBY. It must be chosen before playBGM below.
  const bool changesTune = state == LOBBY ? before != MACLOBBY && before != MAC_IDLE
                                          : state == MACLOBBY && before == MAC_IDLE;
  if (changesTune) doRandomBGM();
  // The lobby's tune plays in LOBBY, FRONTPAGE and MACLOBBY. MAC_PLAY and QOMARY_IDLE leave the
  // music as it is, and the other states stop it.
  if (!inGame_ || state == MACLOBBY) global().bgmManager->playBGM(lobbyBgm_);
  else if (state != MAC_PLAY && state != QOMARY_IDLE) global().bgmManager->stopBGM();

  if (state == PLUGINGAME_IDLE) {
    // Only the format changes; the next draw returns to the format of the user's state.
    gold_->rewrite(common().getPluginGameValueFormat());
    chip_->rewrite(common().getPluginGameValueFormat());
  }
  // The idle states wait a moment, the two PLAY states named below obey commonOpen, and of the
  // rest only MAC_PLAY turns the buttons off.
  if (state == MAC_IDLE || state == QOMARY_IDLE) enableIfStill(state);
  else if (state == PLUGINGAME_PLAY || state == QOMARY_PLAY) SetTopBtnEnable(commonOpen);
  else SetTopBtnEnable(state != MAC_PLAY);
}

// Between two spins of a series the buttons stay off.
void TopUI::enableIfStill(NOWSTATE state) {
  enabling_ = after(0.1, [this, state] {
    // Asked again after 0.1 seconds, since a new spin may have begun; if so, the buttons stay off.
    if (global().navigation.state == state) SetTopBtnEnable(true);
  });
}

void TopUI::SetTopBtnEnable(bool open, bool) {
  // Set before the event, so listeners that ask topIsEnabled get the new answer.
  topIsEnabled_ = open;
  onTopBtnEnable(open);
}

void TopUI::setExitBtnsEnable(bool open) { menu_->setBackUsable(open); }

void TopUI::SetRoom(int room) {
  // Valid rooms are those with a background: with four pictures, 0 to 3. Another number changes
  // nothing.
  if (room < 0 || room >= std::ssize(bg_texts_)) return;
  background_texture_->setPicture(bg_texts_[static_cast<std::size_t>(room)]);
  // Must precede nameJackpot, whose title may contain the room. The choice is then saved under the
  // player's own key.
  room_ = room;
  nameJackpot();
  engine().settings().set(formatText("ROOM{0}", user().gid), room);
  arrange();
}

void TopUI::setType(TYPE type, bool updateNow) {
  if (!updateNow && type == viewType_) return;
  viewType_ = type;
  arrange();
}

void TopUI::arrange() {
  const bool isUpright = viewType_ == TYPE::Portrait;
  engine().screen().setUpright(isUpright);
  shape_->play(isUpright ? "portrait" : "landscape");
  // Judged by the user's room, not by room_: a machine in room 3 gets the plain game layout.
  if (!inGame_) parts_->play("lobby");
  else parts_->play(runJP_ && user().room != roomWithoutJackpots ? "machines" : "game");
  menu_->arrange(isUpright, inGame_);
}

void TopUI::doRandomBGM() {
  // Without tunes the former choice stays, and no index is drawn from an empty list.
  if (randomBgm_.empty()) return;
  lobbyBgm_ = randomBgm_[static_cast<std::size_t>(engine().random().whole(0, static_cast<int>(randomBgm_.size())))];
}
