/*
 * Reads small pieces of JSON as game settings and checks both the settings that come back and the
 * messages about mistakes. The reader appends its messages to the caller's list and goes on, so a
 * faulty file still gives usable values. The number passed between the two is the count of lines
 * that the catalogue promises.
 */
#include "slot/kit/settings/game_settings.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

TEST(GameSettings, NamesEachMistakeOnce) {
  // Cells are numbered along the rows with five to a row. So in "0,5,2,3,4" cell 5 lies on reel 0
  // again and reel 1 has none, while 24 belongs to the last reel but lies below the last row.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"reelz": 5})", R"("reelz" is no setting)"},
      {R"({"roll": {"sped": 5}})", R"("roll.sped" is no setting)"},
      {R"({"roll": {"speed": 0}})", R"("roll.speed" has 0)"},
      {R"({"rows": "four"})", R"("rows" has "four")"},
      {R"({"reel": "drum"})", R"("reel")"},
      {R"({"scatterReels": [5]})", R"("scatterReels" has 5)"},
      {R"({"show": {"animated": [3]}})", "the symbol 3"},
      {R"({"paytable": [[0, [1, 2]]]})", "one pay for each reel"},
      {R"({"wild": 20, "strips": [[20, 7]]})", "the symbol 7"},
      {R"({"wild": 20, "strips": [[20]], "stripOfCell": [1]})", R"("stripOfCell" has 1)"},
      {R"({"lines": ["0,1,2,3,24"]})", "not one cell of each reel"},
      {R"({"lines": ["0,5,2,3,4"]})", "not one cell of each reel"},
      {R"({"lines": ["0,1,2,3,4", "5,6,7,8,9"]})", "2 lines, the catalogue 1"},
      {"{", "can't be read"},
  };
  for (const auto& [file, mistake] : cases) {
    std::vector<std::string> mistakes;
    // The catalogue's count is 1, which the cases with a single line meet. Files without lines
    // aren't measured against it, or they would report a second mistake.
    GameSettings::read(JSON::Parse(file), 1, mistakes);
    EXPECT_THAT(mistakes, ElementsAre(HasSubstr(mistake))) << file;
  }
}

// The reader lists the names of a choice by their place, so they must stay in the order of its values.
TEST(GameSettings, ChoicesAreReadAsTheValuesOfTheirNames) {
  // The messages are dropped, so these checks rest on the values alone.
  const auto read = [](const char* file) {
    std::vector<std::string> mistakes;
    return GameSettings::read(JSON::Parse(file), 0, mistakes);
  };
  using Game = GameSettings;
  EXPECT_EQ(read(R"({"scatterRule": "byReel"})").scatterRule, Game::ScatterRule::ByReel);
  EXPECT_EQ(read(R"({"moreFree": "afterSet"})").moreFree, Game::MoreFree::AfterSet);
  EXPECT_EQ(read(R"({"prizeOrder": "win"})").prizeOrder, Game::PrizeOrder::Win);
  EXPECT_EQ(read(R"({"roll": {"passing": "random"}})").roll.passing, RollSettings::Passing::Random);
  EXPECT_EQ(read(R"({"roll": {"stopSounds": "none"}})").roll.stopSounds, RollSettings::StopSounds::None);
  EXPECT_EQ(read(R"({"show": {"allLinesBig": "fromFive"}})").show.allLinesBig, Game::Show::AllLinesBig::FromFive);
  EXPECT_EQ(read(R"({"sound": {"afterBigWin": "restarts"}})").sound.afterBigWin, Game::Sound::AfterBigWin::Restarts);
}

TEST(GameSettings, AMistakeLeavesTheRestAsItIs) {
  std::vector<std::string> mistakes;
  // The refused speed keeps its default while its neighbour fastSpeed is taken. The bad line
  // becomes an empty text and isn't removed, so the second line keeps its index.
  const auto file = R"({"roll": {"speed": -1, "fastSpeed": 33}, "lines": ["0,1", "5,6,7,8,9"]})";
  const GameSettings game = GameSettings::read(JSON::Parse(file), 2, mistakes);
  EXPECT_EQ(game.roll.speed, GameSettings().roll.speed);
  EXPECT_EQ(game.roll.fastSpeed, 33);
  EXPECT_THAT(game.lines, ElementsAre("", "5,6,7,8,9"));
}

}  // namespace
