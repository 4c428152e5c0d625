/*
 * Leads the game through its three views, the rooms, the tables and the field, and ties the parts
 * of the scene together. Connecting is a chain of answers: the session, the rules of the rooms,
 * then the room he was last in or the room list; entering a room leads on to his table or the
 * table list. showView switches the views and clears up when the field is left. A few flags record
 * whether he is at a table, entering or leaving, and whether a lost connection is to be mended.
 */
#include "fishing/scene/fishing_scene_manager.h"

#include <algorithm>

#include "engine/base/owned.h"
#include "engine/device/device.h"
#include "engine/drawing/picture_field.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "fishing/common/win_labels.h"
#include "fishing/fish/aquarium.h"
#include "fishing/fish/background.h"
#include "fishing/guns/bullet.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/guns/gun_controller.h"
#include "fishing/menus/message_window.h"
#include "fishing/menus/skill_items.h"
#include "fishing/menus/ui_manager.h"
#include "fishing/scene/mac_lobby_ui.h"
#include "fishing/scene/room_item_ui.h"
#include "fishing/session/catches.h"
#include "fishing/session/fishing_session.h"
#include "fishing/session/table_sync.h"
#include "models/player/user.h"
#include "models/tables/plugin_game.h"
#include "session/facade/location.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/root/way_back.h"
#include "store/offers/bankrupt_offer.h"

using Scene = FishingSceneManager;

void Scene::describe(ClassTable<Scene>& table) {
  table.base<thirdPartyGameSceneManager>()
      .field("fishingMgr", &Scene::fishingMgr)
      .field("tableSync", &Scene::tableSync)
      .field("macLobbyUI", &Scene::macLobbyUI)
      .field("aquarium", &Scene::aquarium)
      .field("background", &Scene::background)
      .field("depot", &Scene::depot)
      .field("winLabels", &Scene::winLabels)
      .field("RoomLobby_obj", &Scene::RoomLobby_obj_)
      .field("room", &Scene::room_)
      .field("autoLight", &Scene::autoLight_)
      .field("tableNoLabel", &Scene::tableNoLabel_)
      .field("roomItemUI", &Scene::roomItemUI_)
      .field("fishPlayers", &Scene::fishPlayers_)
      .field("atlases", &Scene::atlases_)
      .field("bgm1", &Scene::bgm1)
      .field("bgm2", &Scene::bgm2)
      .field("bgmWave", &Scene::bgmWave)
      .field("bgmBoss", &Scene::bgmBoss)
      .field("bgmMacLobby", &Scene::bgmMacLobby)
      .field("seBossComing", &Scene::seBossComing)
      .field("seGetGold", &Scene::seGetGold_)
      .field("seShelling", &Scene::seShelling)
      .field("seShellingFar", &Scene::seShellingFar)
      .field("seBoomNormal", &Scene::seBoomNormal)
      .field("seBoomBig", &Scene::seBoomBig)
      .field("catches", &Scene::catches)
      .field("UI", &Scene::UI_)
      .field("skillItems", &Scene::skillItems_)
      .field("messageWindow", &Scene::messageWindow_)
      .field("confirmWindow", &Scene::confirmWindow_);
}

FishingPlayer* Scene::seatOf(const JSON::Value& entry) const {
  // The server counts seats from 1 to 4, and RealIndex takes 0 to 3. Any other index gives null,
  // which callers have to expect.
  const int index = entry["index"].i();
  return index >= 1 && index <= 4 ? &seat(game.RealIndex(index - 1)) : nullptr;
}

// ---- the connection

void Scene::connectToServer(const std::string& host, int port, const std::string& token) {
  texts_ = global().tool.texts(node().bundle(), "Fishing");
  readyPictures();
  common().ReleaseTargetPluginGameForValueFormat();
  adopt(*fishingMgr);
  watchNetwork();
  // The handlers are set before the connection is begun, so that its first answer finds them.
  fishingMgr->onShowErrorMsg = [this](const std::string& message) { OnShowErrorMsg(message); };
  fishingMgr->onConnectorSuccess = [this](const JSON& session) { OnConnectorSuccess(session); };
  pluginGame().onUpdateGameAsset.add(*this, [this](const JSON& money) { onAssetUpdate(money); });
  fishingMgr->connectToServer(host, port, token);
}

void Scene::readyPictures() {
  // The pictures found are kept in the scene, so their lookup is done before play begins.
  for (const AtlasPtr& atlas : atlases_) {
    for (const std::string& name : atlas->names()) pictures_.push_back(atlas->find(name));
  }
}

