/*
 * Keeps a label at the present value of a jackpot. The layout's choices are turned into a key and
 * a room anew at each update, so the label goes along when the played game or the player's room
 * changes.
 */
#include "lobby/jackpot_label.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "lobby/game_ids.h"
#include "models/player/user.h"
#include "models/slots/jackpot.h"
#include "models/slots/slot.h"
#include "shell/common/common_manager.h"

// The names stand in the order of Key's enumerators; keep the two in step.
std::span<const char* const> choiceNames(JackpotLabel::Key) {
  static constexpr const char* names[] = {"game", "playedGame", "power", "board"};
  return names;
}

std::span<const char* const> choiceNames(JackpotLabel::Room) {
  static constexpr const char* names[] = {"fixed", "player", "played"};
  return names;
}

void JackpotLabel::describe(ClassTable<JackpotLabel>& table) {
  table.field("key", &JackpotLabel::key_)
      .field("room", &JackpotLabel::room_)
      .field("roomNO", &JackpotLabel::roomNO_)
      .field("onlyRunning", &JackpotLabel::onlyRunning_)
      .field("onlyAboveZero", &JackpotLabel::onlyAboveZero_)
      .field("onlyVisible", &JackpotLabel::onlyVisible_);
}

void JackpotLabel::created() { label_ = node().get<Label>(); }

bool JackpotLabel::follow(int game, int room) {
  game_ = game;
  roomNO_ = room;
  // Without this, a label blanked below would stay blank if the value that returns equals the one
  // written last.
  written_.reset();
  if (update()) return true;
  label_->setText("");
  return false;
}

void JackpotLabel::hold(double value) {
  isHeld_ = true;
  // The held value is remembered as written. If 300 is held while the jackpot is at 500, the first
  // update after release() sees the difference and writes 500.
  write(value);
}

void JackpotLabel::step() {
  if (isHeld_ || (onlyVisible_ && !label_->isVisible())) return;
  if (!onlyRunning_ || jackpot().isRunning(key(), room())) update();
}

int JackpotLabel::key() const {
  switch (key_) {
    case Key::PlayedGame: return gameNumber(slot().local_game_id);
    case Key::Power: return Jackpot::powerJpKey;
    case Key::Board: return jackpot().boardKey();
    case Key::Game: break;
  }
  return game_;
}

int JackpotLabel::room() const {
  if (room_ == Room::Fixed) return roomNO_;
  return room_ == Room::Player ? user().room : slot().local_room_no;
}

bool JackpotLabel::update() {
  const auto value = jackpot().shown(key(), room());
  // With onlyAboveZero_, 0 counts as no value: a step leaves the old text, while follow() blanks
  // it.
  if (!value || (onlyAboveZero_ && *value <= 0)) return false;
  if (value != written_) write(*value);
  return true;
}

void JackpotLabel::write(double value) {
  written_ = value;
  label_->setText(formatNumber(value, common().getValueFormat(0)));
}
