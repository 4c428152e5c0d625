// Announcements and good times, from the server to the ribbon and the board; and the cards of other players.
#include "engine/widgets/scroll_view.h"
#include "lobby/lobby_background.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "models/social/chat.h"
#include "models/social/g_party.h"
#include "models/social/mail.h"
#include "models/social/marquee.h"
#include "session/socket/protocol.h"
#include "social/service_info_ui.h"
#include "tests/support/player_test.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Gathers in raised the words of each announcement that the marquee passes on, whether or not a
// label shows them yet.
class Messages : public PlayerTest {
protected:
  explicit Messages(std::initializer_list<const char*> orders = {}) : PlayerTest(orders) {
    marquee().onReceivePushMarquee.add(owner, [this](int, const auto& data) { raised.push_back(data.content); });
  }

  static int now() { return global().QOR->timestamp(); }
  static JSON period(int start, int end) {
    return {{"gameID", "1000"}, {"roomNO", 1}, {"start", now() + start}, {"end", now() + end}};
  }
  // Empties the list first, so that only the given periods are in play.
  static void setPeriods(const std::vector<JSON>& periods) {
    gparty().gPartyList.clear();
    gparty().initGpartyData(JSON::Parse(periods), nullptr);
  }
  static std::vector<std::string> board(int count) {
    std::vector<std::string> texts;
    // The answer is written into a local variable, so this works only because it comes before
    // GetBoard returns.
    marquee().GetBoard(count, [&](const auto& answer) { texts = answer; });
    return texts;
  }
  static void useShortTexts() {
    marquee().marqueeJSON = JSON::Parse(R"({"billboard": {"default": "usual"}, "marquee": {"pieceLevel": ["*", "**"],
      "won": "{nickname} won {score} at {gameID}", "goodTime": "{roomNO}", "superGoodTime": "super {pieceLevel}"}})");
  }

  // A hidden label and an empty one both give an empty text.
  std::string label(const char* name) const { return shown(name) ? shown(name)->get<Label>()->text() : ""; }
  // What a label shows in that time, each text once for as long as it stays.
  std::vector<std::string> watch(const char* name, int seconds) {
    std::vector<std::string> texts{label(name)};
    // Looks twice a second, so a text that stands for less than half a second can be missed.
    for (int look = 0; look < seconds * 2; ++look) {
      pass(0.5);
      if (label(name) != texts.back()) texts.push_back(label(name));
    }
    return texts;
  }

  std::vector<std::string> raised;
};

TEST_F(Messages, RecordsBecomeWordsOrAreSkipped) {
  useShortTexts();
  slot().slots_data.at("1000").name = "Golden Dynasty";
  // The rows run in turn: the second is skipped because id 1 was already used, the third because
  // its time is over. A nickname is put in as it is: "{score}" is not filled again, and its
  // bracket is split by an invisible character so that it cannot act as markup. Level 1 picks the
  // second of two pieces, while 2 and -1 lie outside the list and give nothing.
  const struct {
    const char *key, *record, *words;
  } cases[] = {
      {"won", R"({"id": 1, "value": {"nickname": "Ann", "score": 5, "gameID": 1000}})", "Ann won 5 at Golden Dynasty"},
      {"won", R"({"id": 1, "value": {"nickname": "Again"}})", ""},
      {"won", R"({"id": 2, "expire": 1000})", ""},
      {"won", R"({"expire": 4000000000, "value": {"nickname": "{score}", "score": 7}})", "{score} won 7 at "},
      {"won", R"({"value": {"nickname": "[b]A\nB"}})", "[\u2060b]A B won  at "},
      {"lost", R"({"content": "not this"})", ""},
      {"", R"({"content": "as {it} stands"})", "as {it} stands"},
      {"superGoodTime", R"({"value": {"pieceLevel": 1}})", "super **"},
      {"superGoodTime", R"({"value": {"pieceLevel": 2}})", "super "},
      {"superGoodTime", R"({"value": {"pieceLevel": -1}})", "super "},
  };
  for (const auto& [key, record, words] : cases) {
    marquee().GetMarqueeDataFromPool(key, 0, JSON::Parse(record));
    // Makes a list of one text, or an empty list when the row expects no announcement.
    const std::vector<std::string> expected(*words ? 1 : 0, words);
    // Takes the words out and leaves raised empty for the next row.
    EXPECT_EQ(std::exchange(raised, {}), expected) << record;
  }
  EXPECT_THAT(warnings, testing::Contains(HasSubstr("no text \"lost\"")));
}

