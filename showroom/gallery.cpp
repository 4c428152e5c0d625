/*
 * Shows one page of samples at a time and lets the controls on it act on each other. `open`
 * chooses the page, and the other operations find their parts by name within it, so `roll`,
 * `separate`, `follow` and `switchView` do nothing where those are missing. `step` looks for
 * changed files and replaces the whole gallery by a freshly loaded one, which is to open at the
 * same page.
 */
#include "showroom/gallery.h"

#include "engine/drawing/view.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/text/format.h"
#include "engine/text/roll_number.h"
#include "engine/time/clock.h"
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "engine/widgets/progress_bar.h"

void Gallery::describe(ClassTable<Gallery>& table) {
  table.field("pages", &Gallery::pages)
      .operation("open", &Gallery::open)
      .operation("note", &Gallery::note)
      .operation("roll", &Gallery::roll)
      .operation("separate", &Gallery::separate)
      .operation("follow", &Gallery::follow)
      .operation("switchView", &Gallery::switchView);
}

template <class T>
T* Gallery::find(const char* name) const {
  const Node* found = page_ ? page_->findDescendant(name) : nullptr;
  return found ? found->get<T>() : nullptr;
}

void Gallery::open(std::string name) {
  if (page_) page_->hide();
  page_ = pages->find(name);
  if (page_) page_->show();
  notes_.clear();
}

void Gallery::started() {
  // `find` sees only the open page, so this one is opened before its buttons are set. It must hold
  // `state_0` to `state_3` and `grey_btn`.
  open("buttons");
  // All four states of a button side by side, whatever the finger does.
  for (int state = 0; state < 4; ++state) {
    auto* button = find<Button>(("state_" + std::to_string(state)).c_str());
    button->setState(static_cast<Button::State>(state));
    button->setEnabled(false);
  }
  find<Button>("grey_btn")->setState(Button::Disabled);
  open(first_);
}

void Gallery::note(std::string line) {
  notes_.insert(notes_.begin(), std::move(line));
  constexpr std::size_t most = 5;
  if (notes_.size() > most) notes_.resize(most);
  std::string text;
  for (const std::string& one : notes_) text += one + "\n";
  if (auto* label = find<Label>("notes_lab")) label->setText(text);
}

void Gallery::roll() {
  if (auto* number = find<RollNumber>("rolling")) number->start({.from = 0, .to = 12345678, .seconds = 1.5});
}

void Gallery::separate() {
  auto* input = find<Input>("amount_input");
  if (!input) return;
  std::string digits;
  for (const char sign : input->text()) {
    // Separators set by an earlier call drop out here: "1,234" gives 1234. Twelve digits are well
    // within what a double holds exactly.
    if (sign >= '0' && sign <= '9' && digits.size() < 12) digits += sign;
  }
  // `std::stod` throws on an empty string, so that case is kept away from it.
  input->setText(digits.empty() ? "" : formatNumber(std::stod(digits), "N0"));
}

void Gallery::follow() {
  const auto* slider = find<ProgressBar>("slider");
  auto* bar = find<ProgressBar>("bar");
  auto* percent = find<Label>("percent");
  if (!slider || !bar || !percent) return;
  bar->setValue(slider->value());
  percent->setText(formatNumber(slider->value() * 100, "F0") + " %");
}

void Gallery::switchView() {
  if (auto* view = find<View>("view")) view->setEnabled(!view->isEnabled());
}

// The gallery follows its files while somebody edits them.
void Gallery::step() {
  constexpr int framesBetweenLooks = 15;
  if (engine().clock().frame() % framesBetweenLooks != 0 || !engine().content().refresh()) return;
  Gallery* fresh = loadLayout(*node().parent(), "gallery", "gallery").get<Gallery>();
  // Has to be set before the new gallery runs `started`, which opens `first_`.
  if (fresh && page_) fresh->first_ = page_->name();
  node().destroy();
}
