/*
 * Lays the device's web view over the area of a window. Open() asks for the address, and the
 * answer leads either to openWebview() or straight to Close(). isOpen_ covers the time from the
 * question on, while isShowing() decides whether the view is touched. hidden() and shown() switch
 * the view without a fade and leave isOpen_ alone.
 */
#include "bank_activity/window/webview_page.h"

#include "engine/base/owned.h"
#include "engine/device/device.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"

namespace {

constexpr float fadeSeconds = 0.4f;

WebView& webView() { return engine().device().webView(); }

// Empty for what is no web address.
std::string hostOf(const std::string& address) {
  if (!address.starts_with("http://") && !address.starts_with("https://")) return "";
  const std::size_t from = address.find("//") + 2;
  // A backslash ends the authority too, as browsers read it like a slash. If none of these
  // characters follows, the rest of the text is taken.
  const std::string authority = address.substr(from, address.find_first_of("/\\?#", from) - from);
  // A user name before the last @ is cut off, so it can't pass for the host. Without an @, npos +
  // 1 wraps to 0 and everything is kept.
  const std::string host = authority.substr(authority.rfind('@') + 1);
  return host.substr(0, host.rfind(':'));
}

}  // namespace

void ActivityWebviewUI::describe(ClassTable<ActivityWebviewUI>& table) {
  table.base<WindowBase>()
      .field("widget", &ActivityWebviewUI::widget_)
      .field("host_lab", &ActivityWebviewUI::host_lab_)
      .operation("clickBrowser", &ActivityWebviewUI::clickBrowser);
}

void ActivityWebviewUI::greet(Step, Next next) { webView().canShowPages() ? Open(true, std::move(next)) : next(); }

void ActivityWebviewUI::Open(bool fromLogin, Next next) {
  if (std::exchange(isOpen_, true)) return;
  keep(std::move(next));
  global().QOR->updateWebviewURL(owned(*this, [this, fromLogin](const std::vector<std::string>& addresses) {
    // The window may have been closed before the answer came; then nothing must open any more.
    if (!isOpen_ || isShowing()) return;
    address_ = addresses.empty() ? "" : addresses.front();
    if (!hostOf(address_).empty()) return openWebview();
    // At login a missing page is passed over silently; only a player who asked for it is told.
    if (!fromLogin) common().commingSoonUI();
    Close();
  }));
}

void ActivityWebviewUI::openWebview() {
  host_lab_->setText(hostOf(address_));
  GreetingWindow::Open();
  WebView& view = webView();
  view.setFrame(frameOnScreen());
  view.setTakesBackKey(false);
  view.setOpensLinksInBrowser(false);
  // During the first load, links and redirects stay in the view; afterwards a link goes to the
  // browser. This is set before load(), so that the end of loading can't be missed.
  view.pageFinished = [&view] { view.setOpensLinksInBrowser(true); };
  view.load(address_);
  view.show(fadeSeconds);
}

// Where the area will be once the box has popped up.
Rect ActivityWebviewUI::frameOnScreen() const {
  const Rect area = widget_->bounds();
  // Y grows upwards here: an area at y = -100 with a height of 300 has its upper edge at 200.
  const Vec3 upperLeft = widget_->position() + Vec3{area.x, area.y + area.height, 0};
  const Screen& screen = engine().screen();
  const Vec2 from = screen.toWindow(window->placement().point(upperLeft).flat());
  const Vec2 to = screen.toWindow(window->placement().point(upperLeft + Vec3{area.width, -area.height, 0}).flat());
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

void ActivityWebviewUI::clickBrowser() { global().openWebAddress(address_); }

void ActivityWebviewUI::Close() {
  if (isShowing()) webView().hide(fadeSeconds);
  isOpen_ = false;
  GreetingWindow::Close();
}

void ActivityWebviewUI::hidden() {
  if (isShowing()) webView().hide(0);
}

void ActivityWebviewUI::shown() {
  if (isShowing()) webView().show(0);
}
