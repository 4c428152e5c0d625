/*
 * Shows four kinds of boxes, each from its own pool of windows. A call takes a window with `open`,
 * which raises the depth and the count, and shows it. For all but the loading box a function then
 * hears the answer, runs the caller's `next` and gives the window back to its pool. Since windows
 * are used again, the actions handed to callers compare the showing number before they act.
 * `created` has to run first, as it sets up the pools and `now` throws without it.
 */
#include "shell/windows/window_manager.h"

#include "engine/base/owned.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "shell/root/global.h"
#include "shell/windows/notice.h"

namespace {

Ref<WindowManager> singleton;

// Calls `next`, which may do anything: false when it has ended this showing of the window, as `Reset` does.
template <class Next, class... Values>
bool isLeftBy(const Next& next, const Window& window, Values... values) {
  // If `next` calls `Reset`, the window is already hidden, back in its pool and no longer counted;
  // doing all that again would spoil the count.
  const int showing = window.showing();
  next(values...);
  return window.showing() == showing;
}

// The button as it is shown: without a text it is the usual one.
WindowManager::Button filled(const WindowManager::Button& button, const char* usual) {
  return button.name.empty() ? WindowManager::Button{global().system_lan_json[usual]} : button;
}

// Where the caller marks neither answer, the one that goes on is marked.
void markMain(WindowManager::Button& left, WindowManager::Button& right) {
  // One mark is enough to leave both as they are. Otherwise the right one is marked, unless it
  // bears the text of the usual cancel button: with "OK" on the left and that text on the right,
  // the left one is marked.
  if (left.look != Window::Usual || right.look != Window::Usual) return;
  (right.name == global().system_lan_json["btn_cancel"] ? left : right).look = Window::Main;
}

void arrange(const Window& window, const MessageBox::Sign& sign) {
  if (auto* box = window.node().getInDescendants<MessageBox>()) box->arrange(sign);
}

}  // namespace

void WindowManager::describe(ClassTable<WindowManager>& table) {
  table.field("alertWindow", &WindowManager::alertWindow_)
      .field("confrimWindow", &WindowManager::confrimWindow_)
      .field("promptWindow", &WindowManager::promptWindow_)
      .field("loadingWindow", &WindowManager::loadingWindow_)
      .field("rotate_vec", &WindowManager::rotate_vec_)
      .field("basicDeapth", &WindowManager::basicDeapth_);
}

WindowManager& WindowManager::now() {
  if (!singleton) throw std::logic_error("there is no WindowManager");
  return *singleton;
}

void WindowManager::created() {
  if (singleton) return;
  singleton = this;
  deapth_ = basicDeapth_;
  // All four templates must be set by now, as they are dereferenced here.
  alertPool_ = Pool(*alertWindow_, 2, true);
  confirmPool_ = Pool(*confrimWindow_, 2, true);
  promptPool_ = Pool(*promptWindow_, 2, true);
  loadingPool_ = Pool(*loadingWindow_, 2, true);
}

// ---- the four kinds

WindowManager::CloseAction WindowManager::Alert(const Tracked& owner, AlertBox box) {
  box.next = owned(owner, std::move(box.next));
  WindowManager& manager = now();
  Window& window = manager.open(manager.alertPool_, box.rotate);
  box.button = filled(box.button, "btn_know");
  if (box.button.look == Window::Usual) box.button.look = Window::Main;
  window.SetButton(0, box.button.name, box.button.look);
  window.Show(manager.deapth_, box.content, box.tip, -1, [&manager, &window, next = std::move(box.next)](int) {
    // `next` runs while this box still counts, so a box that it opens gets a greater depth and
    // lies above.
    if (isLeftBy(next, window)) manager.close(manager.alertPool_, window);
  });
  arrange(window, box.sign);
  // The window may serve another alert by the time the caller uses this; the number then differs
  // and the other alert stays open.
  return [window = Ref(window), showing = window.showing()] {
    if (window && window->showing() == showing) window->Ok();
  };
}

