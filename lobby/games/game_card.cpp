/*
 * Turns a catalogue entry into a GameCard for the present player and draws it on a button.
 * GameCard::of chooses the catalogue by the id; InitBtn stores the card first, because the set
 * methods and checkKeep read it from card_. Whether the state is gameOpen decides on ribbon,
 * jackpots, light and activity signs. A card is a snapshot: after a change of room it has to be
 * made anew and given to InitBtn again.
 */
#include "lobby/games/game_card.h"

#include "engine/drawing/picture_view.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/motion/frame_animation.h"
#include "engine/motion/timeline.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "lobby/game_ids.h"
#include "lobby/games/refusals.h"
#include "lobby/jackpot_label.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "models/tables/plugin_game.h"
#include "shell/common/common_manager.h"
#include "shell/numbers/ui_label_counter.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

namespace {

GameCard cardOf(const std::string& gameID, const GameInfo& game, const std::string& banner) {
  // A negative state counts as coming; other codes are kept, even those that GameState does not
  // know.
  const int state = game.state < 0 ? gameComing : game.state;
  return {.gameID = gameID, .name = game.name, .scene = game.scene, .banner = banner, .state = state,
          .isNew = game.newFlag == 1};
}

GameCard slotCard(const std::string& gameID, const Slot::InfoData& game) {
  GameCard card = cardOf(gameID, game, game.lobbyBannerName);
  card.bannerAtlas = game.lobbyBannerAniAtlasName;
  card.unlockRoom = game.unlockRoom;
  card.unlockLevel = game.unlockLevel;
  // A missing name or scene outweighs the catalogue's state. The room test comes after it and
  // touches only open games, so it cannot hide that: with unlockRoom 2, a player in room 1 gets
  // gameRoomLocked, one in room 2 keeps gameOpen. The level does not change the state here;
  // setLock deals with it.
  if (game.name.empty() || game.scene.empty()) card.state = gameComing;
  if (card.state == gameOpen && user().room < game.unlockRoom) card.state = gameRoomLocked;
  return card;
}

std::string ribbonText(const GameCard& card) {
  const TextTable texts = global().tool.texts("lobby", "LobbyGameInfoUI");
  switch (card.state) {
    case gameComing: return texts.message("coming_ribbon");
    case gameRoomLocked: return common().returnRoomName(card.unlockRoom);
    case gameLevelLocked: return texts.format("level_format", card.unlockLevel);
    // Codes without a case of their own end here too. InitBtn does not ask for the ribbon of an
    // open game.
    default: return texts.message("closed_ribbon");
  }
}

}  // namespace

std::optional<GameCard> GameCard::of(const std::string& gameID) {
  GameCard card;
  // A slot id that the slot catalogue lacks is still looked up among the other games. If neither
  // knows it, the card stays blank, and its empty banner leads to the nullopt below.
  if (const auto* game = isSlotGame(gameID) ? slot().getGameData(gameID) : nullptr) card = slotCard(gameID, *game);
  else if (const auto* other = pluginGame().getOtherGameData(gameID)) card = cardOf(gameID, *other, other->lobbyBanner);
  if (card.banner.empty() || isBarGame(gameID)) return std::nullopt;
  return card;
}

void LobbyGameBtnUI::describe(ClassTable<LobbyGameBtnUI>& table) {
  table.field("banner", &LobbyGameBtnUI::banner_)
      .field("animation", &LobbyGameBtnUI::animation_)
      .field("light", &LobbyGameBtnUI::light_)
      .field("name_lab", &LobbyGameBtnUI::name_lab_)
      .field("ribbon", &LobbyGameBtnUI::ribbon_)
      .field("ribbon_lab", &LobbyGameBtnUI::ribbon_lab_)
      .field("jackpots", &LobbyGameBtnUI::jackpots_)
      .field("jp_labs", &LobbyGameBtnUI::jp_labs_)
      .field("new_obj", &LobbyGameBtnUI::new_obj_)
      .field("lock_obj", &LobbyGameBtnUI::lock_obj_)
      .field("lock_lab", &LobbyGameBtnUI::lock_lab_)
      .field("lockPictures", &LobbyGameBtnUI::lockPictures_)
      .field("keep_obj", &LobbyGameBtnUI::keep_obj_)
      .field("keep_lab", &LobbyGameBtnUI::keep_lab_)
      .field("activity_icons", &LobbyGameBtnUI::activity_icons_)
      .field("dimmed", &LobbyGameBtnUI::dimmed_)
      .operation("OnClick", &LobbyGameBtnUI::OnClick);
}

