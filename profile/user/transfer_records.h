// The profile's list of gold that was sent to other players and received from them.
#pragma once

#include "models/store/send_to_player.h"
#include "profile/list_page.h"

class Label;

class cashSend2PlayerRecordItemUI : public Component {
public:
  static void describe(ClassTable<cashSend2PlayerRecordItemUI>& table);
  void InitData(int index, const std::string& timeFormat, const Store2Send2Player::TRANSFERRECORD& record);

private:
  Ref<Node> give_obj_, receive_obj_;
  Ref<Label> id_lab_, time_lab_, gid_lab_, gold_lab_;
  std::vector<std::string> bg_name_;  // rows take them in turn
  Colour giveColour_, receiveColour_;
};

class cashSend2PlayerRecordUI : public Component {
public:
  static void describe(ClassTable<cashSend2PlayerRecordUI>& table);
  void Open(Store2Send2Player& gateway);
  void Close() { page_->close(); }

private:
  void initData(const Store2Send2Player& gateway);

  Ref<ListPage> page_;
  PooledList<cashSend2PlayerRecordItemUI> pool_;
};
