// The login panels against the practice service.
#include "account/login_memory.h"
#include "engine/base/places.h"
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "practice/files.h"
#include "session/web/web_server.h"
#include "shell/console/log_console.h"
#include "shell/services/agency_manager.h"
#include "tests/support/client_test.h"

namespace {

// The scene stands at the gate; it waits for content, which these tests do without.
struct LoginTest : ClientTest {
  LoginTest() {
    // Must be ordered before Prepare runs: without an answer the scene goes on waiting for content
    // and stays where it is. The address of the web server is then all that a login still needs.
    practice.order(R"({"do": "silence", "route": "i18nHash.json", "times": 0})");
    scene = &loadLayout(engine.stage().newScene(), "Auth", QORTool::app);
    auth = scene->get<AuthUI>();
    auth->run(auth->Prepare("", nullptr));
    await([] { return !global().QOR->webserver->clientWebURL.empty(); });
  }

  // The name must exist in the scene, as the result is used without a check.
  Node& find(const char* name) const { return *scene->findDescendant(name); }
  void press(const char* button) const { find(button).get<Button>()->click(); }
  bool isOpen(const char* panel) const { return find(panel).isActive(); }
  int logins() const { return static_cast<int>(practice.seen("member/login").size()); }

  Node* scene = nullptr;
  AuthUI* auth = nullptr;
};

// Runs 14 codes twice, once with a login that starts by itself from what is remembered and once
// with one the player sends. Every case has to end with exactly one request and something the
// player can act on.
TEST_F(LoginTest, EveryRefusalLeavesAMessageOrAPanelFromWhichThePlayerCanGoOn) {
  for (const bool silent : {true, false}) {
    for (const int code : {101, 102, 201, 202, 203, 204, 205, 206, 207, 208, 209, 210, 211, 999}) {
      SCOPED_TRACE(joined(silent ? "silent " : "pressed ", code));
      practice.order(JSON{{"do", "refuse"}, {"route", "member/login"}, {"code", code}});
      const int before = logins();
      LoginMemory::setType(UserService::LOGINTYPE::QOR);
      LoginMemory::setAccount("me");
      LoginMemory::setPassword("secret");
      // Allowed, CheckLoginState sends the remembered login by itself; otherwise nothing is sent
      // until login_btn is pressed.
      AuthUI::allowRelogin(silent);
      auth->SetUIState(AuthUI::UISTATE::Prepare);
      auth->CheckLoginState();
      if (!silent) {
        press("account_btn");
        find("login_account_input").get<Input>()->setText("mee");
        press("login_btn");
      }
      pass(0.3);
      const auto answered = [&] {
        // A new request alone is not enough: the buttons must be usable again and the waiting sign
        // gone, which means that the answer has been dealt with.
        return logins() > before && find("guest_btn").get<Button>()->isEnabled() && !isOpen("waiting_obj");
      };
      await(answered);
      EXPECT_TRUE(isOpen(code == 211 ? "register_ui" : silent ? "firstlogin" : "login_ui"));  // what was typed stays
      // Two codes do without a window: 202 shows deviceID_lab and 211 opens the registration.
      EXPECT_TRUE(WindowManager::count() > 0 || code == 202 || code == 211);
      EXPECT_EQ(isOpen("deviceID_lab"), code == 202);
      EXPECT_EQ(isOpen("register_ui"), code == 211);
      // Only 202 and 210 make the device forget the password; after the others it is kept.
      EXPECT_EQ(LoginMemory::password().empty(), code == 202 || code == 210);
      // What the server has refused is not tried again by itself.
      auth->CheckLoginState();
      // Gives an unwanted second login the time to show up in the count.
      pass(1);
      EXPECT_EQ(logins(), before + 1);
      // Windows, the error flag and the view of noAccUI outlast a case. Left as they are, an old
      // window would satisfy the count of the next one.
      WindowManager::Reset();
      global().errorWindowIsOpen = false;
      find("noAccUI").findDescendant("view")->hide();
    }
  }
}

TEST_F(LoginTest, QuickPressesSendOneLoginAndASilentServerEndsInAMessage) {
  practice.order(R"({"do": "silence", "route": "member/login", "times": 0})");
  LoginMemory::setAccount("me");
  LoginMemory::setPassword("secret");
  int sent = 0;
  for (const char* button : {"guest_btn", "login_btn"}) {
    SCOPED_TRACE(button);
    auth->SetUIState(AuthUI::UISTATE::firstlogin);
    pass(1);
    // Turned into a string because two plain character pointers would be compared by address and
    // not by text.
    if (button == std::string("login_btn")) press("account_btn");
    pass(1);
    // Twenty presses for each button, half by tap and half by a direct click, of which a single
    // one may become a request.
    for (int i = 0; i < 10; ++i) tap(button), press(button);
    pass(0.3);
    ++sent;
    await([&] { return logins() == sent; });
    // The wait window is still there 9.3 seconds after the presses and the error has taken its
    // place at 10.3, so the limit lies near ten seconds.
    pass(9);
    EXPECT_EQ(message(), global().tool.texts("", "LoginUI").message("login_msg"));
    pass(1);
    EXPECT_EQ(message(), text("error_msg"));
    EXPECT_EQ(WindowManager::count(), 1);
    EXPECT_EQ(logins(), sent);
    WindowManager::Reset();
    global().errorWindowIsOpen = false;
  }
}

TEST_F(LoginTest, RegistersAnAccountAndLogsInWithIt) {
  practice.order(R"({"do": "silence", "route": "handshake", "times": 0})");  // so that the scene stays
  // A quotation mark, a backslash and letters outside ASCII must all come through the request and
  // the device's memory unchanged.
  for (const char* name : {R"(a"b\c)", "ผู้เล่น"}) {
    SCOPED_TRACE(name);
    auth->SetUIState(AuthUI::UISTATE::firstlogin);
    press("register_link");
    const auto type = [this](const char* input, const std::string& text) { find(input).get<Input>()->setText(text); };
    type("register_account_input", name);
    // Five characters are refused and six, further down, are accepted.
    type("register_pw_input", "12345");
    type("register_repw_input", "12345");
    press("register_btn");
    EXPECT_EQ(WindowManager::count(), 1);  // too short
    WindowManager::Reset();
    press("clear_btn");
    for (const char* input : {"register_account_input", "register_pw_input", "register_repw_input"}) {
      EXPECT_EQ(find(input).get<Input>()->text(), "") << input;
    }
    type("register_account_input", name);
    type("register_pw_input", "123456");
    type("register_repw_input", "123456");
    for (int i = 0; i < 10; ++i) press("register_btn");
    // Read before any wait, so that the login which follows the registration by itself is counted
    // as new.
    const int before = logins();
    await([&] { return WindowManager::count() > 0; });
    pass(3);
    await([&] { return logins() > before && LoginMemory::account() == name; });
    EXPECT_EQ(LoginMemory::password(), "123456");
    EXPECT_EQ(LoginMemory::type(), "QOR");
    LoginMemory::logIn();
    EXPECT_TRUE(LoginMemory::canRepeat());
    auth->SetUIState(AuthUI::UISTATE::Prepare);
  }
  // One for each name, although the button was pressed ten times each and the short password was
  // tried as well.
  EXPECT_EQ(practice.seen("member/register").size(), 2u);
}

TEST_F(LoginTest, TheSocialNetworkGivesTheIdToLogInWith) {
  auth->SetUIState(AuthUI::UISTATE::firstlogin);
  EXPECT_TRUE(isOpen("facebook_btn")) << "an operator who lists no buttons has them all";
  const auto answerAs = [this](const char* name) {
    press("facebook_btn");
    // The second press must not start another login; the count of one below covers this.
    press("facebook_btn");
    const Node& panel = *engine.stage().persistent().findDescendant("social_panel");
    panel.findDescendant("name_input")->get<Input>()->setText(name);
    panel.findDescendant("agree_btn")->get<Button>()->click();
  };
  answerAs("refused");
  await([] { return WindowManager::count() > 0; });
  EXPECT_EQ(logins(), 0);
  EXPECT_TRUE(find("guest_btn").get<Button>()->isEnabled());
  WindowManager::Reset();

  answerAs("Lan");
  await([] { return WindowManager::count() > 0; });  // the wait window
  pass(0.3);
  await([] { return !LoginMemory::fbid().empty(); });
  // Has to stop the test when it fails, since the next line takes the first request.
  ASSERT_EQ(logins(), 1);
  const JSON sent = JSON::Parse(practice.seen("member/login")[0].body);
  // The id goes into the sign of the request, and the same one is remembered on the device.
  EXPECT_EQ(sent["info"]["type"].str(), "FB");
  EXPECT_EQ(sent["info"]["sign"]["facebookID"].str(), LoginMemory::fbid());
}

TEST_F(LoginTest, TheConsoleHoldsNoSecrets) {
  engine.content().load("samples", sourceFolder() / "showroom/content/samples");
  auto& console = *loadLayout(engine.stage().persistent(), "console", "samples").getInDescendants<LogConsole>();
  const char* const entrance = "connector.authHandler.auth";
  practice.order(R"({"do": "broken", "route": "prefab/getSystemBasic", "times": 0})");  // failures tell their cause
  auth->SetUIState(AuthUI::UISTATE::firstlogin);
  press("guest_btn");
  // Waits until the game server's entrance is reached, because by then the token has been sent and
  // could have been logged.
  await([&] { return seen(entrance) == 1; });

  const std::string password = "a good password";
  auth->SetUIState(AuthUI::UISTATE::firstlogin);
  press("register_link");
  find("register_account_input").get<Input>()->setText("me");
  for (const char* input : {"register_pw_input", "register_repw_input"}) find(input).get<Input>()->setText(password);
  press("register_btn");
  await([&] { return seen(entrance) == 2; });

  std::vector<std::string> secrets{password, LoginMemory::guestCode(), global().QOR->user->token};
  // The tokens as they were sent are searched for too, since the user holds only the latest one
  // after two logins.
  for (const auto& request : practice.seen(entrance)) secrets.push_back(JSON::Parse(request.body)["token"].str());
  pass(1);
  console.Save();
  std::string text;
  for (const LogConsole::Log& line : console.logs()) text += line.value + "\n";
  // What was written to text files in the data folder counts as much as the lines held in memory.
  for (const auto& file : std::filesystem::recursive_directory_iterator(data.path)) {
    if (file.path().extension() == ".txt") text += practice::readFile(file.path()).value();
  }
  EXPECT_NE(text, "");
  for (const std::string& secret : secrets) {
    // An empty secret would be found in any text and a very short one might occur by chance, so
    // the search would tell nothing.
    EXPECT_GT(secret.size(), 6u);
    EXPECT_THAT(text, testing::Not(testing::HasSubstr(secret)));
  }
}

TEST_F(LoginTest, APanelComesBackWhenTheLoginAfterARegistrationFails) {
  // Refuses the login and not the registration: the account is made, then the login that follows
  // fails. The player must land on firstlogin with a message and not on an empty scene.
  practice.order(R"({"do": "refuse", "route": "member/login", "code": 206})");
  auth->SetUIState(AuthUI::UISTATE::firstlogin);
  press("register_link");
  for (const char* input : {"register_account_input", "register_pw_input", "register_repw_input"}) {
    find(input).get<Input>()->setText("newcomer");
  }
  press("register_btn");
  await([&] { return message() == withLineBreaks(global().tool.texts("", "LoginUI").message("loginMsg_013")); });
  EXPECT_TRUE(isOpen("firstlogin"));
}

TEST_F(LoginTest, AnAgencyThatTheChannelFixesIsNotAskedFor) {
  auth->SetUIState(AuthUI::UISTATE::firstlogin);
  press("register_link");
  // A flat placement means that the field takes up no room.
  EXPECT_FALSE(find("register_agency_input").placement().isFlat());
  global().agencyManager.setNowChannelCode("shop");
  global().config.appIntroduce_json = JSON::Parse(R"({"terminal": ["shop"]})");
  // Pressed again after channel and list were set, because opening the panel is what decides about
  // the field.
  press("register_link");
  EXPECT_TRUE(find("register_agency_input").placement().isFlat());
}

}  // namespace
