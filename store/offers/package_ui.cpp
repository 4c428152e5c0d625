/*
 * Runs the window of offer posters: it opens on request or by a daily count, builds a card for
 * each offer that can be shown, and sells what the player picks. The ways in that show the window
 * go through Open2Target, which shows a waiting state until the package state has been updated and
 * buildCards can run. Pictures are then fetched one after another, and a card whose picture fails
 * is taken out. Model, row and window are tied together by cards_, which has to match what stands
 * in the row, because the centred card, the arrows and the paging are worked out from it.
 */
#include "store/offers/package_ui.h"

#include "engine/base/owned.h"
#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/widgets/centring.h"
#include "engine/widgets/grid.h"
#include "models/player/user.h"
#include "models/store/store.h"
#include "models/store/store_package.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/windows/window_manager.h"
#include "store/buy/buy_ui.h"
#include "store/buy/order_check.h"
#include "store/buy/store_texts.h"
#include "store/offers/bankrupt_offer.h"

namespace {

// By an offer's "viewType".
constexpr const char* cardLayouts[] = {"offer_plain", "offer_plain", "offer_vip", "offer_bankrupt", "offer_three"};

// The player's gid is part of both keys, so accounts on the same device keep separate counts.
std::string dateKey() { return formatText("lastAutoOpenPackageDate{0}", user().gid); }
std::string countKey() { return formatText("lastAutoOpenPackageCount{0}", user().gid); }

// Prefers "packageName" over "name", and gives back the code itself if the store list has no entry
// for it.
std::string dealerName(const std::string& code) {
  const JSON::Value& entry = Store::listEntry(code);
  return entry.exist() ? inPlayersLanguage(entry[entry.has("packageName") ? "packageName" : "name"]) : code;
}

}  // namespace

// The common part may be absent or inactive when a game asks, so that is checked before the window
// is fetched. False leaves it to the game to tell the player.
bool openBankrupt() {
  auto* offers = global().common && global().common->isActive() ? common().window<storePackageUI>("package") : nullptr;
  return offers && offers->openBankrupt();
}

void storePackageUI::describe(ClassTable<storePackageUI>& table) {
  table.base<WindowBase>()
      .field("row", &storePackageUI::row_)
      .field("waiting_obj", &storePackageUI::waiting_obj_)
      .field("left_btn", &storePackageUI::left_btn_)
      .field("right_btn", &storePackageUI::right_btn_)
      .operation("turnPage", &storePackageUI::turnPage);
}

void storePackageUI::Install() {
  row_->begins.add(*this, [this] { checkPageBtn(); });
  storePackage().onPackageUpdateEvent.add(*this, [] {
    // Updated packages start the daily count again, so the window may come by itself once more on
    // the same day.
    engine().settings().set(countKey(), 0);
    global().bgmManager->playSE(global().bgmManager->msgSound);
  });
}

// ---- the ways in

void storePackageUI::Open() {
  // The first time there are no cards yet, so centredID is empty and arrange falls back to the
  // first card. Later it leads back to the poster that stood in the middle.
  storePackage().getPackageInfo(*this, [this] {
    storePackage().package_list.empty() ? common().commingSoonUI() : Open2Target(centredID());
  });
}

void storePackageUI::openIfAny() {
  if (storePackage().returnListOpenedPackageCount() > 0) Open2Target(centredID());
}

bool storePackageUI::openBankrupt() {
  if (isShowing()) return true;
  if (const StorePackageGroup* offer = storePackage().startBankruptOffer()) Open2Target(std::string(offer->groupID));
  // Open2Target can refuse, for instance at the rookie check, so the answer is read from the
  // window and not from the offer that was found.
  return isShowing();
}

