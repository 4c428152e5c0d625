/*
 * Keeps the player's position and turns back, home and game requests into scene loads.
 * `SetNowPosition` stores the handlers of the scene, frees the lock on leaving and fits the shared
 * screens to the position. `PreviousEvent` and `HomeEvent` go through `ask`, which takes the lock
 * and moves on only when the scene agrees. The way into a slot game runs from `EnterSlotGame` over
 * the download question to `enter` and `LoadScene`, and needs a session in `global().QOR`.
 */
#include "shell/root/navigation.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/nodes/node.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/global.h"
#include "shell/scenes/scene_loader.h"
#include "shell/windows/window_manager.h"

namespace {

// What a position asks of the screens that all scenes share.
struct Furniture {
  int frameRate = 30;
  bool top = false, background = false, common = false;
  bool landscape = true;        // else the top bar keeps its layout
  bool backKeyIsOff = false;    // a scene without a way back
};

// Nothing for positions that leave everything as it is.
std::optional<Furniture> furniture(NOWSTATE state, bool commonOpen, bool topOpen) {
  switch (state) {
    using enum NOWSTATE;
    case BOOT:
    case GATE:
    case AUTH: return Furniture{.backKeyIsOff = true};
    case FRONTPAGE: return Furniture{.top = true, .background = true, .common = true, .backKeyIsOff = true};
    case LOBBY:
    case MACLOBBY: return Furniture{.top = true, .background = true, .common = true};
    case H5: return Furniture{.common = true};
    case QOMARY_IDLE:
    case PLUGINGAME_IDLE: return Furniture{.top = true, .common = true};
    // The one position where the caller decides: a game may play with or without the top bar and
    // the common panels.
    case PLUGINGAME_PLAY: return Furniture{.top = topOpen, .common = commonOpen};
    case MAC_IDLE:
    case MAC_PLAY: return Furniture{.frameRate = 60, .top = true, .common = true, .landscape = false};
    case QOMARY_PLAY:
    case WAIT: break;
  }
  return std::nullopt;
}

void setShown(const Ref<Node>& screen, bool isShown) {
  if (screen) isShown ? screen->show() : screen->hide();
}

void setBackground(NOWSTATE state) {
  auto* background = global().lobbyBG ? global().lobbyBG->get<LobbyBackground>() : nullptr;
  if (!background) return;
  if (state == NOWSTATE::MACLOBBY) {
    const std::string game = global().QOR ? global().QOR->slot->local_game_id : "";
    return background->setLbgType(LobbyBackground::STATE::MACROOM, game);
  }
  // Of the positions with a background, FRONTPAGE and LOBBY come here: the first closes the view,
  // the second opens it.
  background->setViewOpen(state == NOWSTATE::LOBBY);
  if (state == NOWSTATE::LOBBY) background->setLbgType(LobbyBackground::STATE::LOBBY, "");
}

}  // namespace

void Navigation::SetNowPosition(NOWSTATE newstate, LeaveHandler backevent, LeaveHandler homeevent, bool commonOpen,
                                bool topOpen) {
  state = newstate;
  OnBackEvent = std::move(backevent);
  OnHomeEvent = std::move(homeevent);
  // Frees back and home again, and thereby voids a late answer to an earlier question. This
  // happens for every position, also those for which `furniture` gives nothing.
  isAsking_ = false;
  unfinished.clear();
  auto* top = topBar();
  if (top) top->SetTopState(state, commonOpen);

  const auto wanted = furniture(state, commonOpen, topOpen);
  if (!wanted) return;
  engine().setFrameRate(wanted->frameRate);
  if (top && wanted->top && wanted->landscape) top->setType(TopBar::TYPE::Landscape, false);
  setShown(global().top, wanted->top);
  setShown(global().lobbyBG, wanted->background);
  if (wanted->background) setBackground(state);
  setShown(global().common, wanted->common);
  // Only switches the key off; no position switches it on again here.
  if (wanted->backKeyIsOff) global().canClickBackBtn = false;
}

// ---- back and home

