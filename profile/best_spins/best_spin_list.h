// A list of best spins with its counter of hearts and its order: the player's own, or another's, whose hearts can't be
// pressed. Its layout is "best_spins".
//
// Hearts stay on the device until `OnClose`. A replay takes the player into the game; the host makes way for it.
#pragma once

#include "engine/base/event.h"
#include "models/player/ego_data.h"
#include "profile/list_page.h"

class Button;
class Label;
class Sprite;

class egoItemUI : public Component {
public:
  static void describe(ClassTable<egoItemUI>& table);

  void Init(int index, const EgoDataItem& record, bool isOther);
  void ForceSetFavorite(bool isFavorite);
  void ClickKeep();
  void ClickReplay();

private:
  Ref<Label> room_lab_, game_lab_, bet_lab_, win_lab_, time_lab_, seat_lab_;
  Ref<Sprite> logo_spr_, heart_spr_;
  Ref<Button> heart_btn_;
  EgoDataItem record_;
};

class BestSpinList : public Component {
public:
  static void describe(ClassTable<BestSpinList>& table);

  // The player's own, as they were loaded last unless they are stale; or those of that gid.
  void SetEgo();
  void SetEgo(const std::string& otherGID);
  void OnClose();  // sends the marks

  Hook<void()> replayBegins;
  Hook<void(bool isEntryGame)> replayEnds;

  void ClickSetSort();
  // Gives whether the record has its heart now.
  bool OnSetFavorite(const std::string& spinID, bool wanted);
  void OnClickReplay(const EgoDataItem& record);

  void created() override;

private:
  EgoData& data() const;
  void UpdateEgo(const std::string& otherGID);
  void SetSort(int index);
  void SetRemainingHeart(int cur, int max);
  void sayHeartsAreUsedUp();
  void enter(const EgoDataItem& record, const JSON& replay);

  Ref<ListPage> page_;
  Ref<Button> sort_btn_;
  Ref<Label> counter_lab_, sort_lab_;
  PooledList<egoItemUI> rows_;
  int sortIndex_ = 0;
  bool isOther_ = false, hasRows_ = false, asksForReplay_ = false;
};
