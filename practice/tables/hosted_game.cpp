/*
 * Keeps the list of visitors that decides who may use a game's routes. `welcome` fills it and
 * `dismiss` shortens it, while each route made by `serve` looks the caller up on every call,
 * before the game's own handler runs.
 */
#include "practice/tables/hosted_game.h"

#include <algorithm>
#include <utility>

#include "practice/tables/game_hall.h"

namespace practice {

JSON playerRecord(const Player& player) {
  const JSON record{{"gid", player.gid}, {"nickname", player.nickname}, {"vip", player.vip}, {"level", player.level}};
  for (const auto& [kind, amount] : moneyOf(player.ledger.credit)) record.Add(kind, amount);
  return record;
}

JSON goldOf(const Player& player) { return {{"gold", player.ledger.credit.gold}}; }

HostedGame::HostedGame(World& world, std::string name, std::string id)
    : Domain(world, std::move(name)), gameID(std::move(id)) {
  world.domain<GameHall>().host(*this);
}

void HostedGame::serve(const std::string& name, Route answer) {
  route(GameHall::road, name, [this, answer = std::move(answer)](Call& call) {
    return std::ranges::count(visitors_, call.player) > 0 ? answer(call) : envelope(1);
  });
}

void HostedGame::tell(const Player& player, const std::string& name, const JSON& body) const {
  push(player.gid, name, body, GameHall::road);
}

void HostedGame::welcome(Player& player) {
  // The flag is set before `open` runs, so the game opens once, with the first visitor, and not
  // again for later ones.
  if (!std::exchange(isOpen_, true)) open();
  if (std::ranges::count(visitors_, &player) == 0) visitors_.push_back(&player);
}

void HostedGame::dismiss(Player& player) {
  // `leave` runs while the player is still in the list.
  leave(player);
  std::erase(visitors_, &player);
}

}  // namespace practice
