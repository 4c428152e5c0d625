// How a slot game's scene comes to be, and its views. Seats and the ways out are in slot_game_seats.cpp.
#include "slot/kit/scene/slot_game_scene_manager.h"

#include "engine/base/owned.h"
#include "engine/drawing/view.h"
#include "engine/engine.h"
#include "engine/time/answer.h"
#include "engine/widgets/screen_fit.h"
#include "lobby/lobby_background.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "models/social/g_party.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/effects/effect_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/scenes/scene_change_texture.h"
#include "shell/widgets/page_btn_manager.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/bar/slot_button_free_ui.h"
#include "slot/bar/slot_button_keep_ui.h"
#include "slot/gamble/gamble_game_controller.h"
#include "slot/jackpots/jp_black.h"
#include "slot/kit/info/slot_game_info_ui.h"
#include "slot/kit/reply/slot_game_data.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_lobby_ui.h"

void SlotGameSceneManager::describe(ClassTable<SlotGameSceneManager>& table) {
  table.base<SceneRoot>()
      .field("root", &SlotGameSceneManager::root)
      .field("myCamera", &SlotGameSceneManager::myCamera)
      .field("MacLobby_obj", &SlotGameSceneManager::MacLobby_obj)
      .field("MacRoom_obj", &SlotGameSceneManager::MacRoom_obj)
      .field("mSlotbtns", &SlotGameSceneManager::mSlotbtns)
      .field("gamedata", &SlotGameSceneManager::gamedata)
      .field("infoWindow", &SlotGameSceneManager::infoWindow);
}

// Throws for a table that `setup.textTables` doesn't name, and for any table before
// `InstallSlotGame` has loaded them.
const TextTable& SlotGameSceneManager::texts(const std::string& table) const { return texts_.at(table); }

// ---- preparing

// A server that refuses the game ends the session, and this routine with it.
Routine SlotGameSceneManager::Prepare(std::string, JSON arg) {
  global().setLoadingValue(0.6f);
  game_id = arg["gameID"].str();
  const bool isLogin = arg["isLogin"].boolean(), isAuto = arg["isAuto"].boolean();
  // Has to come first: `chooseRoom` already uses the machine lobby, and the bar through
  // `ExitGame`.
  takeSharedPieces();
  co_await chooseRoom(isLogin, isAuto);
  // Nothing waits for this file, so later steps may still find `gameParameterJson` null.
  global().config.getClientDefaultConfig("games/" + game_id + ".json",
                                         owned(*this, [this](const JSON& file) { gameParameterJson = file; }));

  const Answer<std::string> macStatus;
  // The reply lands in `macStatus`, which the loop looks at once a frame. `EnterGame` calls the
  // taker only on success, so a refusal never lets the routine go on.
  EnterGame(user().room, macStatus.taker(), isLogin && isAuto);
  while (!macStatus) co_await nextFrame();
  global().setLoadingValue(0.9f);
  slot().InitPaytableData(game_id, setup.game_config);
  const bool keepsNone = slot().getKeepMac(game_id, user().room) < 0;
  // After a login `isAuto` alone decides; otherwise the room's rule does, which is also told
  // whether the player keeps no machine here.
  const bool canEnterMac = isLogin ? isAuto : global().QOR->rooms.CheckRoomRule(user().room, keepsNone).pass;

  const Answer<bool> installed;
  // The installation ends in a callback, perhaps frames later. Seating has to wait for it, because
  // the bar's hooks and the machine lobby are set up there.
  InstallSlotGame(*macStatus, [take = installed.taker()] { take(true); });
  while (!installed) co_await nextFrame();
  setPosition(NOWSTATE::MACLOBBY);
  // Without a `macNO` the argument is -1, which `seatPlayer` takes as no machine named.
  if (isAuto && canEnterMac) co_await seatPlayer(arg.has("macNO") ? arg["macNO"].i() : -1);

  lobbyBackground().setLbgType(LobbyBackground::STATE::MACROOM, game_id);
  common().onEnterSameGameMacEvent = [this](const JSON& replay) {
    if (replay) macLobby_->macInfoUI().DoReplay(replay);
    else macLobby_->attempt().start({.showLoading = false});
  };
  if (!arg["replay"].json()) slotbtns->onReplayExitDoEvent = {};  // of a replay that was left by another way
  if (const JSON replay = arg["replay"].json()) {
    // The replay is left to the scene change's closing event instead of being started while this
    // routine still runs.
    SceneChangeTexture::now().loadingCloseEvent = owned(*this, [=, this] { macLobby_->macInfoUI().DoReplay(replay); });
  } else if (isAuto && !canEnterMac) {
    // Called for its message alone: nobody waits for an entry here, so the refusal's callback is
    // empty.
    passesRoomRule(false, [](int, const JSON&) {});
  }
  global().setLoadingValue(1);
}

