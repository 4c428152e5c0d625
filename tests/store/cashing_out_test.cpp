#include "engine/text/label.h"
#include "models/store/click_pay.h"
#include "models/store/send_to_player.h"
#include "models/store/vip_cash_out.h"
#include "shell/root/screens.h"
#include "shell/windows/window_manager.h"
#include "tests/store/store_test.h"

namespace {

constexpr const char* createPayout = "transaction/createPayout";

class CashingOutTest : public StoreTest {
protected:
  CashingOutTest() {
    const BANK account{.code = "JADE", .name = "Jade Bank", .accountName = "Mai", .accountNumber = "42"};
    store().vipCashOut->setBankData(account);
    store().clickPay()->setBankData(account);
  }
  void openTab(const char* tab) {
    WindowManager::Reset();
    common().OpenCash();
    pass(0.5);
    press(tab);
    if (shown("targetGID_input")) type("targetGID_input", "17001");
  }
  void setAmount(std::int64_t gold) {
    press("amount_btn");
    type("gold_input", std::to_string(gold));
    press("take_btn");
  }
  void confirm() {
    press("next_btn");
    press(shown("confirm_btn") ? "confirm_btn" : "ok_btn");
  }
  void offerRate(const std::string& rate) {
    offer(R"({"exchangeRate": {"X": )" + rate + R"(}, "fee": 0.05, "payout": {"BANK": {"currency": "X", "fee": 0.05}},
        "stores": {"1ClickPay": {"currency": "X", "banks": [{"code": "JADE"}], "products": [{"price": 1}]}}})");
    load();
  }
  JSON lastPayout() const { return JSON::Parse(practice.seen(createPayout).back().body); }
  static std::string told(const char* key) { return storeTexts("Cash").message(key); }
};

TEST_F(CashingOutTest, TheQuoteIsExactAndIsWhatIsSent) {
  const struct {
    const char *tab, *rate;
    std::int64_t gold;
    const char* fee;
    std::int64_t price;
  } cases[] = {
      {"bank_tab", "0.001", 1000, "50", 1000000}, {"bank_tab", "0.25", 1, "1", 4},
      {"bank_tab", "1000", 3000, "150", 3},       {"bank_tab", "1000", 999, "50", 1},
      {"bank_tab", "2", 1001, "51", 501},         {"gift_tab", "2", 1001, "51", 501},
      {"oneClick_tab", "2", 1001, "51", 500},     {"bank_tab", "1", 16777217, "838,861", 16777217},
  };
  practice.order(R"({"do": "player", "gold": 20000000})");
  user().player_gold = 20000000;
  for (const auto& one : cases) {
    SCOPED_TRACE(std::string(one.tab) + " at " + one.rate);
    offerRate(one.rate);
    practice.order(JSON{{"do", "refuse"}, {"route", createPayout}, {"code", 999}});
    openTab(one.tab);
    setAmount(one.gold);
    EXPECT_EQ(label("fee_lab"), one.fee);
    confirm();
    EXPECT_EQ(message(), told("cashOutFail_msg"));
    EXPECT_EQ(lastPayout()["amount"].str(), std::to_string(one.price));
    EXPECT_EQ(lastPayout().has("receiverGID"), one.tab == std::string("gift_tab"));
  }
  EXPECT_EQ(practice.seen(createPayout).size(), std::size(cases));
}

TEST_F(CashingOutTest, APriceBelowOneIsRefusedWithTheSmallestAmountThatWorks) {
  offerRate("1000");
  openTab("oneClick_tab");
  setAmount(999);
  confirm();
  EXPECT_EQ(message(), storeTexts("Cash").format("setGoldMinPayout_format", "1,000"));
  EXPECT_TRUE(practice.seen(createPayout).empty());
}

TEST_F(CashingOutTest, ASecondConfirmationBeforeTheAnswerSendsNothing) {
  std::size_t sent = 0;
  for (const char* tab : {"bank_tab", "oneClick_tab", "gift_tab"}) {
    openTab(tab);
    practice.order(JSON{{"do", "late"}, {"route", createPayout}, {"seconds", 4}});
    confirm();
    confirm();
    EXPECT_EQ(message(), said("buyTooFast_msg")) << tab;
    pass(5);
    EXPECT_EQ(message(), told("cashOutSuccess_msg")) << tab;
    EXPECT_EQ(practice.seen(createPayout).size(), ++sent) << tab;
  }
}

TEST_F(CashingOutTest, APayoutWithoutAnAnswerIsNoFailureAndTheWalletIsReadAgain) {
  openTab("bank_tab");
  practice.order(JSON{{"do", "broken"}, {"route", createPayout}});
  confirm();
  pass(2);
  EXPECT_EQ(message(), told("noAnswer_msg"));
  EXPECT_EQ(practice.seen(createPayout).size(), 1u);
  EXPECT_EQ(wallet().gold, 45800);
  EXPECT_EQ(topBar()->goldText(), "45,800");
}

TEST_F(CashingOutTest, AfterAReconnectTheWindowOpensAndATransferIsAnnouncedOnce) {
  reconnect();
  openTab("send_tab");
  practice.order(R"({"do": "transfer", "gold": 700})");
  pass(1);
  EXPECT_EQ(WindowManager::count(), 1);
  EXPECT_EQ(message(), storeTexts("Cash").format("receive_format", "17001", "700"));
  EXPECT_EQ(label("goldRemain_lab"), "49,700");
}

TEST_F(CashingOutTest, TransferRecordsAreNewestFirstWithoutThoseThatCameToNothing) {
  practice.order(R"({"do": "reply", "route": "transaction/getTransferRecords", "body": {"error": 0, "data": {"list": [
      {"finishTime": 10}, {"finishTime": 40, "state": "CANCEL"}, {"finishTime": 30, "state": "SUCCESS"},
      {"finishTime": 50, "state": "TIMEOUT"}, {"finishTime": 20}]}}})");
  store().sendPlayer()->getRecord(owner, {});
  pass(1);
  std::vector<int> times;
  for (const auto& record : store().sendPlayer()->transferRecordList) times.push_back(record.finishTime);
  EXPECT_EQ(times, (std::vector{30, 20, 10}));
}

struct PlainStoreListTest : PlayerTest {
  PlainStoreListTest() : PlayerTest({R"({"do": "reply", "route": "storeList.json", "sample": "bare"})"}) {}
};

TEST_F(PlainStoreListTest, WithoutGiftAndSendNeitherTabShows) {
  common().OpenCash();
  pass(2);
  EXPECT_TRUE(shown("bank_tab"));
  EXPECT_FALSE(shown("gift_tab"));
  EXPECT_FALSE(shown("send_tab"));
}

}  // namespace
