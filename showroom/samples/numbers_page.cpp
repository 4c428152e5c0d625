/*
 * Shows amounts, a countdown and history rows with made-up values. shown() fills the labels, the
 * countdown and the rows; the buttons then start, reverse or stop the one rolling amount. What
 * finishes reports through noting(), which builds a callback that writes a text from the table
 * loaded in created().
 */
#include "showroom/samples/numbers_page.h"

#include "engine/text/label.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/common/common_manager.h"
#include "shell/common/game_history_item_ui.h"
#include "shell/numbers/tween_run_num.h"
#include "shell/numbers/ui_label_counter.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

namespace {
constexpr double prize = 123'456'789;
}

void NumbersPage::describe(ClassTable<NumbersPage>& table) {
  table.field("amount", &NumbersPage::amount_)
      .field("counter", &NumbersPage::counter_)
      .field("lobby_lab", &NumbersPage::lobby_lab_)
      .field("table_lab", &NumbersPage::table_lab_)
      .field("note_lab", &NumbersPage::note_lab_)
      .field("history", &NumbersPage::history_)
      .operation("win", &NumbersPage::win)
      .operation("winAsFloat", &NumbersPage::winAsFloat)
      .operation("takeBack", &NumbersPage::takeBack)
      .operation("stop", &NumbersPage::stop)
      .operation("countDown", &NumbersPage::countDown)
      .operation("topUp", &NumbersPage::topUp);
}

void NumbersPage::created() { texts_ = global().tool.texts("samples", "Numbers"); }

void NumbersPage::shown() {
  PluginGameService& game = *global().QOR->pluginGame;
  // The plugin game's format is read between Set and Release, with a game id and a room type in
  // place. Both are emptied afterwards, because the service is shared and would otherwise keep the
  // values of this sample.
  game.local_game_id = "8000";
  game.local_room_type = "A";
  common().SetTargetPluginGameForValueFormat();
  constexpr double amount = 1234567.891;
  lobby_lab_->setText(formatNumber(amount, common().getValueFormat(0)));
  table_lab_->setText(formatNumber(amount, common().getPluginGameValueFormat()));
  game.local_game_id = game.local_room_type = "";
  common().ReleaseTargetPluginGameForValueFormat();

  const int now = global().QOR->timestamp();
  counter_->Init(now + 3661, noting("free"));
  int i = 0;
  for (const auto& row : history_) {
    // Row 2 gets 7 + 2 * 40 = 87, an amount of 1250 * 2 * 2 = 5000 and a time 190 before now; row
    // 0 has an amount of 0 and the time now.
    row->Init(i, texts_.message("game"), i, 7 + i * 40, 250, 1250.0 * i * i, now - i * 95, "MM/dd HH:mm:ss",
              common().getValueFormat(i));
    ++i;
  }
}

void NumbersPage::win() { amount_->StartValue(0.0, prize, 2, "N0", noting("arrived")); }
void NumbersPage::winAsFloat() { amount_->StartValue(0.0, prize, 2, false, noting("arrivedAsFloat")); }
// Starts from amount_->value() and not from the prize, which a stopped roll need not have reached.
void NumbersPage::takeBack() { amount_->StartValue(amount_->value(), 0.0, 1, "N0", noting("taken")); }
void NumbersPage::stop() {
  amount_->StopValue();
  note("stopped");
}

void NumbersPage::countDown() { counter_->Init(global().QOR->timestamp() + 5, noting("free")); }

void NumbersPage::topUp() { common().OpenTopMoney(); }

void NumbersPage::note(const char* text) { note_lab_->setText(texts_.message(text)); }
std::function<void()> NumbersPage::noting(const char* text) {
  // Keeps the pointer and no copy, so the key must outlive the callback; the callers here pass
  // literals. The text is looked up when the callback runs.
  return [this, text] { note(text); };
}
