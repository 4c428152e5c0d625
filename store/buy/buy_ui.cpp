/*
 * Runs the store window: it asks the server for the gateways, lists those that can be used here
 * and shows the page of one of them. An opening goes from `openOn` through `askServer` and
 * `gatewaysArrived` to `turnTo`, which shows the page or asks for what is lacking. The code in
 * `targetStore_` outlives a rebuilt list; pointers and references into `openStore_list_` do not.
 * Pages and dialogs are made on first use and then kept.
 */
#include "store/buy/buy_ui.h"

#include "account/screens/bind_phone_ui.h"
#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "models/player/user.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"
#include "shell/services/agency_manager.h"
#include "shell/widgets/list_btn_item_ui.h"
#include "shell/windows/window_manager.h"
#include "store/buy/buy_page.h"
#include "store/buy/buy_success_ui.h"
#include "store/buy/store_texts.h"
#include "store/offers/package_ui.h"
#include "store/offers/top_up_ui.h"

namespace {

const JSON& storeList() { return global().config.storeList_json; }

}  // namespace

void BuyUI::describe(ClassTable<BuyUI>& table) {
  table.base<WindowBase>()
      .field("btn_obj", &BuyUI::btn_obj_)
      .field("pages", &BuyUI::pages_)
      .field("loading_obj", &BuyUI::loading_obj_)
      .field("pageName_lab", &BuyUI::pageName_lab_)
      .field("storeTip_lab", &BuyUI::storeTip_lab_)
      .field("wallet_lab", &BuyUI::wallet_lab_)
      .field("wallet_spr", &BuyUI::wallet_spr_)
      .field("accumulateBtn_obj", &BuyUI::accumulateBtn_obj_)
      .field("firstBuyTitle_lab", &BuyUI::firstBuyTitle_lab_)
      .operation("clickAccumulate", &BuyUI::clickAccumulate);
}

void BuyUI::Install() {
  buttons_.keepsPlace = true;
  store().onGatewayOpened.add(*this, [this] {
    // While the window is hidden nothing has to be redrawn, since the next opening builds the list
    // anyway.
    if (!isShowing() || !store().storeIsUpdate) return;
    InitStoreListData();
    doInitBtns();
  });
  global().QOR->loggedInAgain.add(*this, [this] { UpdateGold(); });
  store().onUnannouncedGold.add(*this, [this] {
    if (topBar()->topIsEnabled()) topBar()->refreshMoney();
    UpdateGold();
  });
}

// ---- whether the store is open to the player

void BuyUI::checkBuyCount(std::function<void()> next) { store().updateRecord(*this, std::move(next)); }

void BuyUI::checkStoreState() { user().setRookie(User::allStoresStep); }

// Does nothing for a player who has passed the step. For others, `update` chooses between
// rebuilding the list and forgetting the store's state.
void BuyUI::checkStoreRule(bool update) {
  if (user().checkRookie(User::allStoresStep)) return;
  if (!update) return resetStoreState();
  InitStoreListData();
  doInitBtns();
}

void BuyUI::resetStoreState() {
  // With both flags cleared, the next opening updates the purchase record again and offers the
  // activity again.
  haveInitBtnsOnce_ = haveShownActivity_ = false;
  targetStore_.clear();
  closePages();
}

void BuyUI::greet(Step step, Next next) {
  // The error is dropped on purpose of the signature: `next` runs either way, so a failed request
  // does not hold up the steps that follow.
  if (step == Step::getStoreInfo) return store().getStoreInfo(*this, [next](int) { next(); });
  if (step == Step::recheck) checkStoreRule(false);
  next();
}

// ---- the list

bool BuyUI::StoreData::vipPass() const { return user().vip() >= json["unlock"]["vip"].i(); }

// Zero or less means that the gateway asks for no phone.
bool BuyUI::StoreData::bindPass() const { return json["unlock"]["bindPhone"].i() <= 0 || user().is_verify(); }

void BuyUI::InitStoreListData() {
  const std::string& channel = global().agencyManager.getNowChannelCode();
  // A channel's own list counts only if it has entries; otherwise the default list is used.
  const bool hasOwnList = !channel.empty() && storeList()[channel].count() > 0;
  openStore_list_.clear();
  for (const auto& [_, listed] : storeList()[hasOwnList ? channel : "Default"]) {
    const std::string code = Store::listedCode(listed.str());
    const JSON entry = Store::listEntry(code).json();
    // A negative type becomes a huge number here and is dropped by the comparison with the size
    // below.
    const auto viewType = static_cast<std::size_t>(entry["viewType"].i());
    if (!entry || viewType >= pageKinds().size()) continue;
    // The entry's page kind must also find a gateway for the code, so each listed entry has a page
    // and something to buy through.
    if (pageKinds()[viewType].gatewayFor(code)) openStore_list_.push_back({code, entry, &pageKinds()[viewType]});
  }
}

