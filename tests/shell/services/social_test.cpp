// The social network's wrapper against the practice service.
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "shell/services/analytics_lib.h"
#include "shell/services/social_panel.h"
#include "tests/support/practice_service.h"
#include "tests/support/shell_test.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

// Runs the practice service and sets up the environment that points the client to it, or empties
// the social address.
struct Servers {
  PracticeService practice;
  explicit Servers(bool hasSocialNetwork = true) {
    practice.invite();
    if (!hasSocialNetwork) setenv("CLIENT_SOCIAL", "", 1);
  }
};

// Servers comes first among the bases, so the environment is ready before ShellTest builds the
// shell that reads it.
struct SocialTest : Servers, ShellTest {
  using Servers::Servers;

  // Error and id are joined by a slash: a login gives "/" and the id, a cancel gives "cancel/".
  void logIn() {
    FacebookLib::Login([this](const auto& error, const auto& id) { answers.push_back(error + "/" + id); });
  }
  void type(const char* name) const { panel()->findDescendant("name_input")->get<Input>()->setText(name); }
  // A button that is disabled ignores the press, as it would a player's, so tests can press at a
  // bad moment.
  void press(const char* button) const {
    Button& pressed = *panel()->findDescendant(button)->get<Button>();
    if (pressed.isEnabled()) pressed.click();
  }
  Node* panel() const { return engine.stage().persistent().findDescendant("social_panel"); }
  std::string note() const { return panel()->findDescendant("note_lab")->get<Label>()->text(); }
  // The frames last 0 s, so waiting for the service does not use up the panel's patience.
  bool awaitSeen(const char* route, std::size_t count) {
    return stepUntil([&] { return practice.seen(route).size() == count; }, [this] { engine.frame(0); });
  }
  // Returns an empty text if no answer came, which can't be mistaken for an answer because those
  // contain a slash.
  std::string logInAs(const char* name) {
    answers.clear();
    logIn();
    type(name);
    press("agree_btn");
    await([this] { return !answers.empty(); });
    return answers.empty() ? "" : answers.front();
  }

  std::vector<std::string> answers;
};

struct NoSocialTest : SocialTest {
  NoSocialTest() : SocialTest(false) {}
};

TEST_F(SocialTest, GivesAPlayerTheSameIdEachTimeAndAnswersOnce) {
  const std::string first = logInAs("Lan");
  EXPECT_TRUE(first.starts_with("/") && first.size() > 1) << first;
  EXPECT_NE(logInAs("Minh"), first);
  EXPECT_EQ(logInAs("Lan"), first);
  EXPECT_EQ(practice.seen("me/ids_for_business").size(), 3u);
  EXPECT_EQ(panel(), nullptr);
}

// The second Login takes over the open panel and the first caller hears nothing. Five presses in a
// row must still make one request.
TEST_F(SocialTest, QuickPressesSendOneRequestAndReachTheLastCaller) {
  FacebookLib::Login([](const std::string&, const std::string&) { FAIL() << "it was replaced"; });
  logIn();
  type("Lan");
  for (int i = 0; i < 5; ++i) press("agree_btn");
  await([this] { return !answers.empty(); });
  // Gives a second answer the chance to arrive before they are counted.
  engine.frame(1);
  EXPECT_EQ(answers.size(), 1u);
  EXPECT_EQ(practice.seen("social/login").size(), 1u);
}

TEST_F(SocialTest, ACancelOrARefusalIsACancel) {
  logIn();
  // An empty name is not sent, so the service sees no login at all.
  press("agree_btn");  // without a name
  press("cancel_btn");
  EXPECT_THAT(answers, ElementsAre("cancel/"));
  EXPECT_THAT(practice.seen("social/login"), IsEmpty());
  // A refusal by the service reaches the caller just as the player's own cancel does.
  EXPECT_EQ(logInAs("refused"), "cancel/");
}

