// Games of outside providers. Each is entered after a question; which one, a table in the source tells.
#pragma once

#include "engine/layouts/component_class.h"
#include "lobby/games/from.h"

// Asks whether to play the game of that name; `go` is called if the player wants to.
void askToPlay(const Tracked& owner, const std::string& name, std::function<void()> go);

// `way` is a row of the table, such as "ThirdPartyGame"; `argument` the provider's code or, where the row has the code,
// the game's id there. Nothing happens for a game that the table "ThirdPartyGames" has no name for.
void clickEnterOutsideGame(const Tracked& owner, From from, std::string_view way, const std::string& argument);
// One that the catalogue lists.
void clickEnterThirdPartyGameByGameID(const Tracked& owner, From from, const std::string& gameID);

// A button of the front page for such a game. It writes the game's name.
class OutsideGameBtn : public Component {
public:
  static void describe(ClassTable<OutsideGameBtn>& table);

  void created() override;

private:
  std::string way_, argument_;
  Ref<Node> name_lab_;
};
