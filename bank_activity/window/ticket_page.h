// The page of a lottery: the player's tickets for the coming draw, or those of the last one.
#pragma once

#include "models/activities/activity.h"
#include "shell/ui/pooled_list.h"

class Banner;
class Label;
class Sprite;

class activityTicketItemUI : public Component {
public:
  static void describe(ClassTable<activityTicketItemUI>& table);

  void Init(int idx, const std::string& time, const std::string& number);

private:
  Ref<Label> time_lab_, lottery_lab_;
  Ref<Sprite> background_spr_;
  std::vector<Colour> bg_color_;  // tickets take them in turn
};

class activityTicketUI : public Component {
public:
  static void describe(ClassTable<activityTicketUI>& table);

  void openActivityTicket(const ACTIVITY& one);
  void clickNowTicket() { getLottery(Activity::currentIssue); }
  void clickLastTicket() { getLottery(Activity::lastIssue); }
  void clickOfficial();

private:
  void getLottery(Activity::Issue issue);
  void draw(const Activity::Draw& shown, Activity::Issue issue);

  Ref<Banner> banner_;
  Ref<Node> noTicket_obj_, nowTicket_obj_, lastTicket_obj_, ticket_obj_;
  Ref<Label> nextOpen_lab_, ticketCount_lab_;

  PooledList<activityTicketItemUI> ticket_pool_;
  int activityID_ = 0;
  std::string lotteryID_, officialURL_;
  int asked_ = 0;  // counts the questions; only the last one's answer is shown
};
