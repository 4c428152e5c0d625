/*
 * Checks what the player sees when a session is disturbed: alerts that end it, the warning to idle
 * players, the waiting box of slow requests and a lost network. The tests call the session's
 * callbacks or the global events directly, move time on themselves, and read the topmost box with
 * messageText. Counting the boxes shows that alerts don't pile up. Pressing Ok then leads to the
 * login scene or onto the way back to the server.
 */
#include "engine/widgets/touches.h"
#include "tests/shell/root/root_test.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Records what the client opens outside.
struct OpeningDevice : Device {
  // A reference to the test's own list, because the engine takes over the device and the test
  // still has to read what was opened.
  std::vector<std::string>& opened;
  // This device replaces the one whose network RootTest switched on, so it has to be switched on
  // again.
  explicit OpeningDevice(std::vector<std::string>& list) : opened(list) { setNetwork(true); }
  bool open(const std::string& address) override {
    opened.push_back(address);
    return true;
  }
};

struct SessionsTest : RootTest {
  // Away from the login scene, where a lost network is handled in another way.
  SessionsTest() { global().navigation.SetNowPosition(NOWSTATE::LOBBY); }

  // A request without an answer.
  static void request() { global().QOR->startREQ(true); }
  const std::string patience = text("waitNetWork_msg");
};

TEST_F(SessionsTest, EveryAlertThatEndsTheSessionLeadsToTheLoginScene) {
  const std::vector<std::pair<std::string, std::function<void()>>> cases{
      {text("error_msg"), [] { global().QOR->error_callback(); }},
      {text("act15Min_msg"), [] { global().QOR->disconnect_callback(); }},
      {text("doubleLogin_msg"), [] { global().QOR->doubleLogin_callback(); }},
      {"closed at ten", [] { global().QOR->pushMsg_action("closed at ten", ""); }},
      {text("assetError_msg"), [] { global().assetErrorEvent(); }},
  };
  for (const auto& [expected, happen] : cases) {
    enteredScenes.clear();
    // Set anew in each round, as the alert before has ended the login and the check below would
    // prove nothing.
    global().QOR->isLogin = true;
    happen();
    global().reqWarnEvent();  // changes nothing
    EXPECT_EQ(messageText(), expected);
    EXPECT_EQ(WindowManager::count(), 1);
    EXPECT_FALSE(global().QOR->isLogin);
    // However long the alert stands, the scene changes only when the player presses Ok.
    pass(70);
    EXPECT_THAT(enteredScenes, IsEmpty()) << expected;
    answer(&Window::Ok);
    pass(3);
    EXPECT_THAT(enteredScenes, ElementsAre(R"(Auth {"version":"1.0.1","platform":"Linux"})")) << expected;
    EXPECT_EQ(global().navigation.state, NOWSTATE::AUTH);
    // The shared screens are gone with the session, so from the second round on the alerts have to
    // appear without them.
    EXPECT_FALSE(global().common);
  }
}

TEST_F(SessionsTest, AnAlertEndsTheWayBackToTheServer) {
  global().QOR->reConnect2Target();  // can't log in: its next try waits
  pass(1);
  EXPECT_EQ(messageText(), patience);
  global().doubleLogin();
  // Long enough for further tries, had the alert not stopped them; their waiting box must not
  // cover the alert either.
  pass(90);
  EXPECT_FALSE(global().QOR->road.isOnItsWay());
  EXPECT_EQ(messageText(), text("doubleLogin_msg"));
  EXPECT_EQ(WindowManager::count(), 1);
}

TEST_F(SessionsTest, WarnsAnIdlePlayerBeforeTheSessionEnds) {
  global().QOR->startHeartbeat();
  const auto idle = [&](int seconds) {
    for (int i = 0; i < seconds; ++i) engine.frame(1);
  };
  idle(590);
  engine.touches().press(Touches::mouse, {1, 1});  // the whole period in which this happens counts as played
  engine.touches().release(Touches::mouse, {1, 1});
  // Counted from the touch, 300 seconds pass as played. Then 600 idle ones bring the warning at
  // about 900 and 901 the end at about 1201. The checks lie on both sides of these: 890 and 903,
  // then 1199 and 1204.
  idle(890);
  EXPECT_EQ(messageText(), "");
  idle(13);
  EXPECT_EQ(messageText(), text("act10Min_msg"));
  idle(296);
  EXPECT_EQ(messageText(), text("act10Min_msg"));
  idle(5);
  EXPECT_EQ(messageText(), text("act15Min_msg"));
  EXPECT_EQ(WindowManager::count(), 1);
}