void SlotGameSceneManager::takeSharedPieces() {
  global().InstallCommon();
  global().InstallBackgroundLobby();
  if (!MacLobby_obj) MacLobby_obj = global().slotMacLobby;
  macLobby_ = MacLobby_obj->get<MacLobbyUI>();
  MacLobby_obj->show();

  slotbtns = mSlotbtns ? mSlotbtns.get() : global().slotBtnController->get<SlotButtonController>();
  slotbtns->node().show();
  // Needs `slotbtns`, set just above. The bar's own panel stays hidden until `ML2MR` shows it.
  hideBar();
  effect = global().slotEffect->get<EffectManager>();
  effect->Init();
  global().slotEffect->show();
  Jp_obj = global().slotJpGame;
  Gamble_obj = global().slotGamble;
}

// Room 3 has no machines to look at: a player whom the login finds there without a seat is led out of it.
Routine SlotGameSceneManager::chooseRoom(bool isLogin, bool isAuto) {
  int room = user().room;
  if (isLogin && !isAuto && room == MacLobby::listlessRoom) {
    const Answer<bool> left;
    ExitGame(room, [take = left.taker()] { take(true); });
    while (!left) co_await nextFrame();
    room = macLobby_->lastRoom(game_id);
  }
  lobbyBackground().SetRoom(game_id, room, true, !isLogin, false);
}

// At the kept machine, else at the one that was named, else at any.
Routine SlotGameSceneManager::seatPlayer(int named) {
  const int kept = slot().getKeepMac(game_id, user().room);
  const MacLobby::MacData* mac = macLobby_->maclobby().machine(kept);
  EntryAttempt::Wish wish;
  // The kept machine counts only if the lobby lists it and it is free or still the player's. With
  // 12 kept but taken and 7 named, the wish is for 7 with flag 2; with -1 named it keeps its
  // default machine.
  if (mac && (mac->macState == MacLobby::Free || mac->macState == MacLobby::MyKeep)) {
    wish = {.macNO = kept, .lastInfoFlag = 1, .isLogin = true, .isBackKeep = true};
  } else if (named >= 0) {
    wish = {.macNO = named, .lastInfoFlag = 2, .isLogin = true};
  }
  wish.showLoading = false;

  const Answer<int> code;
  // Listening begins before the attempt, so that one which ends at once isn't missed.
  Listening waiting = macLobby_->attempt().ended.add(*this, code.taker());
  macLobby_->attempt().start(wish);
  while (!code) co_await nextFrame();
  // The attempt object is shared with later entries, whose results must not reach `code`.
  waiting.leave();
  // Any code but 0 means that the player has no seat, so the machine lobby is shown again.
  if (*code != 0) MR2ML();
}