// Each way out has to pass `close` on or call it, since the greeting waits for it. With
// dailyAutoShow at 2, the first two greetings of a day store 1 and 2, and the third finds 2 >= 2
// and goes straight on. Without the setting the limit is 1.
void storePackageUI::checkAutoOpen(Next close) {
  if (isShowing() || storePackage().returnListOpenedPackageCount() < 1) return close();
  Settings& settings = engine().settings();
  const int today = std::stoi(formatTime(global().QOR->locationTimestamp(), "yyyyMMdd"));
  // A count stored under another date is worth 0, which is why date and count are written together
  // below.
  const int nowAutoOpen = settings.whole(dateKey()) == today ? settings.whole(countKey()) : 0;
  const JSON::Value& dailyAutoShow = global().config.storeList_json["packageData"]["dailyAutoShow"];
  if (nowAutoOpen >= (dailyAutoShow.exist() ? dailyAutoShow.i() : 1)) return close();
  settings.set(dateKey(), today);
  settings.set(countKey(), nowAutoOpen + 1);
  Open2Target(centredID(), std::move(close));
}

// The old cards are dropped from cards_ and hidden at once, so paging and arrows find nothing
// while the update runs. The lambda copies groupID, because callers pass temporaries.
void storePackageUI::Open2Target(const std::string& groupID, Next close) {
  if (isShowing() || !user().checkRookie(User::allStoresStep)) return close ? close() : void();
  closeEvent_ = std::move(close);
  WindowBase::Open();
  cards_.clear();
  for (Node* card : row_->node().children()) card->hide();
  checkPageBtn();
  waiting_obj_->show();
  storePackage().updatePackageState(*this, [this, groupID] {
    // The player may have closed the window before the answer came.
    if (isShowing()) buildCards(groupID);
  });
}

// The order check is closed even if the window isn't showing. closeEvent_ is emptied before it is
// called, so it runs once, and a callback that opens the window again can set a new one.
void storePackageUI::Close() {
  if (check_) check_->Close();
  if (!isShowing()) return;
  WindowBase::Close();
  storePackage().onChange();
  if (const Next close = std::exchange(closeEvent_, nullptr)) close();
}

// ---- the row

void storePackageUI::buildCards(const std::string& targetID) {
  waiting_obj_->hide();
  cards_.clear();
  for (Node* card : row_->node().children()) card->hide();
  row_->node().destroyChildren();
  for (StorePackageGroup& group : storePackage().package_list) {
    const auto viewType = static_cast<std::size_t>(group.first().viewInfo.viewType);
    // A negative viewType turns into a huge index here and is skipped like an unknown one.
    if (viewType >= std::size(cardLayouts) || !storePackage().canShow(group)) continue;
    package_ItemViewUI& card = *loadLayout(row_->node(), cardLayouts[viewType]).get<package_ItemViewUI>();
    // A card whose offer has too few options stays hidden and never enters cards_.
    card.node().setShown(card.Init(group, std::bind_front(&storePackageUI::buyPackage, this)));
    if (!card.node().isShown()) continue;
    card.pictureURL = group.returnImgURL(global().navigation.nowGameID);
    if (pictures_.contains(card.pictureURL)) card.setPicture(pictures_[card.pictureURL]);
    cards_.emplace_back(card);
  }
  arrange(targetID);
  downloadNextPicture();
}

// Keeps one download going at a time. The flag is set only when some card still waits, because the
// exchange comes second in the condition. One path serves the cards that share it, and a failed
// path isn't asked for again in this round, as takePicture has removed its cards by then.
void storePackageUI::downloadNextPicture() {
  const auto waits = [this](const auto& one) { return !pictures_.contains(one->pictureURL); };
  const auto card = std::ranges::find_if(cards_, waits);
  if (card == cards_.end() || std::exchange(isDownloading_, true)) return;
  const std::string path = (*card)->pictureURL;
  global().config.returnTexture2D(path, owned(*this, [this, path](const PicturePtr& picture) {
    isDownloading_ = false;
    takePicture(path, picture);
    downloadNextPicture();
  }));
}

void storePackageUI::takePicture(const std::string& path, const PicturePtr& picture) {
  // Read before any card leaves, so the row can stay on the same poster. If that one goes itself,
  // arrange takes the first.
  const std::string targetID = centredID();
  if (picture) pictures_[path] = picture;
  for (const auto& card : cards_) {
    if (card->pictureURL == path) picture ? card->setPicture(picture) : card->node().hide();
  }
  const auto hasLeft = [](const auto& card) { return !card->node().isShown(); };
  // A late failure must not rearrange the row or raise the empty message once the window is
  // closed.
  if (std::erase_if(cards_, hasLeft) > 0 && isShowing()) arrange(targetID);
}

