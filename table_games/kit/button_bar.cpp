/*
 * Runs the buttons of a bar from a table of keys: the state and auto-bet together decide what
 * shows and what can be used, and a change of either goes through `apply`. The lock stands apart
 * from both: a click takes it, `release` ends it, and it is tested when a button is clicked.
 */
#include "table_games/kit/button_bar.h"

#include "engine/widgets/button.h"

// The names stand in the order of the enumerators, so a new state needs its name at the same
// place.
std::span<const char* const> choiceNames(ButtonBar::State) {
  static constexpr const char* names[] = {"idle", "haveBet", "waitStart", "close", "lock"};
  return names;
}

std::span<const char* const> choiceNames(ButtonBar::InAuto) {
  static constexpr const char* names[] = {"off", "hidden", "only", "same"};
  return names;
}

void ButtonBar::Key::describe(RecordTable<Key>& table) {
  table.member("button", &Key::button)
      .member("usable", &Key::usable)
      .member("shows", &Key::shows)
      .member("hides", &Key::hides)
      .member("inAuto", &Key::inAuto)
      .member("locks", &Key::locks)
      .member("busyPicture", &Key::busyPicture);
}

void ButtonBar::describe(ClassTable<ButtonBar>& table) { table.field("keys", &ButtonBar::keys_); }

void ButtonBar::on(std::string_view button, std::function<void()> act) {
  for (const Key& key : keys_) {
    if (!key.button || key.button->node().name() != button) continue;
    // The handler keeps a reference into `keys_`, so that vector must not grow or move afterwards.
    key.button->click.code = [this, &key, act] {
      if (lockedBy_) return;
      // Locks before acting, so that `act` itself can call `release` when its step fails.
      if (key.locks) lock(key);
      act();
    };
  }
}

void ButtonBar::lock(const Key& key) {
  lockedBy_ = key.button;
  restingPicture_ = key.button->look(Button::Normal).picture;
  if (!key.busyPicture.empty()) key.button->setPicture(Button::Normal, key.busyPicture);
}

void ButtonBar::release() {
  // The exchange makes a second `release` do nothing.
  if (const auto button = std::exchange(lockedBy_, nullptr)) button->setPicture(Button::Normal, restingPicture_);
}

void ButtonBar::setState(State state) {
  state_ = state;
  apply();
}

void ButtonBar::setAuto(bool isAuto) {
  isAuto_ = isAuto;
  apply();
}

void ButtonBar::apply() {
  const auto holdsNow = [this](const std::vector<State>& states) { return std::ranges::count(states, state_) > 0; };
  for (const Key& key : keys_) {
    if (!key.button) continue;
    Node& shown = key.button->node();
    // Auto-bet comes first, so a state listed in `shows` or `hides` overrides it; a state listed
    // in both hides the button.
    if (key.inAuto == InAuto::Hidden) shown.setShown(!isAuto_);
    if (key.inAuto == InAuto::Only) shown.setShown(isAuto_);
    if (holdsNow(key.shows)) shown.show();
    if (holdsNow(key.hides)) shown.hide();
    key.button->setUsable(holdsNow(key.usable) && !(isAuto_ && key.inAuto == InAuto::Off));
  }
}