void BuyUI::doInitBtns() {
  buttons_.fill(*btn_obj_, openStore_list_.size(), [this](listBtnItemUI& button, int i) {
    const StoreData& entry = openStore_list_[static_cast<std::size_t>(i)];
    // The code is copied, because the list may have been rebuilt by the time of the click.
    button.Init(i, inPlayersLanguage(entry.json["name"]), 0, [this, code = entry.code](int) { Open2Target(code); });
    button.SetBtnActive(entry.code == targetStore_);
    button.node().setName("way_" + entry.code);
    button.node().find("lock")->setShown(!entry.mayOpen());
  });
}

const BuyUI::StoreData* BuyUI::entryOf(const std::string& code) const {
  // The result points into the list and holds only until `InitStoreListData` runs again.
  const auto found = std::ranges::find(openStore_list_, code, &StoreData::code);
  return found == openStore_list_.end() ? nullptr : &*found;
}

// ---- opening

void BuyUI::openOn(const std::string& code, Asks asks) {
  // Stored before asking, so a second call during a running request just changes the wish, and the
  // one answer serves the latest.
  wish_ = {code, asks};
  isWanted_ = true;
  if (!isLoading()) askServer();
  // If the answer came at once, the page or the refusal is already there and no waiting sign is
  // needed.
  if (!isLoading()) return;
  loading_obj_->show();
  // An open window keeps its page under the sign; a closed one opens empty.
  if (isShowing()) return;
  closePages();
  WindowBase::Open();
}

void BuyUI::askServer() {
  // Two rounds on the first opening: the flag is set, the record is updated, and the second call
  // finds the flag and asks for the gateways. Later openings start with the gateways.
  if (std::exchange(haveInitBtnsOnce_, true)) {
    return store().getStoreInfo(*this, loading([this](int error) { gatewaysArrived(error); }));
  }
  checkBuyCount(loading([this] {
    checkStoreState();
    askServer();
  }));
}

void BuyUI::gatewaysArrived(int error) {
  loading_obj_->hide();
  // The player closed the window during the wait, so a late answer must not open it again.
  if (!isWanted_) return;
  if (error == 0) InitStoreListData();
  // At least one entry may be opened when `turnTo` is called from here, so it can take the front
  // of the list for an empty wish.
  if (error == 0 && std::ranges::any_of(openStore_list_, &StoreData::mayOpen)) return turnTo(wish_.code, wish_.asks);
  storeIsClose();
  Close();
}

bool BuyUI::showsPage() const { return std::ranges::any_of(pages_->children(), &Node::isShown); }

void BuyUI::turnTo(const std::string& code, Asks asks) {
  const StoreData* entry = code.empty() ? &openStore_list_.front() : entryOf(code);
  if (entry && entry->mayOpen()) return showPage(*entry);
  // Without leave to ask, a locked or unknown code leads quietly to a page that works.
  if (asks == Asks::No) return afterWarningReTargetStore();
  if (!entry) {
    storeIsClose();
    // A page that is already shown stays; a window without one would be empty, so it closes.
    if (!showsPage()) Close();
    return;
  }
  // The phone comes first: a player who lacks both is asked for the VIP level only once the phone
  // is bound.
  entry->bindPass() ? askForVip(*entry) : askForPhone(*entry);
}

void BuyUI::askForPhone(const StoreData& entry) {
  bindPhoneWindow().BindPhoneMsg(*this, [this, code = entry.code](bool binds) {
    // After the binding the same code is tried again, so its remaining conditions are checked as
    // well.
    if (binds) bindPhoneWindow().OpenBind(*this, false, [this, code] { Open2Target(code); });
    else afterWarningReTargetStore();
  });
}

void BuyUI::askForVip(const StoreData& entry) {
  // Worked out before the question, because the answer rebuilds the list in which `entry` lies.
  const std::string level = common().returnVipName(entry.json["unlock"]["vip"].i(), false);
  const auto answer = [this](bool stays) {
    // Runs for both answers, so a usable page lies beneath when the VIP window opens.
    afterWarningReTargetStore();
    if (!stays) common().OpenVIP();
  };
  WindowManager::Confirm(*this, texts().format("unlockVIP_format", level), texts().button("unlockVIPLeft_btn"),
                         Window::Usual, texts().button("unlockVIPRight_btn"), Window::Main, answer);
}

// Back to the page that was shown, else to the first that the player may open.
void BuyUI::afterWarningReTargetStore() {
  // Conditions may have changed since the list was built, and the search below must see the
  // present entries.
  InitStoreListData();
  if (const StoreData* shown = entryOf(targetStore_); shown && shown->mayOpen()) return showPage(*shown);
  const auto first = std::ranges::find_if(openStore_list_, &StoreData::mayOpen);
  first == openStore_list_.end() ? Close() : showPage(*first);
}

