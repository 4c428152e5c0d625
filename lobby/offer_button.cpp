/*
 * Keeps the offers button and the first purchase tip in step with the store. Install subscribes to
 * three events, and each leads to the same full refresh, so their order doesn't matter.
 */
#include "lobby/offer_button.h"

#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "engine/widgets/grid.h"
#include "models/store/store.h"
#include "models/store/store_package.h"
#include "shell/common/common_manager.h"
#include "store/buy/store_texts.h"

void LobbyPackageUI::describe(ClassTable<LobbyPackageUI>& table) {
  table.field("package_obj", &LobbyPackageUI::package_obj_)
      .field("packageShine_obj", &LobbyPackageUI::packageShine_obj_)
      .field("firstBuyTip_lab", &LobbyPackageUI::firstBuyTip_lab_)
      .operation("ClickPackage", &LobbyPackageUI::ClickPackage);
}

void LobbyPackageUI::Install() {
  storePackage().onChange.add(*this, [this] { refresh(); });
  store().onStoresLoaded.add(*this, [this] { refresh(); });
  store().onOfficialPayPushEvent.add(*this, [this](const std::string&, const JSON&) { refresh(); });
  // The events tell only of later changes, so the present state is drawn once here.
  refresh();
}

void LobbyPackageUI::refresh() {
  // With two packages of which none is open, the button is shown but can't be pressed and doesn't
  // shine.
  const bool hasOffers = storePackage().returnListOpenedPackageCount() > 0;
  package_obj_->setShown(!storePackage().package_list.empty());
  package_obj_->get<Button>()->setUsable(hasOffers);
  packageShine_obj_->setShown(hasOffers);
  firstBuyTip_lab_->node().parent()->setShown(store().activity.offersFirstPayRebate());
  firstBuyTip_lab_->setText(storeTexts("Offers").format("itemPercent_format", store().activity.firstPayRebate));
  // Comes last, after the buttons have been shown or hidden.
  node().get<Grid>()->layOut();
}

void LobbyPackageUI::ClickPackage() { common().Open("package"); }
