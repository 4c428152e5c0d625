/*
 * Checks the store model against a practice server: what an order sends, which gateways a store
 * list opens, which calls are turned away, and how answers and pushes change records and gold. A
 * test first tells the server how to answer, then loads or asks, lets time pass, and reads either
 * the requests the server saw or the state of the model. That order counts, since an answer
 * arranged after its request comes too late. Three of the tests build their store list with
 * storesWith.
 */
#include <gmock/gmock.h>

#include "models/store/card_gateway.h"
#include "models/store/cash_detail.h"
#include "models/store/click_pay.h"
#include "shell/root/client_config.h"
#include "tests/store/store_test.h"

namespace {

using StoreModelTest = StoreTest;

// The gateway is named twice, as inner within the request and as outer beside it, so that the body
// of an order shows which of the two was read. Two of the prices have cents, which tells whole
// amounts from exact ones.
constexpr const char* everything = R"({"currency": "USD", "minPayment": 1, "maxPayment": 500,
  "request": {"gateway": "inner", "shop": {"no": 7}}, "gateway": "outer", "banks": [{"code": "B", "name": "Bank"}],
  "products": [{"price": 100}, {"price": 9.99}, {"price": 19.99}]})";

// Gives every code the same member, parsed anew each time. At the rate of 100 a price of 19.99 is
// worth 1999 gold, and the least payout of 5 is 500 gold.
std::string storesWith(std::initializer_list<const char*> codes, const char* member) {
  const JSON stores;
  for (const char* code : codes) stores.Add(code, JSON::Parse(member));
  return JSON{{"exchangeRate", JSON{{"USD", 100}}}, {"minPayout", 5}, {"stores", stores}}.ToString();
}

// Changes just the first place where the mark stands. The mark has to be there: without it find
// gives npos and replace throws std::out_of_range.
std::string replaced(std::string text, std::string_view mark, const std::string& value) {
  return text.replace(text.find(mark), mark.size(), value);
}

TEST_F(StoreModelTest, EachGatewaySendsItsExactBody) {
  // The VipPay member has to bring VipPayGlobal and VipPayGlobalBank too: the table below asks for
  // them though no code here names them.
  offer(storesWith({"BankPacks", "Easebuzz", "Prepaid", "1ClickPay", "VipPay", "JinGuanPay_SCANCODE", "JinGuanPay_WEB",
                    "QXPay", "RazerGold", "PatekPay_BANK", "PatekPay_QRCODE", "WonderlandPay"}, everything));
  load();
  store().module("Easebuzz")->SavePayData({"Asha", "12345678", "a@b.c"});
  // Month 5 must go out as 05, and the empty address as three dashes.
  dynamic_cast<Store2WonderlandPay&>(*store().gateway("WonderlandPay")).creditCard = {
      "4000123412341234", 5, 2031, "987", "Mai", "Tran", "555", "m@t.c", "VN", "Vietnam", "Hue", "", "490"};

  // Bodies are compared as text, so the order of their keys counts as well. GID and SUM are marks
  // that are filled in for each order.
  const std::string request = R"("gateway":"inner","shop":{"no":7},"gid":"GID",)";
  const auto plain = [&](const char* id) { return request + formatText(R"("storeID":"{0}","amount":SUM)", id); };
  const struct {
    GatewayPtr gateway;
    std::string body;
  } cases[] = {
      {store().module("BankPacks"), plain("BankPacks") + R"(,"bankCode":"B")"},
      {store().module("Easebuzz"), R"("gateway":"outer","gid":"GID","storeID":"Easebuzz","amount":SUM,)"
                                   R"("firstName":"Asha","email":"a@b.c","phone":"12345678")"},
      {store().module("Prepaid"), R"("gateway":"outer","gid":"GID","storeID":"Prepaid","amount":SUM,"bankCode":"B",)"
                                  R"("cardSeri":"s","cardCode":"c")"},
      {store().clickPay(), R"("gid":"GID","gateway":"outer","storeID":"1ClickPay","amount":SUM,"bankCode":"B")"},
      {store().gateway("VipPay"), R"("gid":"GID","gateway":"outer","storeID":"VipPay","amount":SUM,"bankCode":"B")"},
      {store().gateway("VipPayGlobal"), R"("gid":"GID","gateway":"inner","storeID":"VipPayGlobal","amount":SUM,)"
                                        R"("bankCode":"B","userBankAccountNO":"42")"},
      {store().gateway("VipPayGlobalBank"), R"("gid":"GID","gateway":"inner","storeID":"VipPayGlobalBank",)"
                                            R"("amount":SUM,"bankCode":"B","userBankAccountNO":"42")"},
      {store().gateway("JinGuanPay_SCANCODE"), R"("gid":"GID","gateway":"outer","storeID":"JinGuanPay_SCANCODE",)"
                                               R"("amount":SUM,"bankCode":"B","payUserName":"Minh")"},
      {store().gateway("JinGuanPay_WEB"), plain("JinGuanPay_WEB")},
      {store().gateway("QXPay"), plain("QXPay")},
      {store().gateway("RazerGold"), plain("RazerGold")},
      {store().gateway("PatekPay_BANK"), plain("PatekPay_BANK")},
      {store().gateway("PatekPay_QRCODE"), plain("PatekPay_QRCODE")},
      {store().gateway("WonderlandPay"),
       R"("cardNo":"4000123412341234","cardExpireMonth":"05","cardExpireYear":"2031","cardSecurityCode":"987",)"
       R"("firstName":"Mai","lastName":"Tran","email":"m@t.c","phone":"555","country":"VN","countryName":"Vietnam",)"
       R"("city":"Hue","address":"---","zip":"490","gid":"GID","gateway":"outer","storeID":"WonderlandPay",)"
       R"("amount":SUM)"},
  };
  // All gateways get the same details, and each body holds just those that its gateway sends:
  // QXPay leaves out even the bank.
  const JSON details{{"bankCode", "B"}, {"cardSeri", "s"}, {"cardCode", "c"}, {"userBankAccountNO", "42"},
                     {"payUserName", "Minh"}};
  // Amounts lose their cents without rounding, 19.99 becoming 19, except at WonderlandPay, which
  // sends 19.99.
  const char *whole[] = {"100", "9", "19"}, *exact[] = {"100", "9.99", "19.99"};
  const std::string end = R"(,"version":")" + global().QOR->version + "\"}";
  practice.order(R"({"do": "refuse", "route": "transaction/createPayment", "times": 0})");
  for (const auto& [gateway, body] : cases) {
    ASSERT_TRUE(gateway) << body;
    // Gold is reckoned from the full price, 19.99 * 100, not from the whole amount that most
    // orders send. In doubles that product falls just short of 1999, so cutting it off would give
    // 1998.
    EXPECT_EQ(gateway->product(2)->gold, 1999);
    for (int idx = 0; idx < 3; ++idx) {
      gateway->BuyProductByIDX(owner, idx, details, {});
      // The lock is gone once the answer is in. An order placed earlier would be turned away as
      // busy, and lastOrder() would still show the one before.
      await([] { return !store().lockServer; });
      const char* sum = (gateway->ID == "WonderlandPay" ? exact : whole)[idx];
      EXPECT_EQ(lastOrder().ToString(), "{" + replaced(replaced(body, "GID", user().gid), "SUM", sum) + end);
    }
  }

  // Without details the bank still goes out, as an empty string.
  store().module("BankPacks")->BuyProductByAmount(owner, 500, {}, {});
  pass(0.2);
  EXPECT_EQ(lastOrder()["bankCode"].ToString(), R"("")") << "the bank of the order before";
  EXPECT_EQ(store().gateway("VipPayGlobalBank")->bankAccountValue(), "42") << "although the order was refused";
}