TEST_F(Messages, NewWordsComeWhenTheServerSaysSoAndNotWithEachRecord) {
  useShortTexts();
  practice.order(R"({"do": "push", "route": "UPDATECONFIG", "body": {"key": "gameMessage"}})");
  // The short text set by hand disappears once the new configuration has arrived, which tells that
  // the fetch is done.
  await([] { return marquee().text("won").empty(); }, 5);
  const std::string file = joined("config/", global().QOR->language, "/gameMessage.json");
  const std::size_t fetched = practice.seen(file).size();
  practice.order(R"({"do": "announce", "record": {"content": "Hello"}})");
  await([this] { return !raised.empty(); });
  // The announcement has arrived and the file was not asked for again.
  EXPECT_EQ(practice.seen(file).size(), fetched);
}

TEST_F(Messages, TheRibbonRunsUrgentMessagesInTurnAndHoldsTen) {
  // Neither of these two may reach the ribbon, which is why it is still hidden below.
  marquee().GetMarqueeDataFromPool("", 2, {{"content", "not urgent"}});
  marquee().GetMarqueeDataFromPool("", 1, {{"content", "nor this"}, {"priority", 2}});
  EXPECT_FALSE(shown("marqueeRibbon"));
  for (int number = 0; number < 12; ++number) marquee().GetMarqueeDataFromPool("", 1, {{"content", number}});
  // Twelve messages come, and the ribbon holds ten with the one that runs. 0 is already running,
  // so 10 pushes out 1 and 11 pushes out 2, the oldest that still wait.
  EXPECT_THAT(watch("emergency_lab", 56), ElementsAre("0", "3", "4", "5", "6", "7", "8", "9", "10", "11", ""));
  EXPECT_FALSE(shown("marqueeRibbon"));
}

TEST_F(Messages, APeriodIsDueByItsTimesAndItsGame) {
  useShortTexts();
  // The rows stand on both sides of each limit. The ribbon takes a period until 45 seconds after
  // its start, so -46 is too late. Ribbon and board both need more than 10 seconds before its end:
  // 11 is enough, 10 is not, although the period still runs. A game in state 1 is not announced
  // either.
  const struct {
    int start, end, gameState;
    bool onRibbon, onBoard, runs;
  } cases[] = {
      {1, 300, 0, false, false, false}, {0, 300, 0, true, true, true},   {-45, 300, 0, true, true, true},
      {-46, 300, 0, false, true, true}, {-5, 11, 0, true, true, true},   {-5, 10, 0, false, false, true},
      {-5, 0, 0, false, false, false},  {0, 300, 1, false, false, true},
  };
  for (const auto& [start, end, gameState, onRibbon, onBoard, runs] : cases) {
    SCOPED_TRACE(formatText("from {0} to {1}, state {2}", start, end, gameState));
    setPeriods({period(start, end)});
    slot().slots_data.at("1000").state = gameState;
    EXPECT_EQ(gparty().takeForMarquee() != nullptr, onRibbon);
    // Asking a second time gives nothing, since a period goes to the ribbon once.
    EXPECT_FALSE(gparty().takeForMarquee());
    EXPECT_THAT(board(2), ElementsAre(onBoard ? common().returnRoomName(1) : "usual", "usual"));
    EXPECT_EQ(gparty().runningIn("1000", 1) != nullptr, runs);
    // The same game in another room is not part of the period.
    EXPECT_FALSE(gparty().runningIn("1000", 0));
  }
  // The last row left the game in state 1, so the period is dropped as it is read.
  setPeriods({period(0, 300)});
  EXPECT_THAT(gparty().gPartyList, IsEmpty());  // its game is closed by now
}

TEST_F(Messages, TheBoardBeginsWithWhatIsOnAndShowsNothingStaleAfterAGame) {
  useShortTexts();
  // A line break divides the usual text into two that follow each other on the board.
  marquee().marqueeJSON["billboard"]["default"] = "one\ntwo";
  const JSON starred = period(-100, 30);
  starred.Add("marqueeStarNO", 0);
  setPeriods({starred});
  const auto comeBackAfter = [this](double seconds) {
    lobbyBackground().setLbgType(LobbyBackground::STATE::MACROOM, "1000");
    EXPECT_FALSE(shown("messageBoard"));
    pass(seconds);
    lobbyBackground().setLbgType(LobbyBackground::STATE::LOBBY, "0");
  };
  // After 4, 9 and 1 seconds about 16 of the 30 are left, so the good time still leads. Ten
  // seconds later about 6 are left, which is too few for the board, and the usual text comes
  // first.
  comeBackAfter(4);
  EXPECT_THAT(watch("msg_lab", 9), ElementsAre("super *", "one", "two"));
  comeBackAfter(1);
  EXPECT_EQ(label("msg_lab"), "super *");
  comeBackAfter(10);
  EXPECT_EQ(label("msg_lab"), "one");
}

struct BeforeAGoodTime : Messages {
  BeforeAGoodTime() : Messages({R"({"do": "goodTime", "in": 30})"}) {}

