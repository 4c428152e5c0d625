/*
 * Holds the table that `Gateway` reads to open and to build its orders. Each row gives the ID, the
 * member of "stores", what the record needs, the start of the body and the keys to add; amount and
 * error code follow where they differ from the defaults. Gateways refer to their row and do not
 * copy it, so the rows have to live as long as the program.
 */
#include "models/store/gateway_kinds.h"

namespace gateways {
namespace {

using enum GatewayKind::Needs;
using enum GatewayKind::Start;
using enum GatewayKind::Amount;
using Keys = std::vector<std::string_view>;

// These lists stand before the rows because a file's globals are set up from top to bottom, and
// the rows copy them.
const Keys plain{"gid", "storeID", "amount"};
const Keys withBank{"gid", "gateway", "storeID", "amount", "bankCode"};
const Keys transfer{"gid", "gateway", "storeID", "amount", "bankCode", "userBankAccountNO"};

}  // namespace

// Does not ask for `Bounds`, though amounts are checked: `InitProducts` fills in a missing
// maximum.
const GatewayKind Store2DefaultPay{"", "", Request | Products, Template,
                                   {"gid", "storeID", "amount", "bankCode"}, WholeInBounds};
const GatewayKind Store2Easebuzz{"", "", Products, GatewayOrTemplate,
                                 {"gid", "storeID", "amount", "firstName", "email", "phone"}};
const GatewayKind Store2MoneyRecharge{"", "", Products | Banks, GatewayOrTemplate,
                                      {"gid", "storeID", "amount", "bankCode", "cardSeri", "cardCode"}};
// Needs no products, so it can open for free amounts alone.
const GatewayKind Store2V9Pay{"", "", Request | Bounds, Template, plain};

const GatewayKind Store2Official{"Official", "Google", Request | Products, Template, {}};
const GatewayKind Store2HMS{"HMS", "", Request | Products, Template,
                            {"gid", "storeID", "amount", "token", "productID"}};
// Starts from an empty body and takes no template, so "gateway" has to be among its keys.
const GatewayKind Store21ClickPay{"1ClickPay", "", Products | Banks, OwnGateway, withBank};
const GatewayKind Store2Redeem{"Redeem", "RedeemCode", Nothing, OwnGateway, {}};
const GatewayKind Store2WonderlandPay{"WonderlandPay", "", Products, OwnGateway,
                                      {"gid", "gateway", "storeID", "amount"}, Exact};

// The first two rows read the same member of "stores" and differ in the ID they send. The last two
// answer 400 instead of -1 for an index outside the list.
const std::vector<GatewayKind> withFixedCodes{
    {"VipPayGlobalBank", "VipPay", Banks, TemplatesGateway, transfer},    // Store2VipPayGlobalBank
    {"VipPayGlobal", "VipPay", Banks, TemplatesGateway, transfer},        // Store2VipPayGlobal
    {"VipPay", "", Banks, OwnGateway, withBank},                          // Store2VipPay
    {"JinGuanPay_SCANCODE", "", Banks, OwnGateway,                        // Store2JinGuanScan
     {"gid", "gateway", "storeID", "amount", "bankCode", "payUserName"}},
    {"JinGuanPay_WEB", "", Request | Products, Template, plain},          // Store2JinGuanBank
    {"QXPay", "", Request | Products, Template, plain},                   // Store2QXPay
    {"RazerGold", "", Request | Bounds, Template, plain},                 // Store2RazerGold
    {"PatekPay_BANK", "", Request | Bounds, Template, plain, Whole, 400},    // Store2PatekPayBank
    {"PatekPay_QRCODE", "", Request | Bounds, Template, plain, Whole, 400},  // Store2PatekPayQrCode
};

}  // namespace gateways
