/*
 * Checks which number format applies to a game and a room, and whether it counts as one with
 * decimals. A list of formats is installed first; slot and table games then fix a target from the
 * service's current game and room, and later questions are answered from that target. What a list
 * does not cover falls back to the lobby's formats.
 */
#include "shell/common/common_manager.h"
#include "tests/shell/root/root_test.h"

namespace {

struct ValueFormatsTest : RootTest {
  ValueFormats& formats = common();
  SlotService& slot = *global().QOR->slot;
  PluginGameService& table = *global().QOR->pluginGame;

  void install(const char* list) { formats.InstallValueFormat(JSON::Parse(list)); }
  // The target is taken from the three fields at the moment of the Set call, so they have to be
  // filled before it.
  std::string atTable(const std::string& game, int room, const std::string& type) {
    table.local_game_id = game;
    table.local_room_no = room;
    table.local_room_type = type;
    formats.SetTargetPluginGameForValueFormat();
    return formats.getPluginGameValueFormat();
  }
};

TEST_F(ValueFormatsTest, EachRoomHasItsOwnAndAllElseFallsBack) {
  // Game 1005 has formats for rooms 0 and 1 only. Room 2 therefore takes the lobby's third, N1,
  // but counts as having no decimals, since these are judged by the game's own list.
  install(R"([{"gameID": "lobby", "value": ["N0", "N2", "N1"]}, {"gameID": "1005", "value": ["F2", "N0"]},
              {"gameID": "1006"}])");
  struct Case {
    const char* game;
    int room;
    const char* format;
    bool isFloat;
  };
  for (const auto& [game, room, format, isFloat] : {
           Case{"lobby", 0, "N0", false},
           Case{"lobby", 1, "N2", true},
           Case{"lobby", 3, "N0", false},
           Case{"lobby", -1, "N0", false},
           Case{"1005", 0, "F2", true},
           Case{"1005", 1, "N0", false},
           Case{"1005", 2, "N1", false},  // the lobby's format, but not its decimals
           Case{"1005", -1, "N0", false},
           Case{"1006", 1, "N2", false},
           Case{"1001", 1, "N2", false},
       }) {
    EXPECT_EQ(formats.getGameValueFormat(game, room), format) << game << " " << room;
    EXPECT_EQ(formats.checkGameValueIsFloat(game, room), isFloat) << game << " " << room;
  }
  EXPECT_EQ(formats.getValueFormat(1), "N2");
  EXPECT_TRUE(formats.checkLobbyIsFloat(1));
}

TEST_F(ValueFormatsTest, ASlotGameKeepsWhatWasChosenForIt) {
  install(R"([{"gameID": "lobby", "value": ["N1"]}, {"gameID": "1005", "value": ["N0", "N2"]}])");
  EXPECT_EQ(formats.getSlotGameValueFormat(), "");
  slot.local_game_id = "1005";
  slot.local_room_no = 1;
  formats.setTargetSlotGameForValueFormat();
  EXPECT_TRUE(formats.checkSlotGameValueIsFloat());
  // Changing the service's game has no effect on the format until the target is set again.
  slot.local_game_id = "";
  EXPECT_EQ(formats.getSlotGameValueFormat(), "N2");
  formats.setTargetSlotGameForValueFormat();
  EXPECT_EQ(formats.getSlotGameValueFormat(), "N1");
}

TEST_F(ValueFormatsTest, TableGamesMayGoByTheTypeOfTheirRoom) {
  install(R"([{"gameID": "lobby", "value": ["N1", "N3"]}, {"gameID": "9000", "value": ["N0", "N2"]},
              {"gameID": "8000", "valueDic": [["A", "N2"], {"type": "B", "code": "F0"}]}])");
  // A valueDic entry may be a pair or an object with type and code; both are read.
  EXPECT_EQ(atTable("8000", 1, "A"), "N2");
  EXPECT_EQ(atTable("8000", 1, "B"), "F0");
  // An unknown type gives the lobby's first format, N1, and not the N3 that stands at room 1.
  EXPECT_EQ(atTable("8000", 1, "C"), "N1");
  EXPECT_EQ(atTable("8000", 1, ""), "N1");
  EXPECT_EQ(atTable("9000", 1, ""), "N2");
  // Refers to the latest target, game 9000 in room 1, so it must stay behind that line.
  EXPECT_TRUE(formats.checkPluginGameValueIsFloat());
  EXPECT_EQ(atTable("7000", 1, ""), "N1");
  EXPECT_EQ(atTable("", 1, "A"), "N1");
  atTable("8000", 0, "A");
  formats.ReleaseTargetPluginGameForValueFormat();
  EXPECT_EQ(formats.getPluginGameValueFormat(), "N1");
  EXPECT_EQ(formats.getGameValueFormat("8000", 0), "N1");
}

TEST_F(ValueFormatsTest, AListThatComesLateIsTakenOverWithoutItsBrokenEntries) {
  EXPECT_EQ(formats.getValueFormat(1), "N0");
  // Four entries are broken, one warning each: a bare number, a value that is no list, a missing
  // gameID and a pair without a format. The lobby's entry after them still counts.
  global().config.valueFormat_json =
      JSON::Parse(R"([7, {"gameID": "1005", "value": "N2"}, {"value": ["N2"]}, {"gameID": "8000", "valueDic": [["A"]]},
                      {"gameID": "lobby", "value": ["N0", "N2"]}])");
  global().config.valueFormatChanged();
  EXPECT_EQ(formats.getValueFormat(1), "N2");
  EXPECT_EQ(formats.getGameValueFormat("1005", 0), "N0");
  EXPECT_EQ(warnings.size(), 4u);
  install("null");
  EXPECT_EQ(formats.getValueFormat(1), "N0");
}

}  // namespace
