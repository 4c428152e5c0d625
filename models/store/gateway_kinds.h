// The ways to pay, as rows: where each stands in the server's list, when it opens and what its order holds.
//
// Most are played by `Gateway` as it is. Those with code of their own have a class of the row's name.
#pragma once

#include <string_view>
#include <vector>

struct GatewayKind {
  // What its record must have, for it to open.
  enum Needs { Nothing = 0, Request = 1, Products = 2, Banks = 4, Bounds = 8 };
  // What the body starts from. Without a template it has a "gateway": the one that the record names, else the ID.
  enum class Start { Template, GatewayOrTemplate, OwnGateway, TemplatesGateway };
  enum class Amount { Whole, WholeInBounds, Exact };

  std::string_view ID;      // sent as "storeID"; empty: the code under which the server lists it
  std::string_view source;  // its member of "stores"; empty: the same
  int needs;
  Start start;
  std::vector<std::string_view> keys;  // of the body, in order, after those of the template
  Amount amount = Amount::Whole;
  int noSuchProduct = -1;  // the code for an index outside the list
};

namespace gateways {

// For any code of the server's; the page that the store list gives the code chooses among them.
extern const GatewayKind Store2DefaultPay, Store2Easebuzz, Store2MoneyRecharge, Store2V9Pay;
// With code of their own.
extern const GatewayKind Store2Official, Store2HMS, Store21ClickPay, Store2Redeem, Store2WonderlandPay;
// All others.
extern const std::vector<GatewayKind> withFixedCodes;

}  // namespace gateways