void storePackageUI::arrange(const std::string& targetID) {
  row_->node().get<Grid>()->layOut();
  if (cards_.empty()) {
    WindowManager::Alert(*this, texts().message("empty_msg"), texts().message("empty_tip"), [this] { Close(); });
  } else {
    const auto target = std::ranges::find_if(cards_, [&](const auto& card) { return card->groupID == targetID; });
    row_->centre((target == cards_.end() ? cards_.front() : *target)->node(), true);
  }
  checkPageBtn();
}

// Gives 0 also when no card is centred or the list is empty, so a caller has to check for an empty
// list before using it as an index.
int storePackageUI::nowTarget() const {
  const auto card = std::ranges::find_if(cards_, [this](const auto& one) { return &one->node() == row_->centred(); });
  return card == cards_.end() ? 0 : static_cast<int>(card - cards_.begin());
}

std::string storePackageUI::centredID() const {
  return cards_.empty() ? "" : cards_[static_cast<std::size_t>(nowTarget())]->groupID;
}

void storePackageUI::turnPage(int step) {
  const int count = static_cast<int>(cards_.size());
  // Adding count keeps the remainder from going negative: with 4 cards, a step of -1 from card 0
  // gives (0 - 1 + 4) % 4 = 3, and a step of 1 from card 3 gives 0.
  if (count > 0) row_->centre(cards_[static_cast<std::size_t>((nowTarget() + step + count) % count)]->node());
  checkPageBtn();
}

// With three and more, the right arrow leads from the last round to the first.
void storePackageUI::checkPageBtn() {
  // Without cards nowTarget is 0, so both arrows disappear.
  left_btn_->setShown(nowTarget() > 0);
  right_btn_->setShown(cards_.size() > 2 || (cards_.size() == 2 && nowTarget() == 0));
}

// ---- buying

void storePackageUI::buyPackage(const StorePackageData& package) {
  if (ordering_.isLoading()) return common().window<BuyUI>("store")->buyErrorMsg(Store::busy);
  if (package.rule.store_list.empty()) return common().commingSoonUI();
  if (!check_) check_ = loadLayout(node(), "buy_check").get<OrderCheck>();
  std::vector<std::string> names;
  // The names keep the order of store_list, because the choice comes back as an index into it.
  for (const std::string& code : package.rule.store_list) names.push_back(dealerName(code));

  // The package is copied, as the cards and their list may be rebuilt while the player is still
  // choosing.
  const auto buy = [this, package](std::size_t dealer) {
    storePackage().buyPackage(*this, package, package.rule.store_list[dealer],
                              ordering_.until(std::bind_front(&storePackageUI::buyCallback, this)));
  };
  const auto& [currency, price, originPrice, gold] = package.content;
  const OrderCheck::Order order{currency, price, toWhole<std::int64_t>(gold), 0, package.viewInfo.tip};
  check_->OpenWithChoice(order, texts().message("means_msg"), names, buy);
}

// The order of the cases matters: a missing answer is also a nonzero error, so it must be handled
// before the general message. A missing answer with the payment known to be made just closes the
// window. On success an address in the reply leads to the web page, and an empty one means that
// the purchase is already complete.
void storePackageUI::buyCallback(int error, const JSON& reply) {
  if (error == StorePackage::changed) return alert("changed_msg", [this] { buildCards(centredID()); });
  if (Store::isNoAnswer(error) && store().isPaid()) return Close();
  if (Store::isNoAnswer(error)) return void(WindowManager::Alert(storeTexts().message("noAnswer_msg")));
  if (error != 0) return common().window<BuyUI>("store")->buyErrorMsg(error);
  if (reply["url"].text().empty()) return promptSuccess("buySuccess_msg", [this] { Close(); });
  global().openWebAddress(reply["url"].text());
  Close();
}