  void reconnect() {
    const int logins = seen(Protocol::Request::lobbyEntry);
    // Cuts the connection at the next request of this kind. Its answer arrives only once the
    // client is back, and the count of logins shows that it logged in exactly once.
    practice.order(JSON{{"do", "cut"}, {"route", Protocol::Request::getRemind}});
    bool isBack = false;
    global().QOR->Request(owner, Protocol::Request::getRemind, nullptr, [&](int, const JSON&) { isBack = true; });
    await([&] { return isBack; });
    ASSERT_EQ(seen(Protocol::Request::lobbyEntry), logins + 1);
  }
};

TEST_F(BeforeAGoodTime, ReconnectsNeitherRepeatItNorEndTheNews) {
  // One break lies before the good time and one after it. The good time must be told once over
  // both, and the two later messages must still come through.
  reconnect();
  EXPECT_THAT(raised, IsEmpty());
  await([this] { return !raised.empty(); });
  reconnect();
  practice.order(R"({"do": "announce", "record": {"content": "first"}})");
  pass(1);
  practice.order(R"({"do": "announce", "record": {"content": "second"}})");
  pass(3);
  EXPECT_THAT(raised, ElementsAre(HasSubstr(slot().getGameData("1000")->name), "first", "second"));
}

struct WithoutTexts : Messages {
  WithoutTexts() : Messages({R"({"do": "missing", "route": "gameMessage.json", "times": 0})"}) {}
};

TEST_F(WithoutTexts, TheBoardIsEmptyAndOwnWordsStillRun) {
  EXPECT_THAT(watch("msg_lab", 5), ElementsAre(""));
  // This record brings its own content, so it needs no text from the file that is missing.
  practice.order(R"({"do": "announce", "record": {"content": "Hello"}})");
  await([this] { return label("emergency_lab") == "Hello"; }, 10);
}

TEST_F(Messages, EachLookUpOfAPlayerIsAnsweredOnce) {
  // An empty question and one about the player himself are answered without asking the server; the
  // others cost one request each, even when nobody is found.
  const struct {
    std::string gid, nickname, found;
    int requests;
  } cases[] = {{"", "", "nobody", 0},
               {user().gid, "", user().gid + " shown", 0},
               {"30003", "", "30003 shown", 1},
               {"", "NightOwl", "30020 hidden", 1},
               {"404", "", "nobody", 1}};
  for (const auto& [gid, nickname, found, requests] : cases) {
    const int before = seen("member/getProfile");
    std::vector<std::string> answers;
    chat().getPlayerData(owner, gid, nickname, true, [&](const Chat::Card& card) {
      answers.push_back(card ? card->gid + (card->canShowReplay ? " shown" : " hidden") : "nobody");
    });
    pass(0.5);
    // The list of answers has exactly one entry, so a second call for the same question would fail
    // here.
    EXPECT_THAT(answers, ElementsAre(found));
    EXPECT_EQ(seen("member/getProfile") - before, requests) << found;
  }
}

TEST_F(Messages, ALongExplanationScrollsAndOpensAtItsTop) {
  std::string rules;
  // The text holds a backslash and an n, not a line break. Only if the window turns them into
  // lines do forty of them give a range above 40 * 26 - 384 = 656.
  for (int line = 0; line < 40; ++line) rules += "A rule.\\n";
  ServiceInfoUI::show("Rules", rules);
  pass(0.5);
  ScrollView& sheet = *shown("sheet")->get<ScrollView>();
  EXPECT_GT(sheet.range().to - sheet.range().from, 40 * 26 - 384);
  sheet.setOffset(300);
  tap("close_btn");
  pass(0.5);
  ASSERT_FALSE(shown("sheet"));
  ServiceInfoUI::show("Rules", rules);
  pass(0.5);
  // The sheet was left at 300 when it closed. The same object is used again, so it has to be set
  // back on opening.
  EXPECT_EQ(sheet.offset(), sheet.range().from);
}

struct WithUnreadMail : Messages {
  // The order is given before the player comes in, so the counts are there with the first answer.
  WithUnreadMail() : Messages({R"({"do": "reply", "route": "lobby.centerHandler.getRemind", "sample": "more"})"}) {}
};

TEST_F(WithUnreadMail, RedDotsFollowTheCounts) {
  EXPECT_TRUE(shown("mail_dot") && shown("serviceRemind_obj"));
  mail().setNewMail(0);
  chat().setNewChat(0);
  EXPECT_FALSE(shown("mail_dot") || shown("serviceRemind_obj"));
  // News of a mail lights the dot by itself, right after the count was set to 0.
  mail().newMailEvent();
  EXPECT_TRUE(shown("mail_dot"));
}

}  // namespace
