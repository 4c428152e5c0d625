/*
 * Fills a page from one activity: created() ties the button, if there is one, to onGo, and
 * InitActivity() sets the banner and the time before it shows the node.
 */
#include "bank_activity/window/plain_page.h"

#include "bank_activity/texts.h"
#include "bank_activity/window/banner.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "models/activities/activity_data.h"
#include "shell/common/written.h"

void PlainPage::describe(ClassTable<PlainPage>& table) {
  table.field("banner", &PlainPage::banner_)
      .field("until_lab", &PlainPage::until_lab_)
      .field("go_btn", &PlainPage::go_btn_);
}

void PlainPage::created() {
  if (go_btn_) go_btn_->click.code = [this] { onGo(); };
}

void PlainPage::InitActivity(const ACTIVITY& one) {
  const TextTable texts = activityTexts();
  banner_->show(one.title, one.banner);
  // An end below 1 leaves the label empty instead of showing a formatted time.
  until_lab_->setText(one.end < 1 ? "" : texts.format("until_format", timeText(one.end, texts.format("time_format"))));
  node().show();
}