void WindowManager::Confirm(const Tracked& owner, ConfirmBox box) {
  box.next = owned(owner, std::move(box.next));
  WindowManager& manager = now();
  Window& window = manager.open(manager.confirmPool_);
  box.left = filled(box.left, "btn_cancel");
  box.right = filled(box.right, "btn_ok");
  markMain(box.left, box.right);
  window.SetButton(0, box.left.name, box.left.look);
  window.SetButton(1, box.right.name, box.right.look);
  window.Show(manager.deapth_, box.content, box.tip, -1, [&manager, &window, next = std::move(box.next)](int click) {
    if (isLeftBy(next, window, click == 1)) manager.close(manager.confirmPool_, window);
  });
  arrange(window, box.sign);
}

void WindowManager::Prompt(const Tracked& owner, PromptBox box) {
  box.next = owned(owner, std::move(box.next));
  WindowManager& manager = now();
  if (manager.isSingle_) {
    if (box.alwaysGoesOn) box.next();
    return;
  }
  manager.isSingle_ = true;
  Window& window = manager.open(manager.promptPool_, box.rotate);
  const auto answer = [&manager, &window, next = std::move(box.next)](int) {
    // Unlike in an alert, the place is freed and the window hidden before `next` runs, so that
    // `next` can show a prompt or a loading box of its own. The window goes back to the pool only
    // afterwards, so such a prompt gets another one.
    manager.isSingle_ = false;
    manager.countDown();
    window.Hide();
    if (isLeftBy(next, window)) manager.promptPool_.Push(window);
  };
  window.Show(manager.deapth_, box.content, "", box.showTime, answer, box.background, box.canSkip);
  arrange(window, box.sign);
  const bool isLevel = box.rotate == 0 && !engine().screen().isUpright();
  const bool isPlain = box.sign.picture.empty() && box.sign.amount.empty();
  if (auto* notice = window.node().get<Notice>()) {
    notice->show(withLineBreaks(box.content), !box.background && isLevel && isPlain);
  }
}

WindowManager::CloseAction WindowManager::Loading(const std::string& content) {
  WindowManager& manager = now();
  if (manager.isSingle_) return {};
  manager.isSingle_ = true;
  Window& window = manager.open(manager.loadingPool_);
  window.Show(manager.deapth_, content, "", -1, {});
  return [&manager, window = Ref(window), showing = window.showing()] {
    // After `Reset` the number differs, so a late call cannot free the place that a newer prompt
    // holds.
    if (!window || window->showing() != showing) return;
    manager.isSingle_ = false;
    --manager.count_;  // the next box still lies above this one, which fades out
    window->Hide();
    manager.loadingPool_.Push(*window);
  };
}

// ---- what they share

Window& WindowManager::open(Pool& pool, int rotate) {
  ++deapth_;
  ++count_;
  Window& window = *pool.Pull();
  // `rotate` is an index into `rotate_vec_`, so it must be 0 or 1 unless the layout lists more
  // angles.
  const std::size_t turn = engine().screen().isUpright() ? 1 : rotate;
  window.setRotate(Rotation::fromAngles(rotate_vec_[turn]));
  return window;
}

void WindowManager::countDown() {
  // The depth falls back only with the last box. With boxes at 1 and 2, closing the lower one and
  // going back to 1 would give the next box depth 2 as well.
  if (--count_ == 0) deapth_ = basicDeapth_;
}

void WindowManager::close(Pool& pool, Window& window) {
  countDown();
  window.Hide();
  pool.Push(window);
}

int WindowManager::count() { return now().count_; }

void WindowManager::Reset() {
  WindowManager& manager = now();
  for (Pool* pool : {&manager.alertPool_, &manager.confirmPool_, &manager.promptPool_, &manager.loadingPool_}) {
    pool->PushAll([](Window& window) { window.Hide(); });
  }
  manager.isSingle_ = false;
  manager.count_ = 0;
  manager.deapth_ = manager.basicDeapth_;
}
