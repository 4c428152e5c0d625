// The eight seats beside the wheel: who sits there, with how much gold, and what the last round has brought.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "session/json/json.h"

class AvatarView;
class Label;
class Sprite;

class paPlayerItemUI : public Component {
public:
  static void describe(ClassTable<paPlayerItemUI>& table);

  void InitData(const JSON::Value& player, bool isOwn);
  void releaseData();
  void showGold(double gold);
  void SetPlayerWinInfo(double totalBet, double totalWin, double gold);
  void CloseWaitObj() { free_->hide(); }
  void clearWin();  // a free seat may be taken again

  std::string gid;  // empty while it is free

private:
  Ref<Node> taken_, free_, coinAni_;
  Ref<Sprite> frame_;
  Ref<AvatarView> avatar_;
  Ref<Label> nickname_lab_, asset_lab_, pay_lab_;
  Colour winColour_, loseColour_;
};

class paPlayerUi : public Component {
public:
  static void describe(ClassTable<paPlayerUi>& table);

  // A seat number that there isn't is passed over.
  void initPlayerData(const JSON& seatPlayers, const std::string& ownGid);
  void OnChangeAsset(double ownGold);
  void OnOtherAssetChange(const JSON& players);
  void SetPlayerWinInfo(const JSON& players);
  void HideWaitPlayer();  // free seats don't offer themselves until `ClearWin`
  void ClearWin();

  // While it is, a tap on a free seat asks to move there.
  void setChangeable(bool changeable) { isChangeable_ = changeable; }
  void clickSeat(int seat);
  Hook<void(int seat)> clickSeatEvent;

private:
  paPlayerItemUI* seatAt(int number) const;
  paPlayerItemUI* seatOf(const std::string& gid) const;

  std::vector<Ref<paPlayerItemUI>> itemUIs_;
  std::string ownGid_;
  bool isChangeable_ = false;
};
