// The buttons of a live table. The layout says in a table which of them work and show in which state of the bar:
//
//   <ButtonBar><keys>
//     <key button="start_btn" usable="idle haveBet" locks="yes" busyPicture="button_gold_down"/>
//     <key button="last_btn" usable="idle haveBet" shows="idle lock" hides="haveBet"/>
//     <key button="auto_btn" usable="idle haveBet waitStart close" inAuto="hidden"/>
//
//   bar.on("start_btn", [this] { if (!send()) bar.release(); });
//
// A state that neither shows nor hides a button leaves it as it is. A key that `locks` takes the input lock: no button
// of the bar does anything until `release`.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class Button;

class ButtonBar : public Component {
public:
  enum class State { IDLE, IDLE_HAVEBET, WAIT_START, CLOSE, LOCK };
  // What auto-bet does to a button: it doesn't work; it gives way; it is there only then; nothing.
  enum class InAuto { Off, Hidden, Only, Same };

  struct Key {
    Ref<Button> button;
    std::vector<State> usable, shows, hides;
    InAuto inAuto = InAuto::Off;
    bool locks = false;
    std::string busyPicture;  // while it holds the lock
    static void describe(RecordTable<Key>& table);
  };
  static void describe(ClassTable<ButtonBar>& table);

  // What the button of that name does. A name that this bar lacks is passed over.
  void on(std::string_view button, std::function<void()> act);

  State state() const { return state_; }
  void setState(State state);
  bool isAuto() const { return isAuto_; }
  void setAuto(bool isAuto);
  void release();

  void started() override { apply(); }  // once the buttons know their own colours

private:
  void lock(const Key& key);
  void apply();

  std::vector<Key> keys_;
  State state_ = State::CLOSE;
  bool isAuto_ = false;
  Ref<Button> lockedBy_;
  std::string restingPicture_;
};

std::span<const char* const> choiceNames(ButtonBar::State);
std::span<const char* const> choiceNames(ButtonBar::InAuto);
