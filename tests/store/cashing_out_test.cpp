/*
 * Checks how gold leaves the wallet, by bank, one-click payout, gift or sending to another player:
 * what the window quotes, what it sends and what remains. The usual path is openTab, then
 * setAmount if the preset amount will not do, then confirm, after which the message, the request
 * and the balance are compared. SendingTest builds on this with a second password. The last tests
 * start from a bare store list instead, to see what is left of the window without gifts and
 * sending.
 */
#include "engine/device/settings.h"
#include "engine/text/label.h"
#include "models/player/setting.h"
#include "models/store/click_pay.h"
#include "models/bank/bank.h"
#include "models/store/send_to_player.h"
#include "models/store/vip_cash_out.h"
#include "shell/root/screens.h"
#include "shell/windows/window_manager.h"
#include "tests/store/store_test.h"

namespace {

constexpr const char* createPayout = "transaction/createPayout";

class CashingOutTest : public StoreTest {
protected:
  // Both ways of payout get the same account, so a test that does not care about banks can confirm
  // straight away.
  CashingOutTest() {
    const BANK account{.code = "JADE", .name = "Jade Bank", .accountName = "Mai", .accountNumber = "42"};
    store().vipCashOut->setBankData(account);
    store().clickPay()->setBankData(account);
  }
  // Clears away the windows of an earlier round first, since several tests call this in a loop.
  // The receiver is filled in just where the tab has a field for one.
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
    pass(2);
  }
  void confirm() {
    press("next_btn");
    // Asked after next_btn was pressed, because that step decides which of the two buttons is
    // there.
    press(shown("confirm_btn") ? "confirm_btn" : "ok_btn");
  }
  // The rate is pasted in as text, so a value such as 0.001 reaches the JSON just as written.
  // load() then brings the new offer to the player; without it the old rate would still be quoted.
  void offerRate(const std::string& rate) {
    offer(R"({"exchangeRate": {"X": )" + rate + R"(}, "fee": 0.05, "payout": {"BANK": {"currency": "X", "fee": 0.05}},
        "stores": {"1ClickPay": {"currency": "X", "banks": [{"code": "JADE"}], "products": [{"price": 1}]}}})");
    load();
  }
  // Needs at least one payout to have been sent, as it reads the last element without looking.
  JSON lastPayout() const { return JSON::Parse(practice.seen(createPayout).back().body); }
  static std::string told(const char* key) { return storeTexts("Cash").message(key); }
};

// The rate is gold per unit of currency. At rate 2, a wish of 1,001 makes 500.5 units: bank and
// gift go up to 501 units and 1,002 gold, one-click goes down to 500 and 1,000. The fee is 5
// percent rounded up, so 1,002 costs 50.1 and thus 51, while 1,000 costs exactly 50. The last row
// is 2^24 + 1, which a float cannot hold.
TEST_F(CashingOutTest, TheQuoteIsExactAndIsWhatIsSent) {
  const struct {
    const char *tab, *rate;
    std::int64_t wished;
    const char *gold, *fee;
    std::int64_t price;
  } cases[] = {
      {"bank_tab", "0.001", 999, "999", "50", 999000},
      {"bank_tab", "0.001", 1000, "1,000", "50", 1000000},
      {"bank_tab", "0.001", 1001, "1,001", "51", 1001000},
      {"bank_tab", "0.25", 1, "1", "1", 4},
      {"bank_tab", "1000", 3000, "3,000", "150", 3},
      {"bank_tab", "1000", 1001, "2,000", "100", 2},
      {"bank_tab", "2", 1001, "1,002", "51", 501},
      {"gift_tab", "2", 1001, "1,002", "51", 501},
      {"oneClick_tab", "2", 1001, "1,000", "50", 500},
      {"bank_tab", "1", 16777217, "16,777,217", "838,861", 16777217},
  };
  practice.order(R"({"do": "player", "gold": 20000000})");
  // The server and the player's own copy are both raised, so that the largest row can be paid for.
  user().player_gold = 20000000;
  for (const auto& one : cases) {
    SCOPED_TRACE(std::string(one.tab) + " at " + one.rate);
    offerRate(one.rate);
    // Each payout is refused, so no gold is spent and the rows do not depend on one another.
    practice.order(JSON{{"do", "refuse"}, {"route", createPayout}, {"code", 999}});
    openTab(one.tab);
    setAmount(one.wished);
    EXPECT_EQ(label("takeGold_lab"), one.gold);
    EXPECT_EQ(label("fee_lab"), one.fee);
    confirm();
    EXPECT_EQ(message(), told("cashOutFail_msg"));
    EXPECT_EQ(lastPayout()["amount"].str(), std::to_string(one.price));
    EXPECT_EQ(lastPayout().has("receiverGID"), one.tab == std::string("gift_tab"));
  }
  EXPECT_EQ(practice.seen(createPayout).size(), std::size(cases));
}

