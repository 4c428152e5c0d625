/*
 * Plays through the shop as a player would and checks what the player is told, what is sent and
 * what is credited. The tests open a page, press and type into named widgets, and move time on
 * with pass or await before they look. practice.order tells the server side how to behave, and
 * faults tied to a route are placed before the press that triggers the request. wallet() can move
 * while topBar() still shows the old amount, so the tests compare the two to see whether the
 * player has caught up. Where a result must not come twice, seen counts the requests of a route.
 */
#include <gmock/gmock.h>

#include "engine/base/log.h"
#include "engine/device/secrets.h"
#include "engine/device/settings.h"
#include "models/bank/send.h"
#include "practice/http_library.h"
#include "shell/common/records_window.h"
#include "shell/common/written.h"
#include "shell/root/client_config.h"
#include "shell/root/idle_watch.h"
#include "shell/root/screens.h"
#include "shell/widgets/amount_field.h"
#include "tests/store/store_test.h"

namespace {

using testing::HasSubstr;
using testing::Not;
using BuyingTest = StoreTest;

TEST_F(BuyingTest, ThePayPageCreditsOnceAndTheRecordAgrees) {
  // Acts as the player in the browser on the page opened last. The address is cut at "/pay/": the
  // part before it names the host, the rest is the path. A null answer fetches the page, any other
  // is posted as the form field "answer". Without a response the result is empty, so a HasSubstr
  // check fails instead of a null response being read.
  const auto visit = [this](const char* answer) {
    const std::string& url = browser->opened.back();
    const std::size_t path = url.find("/pay/");
    httplib::Client client(url.substr(0, path));
    const auto page = answer ? client.Post(url.substr(path), httplib::Params{{"answer", answer}})
                             : client.Get(url.substr(path));
    return page ? page->body : "";
  };
  openPage("QXPay");
  press("product_0");
  EXPECT_THAT(visit(nullptr), HasSubstr("140,000 gold"));
  pass(15);
  EXPECT_EQ(wallet().gold, 50000) << "an order that is being looked at waits";
  // The refusal is final: the "pay" that follows it on the same order must leave the 50,000 as it
  // is.
  visit("decline");
  visit("pay");
  EXPECT_EQ(wallet().gold, 50000);

  press("product_0");
  // Paying twice may credit once: 50,000 + 140,000 is 190,000, while a second credit would make
  // 330,000.
  visit("pay");
  visit("pay");
  await([this] { return shown("earn_lab"); });
  EXPECT_EQ(wallet().gold, 190000);
  EXPECT_EQ(topBar()->goldText(), "190,000");
  store().updateRecord(owner, {});
  pass(0.2);
  // An assertion that ends the test here, because the lines below index both entries. The newest
  // order comes first, so entry 0 is the paid one and entry 1 the declined one.
  ASSERT_EQ(store().record_list.size(), 2u);
  EXPECT_EQ(store().record_list[0].state, Store::RECORD::STATE::Buy_Completed);
  EXPECT_EQ(store().record_list[0].gold, 140000);
  EXPECT_EQ(store().record_list[1].state, Store::RECORD::STATE::Buy_Failed);
}

TEST_F(BuyingTest, AnOrderWithoutAnswerIsNeitherRepeatedNorCalledFailed) {
  practice.order(R"({"do": "silence", "route": "transaction/createPayment"})");
  openPage("QXPay");
  press("product_0");
  // This second press falls while the first order is still without an answer. It must not send
  // another request, which the count of 1 below confirms.
  press("product_0");
  practice.order(R"({"do": "decline"})");
  // Waits for either outcome, so that a page opened by mistake ends the wait too; the two checks
  // that follow tell which one it was.
  await([this] { return message() == said("noAnswer_msg") || !browser->opened.empty(); });
  EXPECT_EQ(seen(createPayment), 1);
  EXPECT_TRUE(browser->opened.empty());

  // The windows are cleared away first, so that the next press starts a purchase of its own. No
  // page had opened before, hence exactly one now.
  WindowManager::Reset();
  common().window("storeSuccessUI")->Close();
  pass(0.5);
  press("product_1");
  EXPECT_EQ(browser->opened.size(), 1u);
}

// The usual way of a phone: it pays in its browser, and the line is lost meanwhile.
TEST_F(BuyingTest, GoldThatWasPaidWhileTheLineWasDownIsSeenOnComingBack) {
  const char* const login = "member/login";
  // One round per fault: login refused, entry refused, and entry answered with a sample named
  // "machine". A round whose text is empty places no extra order and shows the plain case.
  for (const char* trouble : {"", R"({"do": "refuse", "route": "member/login"})",
                              R"({"do": "refuse", "route": "lobby.centerHandler.entry"})",
                              R"({"do": "reply", "route": "lobby.centerHandler.entry", "sample": "machine"})"}) {
    SCOPED_TRACE(trouble);
    openPage("QXPay");
    press("product_0");
    const std::string before = topBar()->goldText();
    const double gold = wallet().gold;
    // The focus goes before the line is cut, as when the player changes to the browser. The gold
    // then lands in wallet() while the top bar keeps its old text.
    engine.setFocus(false);
    practice.order(R"({"do": "cut"})");
    await([&] { return wallet().gold > gold; });
    EXPECT_EQ(topBar()->goldText(), before);

    const int logins = seen(login);
    if (*trouble) practice.order(trouble);
    engine.setFocus(true);
    pass(40);
    // Coming back logs in exactly once within these 40 seconds, even when that login or the entry
    // after it is refused, and the player sees no message about it.
    EXPECT_EQ(seen(login), logins + 1);
    EXPECT_EQ(message(), "");
    // Compares two truths: the top bar still shows the old gold exactly when a fault was ordered,
    // and has moved on in the round without one.
    EXPECT_EQ(topBar()->goldText() == before, *trouble != 0);

    // If that has failed, the next request goes the usual way.
    global().QOR->Request(owner, "lobby.centerHandler.active", nullptr, {});
    pass(2);
    EXPECT_EQ(topBar()->goldText(), goldText(wallet().gold));
    EXPECT_EQ(label("wallet_lab"), topBar()->goldText());
    EXPECT_EQ(message(), "");
  }
}

// Nobody asks the game server for anything meanwhile, and the player stays.
TEST_F(BuyingTest, GoldThatWasPaidWhileTheLineWasDownIsSeenAfterTheNextSignOfLife) {
  openPage("QXPay");
  press("product_0");
  const double gold = wallet().gold;
  practice.order(R"({"do": "cut"})");
  await([&] { return wallet().gold > gold; });
  pass(10);
  // Ten seconds without a request leave the old amount standing, which proves that the report
  // below is what brings the new one.
  EXPECT_EQ(topBar()->goldText(), goldText(gold));

  global().idle.report();
  pass(2);
  EXPECT_EQ(topBar()->goldText(), goldText(wallet().gold));
  EXPECT_EQ(message(), "");
}

TEST_F(BuyingTest, AfterAReconnectThePriceOnTheCardIsSent) {
  openPage("QXPay");
  // The offer now has a single product at 33, but the page that is already open was drawn with 14.
  // Asking for the store again must change neither the card nor the amount sent, so that the
  // player is charged what the card says.
  offer(R"({"stores": {"QXPay": {"currency": "USD", "request": {}, "products": [{"price": 33}]}}})");
  reconnect();
  store().getStoreInfo(owner, {});
  pass(0.5);
  EXPECT_EQ(label("price_lab"), "USD 14");
  press("product_0");
  EXPECT_EQ(lastOrder()["amount"].i(), 14);

  practice.order(R"({"do": "decline"})");
  // Closing and opening the window brings in the new offer: the price becomes 33 and the second
  // product is gone.
  hub().Close();
  pass(6);
  openPage("QXPay");
  EXPECT_EQ(label("price_lab"), "USD 33");
  EXPECT_FALSE(shown("product_1"));
  press("product_0");
  EXPECT_EQ(lastOrder()["amount"].i(), 33);
}

TEST_F(BuyingTest, ACardStaysInTheProtectedStoreAndItsCodeNowhere) {
  // Collects each text that is logged while the listener lives. The server's records are appended
  // further down, so one check covers both places. The listener refers to this string, which
  // therefore has to be declared before it.
  std::string log;
  const LogListener listener([&](LogLevel, const std::string& text) { log += text; });
  const std::string number = "4000123412341234", code = "x9z7";
  openPage("WonderlandPay");
  press("product_0");
  type("cardNO_input", number);
  type("cvv_input", code);
  for (const char* input : {"month_input", "year_input", "firstName_input", "lastName_input", "mail_input",
                            "phone_input", "city_input", "zip_input"}) {
    // All of these fields get "13", including the month. The order below carries 12 for it, so the
    // month is held to the calendar.
    type(input, "13");
  }
  press("save_btn");
  press("confirm_btn");
  EXPECT_EQ(lastOrder()["amount"].str(), "9.99");
  EXPECT_EQ(lastOrder()["cardExpireMonth"].str(), "12");
  // The security code does have to travel with the order; what follows checks that it is kept in
  // none of the places looked at.
  EXPECT_EQ(lastOrder()["cardSecurityCode"].str(), code);
  await([this] { return shown("earn_lab"); });

  // The key ends in the player's gid, so a card is filed per player. The secrets hold the number
  // without the code, and the plain settings must not know the key at all.
  const std::string key = "WonderlandPayCreditCard" + user().gid;
  EXPECT_THAT(engine.secrets().get(key), testing::AllOf(HasSubstr(number), Not(HasSubstr(code))));
  EXPECT_FALSE(engine.settings().has(key));
  practice.with([&](practice::World& world) { log += world.players.withGid(user().gid)->records.ToString(); });
  EXPECT_THAT(log, testing::AllOf(Not(HasSubstr(number)), Not(HasSubstr(code))));

  pass(6);
  press("thanks_btn");
  // After loading again the form is filled from what was kept: the number is back, the code has to
  // be typed anew.
  load();
  openPage("WonderlandPay");
  press("product_0");
  ASSERT_TRUE(shown("cvv_input"));
  EXPECT_EQ(shown("cardNO_input")->get<Input>()->text(), number);
  EXPECT_EQ(shown("cvv_input")->get<Input>()->text(), "");
}

TEST_F(BuyingTest, PaidPurchasesAreHeldUntilEachIsCreditedOnce) {
  openPage("Google");
  press("product_0");
  press("refuse_btn");
  // The two counts are added, so zero means that neither route was asked after the player refused
  // in the shop's own dialog.
  EXPECT_EQ(seen("billing/buy") + seen("transaction/pickUp"), 0);
  EXPECT_EQ(message(), said("buyError_msg"));
  press("ok_btn");

  // Two faults for the same route, met in this order by the two purchases in the loop. An
  // unreadable answer leaves the outcome open and promises the credit for later; a clear refusal
  // with code 202 is told as an error. In both cases no chips arrive yet.
  practice.order(R"({"do": "reply", "route": "transaction/pickUp", "body": "no envelope"})");
  practice.order(R"({"do": "refuse", "route": "transaction/pickUp", "code": 202})");
  for (const char* key : {"creditedLater_msg", "buyError_msg"}) {
    press("product_0");
    press("pay_btn");
    EXPECT_EQ(message(), said(key));
    press("ok_btn");
  }
  EXPECT_EQ(wallet().chip, 10000);

  // The first reconnect delivers both held purchases of the same product: 10,000 + 19,800 is
  // 29,800. That makes four pickUp requests, two failed and two repeated. The second round expects
  // the same numbers, so nothing is credited or asked for again.
  for (int login = 0; login < 2; ++login) {
    reconnect();
    openPage("Google");
    pass(1);
    EXPECT_EQ(wallet().chip, 29800);
    EXPECT_EQ(label("wallet_lab"), "29,800");
    EXPECT_EQ(seen("transaction/pickUp"), 4);
  }
  common().window<RecordsWindow>("user")->OpenPay();
  await([this] { return shown("channel_lab"); });
  EXPECT_EQ(label("channel_lab"), inPlayersLanguage(global().config.storeList_json["StoreDatas"]["Google"]["name"]));
}

TEST_F(BuyingTest, ADeferredPurchaseArrivesWhenItIsApproved) {
  practice.order(R"({"do": "reply", "route": "billing/buy", "sample": "deferred"})");
  openPage("HMS");
  press("product_0");
  press("pay_btn");
  EXPECT_EQ(message(), said("deferred_msg"));
  // A purchase that waits for approval must give the lock back, or the shop would stay blocked for
  // as long as the approval takes.
  EXPECT_FALSE(store().lockServer);
  // The gold comes without another press. The order then names the product and a token with amount
  // 0, and the purchase is consumed a single time.
  await([] { return user().player_gold == 110000; }, 30);
  EXPECT_THAT(lastOrder().ToString(), testing::ContainsRegex(R"("amount":0,"token":"\w+","productID":"gold_1")"));
  EXPECT_EQ(seen("billing/consume"), 1);
}

TEST_F(BuyingTest, AWayThatNeedsAPhoneOpensOnceOneIsBound) {
  // Puts the page behind a bound phone by changing the loaded list, so this has to happen before
  // the page is opened.
  global().config.storeList_json["StoreDatas"]["QXPay"].json().Set("unlock", JSON{{"bindPhone", 1}});
  openPage("Redeem");
  openPage("QXPay");
  press("ok_btn");
  type("phone_input", "5551234");
  press("next_btn");
  type("code_input", "1234");
  press("bind_btn");
  // Binding alone does not open the page yet; the notice has to be confirmed first, and then the
  // page asked for earlier opens by itself.
  EXPECT_FALSE(shown("buyQXPayUI"));
  press("ok_btn");
  await([this] { return shown("buyQXPayUI"); }, 3);
}

TEST_F(BuyingTest, TheWindowPassesOverWhatThePlayerMayNotOpen) {
  const JSON list = global().config.storeList_json;
  // Locks BankPacks behind vip 1, so that the rows below contain a page this player may not open.
  list["StoreDatas"]["BankPacks"].json().Set("unlock", JSON{{"vip", 1}});
  const struct {
    const char *codes, *page;
  } cases[] = {
      {R"(["HighRoller", "BankPacks", "Nowhere", "QXPay"])", "buyQXPayUI"},
      {R"(["Official", "Redeem"])", "buyOfficialUI"},
      {R"(["HighRoller", "BankPacks"])", nullptr},
      {"[]", nullptr},
  };
  for (const auto& [codes, page] : cases) {
    list["Default"] = JSON::Parse(codes);
    hub().Open();
    pass(0.5);
    EXPECT_EQ(hub().isShowing(), page != nullptr) << codes;
    if (page) EXPECT_TRUE(shown(page)) << codes;
    EXPECT_EQ(message(), page ? "" : said("commingSoon_msg")) << codes;
    hub().Close();
    pass(2);
  }
}

TEST_F(BuyingTest, AFailedLoadIsTriedAgainAtTheNextOpening) {
  practice.order(R"({"do": "forget"})");
  practice.order(R"({"do": "broken", "route": "transaction/getStores"})");
  // Called for its effect, since the result is dropped. The next opening then asks for the stores
  // again and runs into the broken answer; the opening after that has to ask once more and
  // succeed.
  store().storeIsUpdate.hasChanged();
  openPage("");
  EXPECT_FALSE(hub().isShowing());
  EXPECT_EQ(message(), said("commingSoon_msg"));
  openPage("");
  EXPECT_TRUE(shown("product_0"));
}

TEST_F(BuyingTest, ASecondPressOnACodeKeepsTheSession) {
  practice.order(R"({"do": "late", "route": "transaction/codeRedemption", "seconds": 3})");
  openPage("Redeem");
  EXPECT_EQ(label("activityTip_lab"), said("fan_url"));
  type("cash_input", "WELCOME");
  press("send_btn");
  // Comes within the three seconds the answer takes. The player is asked for patience, the first
  // request goes on to its success, and the code is sent once.
  press("send_btn");
  EXPECT_EQ(message(), said("buyTooFast_msg"));
  await([this] { return message() == said("success"); }, 5);
  EXPECT_EQ(seen("transaction/codeRedemption"), 1);
  EXPECT_EQ(topBar()->goldText(), "70,000");
}

TEST_F(BuyingTest, WhoBuysBeforeTheLastOrderIsAnsweredIsAskedForPatience) {
  practice.order(R"({"do": "late", "route": "transaction/createPayment", "seconds": 3})");
  openPage("QXPay");
  press("product_0");
  press("product_1");
  EXPECT_EQ(message(), said("buyTooFast_msg"));
  // Outlasts the three seconds of the late answer, so that a second order which was merely put off
  // would show in the count.
  pass(4);
  EXPECT_EQ(seen(createPayment), 1);
}

TEST_F(BuyingTest, AnOrderThatIsPaidBeforeItsAnswerPromisesNoMoreGold) {
  for (const char* trouble : {R"({"do": "late", "route": "transaction/createPayment", "seconds": 2})",
                              R"({"do": "silence", "route": "transaction/createPayment"})"}) {
    practice.order(trouble);
    openPage("VipPayGlobal");
    type("cash_input", "100000");
    press("send_btn");
    practice.order(R"({"do": "pay"})");
    await([this] { return shown("earn_lab"); });
    // Looks 120 times at steps of 0.1, twelve seconds in all, because a message that comes and
    // goes would slip past a single look at the end. That also outlasts the answer that is two
    // seconds late.
    for (int i = 0; i < 120; ++i) {
      pass(0.1);
      ASSERT_EQ(message(), "") << trouble;
    }
    press("thanks_btn");
  }
}

TEST_F(BuyingTest, TheShopTellsOfItsOwnPurchaseWhateverWasPaidBefore) {
  const auto thank = [this] {
    await([this] { return shown("earn_lab"); });
    press("thanks_btn");
    pass(1);
  };
  openPage("QXPay");
  press("product_0");
  practice.order(R"({"do": "pay"})");
  thank();
  // Gold from QXPay has just been credited. A refusal in either of these shops must still be told
  // as one, not be taken as settled by that earlier gold.
  for (const char* shop : {"Google", "HMS"}) {
    openPage(shop);
    press("product_0");
    press("refuse_btn");
    EXPECT_EQ(message(), said("buyError_msg")) << shop;
    press("ok_btn");
  }

  for (const char* trouble : {"late", "silence"}) {
    // The gold comes before the answer, or without any. The player has been thanked by then, so
    // neither the answer after five seconds nor its absence may bring another message during the
    // twelve seconds watched. The shop is still HMS, the last one opened above.
    practice.order(JSON{{"do", trouble}, {"route", createPayment}, {"seconds", 5}});
    press("product_0");
    press("pay_btn");
    thank();
    for (int i = 0; i < 120; ++i) {
      pass(0.1);
      ASSERT_EQ(message(), "") << trouble;
    }
  }
  // With no fault ordered, the usual success message has to appear, so the silence above does not
  // come from messages being lost altogether.
  press("product_0");
  press("pay_btn");
  EXPECT_EQ(message(), said("buySuccess_msg"));
}

TEST_F(BuyingTest, GoldOfAnEarlierOrderDoesNotStandForTheAnswerToANewerOne) {
  openPage("QXPay");
  press("product_0");
  pass(6);
  practice.order(R"({"do": "silence", "route": "transaction/createPayment"})");
  press("product_1");
  practice.order(R"({"do": "decline"})");
  practice.order(R"({"do": "pay"})");
  // Gold does arrive here, yet the request for product_1 is still unanswered. Its noAnswer_msg
  // must come all the same, or the player would take that order for settled.
  await([this] { return shown("earn_lab"); });
  await([this] { return message() == said("noAnswer_msg"); }, 15);
}

TEST_F(BuyingTest, ArrivingGoldIsToldWithItsBonus) {
  const struct {
    const char *push, *gold, *gem;
    bool showsChange;
  } cases[] = {
      {R"({"player": {"payVIP": 1}, "bonus": {"gold": 0, "gem": 5}, "bonusGold": 9})", "", "+5", false},
      {R"({"player": {"payVIP": 2, "preVIP": 1}, "oldBonus": 0, "bonusGold": 9})", "", "", true},
      {R"({"player": {"payVIP": 0}, "bonusGold": 1200})", "+1,200", "", false},
  };
  for (const auto& [push, gold, gem, showsChange] : cases) {
    practice.order(JSON{{"do", "push"}, {"route", "CASH_IN"}, {"body", JSON::Parse(push)}});
    pass(1);
    EXPECT_EQ(shown("bonusGold_lab") ? label("bonusGold_lab") : "", gold) << push;
    EXPECT_EQ(shown("bonusGem_lab") ? label("bonusGem_lab") : "", gem) << push;
    EXPECT_EQ(shown("vipPre_obj") != nullptr, showsChange) << push;
    press("thanks_btn");
  }
  // A push without a player is told as a plain message, with the bonus added in: 1,000 + 200 is
  // 1,200.
  practice.order(R"({"do": "push", "route": "CASH_IN", "body": {"gold": 1000, "bonusGold": 200}})");
  pass(1);
  EXPECT_EQ(message(), storeTexts().format("buySuccess_format", 1200));
}

TEST_F(BuyingTest, OnlyARequestThatTheMasterGotCountsAsSent) {
  constexpr const char* route = "transaction/transferRequest";
  const std::string key = "GID" + user().gid + "LASTBUYVALUE";
  user().userdata.masterGID = "20001";
  common().Open("masterBuyGoldUI");
  pass(0.5);
  EXPECT_EQ(shown("buy_input")->get<Input>()->text(), "10,000");

  practice.order(JSON{{"do", "refuse"}, {"route", route}, {"code", 202}});
  // An amount of 0 is turned down before it is sent, so the refusal with code 202 is left for the
  // 500.
  for (const auto& [amount, refusal] : {std::pair{"0", "buyError399_msg"}, {"500", "buyError_msg"}}) {
    type("buy_input", amount);
    press("request_btn");
    EXPECT_EQ(message(), said(refusal));
    press("ok_btn");
  }
  practice.order(JSON{{"do", "broken"}, {"route", route}});
  press("request_btn");
  EXPECT_EQ(message(), said("noAnswer_msg"));
  press("ok_btn");
  // Three presses but two requests: the 0 never left. After a refusal and an unreadable answer the
  // amount must not be remembered as sent.
  EXPECT_EQ(seen(route), 2);
  EXPECT_FALSE(engine.settings().has(key));

  practice.order(JSON{{"do", "reply"}, {"route", route}, {"body", practice::success()}});
  // The amount is held at 2,000,000,000, both in the request and in the setting that is written
  // once the request has succeeded.
  type("buy_input", "9999999999");
  press("request_btn");
  EXPECT_THAT(practice.seen(route).back().body, HasSubstr(R"("targetGID":"20001","gold":2000000000)"));
  EXPECT_EQ(engine.settings().whole(key), 2000000000);
}

// Gives the player a master who sells gold. The server is told first and the player's own profile
// is read afterwards, since that is how the client side learns of the change.
class MastersGoldTest : public StoreTest {
protected:
  MastersGoldTest() {
    practice.order(R"({"do": "master"})");
    user().GetProfile(owner, user().gid, "", [](const JSON&) {}, false);
    pass(0.5);
  }
  std::string open() {
    common().Open("masterBuyGoldUI");
    pass(0.5);
    return message();
  }
  // Asks for 7,000 and, six seconds later, finds the offer waiting in place of the request button.
  // In that dialog it is cancel_btn that takes the gold: the callers expect accepted_msg or the
  // credit right after it.
  void accept() {
    open();
    type("buy_input", "7000");
    press("request_btn");
    pass(6);
    EXPECT_EQ(open(), texts.message("buyWindow_isBuying_msg"));
    EXPECT_FALSE(shown("request_btn"));
    press("cancel_btn");
  }

