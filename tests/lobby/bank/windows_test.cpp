/*
 * Checks the safe window, the tiles of the bank and a deposit made from a game table. The safe
 * tests start from the player in saver, type amounts and compare both figures, the refusal texts
 * and what stays open after an error from the server. The bank tests change the player's data and
 * look at tiles and red dots. The last test calls the bank model directly while the player sits at
 * a dice table, and compares the server's ledger and the order of requests.
 */
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "models/bank/bank.h"
#include "models/social/mail.h"
#include "tests/lobby/in_the_lobby.h"
#include "tests/table_games/dice/at_the_dice_table.h"

namespace {

// The figures expected below are reckoned from these 1,000 in hand and 8,000 in the safe.
constexpr const char* saver = R"({"do": "player", "vip": 3, "gold": 1000, "safe": 8000, "flags": "00001000000000"})";

std::string says(const char* key) { return global().tool.texts("common", "Safe").message(key); }
bool safeIsOpen() { return common().window("safeUI")->isShowing(); }

struct SafeWindowTest : InTheLobby {
  explicit SafeWindowTest(std::initializer_list<const char*> orders = {saver}) : InTheLobby(orders) {}

  void type(const char* field, const char* text) { shown(field)->get<Input>()->setText(text); }
  void refuse(const char* route, int code) { practice.order(JSON{{"do", "refuse"}, {"route", route}, {"code", code}}); }
};

TEST_F(SafeWindowTest, BothFiguresFollowTheAmount) {
  // Putting in 1,500 leaves 1,000 - 1,500 = -500 at the source and 8,000 + 1,500 = 9,500 at the
  // target. A comma in the typed text is accepted, and -5 counts as 0. The 5,000,000,000 count as
  // 4,000,000,000 only: 8,000 less that is -3,999,992,000.
  const struct {
    const char *pane, *typed, *source, *target;
    const char* refusal;
  } cases[] = {
      {"putIn_btn", "1,000", "0", "9,000"},
      {"putIn_btn", "1500", "-500", "9,500", "safe_msg01"},
      {"putIn_btn", "-5", "1,000", "8,000", "safe_msg02"},
      {"takeOut_btn", "1500", "6,500", "2,500"},
      {"takeOut_btn", "5000000000", "-3,999,992,000", "4,000,001,000", "receive_msg01"},
      {"takeOut_btn", "0", "8,000", "1,000", "receive_msg02"},
  };
  press("safe_obj");
  for (const auto& one : cases) {
    SCOPED_TRACE(one.typed);
    press(one.pane);
    type("amount_input", one.typed);
    EXPECT_EQ(label("source_lab"), one.source);
    EXPECT_EQ(label("target_lab"), one.target);
    // The button is disabled for exactly the amounts that are refused, yet it still answers a
    // press with the reason.
    EXPECT_EQ(shown("move_btn")->get<Button>()->state() == Button::Disabled, one.refusal != nullptr);
    if (one.refusal) {
      press("move_btn");
      EXPECT_EQ(takeMessage(), says(one.refusal));
    }
    press("choose_btn");
  }
  EXPECT_EQ(seen("transaction/deposit") + seen("transaction/withdrawals"), 0);
}

// Each code has its own outcome: 204 keeps the password field for another try, 208 closes it, and
// 201 on a deposit closes the safe itself. A withdrawal is sent from the password box, a deposit
// straight from move_btn.
TEST_F(SafeWindowTest, RefusalsOfTheServerEndNoSession) {
  press("safe_obj");
  press("takeOut_btn");
  type("amount_input", "100");
  press("move_btn");
  type("pwd_input", "sesame");
  refuse("transaction/withdrawals", 204);
  press("checkPWD_btn");
  press("ok_btn");
  ASSERT_TRUE(shown("pwd_input")) << "a wrong password may be tried again";

  refuse("transaction/withdrawals", 208);
  press("checkPWD_btn");
  EXPECT_EQ(message(), says("receive_msg01"));
  press("ok_btn");
  EXPECT_FALSE(shown("pwd_input"));

  press("putIn_btn");
  type("amount_input", "100");
  refuse("transaction/deposit", 201);
  press("move_btn");
  EXPECT_EQ(message(), says("safeError201_msg"));
  press("ok_btn");
  EXPECT_FALSE(safeIsOpen());
}

// Both refusals have to be used up by the end of the first press, for the second one already shows
// the balance.
struct UnknownBalanceTest : SafeWindowTest {
  UnknownBalanceTest()
      : SafeWindowTest({saver, R"({"do": "refuse", "route": "transaction/getSafeGold", "code": 500, "times": 2})"}) {}
};

TEST_F(UnknownBalanceTest, TheSafeStaysClosedUntilTheServerHasToldIt) {
  press("safe_obj");
  EXPECT_EQ(takeMessage(), says("noBalance_msg"));
  EXPECT_FALSE(safeIsOpen());
  press("safe_obj");
  EXPECT_EQ(label("balance_lab"), "8,000");
}

struct BankHubTest : InTheLobby {
  BankHubTest() : InTheLobby({R"({"do": "reply", "route": "appData.json", "sample": "fans", "times": 0})"}) {}