// The scene may answer long after the player has gone elsewhere; then its answer counts no more.
void Navigation::ask(const LeaveHandler& handler, Leave answer) {
  if (isAsking_ || !handler) return;
  isAsking_ = true;
  const auto asked = handler;  // it may set another position, with other handlers
  asked([this, number = ++question_, answer = std::move(answer)](const JSON& exitData, bool goBack) {
    // With question 4 open, a new position clears `isAsking_`, and the player may start question
    // 5. An answer to 4 then finds the lock taken but the number different, and is dropped.
    if (!isAsking_ || question_ != number) return;
    // After a yes the lock stays, so further presses are ignored until a new position is set or
    // `goBack` finds nowhere to go.
    if (goBack) answer(exitData, true);
    else isAsking_ = false;
  });
}

std::function<void()> Navigation::beginToLeave() {
  // `exchange` takes the lock and tells in one step whether it was taken before. The number keeps
  // a late release from freeing a lock that has since gone to another question.
  if (std::exchange(isAsking_, true)) return nullptr;
  return [this, number = ++question_] {
    if (question_ == number) isAsking_ = false;
  };
}

void Navigation::PreviousEvent() {
  ask(OnBackEvent, [this](const JSON& exitData, bool) { goBack(exitData); });
}

void Navigation::HomeEvent() {
  ask(OnHomeEvent, [this](const JSON& exitData, bool) { returnToLobby(exitData); });
}

void Navigation::goBack(const JSON& exitData) {
  switch (state) {
    using enum NOWSTATE;
    case QOMARY_IDLE:
      nowGameID = "";
      return SceneLoader::Load(SceneConfig::LOBBY);
    case PLUGINGAME_IDLE:
    case MACLOBBY: return returnToLobby(exitData);
    // Needs no load: the one-argument form keeps the scene's handlers and frees the lock.
    case MAC_IDLE: return SetNowPosition(MACLOBBY);
    default: isAsking_ = false;
  }
}

void Navigation::returnToLobby(const JSON& exitData) {
  // Cleared on reading, so that one large win is told to the lobby once.
  const bool hadLargeWin = std::exchange(over300, false);
  SceneLoader::Load(SceneConfig::LOBBY, [this, exitData, hadLargeWin](const SceneLoader::Reply& reply) {
    nowGameID = "";
    const JSON data = exitData || !hadLargeWin ? exitData : JSON();
    if (hadLargeWin) data.Set("over300", true);
    reply(false, SceneConfig::LOBBY, data);
  });
}

// ---- into games

void Navigation::EnterSlotGame(const std::string& game_id, bool isAuto, const JSON& replay, Answer next) {
  constexpr int highestStateToPlay = 98;
  const USERDATA& player = global().QOR->user->userdata;
  // A refusal here shows nothing; the caller just hears false. State 98 still plays, 99 does not.
  if (!player.masterCode.empty() || player.state > highestStateToPlay) return next(false);
  const GameInfo* game = global().QOR->slot->getGameData(game_id);
  if (!game || game->scene.empty()) return global().NoFunctionAction([next] { next(false); });

  const std::string scene = game->scene;
  checkSlotGameHaveDownload(scene, game->name, [=, this](bool agreed) {
    if (agreed) enter(game_id, scene, isAuto, replay, next);
    else next(false);
    // The agreement is used up either way, so the next game asks again.
    canGoGame_ = false;
  });
}

void Navigation::checkSlotGameHaveDownload(const std::string& scene, const std::string& name, Answer next) {
  // An agreement that still stands counts as nothing to fetch, which skips both the size check and
  // the question.
  const float size = canGoGame_ ? 0 : checkHaveDownloadedBundle(scene);
  if (size <= 0) {
    canGoGame_ = true;
    return next(true);
  }
  const TextTable& texts = global().system_lan_json;
  const auto answer = [this, next = std::move(next)](bool agreed) {
    if (agreed) canGoGame_ = true;
    next(agreed);
  };
  // Keeps a tiny download from showing as nothing: 0.04 MB is shown as 0.1.
  constexpr float leastShown = 0.1f;
  WindowManager::Confirm(global(), {.content = formatText(texts["downloadAsk_msg"], name, std::max(size, leastShown)),
                                    .tip = texts["download_tip"],
                                    .left = {texts["btn_notNow"]},
                                    .right = {texts["btn_download"], Window::Main},
                                    .next = answer,
                                    .sign = {formatText("dlg_img_logo_small_game{0}", scene)}});
}