void LobbyGameBtnUI::InitBtn(const GameCard& card, std::function<void(const GameCard&)> click_event) {
  card_ = card;
  click_event_ = std::move(click_event);
  node().setName("game_" + card.gameID);
  name_lab_->setText(card.name);
  new_obj_->setShown(card.isNew);
  ribbon_->setShown(card.state != gameOpen);
  if (card.state != gameOpen) ribbon_lab_->setText(ribbonText(card));
  setBanner();
  setJackpots();
  setLock();
  checkKeep();
}

void LobbyGameBtnUI::setBanner() {
  const bool moves = !card_.bannerAtlas.empty();
  // The button comes from a pool and may have shown an animated game before, so a still banner has
  // to clear the atlas and stop the animation.
  banner_->setAtlas(moves ? engine().pictures().atlas(card_.bannerAtlas, node().bundle()) : nullptr);
  banner_->setPicture(card_.banner);
  animation_->setEnabled(moves);
  if (!moves) return;
  animation_->setPrefix(card_.banner);
  animation_->restart();
}

void LobbyGameBtnUI::shine() {
  if (animation_->isEnabled() || card_.state != gameOpen) return;
  light_->node().show();
  light_->node().get<PictureView>()->setPicture(engine().pictures().find(card_.banner, node().bundle()));
  light_->play("cross");
}

void LobbyGameBtnUI::setJackpots() {
  const int key = card_.state == gameOpen && isSlotGame(card_.gameID) ? gameNumber(card_.gameID) : -1;
  bool hasValues = false;
  // The |= calls follow on each label even after one has reported a value; a short-circuiting ||
  // would leave the rest on the game shown before. The key -1 is passed for a card that has no
  // jackpots to show.
  for (int room = 0; const auto& label : jp_labs_) hasValues |= label->follow(key, room++);
  jackpots_->setShown(hasValues);
}

void LobbyGameBtnUI::setLock() {
  lock_obj_->setShown(user().level() < card_.unlockLevel);
  lock_lab_->setText(formatNumber(card_.unlockLevel));
  const auto room = static_cast<std::size_t>(user().room);
  // A negative room turns into a huge index in the cast, so this test stops it as well; the lock
  // then keeps its picture.
  if (room < lockPictures_.size()) lock_obj_->get<Sprite>()->setPicture(lockPictures_[room]);
}

void LobbyGameBtnUI::checkKeep() {
  const int expire = slot().checkKeepData(card_.gameID, user().room).expire;
  keep_obj_->show();
  setDimmed(true);
  // When the counter calls back, the colour is set by the state again, so a card that is not open
  // stays dimmed after its kept time.
  keep_lab_->Init(expire, [this] {
    keep_obj_->hide();
    setDimmed(card_.state != gameOpen);
  });
}

void LobbyGameBtnUI::setDimmed(bool isDimmed) {
  const Colour colour = isDimmed ? dimmed_ : Colour{};
  Button& button = *node().get<Button>();
  button.setColour(Button::Normal, colour);
  button.setColour(Button::Hover, colour);
  // A press multiplies by dimmed_ once more, so a card that is already dimmed still answers
  // visibly to it.
  button.setColour(Button::Pressed, colour * dimmed_);
}

void LobbyGameBtnUI::setActivityIcon(const std::vector<std::string>& types) {
  for (std::size_t i = 0; i < activity_icons_.size(); ++i) {
    // Icons beyond the number of types are hidden, and types beyond the number of icons are not
    // shown. With three icons and one type, the second and third icon go.
    const bool isShown = card_.state == gameOpen && i < types.size();
    activity_icons_[i]->node().setShown(isShown);
    if (isShown) activity_icons_[i]->setPicture(types[i] == "betFeedback" ? "activity_feedback" : "activity_pattern");
  }
}

// A tap may rebuild the row, and this card with it.
void LobbyGameBtnUI::OnClick() {
  // Both the card and the function are copied: an InitBtn from within the call would overwrite
  // card_ and replace click_event_ while it is running. Without a function the tap does nothing.
  const GameCard tapped = card_;
  if (const auto tell = click_event_) tell(tapped);
}
