/*
 * Lists the slot games in the cache with their sizes and deletes one after a question. Opening
 * adds up the cached bundles by game and fills pooled rows; a row's button runs the action it was
 * given, which leads through the question to the deletion. The deletion shows a panel with a timed
 * bar and then builds the list again from the cache sizes. While that panel is shown, no second
 * deletion starts.
 */
#include "profile/settings/delete_games_ui.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/widgets/progress_bar.h"
#include "profile/names.h"
#include "profile/list_page.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/global.h"
#include "shell/windows/window_manager.h"

void settingDelSlotItemUI::describe(ClassTable<settingDelSlotItemUI>& table) {
  table.field("texture", &settingDelSlotItemUI::texture_)
      .field("name_lab", &settingDelSlotItemUI::name_lab_)
      .field("size_lab", &settingDelSlotItemUI::size_lab_)
      .operation("clickDel", &settingDelSlotItemUI::clickDel);
}

void settingDelSlotItemUI::Init(const std::string& gameID, const std::string& size, std::function<void()> del_action) {
  texture_->setPicture(formatText("dlg_img_logo_small_game{0}", gameID));
  name_lab_->setText(gameNameOrID(gameID));
  size_lab_->setText(size);
  del_action_ = std::move(del_action);
}

void settingDelSlotUI::describe(ClassTable<settingDelSlotUI>& table) {
  table.base<WindowBase>()
      .field("list", &settingDelSlotUI::list_)
      .field("deletePanel", &settingDelSlotUI::deletePanel_)
      .field("delete_sli", &settingDelSlotUI::delete_sli_)
      .field("delete_lab", &settingDelSlotUI::delete_lab_);
}

settingDelSlotUI::Sizes settingDelSlotUI::sizesByGame(const Sizes& bundles, const std::string& defaultGameID) {
  Sizes totals;
  for (const auto& [bundle, size] : bundles) {
    // A name without a slash counts whole, since substr then gets npos as its length.
    const std::string gameID = bundle.substr(0, bundle.find('/'));
    // A new key starts at 0: "1001/a" with 3 and "1001/b" with 2 give 5 under "1001". The map
    // sorts the IDs as text, and that is the order of the rows.
    if (gameID.starts_with('1') && gameID != defaultGameID) totals[gameID] += size;
  }
  return totals;
}

void settingDelSlotUI::Open() {
  // InitData hides the delete panel, so opening again during a deletion would take the bar away
  // while its timer still runs.
  if (isShowing()) return;
  WindowBase::Open();
  InitData();
}

void settingDelSlotUI::Close() {
  // Stops the timer, whose last step would otherwise refill the list and prompt after the closing.
  // The deletion itself was ordered before the timer began.
  deleting_.cancel();
  WindowBase::Close();
}

void settingDelSlotUI::InitData() {
  const AssetBundleManager& bundles = *global().ab_manager;
  const Sizes sizes = sizesByGame(bundles.cacheSize_dic, bundles.defaultGameID());
  deletePanel_->hide();
  list_->present(rows_, sizes.size(), [&](settingDelSlotItemUI& row, int index) {
    // A map has no index, so each row steps there from the beginning. The row's action keeps its
    // own copy of the ID, because `sizes` ends with this call.
    const auto game = std::next(sizes.begin(), index);
    row.Init(game->first, texts().format("size_format", game->second),
             [this, gameID = game->first] { checkDeleteSlot(gameID); });
  });
}

void settingDelSlotUI::checkDeleteSlot(const std::string& gameID) {
  const auto answer = [this, gameID](bool ok) {
    if (ok) doDeleteSlot(gameID);
  };
  WindowManager::Confirm(*this, texts().format("delAsk_format", gameNameOrID(gameID)), texts().button("delCancel_btn"),
                         Window::Usual, texts().button("delOK_btn"), Window::Leave, answer);
}

// The files are gone at once; the bar takes a second, so that the player sees it happen.
void settingDelSlotUI::doDeleteSlot(const std::string& gameID) {
  // The answer comes later than the question: by then the window may be closed.
  if (!isShowing() || deletePanel_->isShown()) return;
  delete_lab_->setText(texts().format("del_format", gameNameOrID(gameID)));
  delete_sli_->setValue(0);
  deletePanel_->show();
  global().ab_manager->deleteBundle(gameID);
  // The time is read from the clock and not counted in ticks, so late ticks do not make it longer.
  // After 0.5 seconds the bar stands at 0.5; the list is refilled at 1.1, a little after the bar
  // has reached 1.
  deleting_ = every(0.01, [this, start = engine().clock().realTime()] {
    const double passed = engine().clock().realTime() - start;
    delete_sli_->setValue(static_cast<float>(passed));
    if (passed < 1.1) return false;
    InitData();
    WindowManager::Prompt(texts().message("delSuccess_msg"), false);
    return true;
  });
}