void Scene::watchNetwork() {
  fishingMgr->onNoNetwork = [this] {
    // With the watch off, step does not reconnect on its own while the box waits for his answer.
    // Requests resume once a table has been entered.
    game.isSendReq = watchesConnection_ = false;
    messageWindow_->Open(texts_.message("system_msg_NoNetwork"), [this] { fishingMgr->reconnect(); });
  };
  fishingMgr->onReconnectStart = [this] {
    watchesConnection_ = false;
    // An open box keeps its text; the notice of the reconnect does not push it aside.
    if (!messageWindow_->isOpen()) showMessage(texts_.message("system_msg_ReconnectStart"));
  };
  fishingMgr->onReconnectFinish = [this] { messageWindow_->Close(); };
}

void Scene::step() {
  if (!watchesConnection_ || !fishingMgr->willReconnect || fishingMgr->isConnected()) return;
  // Cleared first, so that one cut starts one reconnect and not one at every step. The next
  // successful connection sets it again.
  watchesConnection_ = false;
  fishingMgr->reconnect();
}

void Scene::suspendedChanged(bool suspended) {
  pauseStatus_ = suspended;
  if (suspended || !isAtTable_) return;
  for (const auto& player : fishPlayers_) player->ReturnAllMoney();
}

void Scene::OnConnectorSuccess(const JSON& session) {
  watchesConnection_ = true;
  // Set once a first connection stands, so that later ones come in through OnReconnectorSuccess,
  // which first puts the table at rest.
  fishingMgr->onReconnectorSuccess = [this](const JSON& again) { OnReconnectorSuccess(again); };
  global().config.getClientDefaultConfig("games/8004/GetFishingInfo.json", owned(*this, [this](const JSON& info) {
    // A goldMax that is not above 0 gives way to the client's own limit.
    game.ASSETS_MAX = info["goldMax"].d() > 0 ? info["goldMax"].d() : FishingGlobal::mostGold;
    skillItems_->Setup(info["skillItems"].json());
  }));
  // The session is captured by value, since the rules arrive after this call has returned.
  fishingMgr->getRoomRules([this, session](const JSON& rules) { takeRoomRules(rules, session); });
}

// The table rests until it has been entered anew, since the server counts the shots from there.
void Scene::OnReconnectorSuccess(const JSON& session) {
  if (isLeaving()) return;
  isAtTable_ = game.gamePlaying = false;
  watchesConnection_ = true;
  if (isChangingRoom()) return;  // that tells where he is next; the record is from before
  // From here on a mended connection takes the road of a first one, rules and location included,
  // and so finds its way back to the room.
  OnConnectorSuccess(session);
}

void Scene::takeRoomRules(const JSON& rules, const JSON& session) {
  takePlayer(rules["player"]);
  game.readRoomRules(rules);
  for (int room = 0; const auto& tile : roomItemUI_) {
    tile->setRoomItem(room, rules["ruleList"][room].json());
    ++room;
  }
  const Location at = Location::read(session);  // "ROOM" or "GAME_ROOM"
  // The room is the second part of the location if there are several, else the first: "8004" and
  // "2" give room 2, and so does "2" alone.
  if (at.locate == 1 || at.locate == 2) entryGame(std::atoi(at.part(at.parts.size() > 1 ? 1 : 0).c_str()));
  else gotoChooseRoom();
}

void Scene::takePlayer(const JSON::Value& player) {
  // Fields that the server did not send keep their values, so partial records may be passed in.
  // The money is shown from the whole record.
  if (player["gid"].exist()) user().gid = game.gid = player["gid"].str();
  if (player["vip"].exist()) user().userdata.vip = player["vip"].i();
  if (player["level"].exist()) user().userdata.reallv = player["level"].i();
  showMoneyOf(player.json());
}

// ---- rooms

void Scene::clickRoom(int room) {
  if (!isChangingRoom() && !isLeaving()) entryGame(room);
}

void Scene::entryGame(int room) {
  isEnteringRoom_ = true;
  fishingMgr->entryGame(room, [this, room](int error, const JSON& data) {
    // Lowered before the error is looked at, or a refused entry would leave the flag up.
    isEnteringRoom_ = false;
    if (error == 0) EntryGame(room, data);
  });
}

