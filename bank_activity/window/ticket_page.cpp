/*
 * Shows a player's lottery tickets for one of two draws. openActivityTicket() has to come first,
 * as it stores the ids and the address that the click operations use; it ends by asking for the
 * current draw. getLottery() empties the page and sends the question, and draw() fills it from the
 * answer with entries of a pool. The counter asked_ ties an answer to its question.
 */
#include "bank_activity/window/ticket_page.h"

#include "bank_activity/texts.h"
#include "bank_activity/window/banner.h"
#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "shell/common/written.h"
#include "shell/root/global.h"

void activityTicketItemUI::describe(ClassTable<activityTicketItemUI>& table) {
  table.field("time_lab", &activityTicketItemUI::time_lab_)
      .field("lottery_lab", &activityTicketItemUI::lottery_lab_)
      .field("background_spr", &activityTicketItemUI::background_spr_)
      .field("bg_color", &activityTicketItemUI::bg_color_);
}

void activityTicketItemUI::Init(int idx, const std::string& time, const std::string& number) {
  time_lab_->setText(time);
  lottery_lab_->setText(number);
  // The index wraps around the colours: with 3 of them, ticket 4 takes colour 1. Without any, the
  // sprite keeps its own colour and there is no remainder by zero.
  if (!bg_color_.empty()) background_spr_->setColour(bg_color_[idx % bg_color_.size()]);
}

void activityTicketUI::describe(ClassTable<activityTicketUI>& table) {
  table.field("banner", &activityTicketUI::banner_)
      .field("noTicket_obj", &activityTicketUI::noTicket_obj_)
      .field("nowTicket_obj", &activityTicketUI::nowTicket_obj_)
      .field("lastTicket_obj", &activityTicketUI::lastTicket_obj_)
      .field("ticket_obj", &activityTicketUI::ticket_obj_)
      .field("nextOpen_lab", &activityTicketUI::nextOpen_lab_)
      .field("ticketCount_lab", &activityTicketUI::ticketCount_lab_)
      .operation("clickNowTicket", &activityTicketUI::clickNowTicket)
      .operation("clickLastTicket", &activityTicketUI::clickLastTicket)
      .operation("clickOfficial", &activityTicketUI::clickOfficial);
}

void activityTicketUI::openActivityTicket(const ACTIVITY& one) {
  activityID_ = one.activityID;
  lotteryID_ = one.info["lottery"]["id"].str();
  officialURL_ = one.info["lottery"]["url"].str();
  banner_->show(one.title, one.banner);
  node().show();
  clickNowTicket();
}

void activityTicketUI::clickOfficial() { global().openWebAddress(officialURL_); }

void activityTicketUI::getLottery(Activity::Issue issue) {
  // Of these two, the one for the draw that is not on display is shown: asking for currentIssue
  // shows lastTicket_obj_.
  nowTicket_obj_->setShown(issue == Activity::lastIssue);
  lastTicket_obj_->setShown(issue == Activity::currentIssue);
  // The old tickets go before the question is sent, so they aren't seen under the other draw while
  // the answer is on its way.
  ticket_pool_.fill(*ticket_obj_, 0, {});
  noTicket_obj_->hide();
  ticketCount_lab_->node().hide();
  nextOpen_lab_->setText("");
  // The function keeps the number of its own question. After two quick clicks asked_ is 2, so the
  // answer to question 1 is dropped, whichever of the two arrives first.
  const auto take = [this, issue, asked = ++asked_](const std::optional<Activity::Draw>& answer) {
    if (asked != asked_) return;
    // A negative time is treated like a missing answer: both give the message.
    if (answer && answer->showLotteryTime >= 0) draw(*answer, issue);
    else nextOpen_lab_->setText(activityTexts().message("overTime_msg"));
  };
  activity().getLotteryData(*this, activityID_, lotteryID_, issue, take);
}

void activityTicketUI::draw(const Activity::Draw& shown, Activity::Issue issue) {
  const TextTable texts = activityTexts();
  const std::string drawTime = timeText(shown.showLotteryTime, texts.format("lotteryTime_format"));
  nextOpen_lab_->setText(texts.format("lotteryTitleColor_format", drawTime));
  noTicket_obj_->setShown(shown.list.empty());
  ticket_pool_.fill(*ticket_obj_, shown.list.size(), [&](activityTicketItemUI& ticket, int i) {
    ticket.Init(i, timeText(shown.list[i].gainTime, texts.format("time_format")), shown.list[i].id);
  });
  const char* count = issue == Activity::lastIssue ? "lastTicketCount_format" : "ticketCount_format";
  ticketCount_lab_->setText(texts.format(count, shown.list.size()));
  ticketCount_lab_->node().show();
}
