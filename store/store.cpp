/*
 * Registers the components and windows of buying, offers and cash-out under the names by which
 * they are looked up. registerStore is the one entry and hands each area to its own function. The
 * names are plain strings, so a changed one has to be changed wherever it is asked for as well.
 */
#include "store/store.h"

#include "shell/door.h"
#include "store/buy/amount_page.h"
#include "store/buy/buy_success_ui.h"
#include "store/buy/buy_ui.h"
#include "store/buy/logo_picker.h"
#include "store/buy/master_buy_gold_ui.h"
#include "store/buy/official_page.h"
#include "store/buy/payer_forms.h"
#include "store/buy/prepaid_page.h"
#include "store/buy/redeem_page.h"
#include "store/buy/transfer_page.h"
#include "store/cash/cash.h"
#include "store/offers/package_ui.h"
#include "store/offers/top_up_ui.h"

namespace {

// "package" is the name under which openBankrupt fetches the window, and the card class has to be
// known before buildCards takes it from a loaded layout.
void registerOffers() {
  registerComponent<package_ItemViewUI>("package_ItemViewUI");
  registerComponent<storeActivityAccumulatePrizeItemUI>("storeActivityAccumulatePrizeItemUI");
  registerComponent<storeActivityAccumulateUI>("storeActivityAccumulateUI");
  registerComponent<storePackageUI>("storePackageUI");
  registerWindow({.name = "package", .layout = "offers", .installed = 4});
}

// OrderCheck belongs here but serves the offers too, which load it with the "buy_check" layout.
// The offers window also asks for "store" to show its purchase errors.
void registerBuying() {
  registerComponent<AmountPage>("AmountPage");
  registerComponent<buyEasebuzzPayDataUI>("buyEasebuzzPayDataUI");
  registerComponent<buyMoneyRechargeUI>("buyMoneyRechargeUI");
  registerComponent<buyOfficialUI>("buyOfficialUI");
  registerComponent<buyRedeemUI>("buyRedeemUI");
  registerComponent<BuyUI>("BuyUI");
  registerComponent<buyWonderlandPayCreditCardUI>("buyWonderlandPayCreditCardUI");
  registerComponent<LogoChooser>("LogoChooser");
  registerComponent<LogoPicker>("LogoPicker");
  registerComponent<LogoTile>("LogoTile");
  registerComponent<MasterBuyGoldUI>("MasterBuyGoldUI");
  registerComponent<OrderCheck>("OrderCheck");
  registerComponent<ProductItem>("ProductItem");
  registerComponent<ProductPage>("ProductPage");
  registerComponent<storeBuySuccessUI>("storeBuySuccessUI");
  registerComponent<TransferPage>("TransferPage");
  registerWindow({.name = "store", .layout = "store", .installed = 2});
  registerWindow(
      {.name = "storeSuccessUI", .layout = "buy_success", .closes = false, .counts = WindowEntry::Counts::Nowhere});
  registerWindow({.name = "masterBuyGoldUI", .layout = "buy_from_master", .assistant = true, .closes = false});
}

}  // namespace

void registerStore() {
  registerBuying();
  registerOffers();
  registerCashingOut();
}
