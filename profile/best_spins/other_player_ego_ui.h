// The common window "playerDataUI": the best spins of another player, to be sorted and replayed.
#pragma once

#include "shell/common/player_card_window.h"
#include "shell/windows/window_base.h"

class BestSpinList;

class OtherPlayerEgoUI : public WindowBase, public PlayerCardWindow {
public:
  static void describe(ClassTable<OtherPlayerEgoUI>& table);

  void openData(const std::string& gid, std::function<void()> closeAll, std::function<void()> back) override;
  void back() override;
  void Close() override;

  void created() override;

private:
  void show();

  Ref<BestSpinList> list_;
  std::string gid_;
  std::function<void()> closeAll_, back_;
};