  const TextTable texts = storeTexts("MasterBuyGold");
};

TEST_F(MastersGoldTest, ItWaitsUntilThePlayerAcceptsIt) {
  accept();
  EXPECT_EQ(message(), texts.message("accepted_msg"));
  press("ok_btn");
  // Between accepting and the credit the window tells the player to wait; two seconds later the
  // 7,000 have joined the 50,000.
  EXPECT_EQ(open(), texts.message("waitForMaster_msg"));
  press("ok_btn");
  pass(2);
  EXPECT_EQ(wallet().gold, 57000);
  EXPECT_EQ(topBar()->goldText(), "57,000");
}

TEST_F(MastersGoldTest, OnceItHasComeNobodyIsToldToWaitForIt) {
  practice.order(R"({"do": "late", "route": "transaction/transferAgree", "seconds": 5})");
  accept();
  await([this] { return wallet().gold == 57000; });
  pass(0.5);
  EXPECT_THAT(message(), HasSubstr("7,000"));
  press("ok_btn");
  // Waits past the answer that is five seconds late. As the gold has been announced already, that
  // answer must not tell the player to wait for it.
  pass(6);
  EXPECT_EQ(message(), "");
}

TEST_F(BuyingTest, OfflineNothingIsSentAndThePlayerIsToldSo) {
  engine.device().setNetwork(false);
  user().userdata.masterGID = "20001";
  const std::pair<std::function<void()>, const char*> orders[] = {
      {[this] { openPage("QXPay"); }, "product_0"},
      {[this] { openPage("HMS"); }, "product_0"},
      {[] { common().Open("masterBuyGoldUI"); }, "request_btn"}};
  for (const auto& [open, button] : orders) {
    open();
    pass(0.5);
    press(button);
    EXPECT_EQ(message(), global().system_lan_json["noNetWork_msg"]) << button;
    press("ok_btn");
  }
  EXPECT_EQ(seen(createPayment), 0);
  // A purchase that was never sent must not keep the lock, or the shop would stay blocked once the
  // network is back.
  EXPECT_FALSE(store().lockServer);
  engine.device().setNetwork(true);
}

TEST_F(BuyingTest, WithoutAListOfCountriesACardNamesThePlayersOwn) {
  global().config.storeList_json["StoreDatas"]["WonderlandPay"].json().Remove("country");
  openPage("WonderlandPay");
  press("product_0");
  EXPECT_FALSE(label("country_lab").empty());
  type("cardNO_input", "4000123412341234");
  for (const char* input : {"cvv_input", "month_input", "year_input", "firstName_input", "lastName_input", "mail_input",
                            "phone_input", "city_input", "zip_input"}) {
    type(input, "11");
  }
  press("save_btn");
  press("confirm_btn");
  // Maps the language to the country the card form has to name. at() throws for a language missing
  // here, so a further language needs its own entry.
  const std::map<std::string, std::string> own{
      {"en-us", "US"}, {"vi-vn", "VN"}, {"th-th", "TH"}, {"km-kh", "KH"}, {"zh-tw", "TW"}};
  EXPECT_EQ(lastOrder()["country"].str(), own.at(global().Language));
}

TEST_F(BuyingTest, TheStoreOpensWithASignWhileItsServerIsSlow) {
  practice.order(R"({"do": "forget"})");
  // The delay holds for two requests: one for the store window here and one for the cash window
  // further down.
  practice.order(R"({"do": "late", "route": "transaction/getStores", "seconds": 4, "times": 2})");
  store().storeIsUpdate.hasChanged();
  openPage("");
  EXPECT_TRUE(hub().isShowing() && shown("loading_obj"));
  EXPECT_FALSE(shown("product_0"));
  pass(5);
  EXPECT_TRUE(shown("product_0") && !shown("loading_obj"));

  store().storeIsUpdate.hasChanged();
  hub().Close();
  pass(0.5);
  common().OpenCash();
  pass(0.5);
  EXPECT_TRUE(common().window("cash")->isShowing() && shown("loading_obj"));
  // Closed while the stores are still on their way. The answer arrives within the next five
  // seconds and must not bring the window back.
  common().window("cash")->Close();
  pass(5);
  EXPECT_FALSE(common().window("cash")->isShowing());
}

TEST_F(BuyingTest, AnAmountRewritesItself) {
  using enum AmountField::Unusable;
  const struct {
    AmountField::Unusable unusable;
    const char *typed, *shown;
    int value;
  } cases[] = {
      {Emptied, "1,2,34", "1,234", 1234}, {Emptied, "99999", "5,000", 5000}, {Emptied, "12-", "", 0},
      {Emptied, "0", "", 0},              {Left, "-5", "-5", 0},             {Left, "ten", "ten", 0},
      {Zero, "", "0", 0},                 {Zero, "07", "7", 7},              {Zero, "99999999999999999999", "0", 0},
  };
  openPage("AnyAmount");
  AmountField& field = *shown("cash_input")->get<AmountField>();
  for (const auto& one : cases) {
    // Has to be set before the typing, because the field rewrites itself as the text comes in.
    field.unusable = one.unusable;
    type("cash_input", one.typed);
    EXPECT_EQ(field.input().text(), one.shown) << one.typed;
    EXPECT_EQ(field.value(), one.value) << one.typed;
  }
}

}  // namespace
