/*
 * Builds the lobby in a coroutine, then lets its content slide in and greets the player. Prepare
 * first makes sure of the shared panels, the background and the top bar, then waits for the
 * greeting's windows and for money left at a table, and only then fills the top bar and installs
 * the scene's own parts. What has to wait for the loading screen is left to loadingCloseEvent,
 * which Prepare registers near its end.
 */
#include "lobby/lobby_scene.h"

#include "engine/base/log.h"
#include "engine/motion/tweens.h"
#include "engine/time/answer.h"
#include "lobby/activity_bar.h"
#include "lobby/bank/bank_hub.h"
#include "lobby/bank/fans_buttons.h"
#include "lobby/bank/relief_button.h"
#include "lobby/games/filter_tabs.h"
#include "lobby/games/game_list.h"
#include "lobby/greeting.h"
#include "lobby/lobby_background.h"
#include "lobby/lobby_pages.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "models/tables/plugin_game.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/scenes/scene_change_texture.h"

namespace {

constexpr int sawTheLobbyStep = 11;

// Tested before Prepare goes on, because topUI throws when there is no top bar.
bool hasSharedScreens() {
  Global& root = global();
  return root.common && root.common->get<CommonManager>() && root.lobbyBG &&
         root.lobbyBG->get<LobbyBackgroundManager>() && topBar();
}

// As soon as the player sees the lobby: with its page, or when the loading screen goes.
void comeIn(LobbyGameBtnManager& games, const LobbyActivityUI& dock) {
  games.slideIn();
  constexpr float way = 120;
  // The resting height is read before the dock moves: from 40 it jumps to -80 and eases back to 40
  // in 0.4 seconds. A second call during the slide would take a halfway height for the resting
  // one.
  const float rest = dock.node().y();
  dock.node().setY(rest - way);
  TweenY::begin(dock.node(), rest, 0.4).curve = *Curve::parse("easeOut");
}

}  // namespace

void Lobby::describe(ClassTable<Lobby>& table) {
  table.base<SceneRoot>()
      .field("pageManager", &Lobby::pageManager_)
      .field("gameBtnManager", &Lobby::gameBtnManager_)
      .field("filterUI", &Lobby::filterUI_)
      .field("activityUI", &Lobby::activityUI_)
      .field("bankUI", &Lobby::bankUI_)
      .field("fansUI", &Lobby::fansUI_)
      .field("reviveUI", &Lobby::reviveUI_);
}

Routine Lobby::Prepare(std::string preScene, JSON arg) {
  global().setLoadingValue(0.3f);
  global().InstanceCommon();
  // On failure the scene stops here, with none of its parts installed and the loading value still
  // at 0.3.
  if (!hasSharedScreens()) {
    logError("the lobby lacks the common panels, its background or the top bar");
    global().QOR->error_callback();
    co_return;
  }
  if (arg["isLogin"].boolean()) {
    global().InstallCommon();
    global().InstallBackgroundLobby();
  }
  global().setLoadingValue(0.6f);
  if (!slot().isUpdateLobbyConfig) pluginGame().InitSceneConfig(global().tool.GetLanMsg("common", "SceneConfig"));

  // The greeting calls the taker with true when it is done; until then the loop gives up one frame
  // at a time.
  const Answer<bool> windowsAreReady;
  runGreeting(*this, whilePreparing(), std::bind_front(windowsAreReady.taker(), true));
  while (!windowsAreReady) co_await nextFrame();

  // Must come before refreshMoney, because the counters choose their number and format by the
  // user's state.
  user().setUserState(UserService::USERSTATE::LOBBY, "");
  // A table game that could not prepare itself has no session to end, and still holds his money.
  if (const std::string game = pluginGame().local_game_id; !game.empty()) {
    // The wait keeps refreshMoney below from showing an amount that still lacks what the table
    // holds.
    const Answer<bool> isHome;
    pluginGame().bringHome(*this, game, std::bind_front(isHome.taker(), true));
    while (!isHome) co_await nextFrame();
  }
  topUI().refreshMoney();
  bankUI_->Install();
  fansUI_->Install();
  reviveUI_->Install();
  activityUI_->Install();
  gameBtnManager_->Install();
  gameBtnManager_->instanceGameBanners(LobbyGameBtnManager::currentFilter, preScene, true);
  // Later updates rebuild the banners under the current filter, without a previous scene.
  global().QOR->updateGameStateAction.add(*this, [this](const JSON&) {
    gameBtnManager_->instanceGameBanners(LobbyGameBtnManager::currentFilter, "", false);
  });
  filterUI_->Install();
  pageManager_->Install();
  if (!SceneChangeTexture::now().isLoading()) comeIn(*gameBtnManager_, *activityUI_);
  // The event may fire after the scene has gone, so it holds a Ref and tests it first.
  SceneChangeTexture::now().loadingCloseEvent = [self = Ref(this)] {
    if (self) self->loadingCloseEvent();
  };
  global().setLoadingValue(1);
}

void Lobby::loadingCloseEvent() {
  // The counterpart of the test in Prepare: if the screen still counts as loading here, the
  // entrance has not been played yet.
  if (SceneChangeTexture::now().isLoading()) comeIn(*gameBtnManager_, *activityUI_);
  runGreeting(*this, global().haveEnterGame ? afterAGame() : afterLogin());
  if (!user().checkRookie(sawTheLobbyStep)) user().setRookie(sawTheLobbyStep);
}

// All that it listens to ends with it.
void Lobby::OnRelease(const std::string&) {}
