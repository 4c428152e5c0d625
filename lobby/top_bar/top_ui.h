// The bar above the lobby and every game: who plays, with how much, and the ways to everywhere else.
//
//   topUI().setGoldTweenRun(before, after, 1.5f, [this] { topUI().refreshMoney(); });
//
// It lasts as long as the session. Games move the player's money through it, hold its jackpot line while they present a
// jackpot, and tell it where the player is (`Navigation::SetNowPosition` does that for them). Amounts are given as the
// player model has them; the bar writes them as the player's position asks, so at a machine in the room's money.
//
// The buttons are in top_menu.h. What rooms above the lobby may ask of the bar stands in `TopBar`.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/picture.h"
#include "engine/layouts/component_class.h"
#include "engine/sound/sound_source.h"
#include "lobby/top_bar/money_counter.h"
#include "session/json/json.h"
#include "shell/root/screens.h"

class JackpotLabel;
class Label;
class MarqueeUI;
class PictureView;
class Sprite;
class Timeline;
class TopMenu;
class topJpSortingUI;

class TopUI : public TopBar {
public:
  using Next = std::function<void()>;
  using Listener = std::function<void(const std::string& text)>;

  static void describe(ClassTable<TopUI>& table);

  void Install() override;

  // ---- money. An amount above the player's bound is the bound.
  double gold_value() const { return gold_->value(); }
  double chip_value() const { return chip_->value(); }
  int gem_value() const { return gem_value_; }  // kept, but not drawn
  void setGold(double value) override;
  void setChip(double value) override;
  void setGem(double value) override;
  void refreshMoney() override;  // all three, as the player model shows them
  Event<> onTopAssetChange;      // after each of these

  // The numbers that were drawn for them; a roll does not change these.
  double gold_show() const { return gold_->show(); }
  double chip_show() const { return chip_->show(); }
  std::string goldText() const override { return gold_->text(); }

  // A roll only writes the label: set the value afterwards. Stopped, it stays as it stands, and `next` is dropped.
  void setGoldTweenRun(double start, double end, float time, Next next = {}) { gold_->roll(start, end, time, next); }
  void setChipTweenRun(double start, double end, float time, Next next = {}) { chip_->roll(start, end, time, next); }
  void stopGoldTweenRun() { gold_->stop(); }
  void stopChipTweenRun() { chip_->stop(); }
  bool isRolling() const { return gold_->isRolling() || chip_->isRolling(); }
  // Hears the text of every step of a roll, until it leaves or its owner is gone.
  Listening regGoldTweenChangeEvent(const Tracked& owner, Listener hear) { return gold_->listen(owner, hear); }
  Listening regChipTweenChangeEvent(const Tracked& owner, Listener hear) { return chip_->listen(owner, hear); }

  // ---- the jackpot line runs at machines, except in room 3, with the power jackpot and that of the game. These two hold
  // it at the pots of a jackpot game, the room's own in place of the first, and let it go on.
  void startJpGame(std::int64_t lobbyJP, std::int64_t gameJP);
  void exitJpGame();
  bool inJpGame() const { return inJpGame_; }

  // ---- where the player is
  void SetTopState(NOWSTATE state, bool commonOpen) override;
  void SetRoom(int room);  // and remembers it on the device
  void setType(TYPE type, bool updateNow) override;
  TYPE viewType() const override { return viewType_; }
  Node& container() const { return *container_; }  // as large as the design, turned as the bar is

  // While they are off, store, settings and back answer that a game is running.
  void SetTopBtnEnable(bool open, bool buyOpen = false);
  bool topIsEnabled() const override { return topIsEnabled_; }
  void setExitBtnsEnable(bool open);  // the back button alone

  void doRandomBGM();

  // ---- money that the server has moved. During play it waits in `topEvent`; a game that comes to rest calls
  // `sendTopEventMarquee`, which does nothing while that is empty.
  std::string topEvent;
  void updateTopValue(const std::string& code, const JSON& data);
  void sendTopEventMarquee();

  // ---- for the rooms above
  void setNickname(const std::string& nickname) override;
  void setAvatar(const PicturePtr& picture) override;
  void ClickBuy() override;
  TopMenu& menu() const { return *menu_; }

private:
  void installAvatar();
  void listenToMessages();
  void sendTopEventView(const JSON& data);
  void followLogin();
  void nameJackpot();
  void arrange();
  void enableIfStill(NOWSTATE state);

  Ref<MoneyCounter> gold_, chip_;
  Ref<TopMenu> menu_;
  Ref<MarqueeUI> marqueeUI_;
  Ref<topJpSortingUI> jpSortingUI_;
  Ref<Node> container_;
  Ref<Timeline> shape_, parts_;  // their clips place the parts for each `TYPE`, and show those of each position
  Ref<Label> nickname_lab_, JP0_title_;
  Ref<JackpotLabel> JP0_value_, JP1_value_;
  Ref<PictureView> avatar_texture_;
  Ref<Sprite> background_texture_;
  std::vector<std::string> bg_texts_;  // its picture in each room
  SoundPtr lobbyBgm_;
  std::vector<SoundPtr> randomBgm_;

  TYPE viewType_ = TYPE::Landscape;
  NOWSTATE lastState_ = NOWSTATE::BOOT;
  Call enabling_;
  std::vector<Listening> listening_;  // to the models
  int gem_value_ = 0, room_ = 0;
  bool inGame_ = false, runJP_ = false, inJpGame_ = false, topIsEnabled_ = true;
};

// That of the present session. There must be one.
TopUI& topUI();
