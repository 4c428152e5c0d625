/*
 * Runs a scene of sample pages of which one is open at a time. Prepare() loads the texts before it
 * opens the first page, since note() and show() read them. open() changes the page and marks its
 * button in the menu, while show() finds a message box by the name of its button. What becomes of
 * the box comes back through note(), which writes it on the open page.
 */
#include "showroom/samples/samples.h"

#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/scenes/scene_loader.h"
#include "shell/windows/window_manager.h"

void Samples::describe(ClassTable<Samples>& table) {
  table.base<SceneRoot>()
      .field("menu", &Samples::menu_)
      .field("pages", &Samples::pages_)
      .operation("open", &Samples::open)
      .operation("show", &Samples::show)
      .operation("note", &Samples::note)
      .operation("go", &Samples::go)
      .operation("leave", &Samples::leave);
}

Routine Samples::Prepare(std::string, JSON) {
  texts_ = global().tool.texts("samples", "Samples");
  global().InstanceCommon();
  open("messages");
  global().setLoadingValue(1);
  co_return;
}

void Samples::open(std::string page) {
  // A name that no child has hides all the pages.
  for (Node* one : pages_->children()) {
    const bool isOpen = one->name() == page;
    one->setShown(isOpen);
    // Page and button are tied by name: the page "messages" needs a "messages_btn" in the menu,
    // with a Button on it.
    menu_->find(one->name() + "_btn")->get<Button>()->setPicture(Button::Normal, isOpen ? "row_chosen" : "row");
  }
}

void Samples::note(std::string text) {
  for (const Node* page : pages_->children()) {
    // A page without a note_lab is passed over, so a page need not have one.
    const Node* label = page->isShown() ? page->findDescendant("note_lab") : nullptr;
    if (label) label->get<Label>()->setText(texts_.message(text));
  }
}

// The second argument says that nothing of the scene has to be downloaded; goOnTo() in
// showroom/showroom.cpp passes it in the same sense.
void Samples::go(std::string scene) { SceneLoader::Load(scene, true); }

void Samples::leave() { SceneLoader::Load(SceneConfig::AUTH); }

void Samples::show(std::string message) {
  const auto text = [this](const char* key) { return texts_.message(key); };
  // This one and the next hold `this` and no local of show(), so they can still be called after it
  // has returned.
  const auto closed = [this] { note("closed"); };
  const auto answered = [this](bool ok) { note(ok ? "right" : "left"); };
  // These entries refer to locals of show(), unlike the two callbacks above. They may run only
  // before it returns, so none of them can be kept for later.
  const std::map<std::string, std::function<void()>> messages{
      {"alert_btn", [&] { WindowManager::Alert(*this, text("short"), closed); }},
      {"alertLong_btn", [&] { WindowManager::Alert(*this, text("long"), closed); }},
      {"alertTip_btn", [&] { WindowManager::Alert(*this, text("short"), text("tip"), closed); }},
      {"alertTwo_btn",
       [&] {
         // Two alerts are asked for in one call, the second without waiting until the first is
         // closed.
         WindowManager::Alert(*this, text("below"), closed);
         WindowManager::Alert(*this, text("above"), text("tip"), closed);
       }},
      {"confirm_btn", [&] { WindowManager::Confirm(*this, text("question"), answered); }},
      {"confirmLong_btn", [&] { WindowManager::Confirm(*this, text("long"), answered, text("tip")); }},
      {"confirmMain_btn",
       [&] {
         WindowManager::Confirm(*this, text("question"), texts_.button("later"), Window::Usual, texts_.button("buy"),
                                Window::Main, answered);
       }},
      {"confirmGo_btn",
       [&] {
         WindowManager::Confirm(*this, text("question"), texts_.button("leave"), Window::Leave, texts_.button("play"),
                                Window::Go, answered);
       }},
      {"prompt_btn", [&] { WindowManager::Prompt(*this, text("done"), true, closed); }},
      {"promptLong_btn", [&] { WindowManager::Prompt(*this, text("long"), 5, true, true, closed); }},
      {"promptFree_btn", [&] { WindowManager::Prompt(*this, text("done"), false, closed); }},
      {"promptTurned_btn", [&] { WindowManager::Prompt(*this, text("done"), false, 1, closed); }},
      {"loading_btn",
       [&] {
         // Loading() may give back nothing to close with; then no timer is set.
         if (const auto close = WindowManager::Loading(text("wait"))) after(3, close);
       }},
  };
  const auto found = messages.find(message);
  // A name that is not in the map does nothing.
  if (found != messages.end()) found->second();
}