TEST_F(CashingOutTest, AnAmountBetweenTwoPricesIsConfirmedAsWhatTheServerTakes) {
  openTab("oneClick_tab");
  press("amount_btn");
  type("gold_input", "15000");
  press("take_btn");
  // One-click pays fixed prices, so 15,000 is fitted down to 10,000 and the player is told. The
  // total adds a fee of 200, and those 10,200 are what leaves the wallet.
  EXPECT_EQ(message(), storeTexts("Cash").format("amountFitted_format", "USD", "10,000"));
  pass(2);
  press("next_btn");
  EXPECT_EQ(label("total_lab"), "10,200");
  press("confirm_btn");
  EXPECT_EQ(wallet().gold, 50000 - 10200);
}

TEST_F(CashingOutTest, AnAmountWithoutAPriceGivesWayToTheSmallestThatWorks) {
  // At rate 1000 a wish of 2 is less than one unit, whose price is 1,000. At 2.5 one unit costs
  // 2.5 gold, which is rounded up to 3. Pressing take_btn again accepts the proposed amount.
  for (const auto& [rate, smallest] : {std::pair{"1000", "1,000"}, {"2.5", "3"}}) {
    offerRate(rate);
    openTab("oneClick_tab");
    setAmount(2);
    EXPECT_EQ(message(), storeTexts("Cash").format("setGoldMinPayout_format", smallest));
    press("ok_btn");
    press("take_btn");
    EXPECT_EQ(label("cash_lab"), "X 1");
  }
}

TEST_F(CashingOutTest, WithoutOfferedBanksTheTypedOneIsPaid) {
  practice.order(R"({"do": "forget"})");
  practice.order(R"({"do": "reply", "route": "transaction/getStores", "sample": "noBanks"})");
  load();
  openTab("bank_tab");
  press("haveBank_obj");
  // The account from the constructor carries the code JADE. Typing another bank name has to drop
  // that code along with the old name.
  type("bankName_input", "Village Bank");
  press("save_btn");
  confirm();
  EXPECT_EQ(message(), told("cashOutSuccess_msg"));
  EXPECT_EQ(lastPayout()["bankName"].str(), "Village Bank");
  EXPECT_EQ(lastPayout()["bankCode"].str(), "") << "the code of the bank before would send the money there";
}

TEST_F(CashingOutTest, ARefusalSaysWhetherGoldOrAllowanceIsLacking) {
  practice.order(R"({"do": "player", "safe": 30000})");
  // Reads the balance again so that the window knows of the change just made on the server. Both
  // amounts are then refused, each with its own message, before anything is sent.
  bank().askBalance(owner, {});
  openTab("bank_tab");
  for (const auto& [gold, refusal] : {std::pair{30000, "cashOutErr398_msg"}, {60000, "cashOutErr402_msg"}}) {
    setAmount(gold);
    press("next_btn");
    EXPECT_EQ(message(), told(refusal));
    press("ok_btn");
  }
  EXPECT_EQ(seen(createPayout), 0);
}

TEST_F(CashingOutTest, OfflineNoPayoutIsSent) {
  openTab("bank_tab");
  // The network goes after the tab has opened, so that the confirmation itself is what meets the
  // missing line.
  engine.device().setNetwork(false);
  confirm();
  EXPECT_EQ(message(), global().system_lan_json["noNetWork_msg"]);
  EXPECT_EQ(seen(createPayout), 0);
  engine.device().setNetwork(true);
}