void SlotGameSceneManager::InstallSlotGame(const std::string& macStatus, Next next) {
  // The texts come first, so that every hook below can already use `texts`.
  for (const std::string& table : setup.textTables) texts_[table] = global().tool.texts(node().bundle(), table);
  beforeBar();
  InitSlotBtn();
  afterBar();
  infoWindow->Install(game_id, *slotbtns);
  InitJpObj();
  // All that follows needs the game's data and therefore runs in its callback; `InstallSlotGame`
  // itself may return before `next` is called.
  gamedata->InstallGameData(game_id, setup.column, setup.row, [=, this] {
    macLobby_->InstallLobby(setup.gameLogo, *this);
    topUI().refreshMoney();
    macLobby_->macInfoUI().onReplay = [this](const JSON& record, ReplayDone done) {
      onReplay(record, std::move(done));
    };
    // Set after `InitSlotBtn`, which makes the bar forget the last game's hooks. They lead the
    // bar's replay requests to the game's overrides.
    slotbtns->game.onReplayDone = [this] { onReplayDone(); };
    slotbtns->game.onReplayAgain = [this] { onReplayAgain(); };
    slotbtns->game.onReplayExit = [this](bool entry) { onReplayExit(entry); };
    macLobby_->InitLobby(user().room, macStatus, true, false);
    afterLobby();
    next();
  });
}

// Works on a copy, so `setup.bar` stays whole although the copy is moved into the bar.
void SlotGameSceneManager::InitSlotBtn() {
  BarSetup bar = setup.bar;
  bar.game_id = game_id;
  bar.game_data = gamedata.get();
  bar.effect = effect;
  bar.camera = myCamera;
  slotbtns->InstallObj(node(), std::move(bar));
}

// The jackpot object is shared between games, so handlers left by an earlier one are dropped.
// `OnJpExit` and `OnJPSetOverN` are set anew for each jackpot in `playJackpot`.
void SlotGameSceneManager::InitJpObj() {
  JpBlack& overlay = jackpotGame();
  overlay.OnJpOpen = nullptr;
  overlay.OnExitJpToDo = nullptr;
  overlay.MacRoom_obj = MacRoom_obj;
}

// The checks allow for a scene that is left before `Prepare` has taken every piece. The two events
// are cleared because their handlers hold a bare `this` and would otherwise call a scene that is
// gone.
void SlotGameSceneManager::OnRelease(const std::string&) {
  if (global().common) common().onEnterSameGameMacEvent = nullptr;
  if (global().lobbyBG) lobbyBackground().pageBtn_manager().closePageBtn();
  setting().logoutKeepEvent = nullptr;
  if (macLobby_) macLobby_->release();
  if (slotbtns) {
    hideBar();
    slotbtns->node().hide();
  }
  for (const Ref<Node>& shared : {global().slotEffect, Jp_obj, Gamble_obj}) {
    if (shared) shared->hide();
  }
}

// ---- views

// It looks often enough to miss no second, and tells the bar each of them once.
void SlotGameSceneManager::watchGoodTime() {
  goodTimeWatch_.cancel();
  // `told` starts at 0, so without a running period the bar hears nothing. With 90 left it is told
  // 90 once, and the other looks in that second stay silent. When the period ends, `left` falls to
  // 0 and one last call passes type 0.
  goodTimeWatch_ = every(0.25, [this, told = 0]() mutable {
    const auto* period = gparty().runningIn(game_id, user().room);
    const int left = period ? period->end - global().QOR->timestamp() : 0;
    if (std::exchange(told, left) != left) slotbtns->SetGPartyLab(period ? period->type() : 0, left);
    return false;
  });
}

// Ends the watch as well, which would otherwise go on updating a hidden bar; `ML2MR` starts it
// again.
void SlotGameSceneManager::hideBar() {
  goodTimeWatch_.cancel();
  slotbtns->slotBtnUI_obj->hide();
  slotbtns->keepUI->closeWindow();
  slotbtns->closeLoading();
}

bool SlotGameSceneManager::isPortrait() const { return slot().getGameData(game_id)->direction != 0; }

void SlotGameSceneManager::turn(bool upright) {
  topUI().setType(upright ? TopBar::TYPE::Portrait : TopBar::TYPE::Landscape, false);
}