  bool works(const char* tile) const { return shown(tile)->get<Button>()->state() != Button::Disabled; }
};

TEST_F(BankHubTest, TilesAndDotsFollowThePlayer) {
  EXPECT_TRUE(shown("fans_obj"));
  EXPECT_FALSE(shown("bankRed_obj"));
  mail().newMailEvent();
  EXPECT_TRUE(shown("bankRed_obj"));

  user().userdata.state = 99;
  press("bank_btn");
  EXPECT_FALSE(shown("safe_tile"));

  user().userdata.state = 0;
  user().userdata.isAgent = true;
  press("bank_btn");
  EXPECT_TRUE(shown("mailRed_obj"));
  EXPECT_FALSE(shown("tranRed_obj"));
  EXPECT_TRUE(works("masterData_tile"));
  EXPECT_FALSE(works("buy_tile"));
}

struct WithoutAFanPage : InTheLobby {};

TEST_F(WithoutAFanPage, TheLobbyHasNoButtonForIt) { EXPECT_FALSE(shown("fans_obj")); }

struct SafeAtATableTest : AtTheDiceTable {
  SafeAtATableTest() : AtTheDiceTable(sicboNames) {}
};

TEST_F(SafeAtATableTest, ADepositCashesOutAndBuysBackEvenWhenItIsRefused) {
  enterGame();
  sitDown();
  // Entering and sitting down send requests of their own; they are cut off here so that only those
  // of the deposits are compared.
  const std::size_t before = practice.seen("").size();
  // The first deposit leaves 30,000 in hand and 20,000 in the safe. The second asks for one more
  // than is left, is refused with 201 and must change neither figure.
  for (const auto& [gold, expected] : {std::pair{20000, 0}, {30001, 201}}) {
    std::optional<int> answer;
    bank().deposit(owner, gold, [&](int error, const JSON&) { answer = error; });
    await([&] { return answer.has_value(); });
    EXPECT_EQ(answer, expected);
    const JSON ledger = practice.order(R"({"do": "ledger"})")["data"].json();
    EXPECT_EQ(ledger["credit"]["gold"].d(), 30000);
    EXPECT_EQ(ledger["safe"].d(), 20000);
    EXPECT_EQ(user().show_gold(), 30000);
  }

  std::string moves;
  const auto all = practice.seen("");
  // The span only refers to the requests, so they are held in a variable that outlives the loop.
  for (const auto& request : std::span(all).subspan(before)) {
    if (request.route.ends_with("buyGame")) moves += JSON::Parse(request.body)["io"].i() == 1 ? "in " : "out ";
    if (request.route.ends_with("deposit")) moves += "deposit ";
  }
  EXPECT_EQ(moves, "out deposit in out deposit in ");
}

}  // namespace
