/*
 * Keeps open windows in order and gives them their texts. A list shared by all of them holds that
 * order: opening puts a window at its end, one level above the highest one still seen, and closing
 * takes it out before it fades. The fade delays only the hiding of the node; `isShowing` is false
 * from its start. Messages go to WindowManager, with the window as their owner.
 */
#include "shell/windows/window_base.h"

#include "engine/base/owned.h"
#include "engine/drawing/panel.h"
#include "engine/drawing/sprite.h"
#include "engine/motion/tweens.h"
#include "engine/widgets/touch_area.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/dimmer.h"
#include "shell/windows/window_manager.h"

namespace {

constexpr int ordersOfAWindow = 10;
constexpr int highestLevel = 4;  // the loading screen stays above them

std::vector<Ref<WindowBase>> opened;  // from the lowest to the highest

void forget(const WindowBase* window) {
  std::erase_if(opened, [window](const Ref<WindowBase>& one) { return !one || one == window; });
}

}  // namespace

void WindowBase::describe(ClassTable<WindowBase>& table) {
  table.base<SharedWindow>()
      .field("texts", &WindowBase::texts_)
      .field("bundleName", &WindowBase::bundleName_)
      .operation("Open", &WindowBase::Open)
      .operation("Close", &WindowBase::Close)
      .operation("back", &WindowBase::back);
}

// ---- coming and going

void WindowBase::Open() {
  if (fading_) hideNow();  // so that its motion starts over
  rise();
  const Node* closer = window->find("box/close_btn");
  // A click that is set already stays, be it from elsewhere or from an earlier opening.
  if (auto* button = closer ? closer->get<TouchArea>() : nullptr; button && !button->click) {
    button->click.code = owned(*this, [this] { back(); });
  }
  window->show();
}

void WindowBase::rise() {
  // Taken out first, so that a window opened again does not count itself as the one below, and
  // moves to the top.
  forget(this);
  const WindowBase* below = top();
  opened.emplace_back(this);
  // Windows opened one above the other get 0, 1, 2, 3, 4 and then 4 again, so the lift ends at 4 *
  // 10 = 40.
  level_ = below ? std::min(below->level_ + 1, highestLevel) : 0;
  setMask(below != nullptr);
  if (auto* panel = window->get<Panel>()) panel->setLift(level_ * ordersOfAWindow);
}

void WindowBase::Close() {
  if (!isShowing()) return;
  forget(this);
  auto* fade = window->get<TweenAlpha>();
  auto* panel = window->get<Panel>();
  // Without a fade or a panel, or on an inactive node, there is no motion to wait for. Past this
  // line the panel exists, which `hideNow` relies on.
  if (!fade || !panel || !window->isActive()) return window->hide();
  fading_ = true;
  if (const Node* mask = window->find("mask"); mask && mask->get<Dimmer>()) mask->get<Dimmer>()->leave();
  panel->setTouchable(false);
  fade->reverse();
  faded_ = after(fade->duration, [this] { hideNow(); });
}

void WindowBase::hideNow() {
  // A window opened again must not be hidden by the call that its last closing left behind.
  faded_.cancel();
  fading_ = false;
  window->get<Panel>()->setTouchable(true);
  window->hide();
}

WindowBase* WindowBase::top() {
  for (auto one = opened.rbegin(); one != opened.rend(); ++one) {
    if (*one && (*one)->isShowing() && (*one)->window->isActive()) return one->get();
  }
  return nullptr;
}

void WindowBase::setMask(bool isSecondWindow) {
  const Node* mask = window->find("mask");
  Sprite* sprite = mask ? mask->get<Sprite>() : nullptr;
  if (!sprite) return;
  Colour colour = sprite->colour();
  constexpr float aboveAWindow = 0.68f;  // the one below is still seen, but does not compete
  colour.a = isSecondWindow ? aboveAWindow : global().maskAlpha[0];
  sprite->setColour(colour);
}

// ---- what it says

JSON WindowBase::table() const {
  return global().tool.tableFor(bundleName_.empty() ? node().bundle() : bundleName_, texts_);
}

TextTable WindowBase::texts() const { return {texts_, table()}; }

void WindowBase::alert(std::string_view key, std::function<void()> next) {
  WindowManager::Alert(*this, texts().message(key), std::move(next));
}

void WindowBase::promptSuccess(std::string_view key, std::function<void()> next) {
  WindowManager::Prompt(*this, {.content = texts().message(key), .next = std::move(next), .alwaysGoesOn = true});
}
