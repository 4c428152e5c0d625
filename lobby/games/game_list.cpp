/*
 * Fills the row with the cards of one tab and sends each tap on its way. Tab clicks and room
 * changes both lead to instanceGameBanners, which settles the tab in slot().filterTypeIDX and
 * refills the pool. The buttons in use are then listed in cards_, which scrolling, sliding,
 * shining and the activity signs go through. Install links the row to the room changes, the shine
 * timer and the other games' way into a slot game.
 */
#include "lobby/games/game_list.h"

#include "engine/motion/tweens.h"
#include "lobby/game_ids.h"
#include "lobby/games/other_games.h"
#include "lobby/games/outside_games.h"
#include "lobby/games/refusals.h"
#include "lobby/lobby_background.h"
#include "models/activities/activity.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "models/tables/plugin_game.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/widgets/page_btn_manager.h"

namespace {

constexpr int firstGameStep = 1;
constexpr double shineGap = 3;  // seconds

std::vector<GameCard> cardsOfTab(std::size_t tab) {
  std::vector<GameCard> cards;
  if (tab >= slot().lobbyFilters.size()) return cards;
  for (const auto& entry : slot().lobbyFilters[tab].lobbyPriority_list) {
    // Entries without a card are skipped, so a place in the row need not match the place in
    // lobbyPriority_list.
    if (auto card = GameCard::of(entry.gameID)) cards.push_back(std::move(*card));
  }
  return cards;
}

std::vector<std::string> runningActivities(const std::string& gameID) {
  std::vector<std::string> types;
  const auto* game = slot().getGameData(gameID);
  const auto room = static_cast<std::size_t>(user().room);
  if (!game || room >= game->activityID.size()) return types;
  const int now = global().QOR->timestamp();
  for (const auto& one : game->activityID[room]) {
    // The start belongs to the activity and the end does not: from 100 to 200 it runs at 100 and
    // at 199, but no longer at 200.
    if (one.start <= now && now < one.expire) types.push_back(one.type);
  }
  return types;
}

}  // namespace

void LobbyGameBtnManager::describe(ClassTable<LobbyGameBtnManager>& table) {
  table.field("otherGameUI", &LobbyGameBtnManager::otherGameUI_)
      .field("scrollview", &LobbyGameBtnManager::scrollview_)
      .field("game_obj", &LobbyGameBtnManager::game_obj_)
      .field("shelf", &LobbyGameBtnManager::shelf_)
      .field("lane", &LobbyGameBtnManager::lane_)
      .field("commingSoon_obj", &LobbyGameBtnManager::commingSoon_obj_);
}

void LobbyGameBtnManager::Install() {
  games_pool_.keepsPlace = true;
  otherGameUI_->enterAsSlotGame = [this](const std::string& gameID) { ClickGame(gameID, false); };
  lobbyBackground().listenToRooms(*this, [this](int, int) { onChangeRoom(); });
  shining_ = every(shineGap, [this] {
    shineNext();
    return false;
  });
}

// A wide window shows more of the row, a high one larger keys and cards.
void LobbyGameBtnManager::step() {
  Node& view = scrollview_->node();
  // The view's height is left alone, so the next step finds the same scale. The width is reckoned
  // in the shelf's own units, hence the division: a lane 600 high over a view of 500 gives 1.2;
  // with the lane at 1000, the shelf at -200 and the view at 150, the width is 1200 / 1.2 - 150 =
  // 850.
  const float scale = lane_->size().y / view.size().y;
  shelf_->setScale(scale);
  view.setSize({(lane_->x() - shelf_->x()) / scale - view.x(), view.size().y});
}

void LobbyGameBtnManager::instanceGameBanners(int sort, const std::string& lastScene, bool rePosition) {
  // A negative sort keeps the stored tab, which is checked as well, since the catalogue may have
  // become shorter. With four tabs, 3 stays 3 and 4 becomes 0.
  const int wanted = sort < 0 ? slot().filterTypeIDX : sort;
  slot().filterTypeIDX = wanted >= 0 && wanted < std::ssize(slot().lobbyFilters) ? wanted : 0;
  const auto cards = cardsOfTab(static_cast<std::size_t>(slot().filterTypeIDX));

  cards_.clear();
  games_pool_.fill(*game_obj_, cards.size(), [&](LobbyGameBtnUI& button, int i) {
    button.InitBtn(cards[static_cast<std::size_t>(i)], [this](const GameCard& card) { onTap(card); });
    cards_.push_back(button);
  });
  commingSoon_obj_->setShown(cards.empty());
  checkActivity();
  lobbyBackground().pageBtn_manager().closePageBtn();
  if (!rePosition) return;
  const auto last = std::ranges::find(cards, lastScene, &GameCard::scene);
  // A game still to come may have an empty scene and would match an empty lastScene, so that case
  // is tested apart. An empty id matches no known game and leaves the row at its start.
  setTargetGameView(lastScene.empty() || last == cards.end() ? "" : last->gameID);
}

