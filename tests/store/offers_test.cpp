/*
 * Checks the offers, from their rules to their window. The first two tests work on plain values
 * without a client: whether a group shows at a given moment, and how far a bar is filled. The
 * others start the client with offers on the server, then change rules or gifts, press buttons and
 * read the orders and messages that follow. They change the groups right in the shared package
 * store that the window draws on.
 */
#include <gmock/gmock.h>

#include "models/store/store_package.h"
#include "shell/root/qor_tool.h"
#include "store/offers/bankrupt_offer.h"
#include "store/offers/package_ui.h"
#include "tests/store/store_test.h"

namespace {

TEST(OfferRules, SayWhichOffersShow) {
  // This is 925200, the number the rows turn on: an offer shows from its start second and is gone
  // at its expired second. At UTC+8 midnight was 3600 seconds ago and Sunday began 90000 seconds
  // ago, so a countDownCD of 600 or 90000 is over, while 90001 has one second left.
  constexpr int now = 10 * 86400 + 17 * 3600;  // 01:00 of the next day at UTC+8
  const struct {
    // Laid over a product that shows as it is. A gids list without the player does no harm to type
    // 1, while type 5 needs the player in it. A vip list of [1] hides the offer from a player with
    // vip 1, so it is no plain list of the levels let in.
    const char* changes;
    bool shows;
  } cases[] = {
      {"{}", true},
      {R"({"reuse": 0})", false},
      {R"({"dealers": []})", false},
      {R"({"type": 5, "clientOptions": {}})", false},
      {R"({"type": 5, "clientOptions": {"gids": ["7"]}})", true},
      {R"({"clientOptions": {"gids": ["8"], "level": 3, "vip": [0, 1]}})", true},
      {R"({"clientOptions": {"level": 4}})", false},
      {R"({"clientOptions": {"vip": [1]}})", false},
      {R"({"expired": 925200})", false},
      {R"({"start": 925201, "expired": 999999})", false},
      {R"({"start": 925200, "expired": 925201, "clientOptions": {"countDownType": 2}})", true},
      {R"({"clientOptions": {"countDownType": 2}})", false},
      {R"({"clientOptions": {"countDownType": 1, "countDownCD": 600}})", false},
      {R"({"clientOptions": {"countDownType": 3, "countDownCD": 90000}})", false},
      {R"({"clientOptions": {"countDownType": 3, "countDownCD": 90001}})", true},
  };
  USERDATA player;
  player.gid = "7";
  player.vip = 1;
  player.reallv = 3;
  for (const auto& [changes, shows] : cases) {
    const JSON product = JSON::Parse(R"({"type": 1, "reuse": 1, "dealers": ["D"]})"), changed = JSON::Parse(changes);
    for (const auto& [name, value] : changed) product.Set(name, value);
    StorePackageGroup group{"g", 0, {StorePackageData(product, "en-us")}};
    EXPECT_EQ(group.checkCanShowInList(player, now), shows) << changes;
  }
}

// Within its share the bar follows the value between two gifts: 400 is a third of the way from 300
// to 600, which gives 2/3 + 1/9 = 7/9. Past the last gift it stays full.
TEST(OfferRules, TheTopUpBarGivesEachGiftAnEqualShare) {
  StoreActivityAccumulate sum;
  sum.prize_list = {{100, 1}, {300, 2}, {600, 3}};
  for (const auto& [value, fill] : {std::pair{0, 0.0}, {50, 1 / 6.0}, {100, 1 / 3.0}, {299, 0.665}, {300, 2 / 3.0},
                                    {400, 7 / 9.0}, {600, 1.0}, {900, 1.0}}) {
    sum.nowValue = value;
    EXPECT_NEAR(sum.fill(), fill, 1e-9) << value;
  }
}

struct OffersTest : StoreTest {
  // The window opens by itself at the start. It is awaited and closed here, so that each test
  // begins with the greeting of the day used up.
  OffersTest() : StoreTest(R"({"do": "offers"})") {
    await([] { return window().isShowing(); }, 10);
    window().Close();
    pass(0.5);
  }
  static storePackageUI& window() { return *common().window<storePackageUI>("package"); }
  // The id has to be in the list, since the result of find is dereferenced at once.
  static StorePackageGroup& group(const char* id) {
    return *std::ranges::find(storePackage().package_list, id, &StorePackageGroup::groupID);
  }
  void newGift() {
    practice.order(R"({"do": "newGift"})");
    pass(1);
  }
};

TEST_F(OffersTest, TheyGreetOnceADayAndAgainAfterANewGift) {
  int goneOn = 0;
  // With nothing to greet with, the callback runs at once. After the new gift the window opens and
  // holds the second callback back until it is closed.
  window().greet(Greeter::Step::Open, [&] { ++goneOn; });
  EXPECT_EQ(goneOn, 1);
  newGift();
  window().greet(Greeter::Step::Open, [&] { ++goneOn; });
  EXPECT_TRUE(window().isShowing());
  common().CloseAll();
  EXPECT_EQ(goneOn, 2);
}

TEST_F(OffersTest, NewGiftsLeaveTheOrderAndTheCountDownAlone) {
  ASSERT_TRUE(openBankrupt());
  const int end = group("comeback").first().viewInfo.countDownTime;
  // One gift comes before the pack is chosen and one while the confirm button is up; the choice
  // must outlive both.
  newGift();
  press("buy_comeback");
  newGift();
  press("confirm_btn");
  // A pack sends its price with the cents, unlike a plain product of BankPacks.
  EXPECT_THAT(lastOrder().ToString(), testing::HasSubstr(R"("storeID":"BankPacks","amount":1.99,"pid":"comeback")"));
  EXPECT_EQ(group("choice").package_list.size(), 3u);
  EXPECT_EQ(group("comeback").first().viewInfo.countDownTime, end);
  EXPECT_EQ(group("comeback").returnCanBuyCount(), 2);
}

TEST_F(OffersTest, APackWhosePriceHasChangedIsNotOrdered) {
  window().Open();
  pass(1);
  press("buy_starter");
  EXPECT_EQ(label("bonus_lab"), "") << "it has no tip";
  // Has to stand before the gift comes, as the gift makes the client load the packs again. The
  // confirm button then still belongs to the old price.
  practice.order(R"({"do": "reply", "route": "transaction/getTradeStores", "body": {"error": 0, "data": {
    "dealerBanks": [{"dealer": "BankPacks"}],
    "products": [{"pid": "starter", "type": 1, "price": 9, "currency": "USD", "dealers": ["BankPacks"]}]}}})");
  newGift();
  press("confirm_btn");
  EXPECT_EQ(seen(createPayment), 0);
  EXPECT_EQ(message(), storeTexts("Offers").message("changed_msg"));
}