void SlotGameSceneManager::ML2MR(int mac, bool isReplay, const JSON& replayInfo) {
  slotbtns->slotBtnUI_obj->show();
  slotbtns->InitObj(mac, isReplay, replayInfo);
  watchGoodTime();
  slotbtns->closeLoading();
  MacLobby_obj->hide();
  MacRoom_obj->show();
  // Only portrait games change the fit: by height if `focusWidthFlag` is 1, else by width. `MR2ML`
  // puts it back to `Screen` for the lobby.
  if (isPortrait()) root->setFit(global().focusWidthFlag == 1 ? ScreenFit::Fit::Height : ScreenFit::Fit::Width);
  turn(isPortrait());
}

// The hook runs while the machine is still on view. `ExitMac` calls it too, so going back by way
// of `ExitMac` runs it twice, and a game's hook has to bear that.
void SlotGameSceneManager::MR2ML() {
  OnExitMacDo();
  hideBar();
  MacRoom_obj->hide();
  // Who comes from a room without a list is in none until the one before has let him in again.
  if (!slot().local_game_id.empty()) user().setUserState(UserService::USERSTATE::SLOT_LOBBY, game_id);
  topUI().refreshMoney();
  MacLobby_obj->show();
  root->setFit(ScreenFit::Fit::Screen);
  turn(false);
}

void SlotGameSceneManager::MR2FG(int gameTime) { slotbtns->freeUI->Open(gameTime); }
void SlotGameSceneManager::FG2MR() { slotbtns->freeUI->Close(); }

// The double-up is shown in landscape whatever the game's direction; `Gamble2MR` turns back to
// that direction. The time watch runs on, as only the panel is hidden.
void SlotGameSceneManager::MR2Gamble() {
  turn(false);
  slotbtns->slotBtnUI_obj->hide();
  MacRoom_obj->hide();
  Gamble_obj->show();
}

void SlotGameSceneManager::Gamble2MR() {
  turn(isPortrait());
  slotbtns->slotBtnUI_obj->show();
  MacRoom_obj->show();
  Gamble_obj->hide();
}

void SlotGameSceneManager::OnCloseEffect() { effect->CloseEffect(false); }

// ---- double-up and jackpot

Gamble_gameController& SlotGameSceneManager::gamble() const { return *Gamble_obj->get<Gamble_gameController>(); }
JpBlack& SlotGameSceneManager::jackpotGame() const { return *Jp_obj->get<JpBlack>(); }

// The new credit is stored before the machine comes back, and `over` is called last, so it finds
// both in place.
void SlotGameSceneManager::installGamble(const JSON& entry, Next over) {
  const auto onGambleTake = [this, over = std::move(over)](double gold, double chip) {
    keepGambled(gold, chip);
    Gamble2MR();
    over();
  };
  gamble().InstallGamble(entry["scorecard"].text(), owned(*this, onGambleTake));
}

// Both amounts are whole balances that replace the old ones, not winnings to be added.
void SlotGameSceneManager::keepGambled(double gold, double chip) {
  slotbtns->CleanEquationLab();
  user().mac_gold = gold;
  user().mac_chip = chip;
}

void SlotGameSceneManager::playGamble(double win) {
  OnCloseEffect();
  gamble().InitGamble(topUI().gold_value(), user().show_gold(), topUI().chip_value(), user().show_chip(), win);
  MR2Gamble();
}

void SlotGameSceneManager::playJackpot(const JpWin& win, Next exit) {
  const BarGame& game = slotbtns->game;
  // The last index of `take_time`: six entries give 5. A `Power` jackpot takes it whatever its
  // amount; the others find theirs by their total.
  const int highest = static_cast<int>(game.take_time.size()) - 1;
  const int sound = win.type == JpWin::Power ? highest : slotbtns->GetSoundIdx(win.total());

  OnCloseEffect();
  Jp_obj->show();
  JpBlack& overlay = jackpotGame();
  // The handlers are set before `InitJP` and the opening, so that no step of the show can run into
  // those of the previous jackpot.
  overlay.OnJpExit = std::move(exit);
  overlay.OnJPSetOverN = owned(*this, [this](double amount) { slotbtns->OnJPSetOverN(amount); });
  overlay.InitJP(win, game.takeClip(sound), game.takeTime(sound), slotbtns->slotBtnUI_obj);
  overlay.OnJpShowBeforeJp();
}
