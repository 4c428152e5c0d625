/*
 * Describes the store's pages as a table of rows, and finds the gateway that a row serves for an
 * entry of the store list. A row says which layout to build, what is checked, which step comes
 * before the order and how its result is told. The lists of results at the top are shared by rows
 * that refuse for the same reasons. A new page of a known sort is thus mostly a new row.
 */
#include "store/buy/page_kinds.h"

#include "models/store/store.h"

namespace {

using enum PageKind::Check;
using Step = PageKind::Step;
using CoolDown = PageKind::CoolDown;
using Success = PageKind::Success;
using Results = std::vector<PageKind::Result>;

// These lists must stand above `kinds`, which copies them: objects in one file are initialised in
// the order of their definition.
const Results ofAForm{{399, "emptyInput_msg"}, {400, "noBank_msg"}, {500, "noBank_msg"}};
// A key that ends in "_format" takes the bounds, so 401 can tell the player the limits.
const Results ofAnAmount{{399, "buyError399_msg"}, {400, "noBank_msg"}, {500, "noBank_msg"},
                         {401, "buyError401_format"}};
// As for an amount, with 402 added, which is also the number of the check Name that the scan page
// makes.
const Results ofAScan{{399, "buyError399_msg"}, {400, "noBank_msg"}, {500, "noBank_msg"},
                      {401, "buyError401_format"}, {402, "buyError402_msg"}};
const Results ofAPayer{{402, "buyError402_msg"}, {403, "buyError403_msg"}};

// The order is part of the contract with the store list, whose "viewType" is a place in this
// table: a row put in the middle would shift the pages after it, so new ones belong at the end.
// Fields left out keep their defaults; buyQXPayUI thus has no step, opens a browser on success and
// cools down after success. The checks double as codes: in buyVipPayGlobalBankUI Account is 505
// and finds "buyError505_format", while Amount, 399, has no result there and falls to the store's
// own messages.
const PageKind kinds[] = {
    {.name = "buyDefaultBuyIdxUI", .layout = "buy_products", .step = Step::BankCheck,
     .success = Success::BrowserElsePrompt},
    {.name = "buyDefaultBuyEnterUI", .layout = "buy_amount", .step = Step::BankCheck, .checks = {Amount, Bounds},
     .results = ofAnAmount},
    {.name = "buyOfficialUI", .layout = "buy_official", .gateway = "Official", .coolDown = CoolDown::Never,
     .tellsServerMessage = true, .texts = "StoreOfficial", .waiting = "loading", .sellsChips = true},
    {.name = "buyMoneyRechargeUI", .layout = "buy_prepaid", .success = Success::Prompt, .results = ofAForm},
    {.name = "buyRedeemUI", .layout = "buy_redeem", .gateway = "Redeem", .coolDown = CoolDown::Never,
     .results = {{201, "err201_msg"}, {203, "codeEmpty_msg"}, {206, "err206_msg"}, {207, "err207_msg"},
                 {211, "err211_msg"}}},
    {.name = "buy1ClickPayUI", .layout = "buy_products", .gateway = "1ClickPay", .step = Step::LogoChooser},
    {.name = "buyVipPayGlobalBankUI", .layout = "buy_transfer", .gateway = "VipPayGlobalBank",
     .checks = {Bank, Amount, Bounds, Account}, .success = Success::Prompt,
     .results = {{401, "buyError401_format"}, {505, "buyError505_format"}}},
    {.name = "buyV9PayUI", .layout = "buy_amount", .checks = {Amount, Bounds}, .inThousands = true,
     .results = ofAnAmount},
    {.name = "buyEasebuzzUI", .layout = "buy_products", .step = Step::CheckWithForm, .form = "buy_pay_data",
     .coolDown = CoolDown::AfterSending, .results = ofAPayer, .tellsServerMessage = true, .texts = "StorePayData"},
    {.name = "buyJinGuanBankUI", .layout = "buy_products", .gateway = "JinGuanPay_WEB"},
    {.name = "buyJinGuanScanUI", .layout = "buy_scan", .gateway = "JinGuanPay_SCANCODE",
     .checks = {Bank, Amount, Name, Bounds}, .inThousands = true, .results = ofAScan},
    {.name = "buyVipPayGlobalUI", .layout = "buy_transfer", .gateway = "VipPayGlobal",
     .checks = {Bank, Amount, Bounds}, .success = Success::Prompt, .results = ofAnAmount},
    {.name = "buyVipPayUI", .layout = "buy_transfer", .gateway = "VipPay", .step = Step::LogoChooser,
     .checks = {Bank, Amount, Bounds}, .inThousands = true, .success = Success::Prompt, .results = ofAnAmount},
    {.name = "buyWonderlandPayUI", .layout = "buy_products", .gateway = "WonderlandPay", .step = Step::CheckWithForm,
     .form = "buy_card", .success = Success::Prompt, .results = ofAPayer, .tellsServerMessage = true,
     .texts = "StoreCard", .waiting = "buying_msg"},
    {.name = "buyRazerGoldUI", .layout = "buy_amount", .gateway = "RazerGold", .checks = {Amount, Bounds},
     .results = ofAnAmount},
    {.name = "buyPatekPayUI", .layout = "buy_products", .gateway = PageKind::byCode, .coolDown = CoolDown::Never,
     .tellsServerMessage = true},
    {.name = "buyQXPayUI", .layout = "buy_products", .gateway = "QXPay"},
};

}  // namespace

// The rows last as long as the program, so pointers to them may be kept, as BuyUI does for the
// keys of its pages.
std::span<const PageKind> pageKinds() { return kinds; }

GatewayPtr PageKind::gatewayFor(const std::string& code) const {
  // The entry's code is itself the gateway's ID for a `byCode` row, and for the code of Store2HMS
  // whatever the row says.
  if (gateway == byCode || code == gateways::Store2HMS.ID) return store().gateway(code);
  // An empty gateway looks up the module of the entry's code. A fixed one ignores the code:
  // buyQXPayUI asks for "QXPay" under whatever name the entry comes, Store2HMS aside.
  return gateway.empty() ? store().module(code) : store().gateway(gateway);
}
