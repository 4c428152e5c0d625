// The row of game cards: those of one tab of the catalogue, in its order.
//
// It decides what a tap does: a refusal, the way into a slot game, that into a game with a server of its own, or the
// question before an outside one. While one game is being entered, no other can be.
#pragma once

#include "lobby/games/game_card.h"
#include "shell/ui/pooled_list.h"

class LobbyOtherGameUI;

class LobbyGameBtnManager : public Component {
public:
  static constexpr int currentFilter = -1;

  static void describe(ClassTable<LobbyGameBtnManager>& table);

  void Install();
  // Shows the games of a tab; the first tab if there is no such one. With `rePosition` the row goes to the game whose
  // scene is `lastScene`, or else to its start; without, it stays where it is.
  void instanceGameBanners(int sort, const std::string& lastScene, bool rePosition);
  void setTargetGameView(const std::string& gameID);
  // The cards that can be seen come in from the right, one after another.
  void slideIn();
  // Into a slot game: to its machines, or with `isAuto` to the one that the player has kept.
  void ClickGame(const std::string& game_id, bool isAuto);
  // Puts the signs of the activities that run now on the cards.
  void checkActivity();

  void step() override;

private:
  std::vector<LobbyGameBtnUI*> cardsInView(float beyond) const;  // and those so far right of it
  void shineNext();
  void onTap(const GameCard& card);
  void onChangeRoom();

  Ref<LobbyOtherGameUI> otherGameUI_;
  Ref<ScrollView> scrollview_;
  Ref<Node> game_obj_, commingSoon_obj_;
  Ref<Node> shelf_;  // holds the front column and the row
  Ref<Node> lane_;   // as high as the cards may be; it stands at the window's right edge

  PooledList<LobbyGameBtnUI> games_pool_;
  std::vector<Ref<LobbyGameBtnUI>> cards_;  // in use
  bool isEntering_ = false;
  std::size_t shone_ = 0;
  Call shining_;  // a light crosses one card after the other
};
