/*
 * Takes the player from the shell into a game with its own server, and back out again. Prepare
 * reads the enter data, moves late gold into the game, connects, and waits until
 * prepareLoadingDone is set. The position setters then tell the shell which handler answers back
 * and home, while money records go to the user and the top bar. Leaving runs from beginLeaving
 * through the end of the session to returnToLobby, which gives the stored answer last. Both wallet
 * transfers share isBuyingIn_, which holds the loading screen, and isLeaving_ freezes the
 * position.
 */
#include "table_games/kit/third_party_game_scene_manager.h"

#include "engine/base/owned.h"
#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "lobby/top_bar/top_ui.h"
#include "models/bank/game_credit.h"
#include "models/player/user.h"
#include "models/tables/plugin_game.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/global.h"
#include "shell/root/idle_watch.h"
#include "shell/root/request_wait.h"
#include "shell/windows/window_manager.h"
#include "table_games/kit/third_party_game.h"

using Scene = thirdPartyGameSceneManager;

void Scene::created() {
  const Node& sounds = loadLayout(node(), "game_sounds", "common");
  const auto source = [&](const char* name) {
    const Node* carrier = sounds.find(name);
    // Without a carrier of that name the scene's own node gets a new source, so the sound methods
    // don't test for a missing one.
    return carrier ? carrier->get<SoundSource>() : &node().add<SoundSource>();
  };
  bgm_audioSource_ = source("bgm_audioSource");
  se_audioSource_ = source("se_audioSource");
}

// ---- into the game

Routine Scene::Prepare(std::string, JSON arg) {
  constexpr float designHeight = 720;
  if (show_Container) show_Container->setSize({static_cast<float>(global().nowWidth), designHeight});
  prepare_json = arg;
  // Has to be read before the connection: adopt hands it to the session, and the position setters
  // send it with the user's state.
  gameID = arg["gameID"].str();
  exitData = arg["enterData"].json();
  if (!exitData) exitData = JSON{{"from", 0}, {"window", ""}};
  onPrepare();
  // Reset after onPrepare, so a true set inside that hook doesn't count.
  prepareLoadingDone = false;
  mayLackMoney_ = arg["isLogin"].boolean();
  global().setLoadingValue(0.3f);

  while (!global().common) co_await nextFrame();
  global().setLoadingValue(0.7f);
  if (arg["isLogin"].boolean()) installLobbyAndCommon();
  // From here on the player is in the game, for the shell and for a reconnect of the main session. The ways out come
  // with the first view.
  global().navigation.SetNowPosition(NOWSTATE::PLUGINGAME_IDLE, nullptr, nullptr, true);
  user().setUserState(User::USERSTATE::OTHER_LOBBY, gameID);
  global().bgmManager->stopBGM();
  // Gold that has arrived since the entry goes in first, so that the game's server tells all of it.
  if (arg["walletWrites"].exist() && arg["walletWrites"].i() != user().walletWrites) {
    // Reached only when the entry's count of wallet writes differs from the user's, such as 4
    // against 5. Equal counts, or an entry without one, skip the transfer.
    isBuyingIn_ = true;
    pluginGame().allBuyGame(*this, true, [this](int) { isBuyingIn_ = false; });
  }
  while (isBuyingIn_) co_await nextFrame();
  connectToServer(arg["host"].str(), arg["port"].i(), arg["token"].str());

  while (!prepareLoadingDone || !global().lobbyBG || isBuyingIn_) co_await nextFrame();
  // The wait above tests isBuyingIn_ a second time because a money record that follows the
  // connection can start bringWallet.
  global().setLoadingValue(1);
}

void Scene::installLobbyAndCommon() {
  global().InstallCommon();
  global().InstallBackgroundLobby();
  if (auto* background = global().lobbyBG->get<LobbyBackground>()) {
    background->SetRoom(gameID, user().room, true, false, true);
  }
}

