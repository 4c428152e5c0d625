/*
 * Asks the player whether to enter an outside provider's game, then hands code, id and screen
 * direction to the navigation. The entries differ in where their Way comes from: a row of the
 * table found by place and name, or one put together from the catalogue. All of them meet in
 * ask(), which picks window and wording and calls back only if the player agrees.
 */
#include "lobby/games/outside_games.h"

#include "engine/text/label.h"
#include "engine/widgets/touch_area.h"
#include "lobby/games/refusals.h"
#include "models/tables/plugin_game.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/window_manager.h"

namespace {

enum class Question {
  Alert,    // enters when it closes
  Confirm,  // enters on the right button
  Choice,   // either button enters: the left one upright, the right one wide
};
// The catalogue's direction is compared with these numbers and the navigation receives them, so
// the order matters: wide is 0, upright 1, playerChooses 2.
enum Direction { wide, upright, playerChooses };

struct Way {
  From from;
  std::string_view name;
  const char* code;    // empty: the argument is the code
  const char* prefix;  // with the argument, the key of the game's name
  Question question;
  bool tip;
  const char* window;
  int direction;
};

using enum From;
using enum Question;
// A row is found by place and name together, so that pair must be unique. The same name may ask
// differently in each place: "ThirdPartyGame" is an Alert in the GameList but a Confirm on the
// FrontPage.
constexpr Way ways[] = {
    {GameList,  "ThirdPartyGame",         "",    "",          Alert,   true,  "",     wide},
    {GameList,  "ThirdPartyGamePortrait", "",    "",          Alert,   true,  "",     upright},
    {GameList,  "ThirdPartyGameChoose",   "",    "",          Choice,  true,  "",     playerChooses},
    {GameList,  "761ThirdPartyGame",      "761", "761_",      Confirm, true,  "",     wide},
    {GameList,  "KYThirdPartyGame",       "KY",  "KY_",       Alert,   true,  "",     wide},
    {FrontPage, "ThirdPartyGame",         "",    "",          Confirm, false, "",     wide},
    {FrontPage, "ThirdPartyGamePortrait", "",    "",          Confirm, false, "",     upright},
    {FrontPage, "ThirdPartyGameChoose",   "",    "",          Choice,  true,  "",     playerChooses},
    {FrontPage, "761GameForKorvu",        "761", "761_korvu", Confirm, false, "",     wide},
    {FrontPage, "761ThirdPartyGameFish",  "761", "761_",      Confirm, true,  "fish", wide},
    {FrontPage, "761ThirdPartyGameOxox",  "761", "761_",      Confirm, true,  "oxox", wide},
    {FrontPage, "KYThirdPartyGame",       "KY",  "KY_",       Alert,   true,  "",     wide},
};

const Way* findWay(From from, std::string_view name) {
  const auto found = std::ranges::find_if(ways, [&](const Way& way) { return way.from == from && way.name == name; });
  return found == std::end(ways) ? nullptr : found;
}

TextTable texts() { return global().tool.texts("lobby", "ThirdPartyGames"); }

// `go` gets the direction.
void ask(const Tracked& owner, const Way& way, const std::string& name, const std::function<void(int)>& go) {
  const TextTable words = texts();
  const std::string tip = way.tip ? words.message("tpgn_android") : "";
  const std::string text = words.format(way.question == Choice ? "tpgnChoose_format" : "tpgn_format", name);
  // The default lets one closure serve both windows: an Alert calls it without an answer and so
  // goes on, while a Confirm passes false for the left button and nothing happens.
  const auto goAsTold = [go, direction = way.direction](bool agreed = true) {
    if (agreed) go(direction);
  };
  switch (way.question) {
    case Alert: WindowManager::Alert(owner, text, tip, goAsTold); return;
    case Confirm:
      return WindowManager::Confirm(owner, text, words.message("tpgnCancel_str"), Window::Usual,
                                    words.message("tpgnGo_str"), Window::Go, goAsTold, tip);
    case Choice:
      // Either answer enters, so the row's own direction is not used here.
      return WindowManager::Confirm(
          owner, text, words.message("tpgnChoose_port"), Window::Usual, words.message("tpgnChoose_land"), Window::Usual,
          [go](bool right) { go(right ? wide : upright); }, tip);
  }
}

void askAndEnter(const Tracked& owner, const Way& way, const std::string& name, const std::string& code,
                 const std::string& id) {
  // The answer comes after this function has returned, and `way` may be a caller's local. The
  // closure therefore copies what it needs; the window's name can stay a pointer because it is a
  // literal.
  ask(owner, way, name, [from = static_cast<int>(way.from), window = way.window, code, id](int direction) {
    global().navigation.EnterH5Game(from, window, code, id, direction);
  });
}

}  // namespace

void askToPlay(const Tracked& owner, const std::string& name, std::function<void()> go) {
  // The row lends only its Confirm without a tip; its direction is dropped. The result of findWay
  // is not tested, so this row has to stay in the table.
  ask(owner, *findWay(FrontPage, "ThirdPartyGame"), name, [go = std::move(go)](int) { go(); });
}

void clickEnterOutsideGame(const Tracked& owner, From from, std::string_view wayName, const std::string& argument) {
  const Way* way = findWay(from, wayName);
  const std::string name = way ? texts().message(way->prefix + argument) : "";
  if (name.empty()) return;
  const bool hasCode = *way->code != '\0';
  // For "KYThirdPartyGame" and argument "12" the name is looked up under "KY_12", the code is "KY"
  // and the id "12". For "ThirdPartyGame" the argument itself is the code and the id stays empty.
  askAndEnter(owner, *way, name, hasCode ? way->code : argument, hasCode ? argument : "");
}

void clickEnterThirdPartyGameByGameID(const Tracked& owner, From from, const std::string& gameID) {
  const auto* game = pluginGame().getOtherGameData(gameID);
  if (!game) return gameCloseMsg(gameComing);
  // The catalogue supplies name, code and id itself, so those columns stay empty. A direction of 2
  // becomes a Choice, which replaces it by 0 or 1 before the navigation sees it.
  const Way way{from, "", "", "", game->direction == playerChooses ? Choice : Confirm, true, "", game->direction};
  askAndEnter(owner, way, game->name, game->gameCode, game->gameCodeID);
}

void OutsideGameBtn::describe(ClassTable<OutsideGameBtn>& table) {
  table.field("way", &OutsideGameBtn::way_)
      .field("argument", &OutsideGameBtn::argument_)
      .field("name_lab", &OutsideGameBtn::name_lab_);
}

void OutsideGameBtn::created() {
  node().get<TouchArea>()->click.code = [this] { clickEnterOutsideGame(*this, FrontPage, way_, argument_); };
  const Way* way = findWay(FrontPage, way_);
  // An unknown way leaves the label as the layout wrote it, and a click on the button then does
  // nothing.
  if (way) name_lab_->get<Label>()->setText(texts().message(way->prefix + argument_));
}