TEST_F(OffersTest, ACountDownThatEndsLeavesNothingToBuy) {
  // Set before the offer opens, so that its 5 seconds are over after the 7 below.
  group("comeback").package_list[0].rule.countDownCD = 5;
  ASSERT_TRUE(openBankrupt());
  pass(7);
  press("buy_comeback");
  EXPECT_FALSE(shown("confirm_btn"));

  window().Close();
  group("comeback").package_list[0].rule.nowCount = 3;
  EXPECT_FALSE(openBankrupt()) << "it is used up";
}

TEST_F(OffersTest, WithNothingLeftToBuyTheWindowSaysSoAndCloses) {
  // Using up the first pack is enough to empty a group, even choice with its three packs.
  for (StorePackageGroup& one : storePackage().package_list) one.package_list[0].rule.maxCount = 0;
  window().Open();
  pass(1);
  EXPECT_EQ(message(), storeTexts("Offers").message("empty_msg"));
  press("ok_btn");
  EXPECT_FALSE(window().isShowing());
}

TEST_F(OffersTest, WithTheBankruptOfferUsedUpAMachineSaysSoItself) {
  practice.order(R"({"do": "player", "gold": 0, "chip": 0})");
  SceneLoader::Load("1000", JSON{{"gameID", "1000"}, {"isAuto", true}});
  awaitScene("1000");
  pass(2);
  group("comeback").package_list[0].rule.nowCount = 3;
  // A spin without gold would bring up the offer; now the machine has to show its own text.
  tap("spin_btn");
  await([this] { return message() == global().tool.texts("common", "SlotButton").message("msg_lab_003"); }, 5);
  EXPECT_FALSE(window().isShowing());
}

}  // namespace
