/*
 * Checks small rules of the profile windows on plain values: the weight of a nickname, the wording
 * of the last login, download sizes, reward amounts and the order of best spins. Most cases are
 * tables of input and expected result. The last one needs the shell fixture, because sorting also
 * writes to the settings.
 */
#include "engine/device/settings.h"
#include "models/player/ego_data.h"
#include "profile/settings/delete_games_ui.h"
#include "profile/user/data_page.h"
#include "profile/user/edit_profile_ui.h"
#include "shell/widgets/reward_slots.h"
#include "tests/support/shell_test.h"

using testing::ElementsAre;
using testing::Pair;

// The weight depends on letters and not on their bytes: é1 is 2 + 1 = 3, and the emoji counts 2
// although it takes four bytes.
TEST(Nickname, CountsLettersOfSeveralBytesTwice) {
  for (const auto& [name, weight] :
       {std::pair{"", 0}, {"twelve_signs", 12}, {"黃金王朝黃金", 12}, {"é1", 3}, {"ทอง", 6}, {"😀", 2}}) {
    EXPECT_EQ(nicknameWeight(name), weight) << name;
  }
}

TEST(LastLogin, IsRoundedUpAndBecomesADateAfterThirtyDays) {
  const TextTable texts("UserUI", JSON::Parse(R"({"format": {"lastLogin01_format": "{0} m",
      "lastLogin02_format": "{0} h", "lastLogin03_format": "{0} d", "lastLogin04_format": "yyyy/MM/dd"}})"));
  // Part of a unit counts as a whole one, so 3601 seconds make 2 hours, and a negative time gives
  // 0 minutes. From 30 full days on, 2592000 seconds, the date of the third argument is shown
  // instead.
  for (const auto& [seconds, text] : {std::pair{-5, "0 m"}, {1, "1 m"}, {3599, "60 m"}, {3600, "1 h"}, {3601, "2 h"},
                                      {86400, "1 d"}, {2591999, "30 d"}, {2592000, "1970/01/02"}}) {
    EXPECT_EQ(elapsedText(texts, seconds, 86400), text) << seconds;
  }
}

TEST(Downloads, AreAddedUpForEachSlotGameButTheDefaultOne) {
  // Game 1024 adds up to 2 + 3 = 5. The shared folders, 8001 and the default game 1000 are left
  // out.
  const settingDelSlotUI::Sizes bundles{{"common/a", 1}, {"lobby/a", 1}, {"8001/a", 1}, {"1000/a", 1},
                                        {"1024/a", 2},   {"1024/b", 3},  {"1002/a", 4}};
  EXPECT_THAT(settingDelSlotUI::sizesByGame(bundles, "1000"), ElementsAre(Pair("1002", 4), Pair("1024", 5)));
}

TEST(Rewards, AreReadInBothOfTheirShapes) {
  // Amounts come as plain numbers or as lists whose counts are added, 2 + 3 = 5. A count beside an
  // empty list of IDs is ignored, so the 9 in the last case gives 0.
  const std::pair<const char*, RewardSlots::Amounts> cases[] = {
      {R"({"gold": 0, "chip": 1500})", {0, 1500, 0, 0, 0}},
      {R"({"item": [{"count": 2}, {"count": 3}], "pieceID": [7], "pieceCount": 4})", {0, 0, 0, 5, 4}},
      {R"({"gem": 1, "itemID": [], "itemCount": 9, "piece": [{"count": 6}]})", {0, 0, 1, 0, 6}}};
  for (const auto& [earn, amounts] : cases) EXPECT_EQ(RewardSlots::amountsOf(JSON::Parse(earn)), amounts) << earn;
}

struct BestSpinOrder : ShellTest {};

TEST_F(BestSpinOrder, PutsFavouritesFirstAndIsRememberedForThePlayer) {
  EgoData data{.gid = "7"};
  data.read(JSON::Parse(R"({"achievements": [
      {"spinID": "a", "time": 1, "winScore": 40, "multiple": 20, "isFavorite": 1},
      {"spinID": "b", "time": 2, "winScore": 30, "multiple": 40},
      {"spinID": "c", "time": 3, "winScore": 20, "multiple": 30, "isFavorite": 1},
      {"spinID": "d", "time": 4, "winScore": 10, "multiple": 10}]})"));
  // Favourites a and c lead under each key, and both groups run from high to low: by time c, a and
  // then d, b. The player's gid, 7, ends the name of the setting.
  for (const auto& [key, wanted] : {std::pair{"TIME", "cadb"}, {"SCORE", "acbd"}, {"MULTIPLE", "cabd"}}) {
    data.sort(key);
    std::string order;
    for (const EgoDataItem& record : data.list) order += record.spinID;
    EXPECT_EQ(order, wanted) << key;
    EXPECT_EQ(engine.settings().text("egoListSortType7"), key);
  }
}
