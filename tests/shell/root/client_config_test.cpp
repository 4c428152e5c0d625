/*
 * Runs the client's web configuration against a practice server that can be told to withhold,
 * shorten or replace single files. The fixture points the main, backup and default addresses at
 * three folders of that server and turns calls with callbacks into plain ones by stepping frames
 * until the answer comes. Whether a document was kept or fetched again is read from the number of
 * requests that reached the main folder. Where keeping is tested, getHashes has to run before
 * getVipData, as a kept document is judged by its hash.
 */
#include "engine/device/settings.h"
#include "session/web/downloader.h"
#include "session/web/web_server.h"
#include "shell/root/language_manager.h"
#include "shell/services/agency_manager.h"
#include "tests/shell/root/root_test.h"
#include "tests/support/practice_service.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ClientConfigTest : RootTest {
  ClientConfigTest() {
    global().downloader = std::make_unique<Downloader>(practice.certificates().authorityFile);
    newSession();
  }
  // The addresses are written after QORInit because they belong to the web server reached through
  // global().QOR, so each new session needs them again.
  void newSession() {
    global().QORInit();
    WebServer& web = *global().QOR->webserver;
    web.clientWebURL = practice.web() + "config/en-us/";
    web.backupClientWebURL = practice.web() + "config/th-th/";
    web.clientWebDefaultURL = practice.web() + "config/";
  }
  // A failed ASSERT leaves only this function. The caller goes on, and get, for example, then
  // returns its null document.
  void await(const std::function<bool()>& done) {
    ASSERT_TRUE(stepUntil(done, [&] { engine.frame(0.0002); }));
  }
  JSON get(const std::string& path) {
    bool done = false;
    JSON document = nullptr;
    config.getClientConfig(path, [&](const JSON& got) { document = got, done = true; });
    await([&] { return done; });
    return document;
  }
  void getHashes() {
    bool done = false;
    config.getI18nHash([&](const JSON&) { done = true; });
    await([&] { return done; });
  }
  // Two ways end the wait: the document sets both flags, the error callback only done. So false
  // means that the session was given up, not that time ran out.
  bool getVipData() {
    bool done = false, arrived = false;
    global().QOR->error_callback = [&] { done = true; };
    config.getVipData([&] { done = arrived = true; });
    await([&] { return done; });
    return arrived;
  }
  // Counts the main folder only; what the backup in th-th served is not in it.
  std::size_t fetched(const std::string& file) const { return practice.seen("config/en-us/" + file).size(); }
  // A route without a folder matches the file in main and backup alike, so times = 2 makes one
  // whole load fail, while times = 1 still lets the backup help.
  void breakFile(const std::string& route, int times = 1) {
    practice.order({{"do", "missing"}, {"route", route}, {"times", times}});
  }

  PracticeService practice;
  ClientConfig& config = global().config;
};

TEST_F(ClientConfigTest, StaysWithTheBackupOnceThatHasHelped) {
  breakFile("config/en-us/VipData.json");
  EXPECT_TRUE(get("VipData.json"));
  EXPECT_TRUE(get("VipData.json"));
  // The first get missed in the main folder and was served by the backup; the second went to the
  // backup at once, so the main folder was asked once.
  EXPECT_EQ(fetched("VipData.json"), 1u);
  EXPECT_FALSE(get("nothing.json"));
}

TEST_F(ClientConfigTest, KeepsDocumentsUntilTheServerNamesAnotherHash) {
  // The second round has a new session but the same hash, so its document comes from what the
  // first round kept and the count stays 1.
  for (int start = 0; start < 2; ++start) {
    newSession();
    getHashes();
    EXPECT_TRUE(getVipData());
    EXPECT_EQ(fetched("VipData.json"), 1u);
  }
  EXPECT_TRUE(config.onlineVipData_json);
  practice.order(R"({"do": "reply", "route": "i18nHash.json", "sample": "changed"})");
  getHashes();
  EXPECT_TRUE(getVipData());
  EXPECT_EQ(fetched("VipData.json"), 2u);

  // A hash whose text is gone is worth nothing.
  getHashes();
  EXPECT_TRUE(getVipData());
  engine.settings().set("QORvipDataHashValue", "");
  getHashes();
  EXPECT_TRUE(getVipData());
  // Both loads since the count of 2 went to the server, which makes 4. The load after them finds
  // hash and text in order and adds nothing.
  EXPECT_EQ(fetched("VipData.json"), 4u);

  getHashes();
  EXPECT_TRUE(getVipData());
  EXPECT_EQ(fetched("VipData.json"), 4u);
  // A push from the server fetches even though the hash is unchanged. It has no callback to wait
  // for, so the request itself is awaited.
  global().QOR->updateConfig({{"key", "VipData"}});
  await([&] { return fetched("VipData.json") == 5; });
}

TEST_F(ClientConfigTest, AKeptDocumentDoesNotOutliveItsLanguage) {
  getHashes();
  EXPECT_TRUE(getVipData());
  global().lanManager.setLanguage("th-th");
  // Main and backup both lack the hash list now, so no new hash can show that the kept text
  // belongs to another language.
  breakFile("i18nHash.json", 2);
  getHashes();
  EXPECT_TRUE(getVipData());
  EXPECT_EQ(fetched("VipData.json"), 2u);
}

TEST_F(ClientConfigTest, WhatTheStartNeedsEndsTheSessionWhenItIsMissing) {
  breakFile("VipData.json", 2);
  EXPECT_FALSE(getVipData());
  // What can't be read is not kept.
  practice.order(R"({"do": "short", "route": "VipData.json", "times": 2})");
  EXPECT_FALSE(getVipData());
  EXPECT_TRUE(getVipData());

  // A refresh keeps what is in use.
  const JSON inUse = config.onlineVipData_json;
  bool failed = false;
  global().QOR->error_callback = [&] { failed = true; };
  breakFile("VipData.json", 2);
  global().QOR->updateConfig({{"key", "VipData"}});
  // Main folder: one missing, one short, one good and this one make 4. The backup was asked only
  // after the three failures, which makes 3.
  await([&] { return fetched("VipData.json") == 4 && practice.seen("config/th-th/VipData.json").size() == 3; });
  // Gives a late error callback time to arrive before its absence is checked.
  pass(0.5);
  EXPECT_FALSE(failed);
  EXPECT_EQ(config.onlineVipData_json, inUse);
}

TEST_F(ClientConfigTest, ChannelsMayHaveWebPagesOfTheirOwn) {
  const auto pages = [&] {
    // The optional tells "no answer yet" from an answer with an empty list, which the first call
    // expects.
    std::optional<std::vector<std::string>> urls;
    config.getWebviewURL([&](const auto& got) { urls = got; });
    await([&] { return urls.has_value(); });
    return *urls;
  };
  breakFile("webview.json");
  EXPECT_THAT(pages(), IsEmpty());
  practice.order(JSON::Parse(R"({"do": "reply", "route": "webview.json",
                                 "body": {"Default": ["https://a"], "north": ["https://n", "https://m"]}})"));
  global().agencyManager.setNowChannelCode("north");
  EXPECT_THAT(pages(), ElementsAre("https://n", "https://m"));
  global().agencyManager.setNowChannelCode("south");
  EXPECT_THAT(pages(), ElementsAre("https://n", "https://m"));  // they are fetched once
}

}  // namespace
