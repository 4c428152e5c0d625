/*
 * Checks the calls of WebServer through a whole session: what bodies they send, when a kept
 * configuration spares a request, and what they change in the session's other services. Helpers
 * start a call, run frames until its event has come, and return the body or data for comparison.
 * Logins matter to the configuration tests, because the login's answer carries the hash that
 * decides whether the kept copy still holds. The practice service counts requests per route, and
 * these counts tell a fetch from a copy.
 */
#include "session/web/web_server.h"

#include "engine/device/settings.h"
#include "session/web/website.h"
#include "tests/session/facade/facade_test.h"

using testing::ElementsAre;

namespace {

class WebServerTest : public FacadeTest {
protected:
  // A web login; what is kept of the configurations is read with it.
  void webLogin() {
    events.clear();
    qor->auth->reLogin(note("login"));
    await("login 0");
    events.clear();
  }
  // The body that the call sends to the route.
  template <class Call> std::string sent(const std::string& route, const Call& call) {
    // The events are emptied first, so that the wait below ends on this call's answer. Waiting for
    // the count to rise as well makes sure that the body returned is this call's, not an earlier
    // one's.
    events.clear();
    const int before = seen(route);
    call(note("answer"));
    awaitThat([&] { return !events.empty() && seen(route) > before; });
    return practice.seen(route).back().body;
  }
  JSON configuration() {
    // Stays null unless the answer brings data. The callback writes to this local variable, so the
    // wait must come before the return.
    JSON found = nullptr;
    events.clear();
    qor->webserver->getSystemBasic(owner, [&](int error, const JSON& data) {
      found = data;
      note("configuration")(error, data);
    });
    awaitThat([&] { return !events.empty(); });
    return found;
  }
};

TEST_F(WebServerTest, FetchesAConfigurationAgainOnlyWhenItsHashHasChanged) {
  webLogin();
  const std::string first = configuration().ToString();
  EXPECT_EQ(seen("prefab/getSystemBasic"), 1);

  makeFacade();  // as after a new start
  webLogin();
  EXPECT_EQ(configuration().ToString(), first);
  // The settings belong to the engine and outlast the facade, so the copy serves the new session
  // without a second request.
  EXPECT_EQ(seen("prefab/getSystemBasic"), 1);

  // The kept hash no longer matches the one from the login, which makes the next call fetch.
  engine.settings().set("CloudSBHashKey", "another");
  webLogin();
  practice.order(R"({"do":"refuse","route":"prefab/getSystemBasic"})");
  configuration();
  // A refused fetch must leave the hash alone. Had it stored the new one, the next call would take
  // the old copy for current. So there are three requests: the first, the refused one and its
  // repetition.
  EXPECT_EQ(engine.settings().text("CloudSBHashKey"), "another");
  EXPECT_EQ(configuration().ToString(), first);
  EXPECT_EQ(seen("prefab/getSystemBasic"), 3);
}

TEST_F(WebServerTest, FetchesAConfigurationEachTimeWhenTheServerNamesNoHashOrAChange) {
  // This answer to the login holds no hash, and it stays in force for both starts.
  practice.order(R"({"do":"reply","route":"member/login","times":0,"body":{"error":0,"data":{"gid":"10001"}}})");
  for (int start = 1; start <= 2; ++start) {
    makeFacade();
    webLogin();
    configuration();
    EXPECT_EQ(seen("prefab/getSystemBasic"), start);
  }
  // Logins name a hash again from here. The next configuration is fetched and kept, and the one
  // after the second login comes from the copy, so the count stops at 3.
  practice.order(R"({"do":"forget"})");
  webLogin();
  configuration();
  webLogin();
  configuration();
  EXPECT_EQ(seen("prefab/getSystemBasic"), 3);
  // Discards the copy within the same session, without a login.
  qor->webserver->systemBasicHasChanged();
  configuration();
  EXPECT_EQ(seen("prefab/getSystemBasic"), 4);
}

TEST_F(WebServerTest, FetchesAConfigurationThatIsKeptInABrokenState) {
  webLogin();
  const std::string first = configuration().ToString();
  // The first half of the text does not parse; "{}" does, yet is no usable configuration. Either
  // way the copy is fetched again and the kept text repaired, which gives 1 + 2 requests.
  for (const std::string& broken : {first.substr(0, first.size() / 2), std::string("{}")}) {
    engine.settings().set("CloudSBHashValue", broken);
    webLogin();
    EXPECT_EQ(configuration().ToString(), first);
    EXPECT_EQ(engine.settings().text("CloudSBHashValue"), first);
  }
  EXPECT_EQ(seen("prefab/getSystemBasic"), 3);
}

TEST_F(WebServerTest, FillsBodiesFromArgumentsAndSession) {
  WebServer& web = *qor->webserver;
  UserService& user = *qor->user;
  // The session's gid is 7 while the calls pass 8, so the bodies show which of the two was used.
  user.gid = "7", user.token = "t", user.vendorID = "v";
  const auto body = [this](const char* route, const auto& call) { return sent(route, call); };
  using Next = const Completion&;

  EXPECT_EQ(body("activity/getActivity", [&](Next next) { web.getActivityList(owner, next); }),
            R"({"platform":"Linux","gid":"7"})");
  // The empty argument leaves no key in the body; the rest comes from the session.
  EXPECT_EQ(body("member/thirdPartyGameGO", [&](Next next) { web.thirdPartyGameGO(owner, "x", "", next); }),
            R"({"gameCode":"x","gid":"7","vendorToken":"t","vendorID":"v"})");
  EXPECT_EQ(body("member/sendSmsCode", [&](Next next) { web.sendSMS(owner, "8", "en-us", "123", next); }),
            R"({"gid":"8","languages":"en-us","tel":"123"})");
  // What has no value here is sent as null, not left out.
  EXPECT_EQ(body("transaction/codeRedemption", [&](Next next) { web.codeRedemption(owner, "8", "c", next); }),
            R"({"gid":"8","redeemCode":"c","transferCode":null})");
  // Five billion does not fit 32 bits, so it would come out changed if it passed through such a
  // type.
  EXPECT_EQ(body("transaction/deposit", [&](Next next) { web.SafeGoldDeposit(owner, "8", 5'000'000'000, next); }),
            R"({"gid":"8","gold":5000000000})");
  EXPECT_EQ(body("achievement/setFavorite", [&](Next next) { web.setFavorite(owner, "8", {}, {"a", "b"}, next); }),
            R"({"gid":"8","uncheck":[],"check":["a","b"]})");
  // An empty gid falls back to that of the session.
  EXPECT_EQ(body("member/getProfile", [&](Next next) { web.getProfile(owner, "", "Ann", 1, next); }),
            R"({"gid":"7","platform":"APP","realNickname":1,"nickname":"Ann"})");
}

TEST_F(WebServerTest, AnswersAtOnceWhenThereIsNothingToAsk) {
  qor->webserver->getProfile(owner, "", "", 0, note("profile"));
  qor->webserver->checkFacebookReward(owner, note("reward"));
  // No frame runs, so both completions are called within their calls.
  EXPECT_THAT(events, ElementsAre("profile -1", "reward -1"));
}

TEST_F(WebServerTest, AsksForTheSamePageOfActivitiesTwice) {
  // The same constant request serves both calls: the gid is added to what is sent, not to the
  // caller's data. As sent waits for a new request, a remembered answer would not do.
  const JSON request{{"page", 1}};
  const auto ask = [&](const Completion& next) { qor->webserver->getActivityAPI(owner, "8", "activity/list", request, next); };
  EXPECT_EQ(sent("activity/list", ask), R"({"page":1,"gid":"8"})");
  EXPECT_EQ(sent("activity/list", ask), R"({"page":1,"gid":"8"})");
}

TEST_F(WebServerTest, MarksAPaymentInThePlayersData) {
  struct User : UserService {
    std::string flags = "00000000";
    void InitFlag(int index, char value) override { flags[index] = value; }
  } user;
  struct Store : StoreService {
    int resets = 0;
    void resetRecordIsUpdate() override { ++resets; }
  } store;
  qor->user = &user;
  qor->store = &store;
  const auto pay = [&](const Completion& next) { qor->webserver->createPayment(owner, {{"version", "0.9"}}, next); };
  practice.order(R"({"do":"refuse","route":"transaction/createPayment"})");
  EXPECT_EQ(sent("transaction/createPayment", pay), R"({"version":"0.9"})");
  // A refused payment leaves the flags as they were.
  EXPECT_EQ(user.flags, "00000000");
  practice.order(R"({"do":"reply","route":"transaction/createPayment","body":{"error":0,"data":{}}})");
  sent("transaction/createPayment", pay);
  // A successful one sets the flag at index 2.
  EXPECT_EQ(user.flags, "00100000");
  // Checked only here, so it is the sum over the refused and the successful payment.
  EXPECT_EQ(store.resets, 2);
}

TEST_F(WebServerTest, IsNotAnsweredOnceItsSessionIsGone) {
  qor->webserver->getStores(owner, note("stores"));
  qor.reset();
  // The request still reaches the server after its session has gone. The long frame then passes
  // the time limit, and neither an answer nor a failure may be reported.
  awaitThat([&] { return seen("transaction/getStores") == 1; });
  engine.frame(11);
  EXPECT_TRUE(events.empty());
}

TEST_F(WebServerTest, CountsMissingFlagsOfTheGateAsOff) {
  EXPECT_TRUE(qor->webserver->superLogin());
  // One character per flag: publicType finds its own in a text of length one, superLogin looks
  // further along and finds none.
  qor->webserver->gate_flags = "1";
  EXPECT_TRUE(qor->webserver->publicType());
  EXPECT_FALSE(qor->webserver->superLogin());
  qor->webserver->gate_flags = "";
  EXPECT_FALSE(qor->webserver->publicType() || qor->webserver->superLogin());
}

TEST(Website, FillsInAddresses) {
  // A placeholder is replaced wherever it stands, here {token} twice.
  EXPECT_EQ(WebServerResourceURL::returnCashOutURL("x?t={token}&m={mobileapp}&u={token}", "T", "1"), "x?t=T&m=1&u=T");
}

}  // namespace