// Each gateway has its own needs. Easebuzz does with a gateway and products, while BankPacks and
// Prepaid stay shut without banks. V9Pay_MOMO opens with a maxPayment of 9 but not with 0, and
// VipPay opens without a gateway where 1ClickPay does not. The last case asks for VipPay as a
// module, which finds nothing even with a full member.
TEST_F(StoreModelTest, AGatewayOpensOnlyWithAllItNeeds) {
  const struct {
    const char *code, *member;
    bool isModule, opens;
  } cases[] = {
      {"BankPacks", R"({"request": {}, "products": [], "banks": [{}]})", true, false},
      {"BankPacks", R"({"gateway": "G", "products": [{}]})", true, false},
      {"Easebuzz", R"({"gateway": "G", "products": [{}]})", true, true},
      {"Easebuzz", R"({"products": [{}]})", true, false},
      {"Prepaid", R"({"gateway": "G", "products": [{}]})", true, false},
      {"V9Pay_MOMO", R"({"request": {}, "maxPayment": 9})", true, true},
      {"V9Pay_MOMO", R"({"request": {}, "maxPayment": 0})", true, false},
      {"PatekPay_BANK", R"({"request": {}, "products": [{}]})", false, false},
      {"1ClickPay", R"({"banks": [{}]})", false, false},
      {"VipPay", R"({"banks": [{}]})", false, true},
      {"VipPay", everything, true, false},
  };
  for (const auto& [code, member, isModule, opens] : cases) {
    // The code of the case is the whole list, so a gateway that an earlier case opened must be
    // gone after this load.
    offer(storesWith({code}, member));
    load();
    EXPECT_EQ((isModule ? store().module(code) : store().gateway(code)) != nullptr, opens) << code << member;
  }
}