// Needs gameID, so Prepare must have read the enter data. The idle and reconnect listeners are
// added with the session as their owner, since they hold a reference to it; the way back to the
// lobby holds the scene.
void Scene::adopt(thirdPartyGame& session) {
  session.gameID = gameID;
  session.onShowErrorMsg = [](const std::string& reason) { global().reqWarnEvent(reason); };
  session.onNoNetwork = [] { global().noNetWorkEvent(); };
  session.setNormalRequestStart = [] { global().requests.startREQ(false); };
  session.setImportantRequestStart = [] { global().requests.startREQ(true); };
  session.setRequestEnd = [] { global().requests.endReq(); };
  session.setRequestAllEnd = [] { global().requests.setAllReqDone(); };
  session.onDisconnectorSuccess = [this] { returnToLobby(); };
  global().idle.onAck.add(session, [&session] { session.Ack(); });
  global().reconnectToTarget.add(session, [&session] { session.reconnect(); });
}

// ---- out of it

void Scene::beginLeaving(const Leave& next) {
  // Nothing in this class sets it back. The position setters now return early, so a late message
  // can't bind the game's handlers again or mark the player as present.
  isLeaving_ = true;
  onClickExitBtnCallbackEvent_ = next;
}

void Scene::pressHomeWhen(std::function<bool()> isFree) {
  // A second call replaces the pending check, so two early presses lead to one HomeEvent.
  goingHome_.cancel();
  goingHome_ = every(0, [isFree = std::move(isFree)] {
    const bool presses = isFree();
    if (presses) global().navigation.HomeEvent();
    return presses;
  });
}

// What arrives from now on belongs into the wallet.
void Scene::returnToLobby() {
  user().setUserState(User::USERSTATE::LOBBY, "");
  pluginGame().exitTheme(*this, [this](int) {
    common().ReleaseTargetPluginGameForValueFormat();
    // Emptied before the call, so one leave gets one answer. When the session ends without
    // beginLeaving, the member is empty and nobody is answered.
    if (const Leave leave = std::exchange(onClickExitBtnCallbackEvent_, {})) leave(exitData, true);
  });
}

// ---- where the player is

void Scene::setPlayerState(int state, bool openCommon, bool openTop) {
  // A state outside 1 to 3 changes nothing, and the two flags matter only while playing.
  if (state == InLobby) setPositionLobby();
  if (state == AtTable) setPositionTable();
  if (state == Playing) setPositionPlaying(openCommon, openTop);
}

void Scene::setPositionLobby() { setIdlePosition(&Scene::onLobbyClickBackEvent, &Scene::onLobbyClickBackEvent); }

void Scene::setPositionTable() { setIdlePosition(&Scene::onTableClickBackEvent, &Scene::onTableClickHomeEvent); }

void Scene::setIdlePosition(Handler back, Handler home) {
  if (isLeaving_) return;
  global().navigation.SetNowPosition(NOWSTATE::PLUGINGAME_IDLE, bound(back), bound(home), true);
  user().setUserState(User::USERSTATE::OTHER_LOBBY, gameID);
  setTopBtnEnable(true);
}

void Scene::setPositionPlaying(bool openCommon, bool openTop) {
  if (isLeaving_) return;
  // This state also makes onAssetUpdate ignore money records until an idle position is set.
  global().navigation.SetNowPosition(NOWSTATE::PLUGINGAME_PLAY, bound(&Scene::onPlayClickBackEvent),
                                     bound(&Scene::onTableClickHomeEvent), openCommon, openTop);
  user().setUserState(User::USERSTATE::OTHER_PLAYING, gameID);
  setTopBtnEnable(false);
}

// The shell keeps a handler until the next scene sets its own.
Navigation::LeaveHandler Scene::bound(Handler handler) {
  // The Ref is tested when the button is pressed, and a scene that has gone still answers, through
  // stay. The member pointer dispatches virtually, so the game's own override runs.
  return [self = Ref(this), handler](const Leave& next) {
    if (self) (self.get()->*handler)(next);
    else stay(next);
  };
}

bool Scene::returnHaveWindow() const {
  // Until the common layer exists it counts as closed, and common() isn't asked.
  return WindowManager::count() == 0 && (!global().common || common().commonAllClose()) && returnUiOpenCount() == 0;
}

// ---- the top bar

