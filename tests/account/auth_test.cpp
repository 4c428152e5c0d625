/*
 * Tests Auth against a practice server whose replies a test can order and whose received requests
 * it can count. Callbacks made by note add their label and the result code to events, so "login 0"
 * is a login that succeeded. Tests either await such an entry or compare the list at once, which
 * also proves that a refusal came without waiting.
 */
#include "account/auth.h"

#include "shell/services/agency_manager.h"
#include "account/login_memory.h"
#include "engine/base/log.h"
#include "engine/device/secrets.h"
#include "engine/device/settings.h"
#include "tests/session/facade/facade_test.h"

using testing::ElementsAre;

namespace {

using LOGINTYPE = UserService::LOGINTYPE;

class AuthTest : public FacadeTest {
protected:
  // Events noted while the agency was being set are dropped, so that a test can compare the whole
  // list with its own.
  AuthTest() {
    agency.setNowAgency("channel", "agency", false);
    events.clear();
  }
  // Parses the body of the latest login request. At least one must have been sent, as back() needs
  // an entry.
  JSON lastLogin() const { return JSON::Parse(practice.seen("member/login").back().body); }

  // Declared before auth, which is given a reference to it and so needs it built first.
  AgencyManager agency;
  Auth auth{*qor, agency};
};

TEST_F(AuthTest, BuildsTheRequestOfEachKindOfLogin) {
  const std::tuple<LOGINTYPE, const char*, const char*> cases[] = {
      {LOGINTYPE::playNow, "FREE",
       R"({"freeAccount":"me","freeCode":"pw","upAgentCode":"ag","appsflyerID":"","channelCode":"ch"})"},
      {LOGINTYPE::QOR, "QOR", R"({"account":"me","password":"pw","appsflyerID":""})"},
      {LOGINTYPE::FB, "FB", R"({"facebookID":"fb","upAgentCode":"ag","appsflyerID":"","channelCode":"ch"})"},
  };
  for (const auto& [type, name, sign] : cases) {
    // The comparison is by text, so the order of the fields counts as well as their values, and a
    // field too many fails the test.
    const std::string expected =
        R"({"platform":"Linux","info":{"languages":"zh-tw","notifyToken":"","type":")" + std::string(name) +
        R"(","deviceData":[")" + auth.getDeviceID_0() + R"(",")" + auth.getDeviceID_1() +
        R"("],"version":"1.0","sign":)" + sign + R"(},"browserResolution":"1280*720"})";
    EXPECT_EQ(auth.SetLoginData("zh-tw", type, "me", "pw", "fb", "ag", "ch").ToString(), expected);
  }
  EXPECT_NE(auth.getDeviceID_0(), auth.getDeviceID_1());
}

TEST_F(AuthTest, SendsOneLoginForFivePresses) {
  for (int press = 0; press < 5; ++press) auth.FastLogin("en-us", "", "", "", "", note("login"));
  await("login 0");
  // Ten more seconds in steps of 0.1 give a second request or callback time to turn up before the
  // counts are checked.
  for (int frame = 0; frame < 100; ++frame) engine.frame(0.1);
  EXPECT_THAT(events, ElementsAre("login 0"));
  EXPECT_EQ(seen("member/login"), 1);
  EXPECT_FALSE(qor->user->gid.empty());
  EXPECT_FALSE(qor->user->token.empty());
}