void BuyUI::showPage(const StoreData& entry) {
  // Set before `doInitBtns`, which marks the button of this code as the active one.
  targetStore_ = entry.code;
  if (!isShowing()) WindowBase::Open();
  doInitBtns();
  closePages();
  // There is one page for each kind, not for each gateway: two gateways of the same kind share it,
  // and `Open` refills it when they change.
  Ref<buyGateWayUI>& page = gateWayUIs_[entry.kind];
  if (!page) {
    page = loadLayout(*pages_, entry.kind->layout).get<buyGateWayUI>();
    page->node().setName(entry.kind->name);
    // Must come before `Open`, since filling the page reads its kind.
    page->Install(*entry.kind);
  }
  page->Open(entry.kind->gatewayFor(entry.code), entry.json);
  pageName_lab_->setText(inPlayersLanguage(entry.json["name"]));
  storeTip_lab_->setText(inPlayersLanguage(entry.json["tip"]));
  UpdateGold();
  checkFirstBuyTip();
  accumulateBtn_obj_->setShown(store().activity.accumulate.ActivityEnabled());
  // The first page after a reset also brings up the activity; later ones leave it to the button.
  if (!std::exchange(haveShownActivity_, true)) clickAccumulate();
}

void BuyUI::clickAccumulate() {
  if (!store().activity.accumulate.ActivityEnabled()) return;
  store().activity.accumulate.getTopUpBonusRecords(*this, [this] {
    // The records may arrive after the window was closed.
    if (isShowing()) dialog<storeActivityAccumulateUI>("top_up").Open();
  });
}

void BuyUI::checkFirstBuyTip() {
  firstBuyTitle_lab_->node().parent()->setShown(store().activity.offersFirstPayRebate());
  firstBuyTitle_lab_->setText(storeTexts("Offers").format("firstBuyTip_format", store().activity.firstPayRebate));
}

void BuyUI::back() {
  // Closed first, so the package window is offered over what lay below the store.
  Close();
  common().window<storePackageUI>("package")->openIfAny();
}

void BuyUI::closePages() {
  for (Node* page : pages_->children()) page->hide();
}

WindowBase& BuyUI::dialogOf(const std::string& layout) {
  // A new layout name creates an empty reference, which the next line fills; later calls return
  // the same dialog.
  Ref<WindowBase>& made = dialogs_[layout];
  if (!made) made = loadLayout(node(), layout).get<WindowBase>();
  return *made;
}

void BuyUI::Close() {
  // Cleared so that an answer still on its way ends in `gatewaysArrived` without effect.
  isWanted_ = false;
  for (const auto& [_, made] : dialogs_) made->Close();
  WindowBase::Close();
}

// ---- what it tells

void BuyUI::UpdateGold() {
  const StoreData* shown = entryOf(targetStore_);
  // Without a known entry the gold is shown, as for gateways that don't sell chips.
  const bool sellsChips = shown && shown->kind->sellsChips;
  wallet_spr_->setPicture(sellsChips ? "chip" : "coin_000");
  wallet_lab_->setText(goldText(sellsChips ? user().show_chip() : user().show_gold()));
}

void BuyUI::storeIsClose() const { WindowManager::Prompt(texts().message("commingSoon_msg"), false); }

void BuyUI::buyTooFast() const { WindowManager::Prompt(texts().message("buyTooFast_msg")); }

std::string BuyUI::configuredError(int code) {
  return inPlayersLanguage(storeList()["errorMsg"][std::to_string(code)]);
}

void BuyUI::buyErrorMsg(int code) {
  // Codes with a fixed meaning come first. The rest look for a text in the store list, and the
  // general one is the last resort.
  if (code == Store::busy) return buyTooFast();
  if (code == Store::offline) return tellOffline();
  if (code == 400 || code == 401) return alert("buyError400_msg");
  if (code == 399) return alert("buyError399_msg");
  const std::string configured = configuredError(code);
  WindowManager::Alert(configured.empty() ? texts().message("buyError_msg") : configured);
}

void BuyUI::ReceiveBuySuccessEvent(const JSON& data) {
  const auto isThisGateway = [&](const JSON::Pair& one) { return one.value.str() == data["gateway"].str(); };
  // Gateways named in the "noLog" list are left out; a list without entries excludes none.
  if (std::ranges::none_of(storeList()["FBLog"]["noLog"], isThisGateway)) Store::FBLog(data);
  checkFirstBuyTip();
  UpdateGold();
  // A reply with a VIP level gets the large window, which shows gold and bonus itself. The others
  // get coins and one sum: 1000 and a bonus of 200 are told as 1200.
  if (data["player"]["payVIP"].exist()) return common().window<storeBuySuccessUI>("storeSuccessUI")->Init(data);
  global().bgmManager->playCoins();
  WindowManager::Alert(texts().format("buySuccess_format", data["gold"].d() + data["bonusGold"].d()));
}