TEST_F(SessionsTest, AsksForPatienceUntilTheLastRequestIsAnswered) {
  request();
  request();
  // The box comes after six seconds, so the checks lie at 5.9 and 6.1.
  pass(5.9);
  EXPECT_EQ(messageText(), "");
  pass(0.2);
  EXPECT_EQ(messageText(), patience);
  global().QOR->endREQ();
  pass(0.5);
  EXPECT_EQ(messageText(), patience);
  global().QOR->endREQ();
  pass(0.5);
  EXPECT_EQ(messageText(), "");
  // One answer more than there were requests must not take the count below zero, or the next
  // request would bring no box.
  global().QOR->endREQ();
  request();
  pass(6.1);
  EXPECT_EQ(messageText(), patience);
}

TEST_F(SessionsTest, TheWaitingBoxOutlastsThePromptInItsWay) {
  WindowManager::Prompt(owner, "Saved", 8.0f, true, false, {});
  request();
  // The box was due at 6 seconds but the prompt stays until 8. It is put off, not dropped, and
  // stands there at 10.
  pass(7);
  EXPECT_EQ(messageText(), "Saved");
  pass(3);
  EXPECT_EQ(messageText(), patience);
}

TEST_F(SessionsTest, AnAnswerThatTookLongMayBringAMessage) {
  request();
  pass(6.1);
  global().QOR->endREQ();
  // Comes right behind the end of the wait, so that closing the waiting box can't take the new
  // message with it.
  WindowManager::Prompt(owner, "Refused", 3.0f, true, false, {});
  pass(0.5);
  EXPECT_EQ(messageText(), "Refused");
}

// The request's wait ends as the session gets lost, and the way back needs the box again only after its first try.
TEST_F(SessionsTest, OneWaitingBoxServesRequestAndReconnect) {
  request();
  pass(6.1);
  const Window* box = message();
  const int showing = box->showing();
  global().QOR->reConnect2Target();
  pass(25);
  EXPECT_EQ(message(), box);
  // The same pointer could also be a box that was closed and used again; an unchanged showing says
  // that it stayed open throughout.
  EXPECT_EQ(box->showing(), showing);
  global().QOR->road.ended(ReconnectRoad::End::Recovered);
  global().QOR->road.stop();
  pass(0.5);
  EXPECT_EQ(messageText(), "");
}

TEST_F(SessionsTest, WithoutNetworkTheAlertReturnsAndThenTheSessionIsBroughtBack) {
  engine.device().setNetwork(false);
  std::vector<int> answers;
  for (int i = 0; i < 2; ++i) {
    global().QOR->Request(owner, "lobby.centerHandler.getRemind", nullptr, RequestKind::Plain,
                          [&](int error, const JSON&) { answers.push_back(error); });
  }
  EXPECT_EQ(messageText(), text("noNetWork_msg"));
  EXPECT_EQ(WindowManager::count(), 1);
  answer(&Window::Ok);
  // Ok without a network only brings the alert back. The way to the server starts once the network
  // is there.
  EXPECT_EQ(messageText(), text("noNetWork_msg"));
  EXPECT_FALSE(global().QOR->road.isOnItsWay());
  engine.device().setNetwork(true);
  answer(&Window::Ok);
  EXPECT_TRUE(global().QOR->road.isOnItsWay());
  // The two requests have not been answered, not even with an error.
  EXPECT_THAT(answers, IsEmpty());
}

TEST_F(SessionsTest, OnTheLoginSceneTheLoginIsCheckedAgainInstead) {
  global().uiGoToGate();
  pass(3);
  global().noNetWorkEvent();
  answer(&Window::Ok);
  EXPECT_EQ(enteredScenes.back(), "login again");
}

TEST_F(SessionsTest, AnAlertThatTheLoginSceneHasClosedHindersNoOther) {
  global().noNetWorkEvent();
  // The change of scene takes the alert away without a button being pressed, so nothing may go on
  // counting it as open.
  global().uiGoToGate();
  pass(3);
  EXPECT_EQ(messageText(), "");
  global().doubleLogin();
  EXPECT_EQ(messageText(), text("doubleLogin_msg"));
}

TEST_F(SessionsTest, OpensOnlyWebAddressesAndDialsOnlyNumbers) {
  std::vector<std::string> opened;
  engine.setDevice(std::make_unique<OpeningDevice>(opened));
  for (const char* address : {"https://a.example/x", "http://b.example", "file:///etc/passwd", "tel://1", ""}) {
    global().openWebAddress(address);
  }
  global().system_lan_json = TextTable("System", {{"serviceTEL", "+84 (0) 12;ext=*21#"}});
  global().CallService();
  // Addresses other than http and https are dropped. Of the phone number only the plus and the
  // digits remain: +84, 0, 12 and 21 make +8401221.
  EXPECT_THAT(opened, ElementsAre("https://a.example/x", "http://b.example", "tel://+8401221"));
}

}  // namespace
