/*
 * Checks how a Gate finds the servers: it asks the addresses of its list in turn, then fills the
 * session's WebServer from the resource paths it is told. enter starts one run and records its end
 * as an event such as "gate 0", keeping the data in answer. The practice service plays both the
 * gate and the resource server, and what it has seen tells which addresses were tried.
 */
#include "session/web/gate.h"

#include "engine/base/log.h"
#include "tests/session/facade/facade_test.h"

using testing::ElementsAre;

namespace {

class GateTest : public FacadeTest {
protected:
  // Replaces the Gate of an earlier run, so a test may enter several times with the same session.
  void enter(std::vector<std::string> addresses) {
    gate.emplace(std::move(addresses));
    gate->Install(*qor, "Linux", "1.0", [this](int error, const JSON& data) {
      answer = data;
      events.push_back("gate " + std::to_string(error));
    });
  }
  // What the gates were told of which address in the list they are.
  std::vector<int> indexes() const {
    std::vector<int> all;
    for (const auto& request : practice.seen("entry")) all.push_back(JSON::Parse(request.body)["idx"].i());
    return all;
  }
  JSON reply(const char* route, const JSON& data) {
    return practice.order({{"do", "reply"}, {"route", route}, {"body", JSON{{"error", 0}, {"data", data}}}});
  }

  // Nothing is expected to listen on this port, so the attempt fails without reaching the practice
  // service.
  const std::string nobody = "https://127.0.0.1:1";
  std::optional<Gate> gate;
  JSON answer = nullptr;
};

TEST_F(GateTest, LearnsWhereTheServersAre) {
  enter({practice.web()});
  await("gate 0");
  const WebServer& web = *qor->webserver;
  EXPECT_EQ(web.web_host, practice.web());
  EXPECT_EQ(web.clientWebURL, practice.web() + "config/en-us/");
  EXPECT_EQ(web.backupClientWebURL, web.clientWebURL);
  EXPECT_EQ(web.clientWebDefaultURL, practice.web() + "config/");
  EXPECT_EQ(web.bundleURL, practice.web() + "bundles/");
  EXPECT_EQ(web.avatarURL, practice.web() + "avatars/");
  EXPECT_TRUE(web.publicType() && web.superLogin());
  EXPECT_TRUE(answer.has("featureFlag"));
}

TEST_F(GateTest, TriesTheNextAddressWhenOneDoesNotAnswer) {
  enter({nobody, practice.web()});
  await("gate 0");
  // The first address left no trace at the service. The index 1 shows that the place in the list
  // is sent, not the number of the try.
  EXPECT_THAT(indexes(), ElementsAre(1));
}

TEST_F(GateTest, GivesUpAfterFourTriesInTurn) {
  practice.order(R"({"do":"broken","route":"entry","times":0})");
  // Both entries lead to the same service, so that it sees the tries at either address.
  enter({practice.web(), practice.web()});
  await("gate -1");
  EXPECT_THAT(indexes(), ElementsAre(0, 1, 0, 1));
}

TEST_F(GateTest, LeavesASilentGateAfterTenSeconds) {
  practice.order(R"({"do":"silence","route":"entry"})");
  enter({practice.web(), practice.web()});
  // The request must have arrived before the clock jumps; otherwise the silence would not be what
  // is timed.
  awaitThat([&] { return seen("entry") == 1; });
  engine.frame(10.1);
  await("gate 0");
  EXPECT_THAT(indexes(), ElementsAre(0, 1));
}

TEST_F(GateTest, HandsOnWhatAClosedGateSays) {
  practice.order(R"({"do":"refuse","route":"entry","code":7})");
  enter({practice.web(), practice.web()});
  // An error code from the gate is an answer: it is handed on instead of trying the second
  // address.
  await("gate 7");
  reply("entry", {{"statusMSG", "closed"}});
  enter({practice.web()});
  await("gate 0");
  EXPECT_EQ(answer["statusMSG"].str(), "closed");
  // Neither the refusal nor the message about the closed gate leads to a request for resource
  // paths.
  EXPECT_EQ(seen("prefab/getResourcePath"), 0);
}

TEST_F(GateTest, ChoosesAmongSeveralServersForBundles) {
  const JSON mirrors{{"Linux", JSON::Parse({"a", "b", "c"})}};
  reply("prefab/getResourcePath", {{"clientBundleURL", mirrors}});
  enter({practice.web()});
  await("gate 0");
  const WebServer& web = *qor->webserver;
  EXPECT_THAT(web.bundleURL, testing::AnyOf("a", "b", "c"));
  // The joined text is empty only if all three addresses are.
  EXPECT_EQ(web.clientWebURL + web.backupClientWebURL + web.clientWebDefaultURL, "");

  // Otherwise the "gate 0" of the first run could pass for that of the second.
  events.clear();
  const JSON backup{{"clientLanguagesMSG", "spare/"}, {"clientBundleURL", JSON{{"Linux", JSON::Parse({"d", "e"})}}}};
  reply("prefab/getResourcePath", {{"clientLanguagesMSG", "main/"}, {"clientBundleURL", mirrors}, {"backup", backup}});
  enter({practice.web()});
  await("gate 0");
  // With a backup no mirror is chosen yet: the whole list is kept in order, bundleURL stays empty,
  // and the first spare mirror becomes the backup.
  EXPECT_EQ(web.bundleURL, "");
  EXPECT_THAT(web.keepBundleURL, ElementsAre("a", "b", "c"));
  EXPECT_EQ(web.backupBundleURL, "d");
  EXPECT_EQ(web.clientWebURL, "main/en-us/");
  EXPECT_EQ(web.backupClientWebURL, "spare/en-us/");
  EXPECT_EQ(web.clientWebDefaultURL, "spare/");
}

TEST_F(GateTest, NeedsAnAddress) {
  LogListener listener([this](LogLevel, const std::string& text) { events.push_back(text); });
  enter({});
  // No frame runs here, so the warning and the answer both come within Install, in this order.
  EXPECT_THAT(events, ElementsAre(testing::HasSubstr("CLIENT_GATES"), "gate -1"));
}

}  // namespace