void Scene::EntryGame(int room, const JSON& data) {
  const JSON::Value& player = data["player"];
  // Stores the new room and compares it with the old one in one step. The next price belongs to
  // the old room's ladder and must not be offered in another.
  if (std::exchange(pluginGame().local_room_no, room) != room) {
    game.nextLevelInfo.reset();
    if (showsTable()) showView(View::Tables);  // moved during a cut: the old bet would be another sum here
  }
  // This order matters: the room number is set above, the format is chosen next, and only then
  // does takePlayer show sums in it.
  common().SetTargetPluginGameForValueFormat();
  valueFormat_ = common().getPluginGameValueFormat();
  takePlayer(player);
  fishingMgr->timeSync();
  game.keepMac = player["keep"].isObject() ? std::optional(FishingPlace::of(player["keep"])) : std::nullopt;
  macLobbyUI->InstallLobby(data);
  // A locate of 2 means that he still has a place at a table, and he goes straight back to it past
  // the list.
  if (player["location"]["locate"].i() == 2) fishingMgr->EntryTable(FishingPlace::of(player["location"]), "");
  else gotoMacLobby();
  // Not before the way to the list, where all jobs end.
  scheduler.RegsterJob("TIME_SYNC", [this] { fishingMgr->timeSync(); }, 30);
  fishingMgr->OnUpdateTable(data["tableState"].json());
}

void Scene::gotoChooseRoom() {
  showView(View::Rooms);
  macLobbyUI->LeaveLobby();
  setPlayerState(InLobby);
  common().ReleaseTargetPluginGameForValueFormat();
  setTopValue(user().mac_gold, user().mac_chip);  // in the lobby's format again
  prepareLoadingDone = true;
}

void Scene::gotoMacLobby() {
  stopSE();
  showView(View::Tables);
  macLobbyUI->checkKeepData();
  setPlayerState(AtTable);
  prepareLoadingDone = true;
}

void Scene::showView(View view) {
  // Clears up only on the way out of the field. Showing the field again after a cut leaves auto
  // and the jobs alone, and so does a change between rooms and tables.
  if (view_ == View::Field && view != View::Field) {
    SetAuto(false);
    for (const auto& player : fishPlayers_) player->controller->reset();
    scheduler.ClearJob();
    clearTable();
    UI_->closeAll();
    confirmWindow_->Close();
  }
  view_ = view;
  RoomLobby_obj_->setShown(view == View::Rooms);
  macLobbyUI->node().setShown(view == View::Tables);
  room_->setShown(view == View::Field);
  // The lobby tune runs on from rooms to tables and does not start over at each change.
  if (view != View::Field && !BGMIsPlaying(bgmMacLobby)) playBGM(bgmMacLobby);
}

// ---- the table

void Scene::clearTable() {
  // Runs both on leaving the field and on entering a table, so entering again after a cut does not
  // add to the fish and coins of the stay before.
  winLabels->recycleAll();
  depot->recycleAll();
  aquarium->RecycleAll();
  tableSync->leave();
  for (const auto& player : fishPlayers_) player->ResetAll();
  // What still waits in these belongs to the previous stay and must not be played out in the next.
  fishingMgr->queues = {};
  fishingMgr->shots = {};
}

void Scene::OnEntryTableCallback(const JSON& data) {
  constexpr int framesPerSecond = 60;
  // Who comes back after a cut keeps his bet: the server may not have heard of the last change.
  const std::optional ownBet = showsTable() ? std::optional(mySeat().myPlayer.curBetLevel) : std::nullopt;
  // The own bet has been read above, before the reset of the seats in clearTable.
  showView(View::Field);
  clearTable();
  tableNoLabel_->setText(formatNumber(game.nowMac.tableNO + 1));
  // He sits at the place that was kept for him, so the reservation is used up.
  if (game.keepMac == game.nowMac) game.keepMac.reset();
  scheduler.RegsterJob("SyncTableEvent", [this] { fishingMgr->SyncTableEvent(); }, 0.4);
  scheduler.RegsterJob("clientFishs", [this] { fishingMgr->clientFishs(); }, 1.6);
  game.readBarbette(data["barbette"]);
  tableSync->enter(data);
  // Comes after enter, which takes in the server's record of the table; his own bet has to have
  // the last word.
  if (ownBet) mySeat().entrySetSkin(*ownBet);
  if (data["lastInfo"].isObject()) showLastWin(data["lastInfo"]["serial"].d());
  // Starts the round of tunes afresh: the first change after this goes to bgm2, the one after it
  // back to bgm1.
  playsSecondTune_ = false;
  // Asked after enter, since that has read whether a boss is at the table.
  playBGM(tableSync->bossCame() ? bgmBoss : bgm1);
  setPlayerState(Playing, true, false);
  engine().setFrameRate(framesPerSecond);
  isAtTable_ = game.isSendReq = prepareLoadingDone = true;
  // An exit already under way keeps the play stopped, even though the table has been entered.
  game.gamePlaying = !fishingMgr->isExiting();
}

void Scene::OnExitTableCallback(const JSON& data) {
  isAtTable_ = game.isSendReq = false;
  scheduler.ClearJob();
  takePlayer(data["player"]);
  winLabels->recycleAll();
  depot->recycleAll();
  // After a reservation keepState is not 0, and the field stays up beneath the summary, whose way
  // back calls gotoMacLobby.
  if (game.keepState == 0) gotoMacLobby();
}