TEST_F(AuthTest, RepeatsTheLastLoginFromWhatIsStored) {
  // Nothing has logged in yet, so the answer is -1 at once.
  auth.reLogin(note("too early"));
  EXPECT_THAT(events, ElementsAre("too early -1"));
  auth.AccountRegister("en-us", "me", "pass \"word\" 🎰", "", "", note("register"));
  await("register 0");
  auth.AccountLogin("en-us", "me", "pass \"word\" 🎰", note("account"));
  // Called while the account login is still under way: it gets -1, and the running login finishes
  // undisturbed.
  auth.reLogin(note("meanwhile"));
  await("account 0");
  EXPECT_TRUE(happened("meanwhile -1"));

  // The test stores the credentials itself, then picks by login_type which of them reLogin is to
  // use. The password has quotes, a space and an emoji to show that such characters survive
  // storage and JSON.
  LoginMemory::setAccount("me");
  LoginMemory::setPassword("pass \"word\" 🎰");
  qor->user->login_type = LOGINTYPE::QOR;
  auth.reLogin(note("again"));
  await("again 0");

  LoginMemory::setFbid("fb1");
  qor->user->login_type = LOGINTYPE::FB;
  auth.reLogin(note("social"));
  await("social 0");
  EXPECT_EQ(lastLogin()["info"]["sign"]["facebookID"].str(), "fb1");
  EXPECT_EQ(lastLogin()["info"]["sign"]["channelCode"].str(), "channel");

  LoginMemory::setGuestCode("unknown code");
  qor->user->login_type = LOGINTYPE::playNow;
  // The 202 shows that the stored guest code was really sent, since the server refuses it.
  auth.reLogin(note("guest"));
  await("guest 202");
}

// Collects the log over a login, an entry and a lost connection, then looks in it for the secrets
// that the reply carried.
TEST_F(AuthTest, KeepsSecretsOutOfTheLog) {
  std::string log;
  const LogListener listener([&](LogLevel, const std::string& text) { log += text + "\n"; });
  JSON reply;
  auth.FastLogin("en-us", "", "", "", "", [&](int, const JSON& data) { reply = data; });
  awaitThat([&] { return reply.has("serverToken"); });
  qor->AuthLogin(false, "", note("entered"), {}, "127.0.0.1", reply["connectorPort"].i(), reply["serverToken"].str());
  await("entered 0");
  practice.order(R"({"do":"cut"})");
  awaitThat([&] { return socket.mState == pomeloBehaviour::STATE::DISCONNECT; });

  // Proves that the listener caught something; with an empty log the checks below would pass for
  // nothing.
  EXPECT_THAT(log, testing::HasSubstr("game server"));
  for (const char* secret : {"serverToken", "vendorToken", "freeCode", "password"}) {
    // An empty secret is part of every text, so a field absent from the reply is reported here
    // under its own name.
    ASSERT_FALSE(reply[secret].str().empty()) << secret;
    EXPECT_THAT(log, testing::Not(testing::HasSubstr(reply[secret].str()))) << secret;
  }
}

TEST_F(AuthTest, LeavesGuestsOutWhenTheGateDoes) {
  qor->webserver->gate_flags = "10";
  auth.FastLogin("en-us", "", "", "", "", note("guest"));
  EXPECT_THAT(events, ElementsAre("guest -1"));
  // The refusal is made on the client: no login request went out.
  EXPECT_EQ(seen("member/login"), 0);
}

TEST_F(AuthTest, StopsAskingForAPasswordAtTheLimit) {
  // The ordered reply reports 3 tries of 3. The first call still succeeds and brings these
  // numbers; the second is answered with 206 from them, so the server sees one request only.
  practice.order(
      R"({"do":"reply","route":"member/forgetAccountPassword","body":{"error":0,"data":{"times":3,"repeatMax":3}}})");
  auth.forgetPWD("me", note("first"));
  await("first 0");
  auth.forgetPWD("me", note("second"));
  EXPECT_EQ(events.back(), "second 206");
  EXPECT_EQ(seen("member/forgetAccountPassword"), 1);
}

TEST_F(AuthTest, EndsTheSessionWhenNoServerAnswersARegistration) {
  engine.device().setNetwork(false);
  auth.AccountRegister("en-us", "me", "pw", "", "", note("register"));
  // The session's error event takes the place of the callback: no "register" entry appears.
  EXPECT_THAT(events, ElementsAre("error "));
}

}  // namespace
