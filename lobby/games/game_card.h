// The card of one game: its picture and name, whether it is open, and what the player should know before tapping it.
//
// An open slot game shows its jackpots in rooms 0 to 2, a lock while the player's level is too low, the time left on a
// kept machine, and signs for its activities. Any other state dims the card and puts a ribbon on it.
#pragma once

#include "engine/layouts/component_class.h"

class FrameAnimation;
class JackpotLabel;
class Label;
class Sprite;
class Timeline;
class UILabelCounter;

// What the catalogues say of a game, for the player as he is now.
struct GameCard {
  std::string gameID, name, scene;
  std::string banner, bannerAtlas;  // with an atlas, the banner is the prefix of an animation
  int state = 0;                    // a `GameState`, or another code of the catalogue
  bool isNew = false;
  int unlockRoom = 0, unlockLevel = 0;

  // None for a game that is not known or has no banner, and for bar games.
  static std::optional<GameCard> of(const std::string& gameID);
};

class LobbyGameBtnUI : public Component {
public:
  static void describe(ClassTable<LobbyGameBtnUI>& table);

  void InitBtn(const GameCard& card, std::function<void(const GameCard&)> click_event);
  const GameCard& card() const { return card_; }
  void setActivityIcon(const std::vector<std::string>& types);
  void shine();  // a light crosses the banner of an open game, unless that moves by itself
  void OnClick();

private:
  void setBanner();
  void setJackpots();
  void setLock();
  void checkKeep();
  void setDimmed(bool isDimmed);

  Ref<Sprite> banner_;
  Ref<FrameAnimation> animation_;
  Ref<Timeline> light_;
  Ref<Label> name_lab_, ribbon_lab_, lock_lab_;
  Ref<Node> jackpots_, ribbon_, new_obj_, lock_obj_, keep_obj_;
  std::vector<Ref<JackpotLabel>> jp_labs_;
  std::vector<Ref<Sprite>> activity_icons_;
  std::vector<std::string> lockPictures_;  // by room
  Ref<UILabelCounter> keep_lab_;
  Colour dimmed_;

  GameCard card_;
  std::function<void(const GameCard&)> click_event_;
};