void Scene::SetAuto(bool on) {
  game.isAuto = on;
  autoLight_->setShown(on);
  // Auto lets go of the lock, and turning it off does not bring the lock back.
  if (on) mySeat().controller->SetIsLock(false);
}

void Scene::Shake() {
  constexpr int blastLevel = 3;
  catches->OnShaker(blastLevel);
}

void Scene::PlayNormalBgm() {
  playsSecondTune_ = !playsSecondTune_;
  playBGM(playsSecondTune_ ? bgm2 : bgm1);
}

void Scene::playGold() {
  // Takes the sounds in turn, so three of them play as 0, 1, 2, 0. An empty list is caught first,
  // since a remainder by 0 is undefined.
  if (!seGetGold_.empty()) playSE(seGetGold_[nextGold_++ % seGetGold_.size()]);
}

// ---- back and home

void Scene::onLobbyClickBackEvent(const Leave& next) {
  // Each press must be answered through `next`, here by staying or by beginning to leave.
  if (showsMessage() || isChangingRoom() || fishingMgr->isClosed()) return stay(next);
  beginLeaving(next);
  fishingMgr->startDisconnectGame();
}

void Scene::onTableClickBackEvent(const Leave& next) {
  // From a table list this key goes no further than the rooms, so the press is answered at once
  // and the rest happens within the scene.
  stay(next);
  if (showsMessage() || fishingMgr->isLoading() || isChangingRoom()) return;
  // An open password box takes the key for itself, and the next press leaves the room.
  if (macLobbyUI->asksPassword()) return macLobbyUI->CloseEnterKeep();
  isLeavingRoom_ = true;
  fishingMgr->exitGameRoom([this] {
    // Lowered before the room list is shown, so the rooms do not come up with a departure still
    // marked.
    isLeavingRoom_ = false;
    gotoChooseRoom();
  });
}

void Scene::onTableClickHomeEvent(const Leave& next) {
  const auto isBusy = [this] { return fishingMgr->isLoading() || isChangingRoom(); };
  if (view_ != View::Tables || isBusy() || fishingMgr->isClosed()) {
    stay(next);
    // After a cut the room is entered anew.
    if (view_ == View::Tables && isBusy()) pressHomeWhen([isBusy] { return !isBusy(); });
    return;
  }
  beginLeaving(next);
  // The room is left first; the game and the connection follow once that has been answered.
  fishingMgr->exitGameRoom([this] {
    fishingMgr->ExitGame();
    fishingMgr->startDisconnectGame();
  });
}

void Scene::OnExitGameCallback() { engine().device().allowSleep(true); }

// ---- words and numbers

std::string Scene::fixedPoint(double amount) const {
  std::string format = valueFormat_;
  // N groups the digits and F does not: with "N2" turned into "F2", 1234.5 reads 1234.50 instead
  // of 1,234.50.
  std::ranges::replace(format, 'N', 'F');
  return formatNumber(amount, format);
}

std::string Scene::payoutText(const FishPayoutInfo& row) const {
  // A payoutMini below 1 means a single payout, shown as a bare number. With 40 and 100 both go
  // into the text as a range.
  if (row.payoutMini < 1) return std::to_string(row.payout);
  return texts_.format("chooseRoom_betFormat", row.payoutMini, row.payout);
}

// Their masks hold back fingers, but not the back key.
bool Scene::showsMessage() const { return messageWindow_->isOpen() || confirmWindow_->isOpen(); }

void Scene::showMessage(const std::string& text) { messageWindow_->Open(text); }

void Scene::confirm(const std::string& question, std::function<void()> ok) {
  confirmWindow_->Open(question, std::move(ok));
}

void Scene::OnShowErrorMsg(const std::string& message) {
  // The watch goes off as well, so that step does not reconnect behind the last message.
  game.gamePlaying = watchesConnection_ = false;
  // If WayBack takes on the failure, no box is shown.
  if (WayBack::fail()) return;
  // An open question is withdrawn first, so that the fatal message is the one left to answer.
  confirmWindow_->Close();
  messageWindow_->OpenFatal(message.empty() ? texts_.message("disconnect2") : message,
                            [] { global().QOR->error_callback(); });
}

void Scene::showLastWin(double amount) {
  const std::string sum = formatNumber(amount, "N0");
  showMessage(texts_.message("system_msg_ReconFin") + sum + texts_.message("system_msg_ReconFinAuto"));
}

void Scene::offerRelief() {
  // The plain hint is the second choice, for when openBankrupt reports that it has opened nothing.
  if (!openBankrupt()) showMessage(texts_.message("goldInsufficient"));
}