void Scene::setTopValue(double gold, double chip, double gem) {
  // Zero is a real amount and is written. setTopValue(500) sets gold and leaves chip and gem
  // alone, as both default to -1.
  if (gold >= 0) {
    user().mac_gold = gold;
    topUI().setGold(gold);
  }
  if (chip >= 0) {
    user().mac_chip = chip;
    topUI().setChip(chip);
  }
  if (gem >= 0) {
    user().mac_gem = gem;
    topUI().setGem(gem);
  }
}

void Scene::setRunTopGold(double end, double time, std::function<void()> next) {
  // The user's gold takes the end value at once; only the number in the top bar runs, starting
  // from what it shows now.
  user().mac_gold = end;
  topUI().setGoldTweenRun(topUI().gold_value(), end, static_cast<float>(time), owned(*this, std::move(next)));
}

void Scene::setRunTopCihp(double end, double time, std::function<void()> next) {
  topUI().setChipTweenRun(topUI().chip_value(), end, static_cast<float>(time), owned(*this, std::move(next)));
}

void Scene::onAssetUpdate(const JSON& money) {
  // A record that comes during play is dropped, not queued, so the new amount has to arrive by
  // another call.
  if (global().navigation.state == NOWSTATE::PLUGINGAME_IDLE) showMoneyOf(money);
}

void Scene::showMoneyOf(const JSON& record) {
  const auto told = [&](const char* kind) { return record[kind].exist() ? record[kind].d() : -1; };
  // A missing kind is told as -1, which trunc leaves unchanged, so setTopValue skips it. A gem
  // amount of 12.7 is shown as 12.
  setTopValue(told("gold"), told("chip"), std::trunc(told("gem")));
  // The flag is tested last, so a record without gold or chip doesn't use it up. The first record
  // with both clears it, and only a sum of 0 then fetches the wallet; a later 0 starts no
  // transfer.
  if (told("gold") < 0 || told("chip") < 0 || !std::exchange(mayLackMoney_, false)) return;
  if (told("gold") + told("chip") == 0) bringWallet();
}

// The money has gone home while the server went on holding the player here.
void Scene::bringWallet() {
  if (user().player_gold + user().player_chip <= 0) return;
  isBuyingIn_ = true;
  GameCredit::moveWalletIn(*this, [this] { isBuyingIn_ = false; }, "the wallet can't be moved into the game");
}

void Scene::setTopBtnEnable(bool open) { topUI().SetTopBtnEnable(open, open); }

void Scene::reCheckTopEvent() { topUI().sendTopEventMarquee(); }

// ---- sound

void Scene::playBGM(const SoundPtr& clip) {
  bgm_audioSource_->stop();
  bgm_audioSource_->setClip(clip);
  bgm_audioSource_->setLoops(true);
  // An empty clip leaves the source stopped and its former clip forgotten.
  if (clip) bgm_audioSource_->play();
}

bool Scene::BGMIsPlaying(const SoundPtr& clip) const {
  // Both tests are needed, since stopBGM leaves the clip in place.
  return bgm_audioSource_->isPlaying() && bgm_audioSource_->clip() == clip;
}

void Scene::stopBGM() { bgm_audioSource_->stop(); }

void Scene::playSE(const SoundPtr& clip, bool isLoop, double delay) {
  if (!clip) return;
  if (!isLoop) return se_audioSource_->playOnce(clip, delay);
  // The source holds one clip, so a new loop takes the place of the previous one.
  se_audioSource_->setClip(clip);
  se_audioSource_->setLoops(true);
  se_audioSource_->play();
}

void Scene::stopSE() { se_audioSource_->stop(); }

// ---- names, pictures and dates

std::string Scene::returnVipName(int vip, bool addFormat) const { return common().returnVipName(vip, addFormat); }

void Scene::getAvatar(const std::string& gid, AvatarManager::Next next) {
  global().navigation.otherGameGetAvatar(gid, owned(*this, std::move(next)));
}

std::string Scene::timestampe2date(std::int64_t time, const std::string& format) const {
  return formatTime(static_cast<double>(global().QOR->locationDateTime(time)), format);
}
