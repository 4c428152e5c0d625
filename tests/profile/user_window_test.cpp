/*
 * Drives the user window through its tabs: history, payments, best spins, VIP levels, nickname and
 * picture. Orders given to the practice server make answers late, broken or refused before the
 * window asks for them. The tests then check the message on show, the stored user data and whether
 * the window can still be used.
 */
#include <fstream>

#include "engine/drawing/picture_view.h"
#include "engine/drawing/image.h"
#include "engine/widgets/input.h"
#include "models/store/send_to_player.h"
#include "models/store/store.h"
#include "profile/best_spins/best_spin_list.h"
#include "session/socket/protocol.h"
#include "tests/profile/profile_test.h"

using enum UserUI::STATE;

namespace {

struct UserWindow : ProfileTest {
  void openBestSpins() {
    // The order comes first, because the tab fetches its list as it opens.
    practice.order(JSON{{"do", "bestSpins"}, {"gid", user().gid}});
    userWindow().SetWindow(EGO);
    awaitShown("heart_btn");
  }
  void rename(const char* nickname) {
    shown("name_input")->get<Input>()->setText(nickname);
    tap("saveName_btn");
    pass(0.4);
  }
};

}  // namespace

TEST_F(UserWindow, ALateAnswerDrawsNothingIntoAnotherTabAndAClosedWindowOpensAgain) {
  practice.order(R"({"do": "late", "route": "member/getSlotHistory", "seconds": 2})");
  userWindow().SetWindow(HISTORY);
  pass(1);
  // The history answer is still on its way when the tab changes. It arrives during the next wait
  // and must neither draw its page nor mark the history as changed.
  userWindow().OpenPay();
  pass(3);
  EXPECT_FALSE(shown("history_obj"));
  EXPECT_FALSE(user().historyIsUpdate);

  practice.order(R"({"do": "late", "route": "member/getProfile", "seconds": 2})");
  common().OpenUser();
  // The window is closed before its profile arrives. The late answer must not bring it back, and
  // opening it again must work as usual.
  userWindow().Close();
  pass(3);
  EXPECT_FALSE(shown("card_obj"));
  common().OpenUser();
  awaitShown("card_obj");
}

TEST_F(UserWindow, RecordsThatCannotBeReadAreNotCalledEmpty) {
  const struct {
    UserUI::STATE page;
    const char *route, *row;
    Fresh& isUpdate;
  } pages[] = {{PAY, "transaction/getTransactionRecords", "state_lab", store().recordIsUpdate},
               {SEND, "transaction/getTransferRecords", "gid_lab", store().sendPlayer()->recordIsUpdate}};
  for (const auto& [page, route, row, isUpdate] : pages) {
    const auto open = [&] {
      // Marks the records as out of date, so that the page asks the server again instead of
      // showing what it already has.
      isUpdate.hasChanged();
      userWindow().SetWindow(page);  // also on the open tab
      pass(2);
    };
    const auto said = [&] { return shown("empty_obj") ? textOf("empty_obj") : ""; };
    const auto tell = [&](const char* list) {
      practice.order(JSON{{"do", "reply"}, {"route", route}, {"body", JSON::Parse(list)}});
    };
    tell(R"({"error": 0, "data": {"list": [{"inOut": 1}]}})");
    open();
    EXPECT_TRUE(shown(row));
    // An unreadable answer follows a good one and must lead to the request to try again; the
    // message for an empty list is kept for a list that really is empty.
    practice.order(JSON{{"do", "broken"}, {"route", route}});
    open();
    EXPECT_EQ(said(), global().system_lan_json["tryAgain_msg"]);
    tell(R"({"error": 0, "data": {"list": []}})");
    open();
    EXPECT_EQ(said(), texts("UserUI").message("empty_msg"));
  }
}

TEST_F(UserWindow, ARefusedNicknameLeavesTheEditorReady) {
  common().OpenUser();
  awaitShown("card_obj");
  tap("editNickname_obj");
  pass(0.4);
  // The message names the sign that is not allowed, here the quotation mark.
  rename("a\"b");
  awaitMessage(texts("UserUI").format("editNameDisable_msg", "\""));
  closeMessages();

  practice.order(JSON{{"do", "refuse"}, {"route", Protocol::Request::updateNickname}, {"code", 299}});
  rename("Mei");
  tap("ok_btn");
  awaitMessage(global().system_lan_json["tryAgain_msg"]);
  closeMessages();
  // Saved again without typing: the editor must have kept the name through the refusal.
  tap("saveName_btn");
  pass(0.4);
  tap("ok_btn");
  await([this] { return !shown("saveName_btn"); });
  EXPECT_EQ(user().userdata.nickname, "Mei");
  // After the change of name the button for editing it is no longer offered.
  EXPECT_FALSE(shown("editNickname_obj"));
}