float Navigation::checkHaveDownloadedBundle(const std::string& scene) const {
  return global().ab_manager->checkRedownloadSize(scene);
}

void Navigation::enter(const std::string& game_id, const std::string& scene, bool isAuto, const JSON& replay,
                       const Answer& next) {
  // A replay is never automatic and leaves `nowGameID` alone.
  if (replay) return LoadScene(scene, {{"replay", replay}, {"gameID", game_id}, {"isAuto", false}}, next);
  constexpr int noMachine = -1;
  const JSON enterData{{"isAuto", isAuto}, {"gameID", game_id}, {"macNO", noMachine}, {"macStatus", nullptr}};
  LoadScene(scene, enterData, [this, game_id, next](bool enters) {
    // Set only once the scene is known to come, so a failed load doesn't name a game that isn't
    // open.
    if (enters) nowGameID = game_id;
    next(enters);
  });
}

void Navigation::EnterH5Game(int from, const std::string& window, const std::string& code, const std::string& id,
                             int direction) {
  logInfo("outside game ", code, "/", id, ", from ", from, ", window ", window, ", direction ", direction);
  global().NoFunctionAction();
}

void Navigation::LoadScene(const std::string& sceneName, const JSON& bringData, Answer next) {
  const auto bring = [sceneName, bringData](const SceneLoader::Reply& reply) { reply(false, sceneName, bringData); };
  SceneLoader::Load(sceneName, bring, std::move(next));
}

// ---- for games that keep the player's money themselves

void Navigation::otherGameUpdateUserInfo(const JSON& newData) {
  if (!newData) return;
  UserService& user = *global().QOR->user;
  auto* top = topBar();
  // Entries that are missing change nothing. Amounts lose their fraction before they are kept and
  // shown: 1250.75 becomes 1250.
  const auto money = [&](const char* name, double UserService::*held, void (TopBar::*show)(double)) {
    if (!newData.has(name)) return;
    user.*held = std::trunc(newData[name].d());
    if (top) (top->*show)(user.*held);
  };
  money("gold", &UserService::mac_gold, &TopBar::setGold);
  money("chip", &UserService::mac_chip, &TopBar::setChip);
  money("gem", &UserService::mac_gem, &TopBar::setGem);
  if (newData.has("openTopView")) {
    // 1 gives PLUGINGAME_IDLE with top bar and common panels; 0 gives PLUGINGAME_PLAY, where the
    // short form passes false for both flags and so hides them. Either way the handlers stay and a
    // pending question is void.
    SetNowPosition(newData["openTopView"].i() != 0 ? NOWSTATE::PLUGINGAME_IDLE : NOWSTATE::PLUGINGAME_PLAY);
  }
  if (newData.has("level")) user.userdata.reallv = newData["level"].i();
  const auto take = [&](const char* name, double USERDATA::*field) {
    if (newData.has(name)) user.userdata.*field = newData[name].d();
  };
  take("levelEXP", &USERDATA::exp);
  take("nextLevelEXP", &USERDATA::exp_max);
  take("betVipPoint", &USERDATA::betPoint);
}

void Navigation::otherGameGetUserInfo(std::function<void(int, const JSON&)> next) {
  // A null profile is passed on with error -1, any other with 0.
  global().QOR->user->GetProfile([next = std::move(next)](const JSON& profile) { next(profile ? 0 : -1, profile); });
}

void Navigation::otherGameGetAvatar(const std::string& gid, AvatarManager::Next next) {
  global().avatarManager->GetAvatar(gid, std::move(next));
}