void LobbyGameBtnManager::setTargetGameView(const std::string& gameID) {
  scrollview_->toStart();
  for (const auto& button : cards_) {
    if (button->card().gameID != gameID) continue;
    // The clamp keeps the first and last cards from pulling the row beyond its ends.
    scrollview_->setOffset(scrollview_->range().clamp(scrollview_->centreOf(button->node())));
  }
}

std::vector<LobbyGameBtnUI*> LobbyGameBtnManager::cardsInView(float beyond) const {
  const Node& view = scrollview_->node();
  std::vector<LobbyGameBtnUI*> seen;
  for (const auto& button : cards_) {
    // The card's own position counts, not its edges, so one that is partly visible may be left
    // out.
    const float x = view.toLocal(button->node().worldPosition()).x;
    if (x >= view.bounds().x && x <= view.bounds().right() + beyond) seen.push_back(button.get());
  }
  return seen;
}

void LobbyGameBtnManager::slideIn() {
  constexpr float way = 120;
  constexpr double time = 0.35, gap = 0.05;
  int place = 0;
  // Cards up to 120 beyond the right edge take part too. The resting place is read before the
  // shift, as the tween has to end there. The delays grow by 0.05: the fourth card starts after
  // 0.15 seconds and arrives after 0.5.
  for (const LobbyGameBtnUI* button : cardsInView(way)) {
    Node& card = button->node();
    const float rest = card.x();
    card.setX(rest + way);
    TweenX& tween = TweenX::begin(card, rest, time);
    tween.curve = *Curve::parse("easeOut");
    tween.delay = gap * place++;
  }
}

void LobbyGameBtnManager::shineNext() {
  const auto seen = cardsInView(0);
  // The counter runs on over all calls, and the remainder fits it to the cards now in view: with
  // three of them, 0, 1, 2, 0. A card that declines to shine still uses up its turn.
  if (!seen.empty()) seen[shone_++ % seen.size()]->shine();
}

void LobbyGameBtnManager::onChangeRoom() {
  // What a card shows depends on the room, so the row is rebuilt, but on the same tab and without
  // scrolling.
  instanceGameBanners(currentFilter, "", false);
  lobbyBackground().isSetRoom = true;
}

void LobbyGameBtnManager::checkActivity() {
  for (const auto& button : cards_) button->setActivityIcon(runningActivities(button->card().gameID));
  activity().checkActivityCount();
}

void LobbyGameBtnManager::onTap(const GameCard& card) {
  if (isEntering_ || otherGameUI_->isEntering()) return;
  const std::string& id = card.gameID;
  if (card.state != gameOpen) return gameCloseMsg(card.state, {{"room", card.unlockRoom}, {"level", card.unlockLevel}});
  // Machine 0 is a kept one too; only a negative answer means none.
  if (isSlotGame(id)) return ClickGame(id, slot().getKeepMac(id, user().room) >= 0);

  const auto* game = pluginGame().getOtherGameData(id);
  // This is tested before the 7, so a game whose id starts with 7 but which has an infoBanner goes
  // to its own server. An id that fits neither does nothing.
  const bool hasOwnServer = id.starts_with('8') || (game && !game->infoBanner.empty());
  if (hasOwnServer) otherGameUI_->clickEnterGame(From::GameList, id);
  else if (id.starts_with('7')) clickEnterThirdPartyGameByGameID(*this, From::GameList, id);
}

void LobbyGameBtnManager::ClickGame(const std::string& game_id, bool isAuto) {
  // Tests and sets the flag in one go. The callback clears it whatever the result, provided the
  // row still exists by then.
  if (std::exchange(isEntering_, true)) return;
  user().setRookie(firstGameStep);
  global().haveEnterGame = true;
  global().navigation.EnterSlotGame(game_id, isAuto, nullptr, [self = Ref(this)](bool) {
    if (self) self->isEntering_ = false;
  });
}