TEST_F(StoreModelTest, OneOrderOrPayoutIsUnderWayAtATime) {
  offer(storesWith({"1ClickPay"}, everything));
  load();
  const auto gateway = store().clickPay();
  std::vector<int> codes;
  const auto note = [&](int error, const JSON&) { codes.push_back(error); };
  // No bank account is set yet, which gives 400 although the gold would do.
  gateway->CashOut(owner, 500, 5, note);
  gateway->setBankData({.code = "B", .accountName = "Mai", .accountNumber = "42"});
  // The least payout is 500 gold, so 499 gives 401, as does a third argument of 0. The 50001 after
  // that is one more than the player has and gives 402.
  gateway->CashOut(owner, 499, 5, note);
  gateway->CashOut(owner, 500, 0, note);
  gateway->CashOut(owner, 50001, 5, note);
  practice.order(R"({"do": "reply", "route": "transaction/createPayout", "body": {"error": 0, "data": {}}})");
  // This payout is sent and holds the lock, so the payout and the purchase after it are busy. They
  // are told at once, which is why both busy codes stand before the 0 that comes with the reply.
  gateway->CashOut(owner, 500, 5, note);
  gateway->CashOut(owner, 500, 5, note);
  gateway->BuyProductByIDX(owner, 0, {}, note);
  pass(0.5);
  EXPECT_THAT(codes, testing::ElementsAre(400, 401, 401, 402, Store::busy, Store::busy, 0));
  EXPECT_THAT(practice.seen("transaction/createPayout").at(0).body,
              testing::HasSubstr(R"("amount":5,"bankCode":"B","bankAccountName":"Mai","bankAccountNO":"42")"));
  EXPECT_EQ(user().player_gold, 50000) << "a reply without a wallet";
}

TEST_F(StoreModelTest, AnAnswerFromBeforeAChangeIsNotTakenForCurrent) {
  const auto ask = [this] { store().cashDetail->getRecord(owner, {}); };
  const auto asked = [this] { return practice.seen("transaction/giftInfo").size(); };
  // The first answer takes 2 seconds, so the second change falls between the question and its
  // answer.
  practice.order(R"({"do": "late", "route": "transaction/giftInfo", "seconds": 2})");
  const std::size_t before = asked();
  store().setCashDetailDirty();
  ask();
  store().setCashDetailDirty();
  // The late answer is in by now, but it dates from before the second change, so the next call has
  // to ask again. The last call finds a current answer and sends nothing, which makes two
  // requests, not three.
  pass(3);
  ask();
  pass(0.5);
  ask();
  EXPECT_EQ(asked(), before + 2);
}

TEST_F(StoreModelTest, RecordsFollowThePushesOfAPayout) {
  using enum Store::RECORD::STATE;
  // The unknown status Lost leaves a purchase waiting, and so does Vendor_Completed, which counts
  // as accepted for a payout. A payout without a status waits too.
  practice.order(R"({"do": "reply", "route": "transaction/getTransactionRecords",
    "body": {"error": 0, "data": {"list": [
    {"inOut": 0, "status": "Completed", "storeID": "A", "gateway": "B"}, {"inOut": 0, "status": "Lost", "gateway": "B"},
    {"inOut": 0, "status": "Vendor_Completed"}, {"inOut": 2, "status": "Vendor_Completed"},
    {"inOut": 1, "txnID": "t", "gold": 100, "fee": 5}]}}})");
  store().resetRecordIsUpdate();
  store().updateRecord(owner, {});
  pass(0.2);
  std::vector<Store::RECORD::STATE> states;
  for (const auto& record : store().record_list) states.push_back(record.state);
  ASSERT_THAT(states, testing::ElementsAre(Buy_Completed, Buy_Wait, Buy_Wait, Cash_Accepted, Cash_Wait));
  // The storeID goes before the gateway: the first record has both and shows A, the second has
  // just the gateway and shows B.
  EXPECT_EQ(store().record_list[0].gateway + store().record_list[1].gateway, "AB");
  // The gold of this payout includes its fee, 100 + 5.
  EXPECT_EQ(store().record_list[4].gold, 105);

  states.clear();
  std::vector<std::string> events;
  store().onRecordUpdateEvent = [&](const Store::RECORD& record) { states.push_back(record.state); };
  store().onOfficialPayPushEvent.add(owner, [&](const std::string& code, const JSON&) { events.push_back(code); });
  // A payout push finds its record by txnID, so the list had to be loaded first. Accepted changes
  // the record but raises no pay event, Denied does both, and CASH_IN raises BUY without touching
  // a record.
  practice.order(R"({"do": "push", "route": "CASH_OUT", "body": {"txnID": "t", "status": "Accepted"}})");
  practice.order(R"({"do": "push", "route": "CASH_OUT",
                     "body": {"txnID": "t", "status": "Denied", "player": {"gold": 7, "chip": 8}}})");
  practice.order(R"({"do": "push", "route": "CASH_IN", "body": {"gold": 1000, "bonusGold": 200}})");
  await([&] { return events.size() == 2; });
  EXPECT_THAT(states, testing::ElementsAre(Cash_Accepted, Cash_Denied));
  EXPECT_THAT(events, testing::ElementsAre("CASHOUT_FAIL", "BUY"));
  // The 7 comes from the player block of the denied payout. The purchase push has no such block,
  // and its 1000 and 200 are not added.
  EXPECT_EQ(user().player_gold, 7) << "a push without a wallet";
}

}  // namespace
