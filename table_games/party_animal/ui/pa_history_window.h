// The history window: the player's own rounds, the table's results, and how often each area has come up.
#pragma once

#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class Label;
class paHistoryItemUI;
class partyAnimalSceneManager;

class paUiTableHistoryRoundItemUI : public Component {
public:
  static void describe(ClassTable<paUiTableHistoryRoundItemUI>& table);

  // [result, bet, win, pay, time]
  void Init(const JSON::Value& round, const partyAnimalSceneManager& scene);

private:
  Ref<paHistoryItemUI> icon_;
  Ref<Label> itemLab_, betLab_, winLab_, payLab_, MDLab_, timeLab_;
};

class paUiTableHistoryUI : public WindowBase {
public:
  enum Page { OwnRounds, Results, Statistics };
  static void describe(ClassTable<paUiTableHistoryUI>& table);

  void Init(partyAnimalSceneManager& scene);  // opens on the results
  void showPage(int page);

private:
  void fill(int page, const JSON::Value& list);
  void ParseTime(const JSON::Value& list);

  Ref<partyAnimalSceneManager> scene_;
  std::vector<Ref<Node>> pageObj_, tip_;
  Ref<Node> loading_obj_, notHaveHistory_, item_obj_, historiesObj_;
  std::vector<Ref<Label>> timeLab_;  // by area
  Colour normalLabColor_, maxColor_;

  PooledList<paUiTableHistoryRoundItemUI> pool_;
  PooledList<paHistoryItemUI> historiesPool_;
  int nowPage_ = Results;
};