TEST_F(CashingOutTest, OneClickAloneNeedsNoAllowance) {
  practice.order(R"({"do": "forget"})");
  practice.order(R"({"do": "reply", "route": "transaction/getStores", "sample": "oneClickAlone"})");
  load();
  openTab("oneClick_tab");
  EXPECT_FALSE(shown("bank_tab"));
  confirm();
  press("ok_btn");
  // The preset amount costs 10,200 with its fee, which leaves 39,800 of 50,000.
  EXPECT_EQ(topBar()->goldText(), "39,800");
}

TEST_F(CashingOutTest, ASecondConfirmationBeforeTheAnswerSendsNothing) {
  std::size_t sent = 0;
  for (const char* tab : {"bank_tab", "oneClick_tab", "gift_tab"}) {
    openTab(tab);
    practice.order(JSON{{"do", "late"}, {"route", createPayout}, {"seconds", 4}});
    confirm();
    // The second confirmation falls within the four seconds of waiting. It must be turned away
    // without a request, so the count grows by one per tab.
    confirm();
    EXPECT_EQ(message(), said("buyTooFast_msg")) << tab;
    pass(5);
    EXPECT_EQ(message(), told("cashOutSuccess_msg")) << tab;
    EXPECT_EQ(practice.seen(createPayout).size(), ++sent) << tab;
  }
}

TEST_F(CashingOutTest, AReconnectLeavesThePayoutThatIsUnansweredItsLock) {
  for (const char* tab : {"bank_tab", "gift_tab"}) {
    openTab(tab);
    practice.order(JSON{{"do", "late"}, {"route", createPayout}, {"seconds", 8}});
    confirm();
    // The reconnect happens while the answer is still due. If it freed the lock, the next
    // confirmation would pay out a second time.
    reconnect();
    confirm();
    EXPECT_EQ(message(), said("buyTooFast_msg")) << tab;
    await([this] { return message() == told("cashOutSuccess_msg"); }, 10);
  }
  EXPECT_EQ(seen(createPayout), 2);
}

TEST_F(CashingOutTest, APayoutWithoutAnAnswerIsNoFailureAndTheWalletIsReadAgain) {
  openTab("bank_tab");
  // The server takes 4,200 each time although no usable answer comes back: 50,000, then 45,800,
  // then 41,600. Calling this a failure would be wrong, so the player hears that there was no
  // answer and the balance is fetched again.
  for (const auto& [fault, left] : {std::pair{"broken", "45,800"}, {"silence", "41,600"}}) {
    practice.order(JSON{{"do", fault}, {"route", createPayout}});
    confirm();
    await([this] { return message() == told("noAnswer_msg"); });
    pass(1);
    EXPECT_EQ(topBar()->goldText(), left) << fault;
    press("ok_btn");
  }
  EXPECT_EQ(seen(createPayout), 2);
  EXPECT_EQ(wallet().gold, 41600);
}

TEST_F(CashingOutTest, GoldThatArrivesBeforeTheAnswerToAPayoutIsKept) {
  openTab("bank_tab");
  practice.order(JSON{{"do", "late"}, {"route", createPayout}, {"seconds", 3}});
  confirm();
  practice.order(R"({"do": "transfer", "gold": 700})");
  pass(5);
  // 50,000 - 4,200 + 700 is 46,500. The late answer must not put back a balance that lacks the
  // 700.
  EXPECT_EQ(wallet().gold, 46500);
  EXPECT_EQ(user().player_gold, 46500);
}

struct SendingTest : CashingOutTest {
  SendingTest() {
    setting().setSecondPWD(owner, "sesame", [](int, const JSON&) {});
    pass(0.5);
  }
  // Needs a receiver to be chosen already. The password is asked for after the confirmation, and
  // the request waits for it.
  void sendWithPassword() {
    confirm();
    type("pwd_input", "sesame");
    press("checkPWD_btn");
  }
};

