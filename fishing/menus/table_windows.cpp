/*
 * Fills the windows of the play field from the scene's game state whenever they open, and passes
 * their buttons on to the settings, the player's seat or the fishing manager. The windows for
 * keeping a seat form a chain: the question asks the manager to keep the table, success records
 * the place and opens the summary, and the way back from there leads to the table list.
 */
#include "fishing/menus/table_windows.h"

#include "engine/drawing/sprite.h"
#include "engine/layouts/layout.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"
#include "models/player/setting.h"

// The scene is looked up among the parents at each call, so a window has to stand below the
// scene's node.
FishingSceneManager& FishingWindowBase::fsm() const { return *node().getInParents<FishingSceneManager>(); }

// ---- the fish menu

namespace {

void setUpEntry(Node& entry, const FishPayoutInfo& row) {
  constexpr Colour goldenColor{1, 0.847f, 0}, goldenColorOutline{0.8f, 0.219f, 0.219f};
  constexpr float largestSide = 92;
  Sprite& fish = *entry.find("fishSprite")->get<Sprite>();
  fish.setPicture(row.name);
  fish.fit();
  // Fits the picture into 92, counting its height at 1/1.6, and enlarges nothing beyond 1.3. At
  // 200 by 160 the larger side is 200 and the scale 0.46; at 60 by 40 the 1.53 is cut to 1.3.
  fish.node().setScale(std::min(1.3f, largestSide / std::max(fish.node().size().x, fish.node().size().y / 1.6f)));
  // What follows is the golden look, for every type but NORMAL.
  if (row.type == FishType::NORMAL) return;
  Label& rate = *entry.find("winRateLabel")->get<Label>();
  rate.setTopColour(goldenColor);
  rate.setOutlineColour(goldenColorOutline);
  entry.get<Sprite>()->setPicture("GF_FishlistBox_02");
}

}  // namespace

void FishingFishMenuWindow::describe(ClassTable<FishingFishMenuWindow>& table) {
  using Menu = FishingFishMenuWindow;
  table.base<WindowBase>().field("prefab", &Menu::prefab_).field("entries", &Menu::entries_);
  table.field("bs_Box", &Menu::bs_Box_);
}

void FishingFishMenuWindow::Open() {
  constexpr int columns = 5, width = 180, height = -146;
  // The list is built anew at each opening. Copies go and the fixed boxes are hidden first, so a
  // fish that this table does not pay leaves nothing behind.
  entries_->destroyChildren();
  for (Node* box : bs_Box_->children()) box->hide();
  for (int counter = 0; const FishPayoutInfo& row : fsm().game.fishPayout) {
    Node* box = bs_Box_->find(row.name);
    // A boss without a box of its own is left out, while any other fish without one gets a copy of
    // the prefab.
    if (!box && row.type == FishType::BOSS) continue;
    if (!box) {
      box = &copyOf(*prefab_, entries_.get());
      const int column = counter % columns, line = counter++ / columns;
      box->setPosition({static_cast<float>(width * column), static_cast<float>(height * line)});
      setUpEntry(*box, row);
    }
    box->find("winRateLabel")->get<Label>()->setText(fsm().payoutText(row) + texts().message("menu_msg_double"));
    box->show();
  }
  WindowBase::Open();
}

// ---- settings

void FishingSettingWindow::describe(ClassTable<FishingSettingWindow>& table) {
  using Self = FishingSettingWindow;
  table.base<WindowBase>()
      .field("bgmKnob", &Self::bgmKnob_)
      .field("seKnob", &Self::seKnob_)
      .operation("OnBGMSwitchClick", &Self::OnBGMSwitchClick)
      .operation("OnSESwitchClick", &Self::OnSESwitchClick);
}

void FishingSettingWindow::Open() {
  WindowBase::Open();
  // With 0 seconds the knobs take the places of the saved settings at once; they slide when a
  // switch is pressed.
  placeKnobs(0);
}

void FishingSettingWindow::OnBGMSwitchClick() {
  Setting::setBgm(!Setting::bgm());
  placeKnobs(0.15);
}

void FishingSettingWindow::OnSESwitchClick() {
  Setting::setSe(!Setting::se());
  placeKnobs(0.15);
}

void FishingSettingWindow::placeKnobs(double seconds) {
  // Both knobs are placed whichever was switched, and the other is merely sent to where it belongs
  // already.
  for (const auto& [knob, isOn] : {std::pair{bgmKnob_, Setting::bgm()}, {seKnob_, Setting::se()}}) {
    TweenX::begin(*knob, isOn ? 49 : -38, seconds);
    knob->find("lit")->setShown(isOn);
  }
}

// ---- guns

void FishingUISkinObject::describe(ClassTable<FishingUISkinObject>& table) {
  using Skin = FishingUISkinObject;
  table.field("skinName", &Skin::skinName_).field("skinIcon", &Skin::skinIcon_).field("btn", &Skin::btn_);
  table.field("equip", &Skin::equip_).field("notEquip", &Skin::notEquip_).field("lockIcon", &Skin::lockIcon_);
}

