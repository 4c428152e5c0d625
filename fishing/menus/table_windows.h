// The windows of the play field.
#pragma once

#include "shell/windows/window_base.h"

class Button;
class FishingSceneManager;
class Input;
class Label;
class Sprite;

class FishingWindowBase : public WindowBase {
protected:
  FishingSceneManager& fsm() const;
};

// What each fish of the table pays, the largest first. Bosses and the whale have boxes of their own, named like their
// kinds; every box and entry has a "fishSprite" and a "winRateLabel".
class FishingFishMenuWindow : public FishingWindowBase {
public:
  static void describe(ClassTable<FishingFishMenuWindow>& table);
  void Open() override;

private:
  Ref<Node> prefab_, entries_, bs_Box_;
};

class FishingSettingWindow : public FishingWindowBase {
public:
  static void describe(ClassTable<FishingSettingWindow>& table);
  void Open() override;
  void OnBGMSwitchClick();
  void OnSESwitchClick();

private:
  void placeKnobs(double seconds);

  Ref<Node> bgmKnob_, seKnob_;
};

// One gun of the skin window.
class FishingUISkinObject : public Component {
public:
  static void describe(ClassTable<FishingUISkinObject>& table);
  void Setup(int skin, bool unlocked, bool equipped);

private:
  Ref<Sprite> skinName_, skinIcon_;
  Ref<Button> btn_;
  Ref<Node> equip_, notEquip_, lockIcon_;  // on the button, one at a time
};

// The three guns. One is unlocked when the ladder of bets reaches its first level.
class FishingChangeSkinWindow : public FishingWindowBase {
public:
  static void describe(ClassTable<FishingChangeSkinWindow>& table);
  void Open() override;
  void OnButtonClick(int skin);

private:
  void markSkins();

  std::vector<Ref<FishingUISkinObject>> objects_;
};

// Names the player's seat and how long it is kept. On its own it is the summary after a reservation.
class CheckKeepInfoWindow : public FishingWindowBase {
public:
  static void describe(ClassTable<CheckKeepInfoWindow>& table);
  void Open() override;
  void back() override;  // to the table list

protected:
  int keepMinutes() const;

private:
  Ref<Label> table_num_, seat_num_, keep_time_;
};

// Offers a VIP who leaves to keep the seat, with a password if he likes.
class KeepMacWindow : public CheckKeepInfoWindow {
public:
  static void describe(ClassTable<KeepMacWindow>& table);
  void Open() override;
  void back() override;  // he stays
  void OnClickKeep();
  void OnExit();

private:
  Ref<Input> input_;
  Ref<CheckKeepInfoWindow> summary_;
};