TEST_F(UserWindow, AHeartMustBeFreedForAnotherAndReachesTheServerWhenThePageIsLeft) {
  openBestSpins();
  BestSpinList& list = *shown("userEgoUI")->get<BestSpinList>();
  // All three hearts are taken at first, so a fourth is turned down. Tapping one off brings the
  // counter to 2/3, and then past-5 fits in.
  EXPECT_FALSE(list.OnSetFavorite("past-5", true));
  awaitMessage(texts("UserEgoUI").message("ego_replay_msg"));
  closeMessages();
  tap("heart_btn");
  pass(0.1);
  EXPECT_EQ(textOf("counter_lab"), "2/3");
  EXPECT_TRUE(list.OnSetFavorite("past-5", true));

  userWindow().Close();
  pass(1);
  // The list is emptied and fetched anew, so what is compared comes from the server and shows that
  // closing the window sent the hearts.
  user().egoData.list.clear();
  user().getEgoList(owner, {});
  pass(1);
  EXPECT_THAT(user().egoData.spinIDs(true), testing::UnorderedElementsAre("past-1", "past-2", "past-5"));
}

TEST_F(UserWindow, AReplayThatIsLostOrUnansweredIsExplained) {
  openBestSpins();
  // An unknown spin and a request that fails with -1 lead to different messages: the first says
  // that the replay is missing, the second asks for another try.
  shown("userEgoUI")->get<BestSpinList>()->OnClickReplay({.spinID = "lost", .gameID = "1000"});
  awaitMessage(texts("UserEgoUI").message("errorReel_msg"));
  closeMessages();
  practice.order(R"({"do": "refuse", "route": "achievement/getReplay", "code": -1})");
  tap("egoReplay_btn");
  awaitMessage(global().system_lan_json["tryAgain_msg"]);
}

TEST_F(UserWindow, AnotherPlayersSpinIsReplayedAndTheWindowComesBack) {
  int backs = 0;
  // The first callback must not run, since a replay does not count as entering a game. The second
  // runs once, when the window is closed for good and not when it makes way for the replay.
  common().openData("30001", [] { FAIL() << "no game was entered"; }, [&] { ++backs; });
  awaitShown("heart_btn");
  tap("heart_btn");
  pass(0.1);
  EXPECT_EQ(textOf("counter_lab"), "2/0");
  tap("egoReplay_btn");
  awaitShown("replayBack_btn");
  pass(2);
  EXPECT_FALSE(shown("heart_btn"));
  tap("replayBack_btn");
  awaitShown("heart_btn");
  tap("close_btn");
  pass(1);
  EXPECT_EQ(backs, 1);
  common().OpenUser();
  awaitShown("card_obj");
}

TEST_F(UserWindow, TheVipHeaderTellsWhatTheNextLevelTakes) {
  struct Case {
    int vip, vipPoint;
    double betPoint;
    const char *pay, *bet;
  };
  // A threshold of -1 for level 3 makes the bet side show dashes for a player at level 2.
  user().vipData[3].betThreshold = -1;
  // At level 0, 40 points leave 60 to go and 250,000 in bets leave 750,000. Bets beyond the
  // threshold show 0. Level 5 is the last, so it has dashes on both sides and no picture of a next
  // level.
  for (const Case& one : {Case{0, 40, 250'000, "60", "750,000"}, {1, 600, 9e6, "-100", "0"}, {2, 0, 0, "2,000", "--"},
                          {5, 0, 0, "--", "--"}}) {
    user().userdata.vip = one.vip;
    user().userdata.vipPoint = one.vipPoint;
    user().userdata.betPoint = one.betPoint;
    common().OpenVIP();
    EXPECT_EQ(textOf("payPointTitle_lab"), texts("VipUI").format("payPoint_title", one.pay));
    EXPECT_EQ(textOf("betPointTitle_lab"), texts("VipUI").format("betPoint_title", one.bet));
    EXPECT_EQ(shown("nextVip_spr") != nullptr, one.vip < 5);
    common().CloseAll();
  }
}

TEST_F(UserWindow, APictureIsChangedOnlyWhenTheGameServerAgrees) {
  const TestFolder pictures;
  engine.device().setPictures(pictures.path);
  // The stream is a temporary, so the file is written out and closed at the end of this statement,
  // before the picker reads it.
  std::ofstream(pictures.path / "good.png", std::ios::binary) << writePng(Image(300, 200));
  common().OpenUser();
  awaitShown("card_obj");
  tap("editAvatar_btn");
  const PicturePtr before = user().avatar;
  const auto pick = [this](const char* outcome) {
    closeMessages();
    tap("pickAvatar_btn");
    awaitShown("good.png");
    tap("good.png");
    awaitMessage(texts("UserUI").message(outcome));
  };
  // The refusal meets the first pick alone; the second sends the same file and succeeds.
  practice.order(JSON{{"do", "refuse"}, {"route", Protocol::Request::updateAvatar}, {"code", 299}});
  pick("editAvatarFail_msg");
  EXPECT_EQ(user().avatar, before);
  pick("editAvatarSuccess_msg");
  // Pictures are compared by pointer, so a new object counts as a change, and the top bar must
  // show that very object.
  EXPECT_NE(user().avatar, before);
  EXPECT_EQ(shown("avatar_texture")->get<PictureView>()->picture(), user().avatar) << "in the top bar";
}