void FishingUISkinObject::Setup(int skin, bool unlocked, bool equipped) {
  constexpr const char *LOCK = "DF_buttonObtain", *NOTEQUIP = "DF_buttonEquip_01", *EQUIPING = "DF_buttonEquip_02";
  // Skins count from 0 but their pictures from 1: skin 0 takes "DF_fortname_01" and
  // "ZF_Changefort_01_1".
  skinName_->setPicture(formatText("DF_fortname_{0:00}", skin + 1));
  skinIcon_->setPicture(formatText("ZF_Changefort_01_{0}", skin + 1));
  lockIcon_->setShown(!unlocked);
  equip_->setShown(unlocked && equipped);
  notEquip_->setShown(unlocked && !equipped);
  btn_->setPicture(Button::Normal, !unlocked ? LOCK : equipped ? EQUIPING : NOTEQUIP);
  // A locked gun and the one in use cannot be pressed, which leaves the guns that he could change
  // to.
  btn_->setEnabled(unlocked && !equipped);
}

void FishingChangeSkinWindow::describe(ClassTable<FishingChangeSkinWindow>& table) {
  table.base<WindowBase>().field("objects", &FishingChangeSkinWindow::objects_);
  table.operation("OnButtonClick", &FishingChangeSkinWindow::OnButtonClick);
}

void FishingChangeSkinWindow::Open() {
  markSkins();
  WindowBase::Open();
}

void FishingChangeSkinWindow::OnButtonClick(int skin) {
  fsm().mySeat().SetSkin(skin);
  markSkins();
}

void FishingChangeSkinWindow::markSkins() {
  constexpr int levelsPerSkin = 3;
  for (int skin = 0; const auto& entry : objects_) {
    // Skin 0 needs a ladder of at least 1 bet, skin 1 of 4 and skin 2 of 7; an empty ladder locks
    // them all.
    const bool unlocked = levelsPerSkin * skin < std::ssize(fsm().game.betSpacing);
    entry->Setup(skin, unlocked, skin == fsm().mySeat().myPlayer.barbetteSkin);
    ++skin;
  }
}

// ---- keeping the seat

void CheckKeepInfoWindow::describe(ClassTable<CheckKeepInfoWindow>& table) {
  using Info = CheckKeepInfoWindow;
  table.base<WindowBase>().field("table_num", &Info::table_num_).field("seat_num", &Info::seat_num_);
  table.field("keep_time", &Info::keep_time_);
}

int CheckKeepInfoWindow::keepMinutes() const {
  const std::vector<int>& times = fsm().game.vipKeepTime;
  // A negative level turns into a huge index here, so the one bounds check below covers both ends.
  const auto vip = static_cast<std::size_t>(fsm().mySeat().myPlayer.vip);
  // The list is indexed by VIP level and divided down to whole minutes: 1800 gives 30, and 100
  // gives 1. A level beyond its end gives 0.
  return vip < times.size() ? times[vip] / 60 : 0;
}

void CheckKeepInfoWindow::Open() {
  // Tables and seats count from 0 inside the game and from 1 on the screen.
  table_num_->setText(texts().format("keepMac_macNO_Format", fsm().game.nowMac.tableNO + 1));
  seat_num_->setText(texts().format("keepMac_seatNO_Format", fsm().game.nowMac.seatNO + 1));
  keep_time_->setText(texts().format("keepMac_min_Format", keepMinutes()));
  WindowBase::Open();
}

void CheckKeepInfoWindow::back() { fsm().gotoMacLobby(); }

void KeepMacWindow::describe(ClassTable<KeepMacWindow>& table) {
  table.base<CheckKeepInfoWindow>()
      .field("input", &KeepMacWindow::input_)
      .field("summary", &KeepMacWindow::summary_)
      .operation("OnClickKeep", &KeepMacWindow::OnClickKeep)
      .operation("OnExit", &KeepMacWindow::OnExit);
}

void KeepMacWindow::Open() {
  input_->setText("");
  CheckKeepInfoWindow::Open();
}

void KeepMacWindow::back() {
  // Once an exit is under way he can no longer choose to stay, so the window does not close.
  if (!fsm().fishingMgr->isExiting()) Close();
}

void KeepMacWindow::OnClickKeep() {
  FishingGlobal& game = fsm().game;
  if (fsm().fishingMgr->isExiting()) return;
  // While this is not 0, the scene's exit callback does not go to the table list; that step is
  // left to the summary's way back.
  game.keepState = 1;
  game.keepPw = input_->text();
  fsm().fishingMgr->KeepTable([this](int error, const JSON&) {
    // After a refusal the window stays open with its password still typed in.
    if (error != 0) return;
    input_->setText("");
    // The reservation is recorded on success alone. The exit button later compares it with the
    // current place to decide whether to offer keeping again.
    fsm().game.keepMac = fsm().game.nowMac;
    Close();
    summary_->Open();
  });
}

void KeepMacWindow::OnExit() {
  if (fsm().fishingMgr->isExiting()) return;
  // The exit button opens this window only if no place or this very one is kept, so no other
  // reservation is lost here.
  fsm().game.keepMac.reset();
  Close();
  fsm().fishingMgr->ExitTable();
}
