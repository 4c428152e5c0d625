// Writes a running jackpot on the label of its node, in the lobby's format.
//
//   <JackpotLabel key="power" room="played"/>         the power jackpot of the room that is being played
//   <JackpotLabel roomNO="2" onlyVisible="yes"/>      room 2 of the game that code names with `follow`
//
// It writes only when the value has changed, and leaves the label as it is while there is no value.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class JackpotLabel : public Component {
public:
  enum class Key { Game, PlayedGame, Power, Board };  // Board: the power jackpot, or else the lobby's
  enum class Room { Fixed, Player, Played };

  static void describe(ClassTable<JackpotLabel>& table);

  // Follows another game, or another fixed room, and writes its value at once. Without one: blank, and false.
  bool follow(int game) { return follow(game, roomNO_); }
  bool follow(int game, int room);
  // Shows this value until it is released.
  void hold(double value);
  void release() { isHeld_ = false; }

  void created() override;
  void step() override;

private:
  int key() const;
  int room() const;
  bool update();
  void write(double value);

  Key key_ = Key::Game;
  Room room_ = Room::Fixed;
  int game_ = -1, roomNO_ = 0;
  bool onlyRunning_ = false, onlyAboveZero_ = false, onlyVisible_ = false;

  Ref<Label> label_;
  std::optional<double> written_;
  bool isHeld_ = false;
};

std::span<const char* const> choiceNames(JackpotLabel::Key);
std::span<const char* const> choiceNames(JackpotLabel::Room);