// Also when it falls silent after the name was accepted.
TEST_F(SocialTest, ASilentServiceLeavesThePlayerWithAPanelThatWorks) {
  for (const char* route : {"social/login", "me/ids_for_business"}) {
    SCOPED_TRACE(route);
    // The silence holds for one request: the press after the wait is answered.
    practice.order({{"do", "silence"}, {"route", route}});
    // The second round starts with the requests of the first already on record, so only the
    // increase counts.
    const auto before = practice.seen(route).size(), logins = practice.seen("social/login").size();
    answers.clear();
    logIn();
    type("Lan");
    press("agree_btn");
    ASSERT_TRUE(awaitSeen(route, before + 1));
    // Pressed while the request is still open. That there is one login more, and not two, shows
    // that this press sent nothing.
    press("agree_btn");
    EXPECT_THAT(answers, IsEmpty());
    // Once the patience has run out, the panel stays open with a note and its button works again,
    // so the player can retry without a new Login.
    pass(SocialPanel::patience + 0.1);
    EXPECT_EQ(note(), withLineBreaks(global().tool.texts("", "Services").message("noService")));
    EXPECT_EQ(practice.seen("social/login").size(), logins + 1);
    press("agree_btn");
    await([this] { return !answers.empty(); });
    EXPECT_THAT(answers, ElementsAre(StartsWith("/")));
  }
}

TEST_F(SocialTest, NobodyIsAskedForASessionThatHasEnded) {
  logIn();
  // The end of the session closes the panel without calling back, and a later login works as
  // usual.
  global().doubleLogin();
  EXPECT_EQ(panel(), nullptr);
  EXPECT_THAT(answers, IsEmpty());
  EXPECT_THAT(logInAs("Lan"), StartsWith("/"));
}

TEST_F(SocialTest, SharingTellsWhatBecameOfIt) {
  std::vector<int> codes;
  const auto share = [&] { FacebookLib::Sharing("https://a.example/?b=1", [&](int code) { codes.push_back(code); }); };
  share();
  press("cancel_btn");
  share();
  press("agree_btn");
  await([&] { return codes.size() == 2; });
  // 1 stands for a cancel and 0 for a share that went through. The cancelled one never reaches the
  // service, which sees a single request.
  EXPECT_THAT(codes, ElementsAre(1, 0));
  ASSERT_EQ(practice.seen("social/share").size(), 1u);
  EXPECT_EQ(practice.seen("social/share")[0].body, R"({"link":"https://a.example/?b=1"})");
}

TEST_F(SocialTest, EventsReachTheService) {
  ASSERT_TRUE(awaitSeen("social/events", 1));  // the start
  const std::pair<std::function<void()>, const char*> events[] = {
      {[] { AnalyticsLib::LogRegister("ch"); },
       R"({"name":"fb_mobile_complete_registration","value":1,"parameters":{"fb_registration_method":"ch"}})"},
      {[] { AnalyticsLib::LogPurchase(0.99f, "USD", "card"); },
       R"({"name":"purchase","value":0.99,"parameters":{"mygame_packagename":"card","currency":"USD"}})"},
      {[] { FacebookLib::logVipEvent(3); }, R"({"name":"VIP3","value":1,"parameters":{}})"},
      {[] { AnalyticsLib::LogOpenAllStore(); }, R"({"name":"openAllStore","value":1,"parameters":{}})"},
  };
  // Starts at 1 for the event that the start has sent. Waiting for each event before telling the
  // next makes sure that the last one seen is the one just told.
  std::size_t count = 1;
  for (const auto& [tell, body] : events) {
    tell();
    ASSERT_TRUE(awaitSeen("social/events", ++count)) << body;
    EXPECT_EQ(practice.seen("social/events").back().body, body);
  }
}

// No frame passes here: both answers come within the call and no panel opens. Sharing reports 2,
// unlike the 1 of a cancel.
TEST_F(NoSocialTest, WithoutAnAddressEverythingFailsAtOnce) {
  logIn();
  EXPECT_THAT(answers, ElementsAre("cancel/"));
  int shared = -1;
  FacebookLib::Sharing("https://a.example/", [&](int code) { shared = code; });
  EXPECT_EQ(shared, 2);
  EXPECT_EQ(panel(), nullptr);
}

}  // namespace