TEST_F(SendingTest, AQuickAmountReadsAsWhatItAdds) {
  // The divisor changes how the button reads, not what it adds. The field is cleared first, so
  // that it shows the button's amount alone.
  for (const auto& [divisor, text] : {std::pair{10000, "10,000"}, {1000, "10K"}}) {
    global().config.storeList_json["Send"]["divided"][1] = divisor;
    openTab("send_tab");
    press("amount_btn");
    EXPECT_EQ(label("add_2"), text);
    press("clear_btn");
    press("add_2");
    EXPECT_EQ(shown("gold_input")->get<Input>()->text(), "10,000");
    press("take_btn");
  }
}

TEST_F(SendingTest, ARememberedReceiverCostsTodaysFee) {
  engine.settings().set("KX_lastSendTargetID" + user().gid, "17001");
  engine.settings().set("KX_lastSendTargetFee" + user().gid, 0.001);
  // Runs after the settings are written, so that the window is set up with the remembered
  // receiver. The 1,010 that leave are 1,000 and a fee of 10; the remembered rate of 0.001 would
  // have made the fee 1.
  common().window("cash")->Install();
  openTab("send_tab");
  EXPECT_EQ(label("goldRemain_lab"), "48,990");
  sendWithPassword();
  EXPECT_EQ(wallet().gold, 48990);
}

TEST_F(SendingTest, GoldThatArrivesBeforeTheAnswerIsKept) {
  openTab("send_tab");
  press("noPlayer_obj");
  type("gid_input", "17001");
  press("find_btn");
  practice.order(R"({"do": "late", "route": "transaction/transferLaunch", "seconds": 3})");
  sendWithPassword();
  practice.order(R"({"do": "transfer", "gold": 700})");
  pass(5);
  // 50,000 - 1,010 + 700 is 49,690, in the wallet and in the player's own copy alike.
  EXPECT_EQ(wallet().gold, 49690);
  EXPECT_EQ(user().player_gold, 49690);
}

TEST_F(SendingTest, AReceiverOfAnUnknownLevelIsRefusedAndASendWithoutAnswerIsNoFailure) {
  practice.order(R"({"do": "player", "gid": "17002", "flags": "0000000000000009"})");
  openTab("send_tab");
  press("noPlayer_obj");
  type("gid_input", "17002");
  press("find_btn");
  EXPECT_EQ(message(), told("sendFail_msg"));
  press("ok_btn");

  press("noPlayer_obj");
  type("gid_input", "17001");
  press("find_btn");
  practice.order(R"({"do": "broken", "route": "transaction/transferLaunch"})");
  sendWithPassword();
  pass(1);
  EXPECT_EQ(message(), told("noAnswer_msg"));
  EXPECT_FALSE(shown("pwd_input"));
  EXPECT_EQ(seen("transaction/transferLaunch"), 1);
  // The gold has left although the answer was unreadable, so the player sees the lower balance and
  // no word of failure. The single request shows that it was not sent again.
  EXPECT_EQ(topBar()->goldText(), "48,990");
}

TEST_F(CashingOutTest, AfterAReconnectTheWindowOpensAndATransferIsAnnouncedOnce) {
  reconnect();
  openTab("send_tab");
  practice.order(R"({"do": "transfer", "gold": 700})");
  pass(1);
  // One window in all: had the reconnect left a second listener behind, the same transfer could be
  // announced twice.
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
  // The records of 40 and 50 are dropped for CANCEL and TIMEOUT. Those without a state stay, and
  // the rest is sorted by finishTime, latest first.
  EXPECT_EQ(times, (std::vector{30, 20, 10}));
}

// The bare list is handed to the base constructor, so that it is in force before the test itself
// begins.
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

// Hiding the send tab must not stop the player from receiving: 50,000 + 700 is shown and announced
// as usual.
TEST_F(PlainStoreListTest, GoldFromAnotherPlayerArrivesAllTheSame) {
  practice.order(R"({"do": "transfer", "gold": 700})");
  pass(1);
  EXPECT_EQ(topBar()->goldText(), "50,700");
  EXPECT_EQ(message(), storeTexts("Cash").format("receive_format", "17001", "700"));
}

}  // namespace
