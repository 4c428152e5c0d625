/*
 * Loads the player's offers in two steps, first the list and then the number bought of each pack,
 * because the second request needs the ids from the first. Each step has its own freshness mark,
 * set as of the moment its request left, and a new list makes the counts stale again. The groups
 * are replaced as a whole, so code that waits for a reply finds its pack again by id. Buying
 * checks the pack against the present list before an order goes out.
 */
#include "models/store/store_package.h"

#include "engine/base/owned.h"
#include "models/player/user.h"
#include "models/social/marquee.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"

namespace {

// A pack without a group forms one of its own under its pid: groupID "" or the text "null" with
// pid "p7" gives "p7".
std::string groupKeyOf(const JSON::Value& product) {
  const std::string& key = product["groupID"].str();
  return key.empty() || key == "null" ? product["pid"].str() : key;
}

}  // namespace

StorePackage& storePackage() { return *global().QOR->service<StorePackage>(); }

void StorePackage::onEveryLogin() {
  // The old list has to go before the new one is read, or takeList would carry counts and
  // count-downs over from the earlier login.
  package_list.clear();
  package_ids_.clear();
  infoIsUpdate_.hasChanged();
  stateIsUpdate_.hasChanged();
  getPackageInfo(*this, [this] { updatePackageState(*this, {}); });
  qor.On(*this, "NEW_GIFT", [this](const JSON& data) { receiveNewGift(data); });
}

void StorePackage::receiveNewGift(const JSON& data) {
  marquee().GetMarqueeDataFromPool("", 0, data);
  infoIsUpdate_.hasChanged();
  // The event follows even if loading fails, since getPackageInfo goes on either way. The counts
  // aren't asked for here; takeList leaves them stale for the next updatePackageState.
  getPackageInfo(*this, [this] { onPackageUpdateEvent(); });
}

// ---- the list

void StorePackage::getPackageInfo(const Tracked& owner, Next next) {
  const auto goOn = owned(owner, std::move(next));
  if (infoIsUpdate_) return goOn();
  qor.webserver->getPackages(*this, [this, goOn, asked = infoIsUpdate_.now()](int error, const JSON& reply) {
    // A failure or a reply without products keeps the old list and leaves the mark stale, so the
    // next call asks again.
    if (error == 0 && reply.has("products")) {
      infoIsUpdate_.isAsOf(asked);
      takeList(reply);
    }
    goOn();
  });
}

void StorePackage::takeList(const JSON& reply) {
  dealer_dic_.clear();
  for (const auto& [_, one] : reply["dealerBanks"]) {
    // If a dealer is listed twice, the first entry stays.
    dealer_dic_.try_emplace(one["dealer"].str(), one["request"].json());
  }
  std::vector<StorePackageGroup> groups;
  package_ids_.clear();
  for (int idx = 0; idx < reply["products"].count(); ++idx) {
    const JSON::Value& product = reply["products"][idx];
    if (product["type"].i() <= 0) continue;
    StorePackageData package(product, qor.language);
    // Needs dealer_dic_ filled already. It leaves a pack only dealers with a template, which
    // buyPackage relies on.
    std::erase_if(package.rule.store_list, [this](const std::string& code) { return !dealer_dic_.contains(code); });
    // packageOf still searches the old list here, because the new groups are built aside and moved
    // in at the end.
    if (const StorePackageData* known = packageOf(package.ID)) {
      package.rule.nowCount = known->rule.nowCount;
      package.viewInfo.countDownTime = known->viewInfo.countDownTime;
    }
    package_ids_.push_back(package.ID);
    const JSON::Value& priority = product["clientPriority"];
    const auto group = std::ranges::find(groups, groupKeyOf(product), &StorePackageGroup::groupID);
    // The first pack of a group sets its priority, and those of later packs are ignored. A missing
    // or negative priority falls back to the place in the reply: -1 at index 4 gives 4. The sort
    // is stable, so equal priorities keep the server's order.
    if (group != groups.end()) group->package_list.push_back(package);
    else groups.push_back({groupKeyOf(product), priority.exist() && priority.i() >= 0 ? priority.i() : idx, {package}});
  }
  std::ranges::stable_sort(groups, {}, &StorePackageGroup::groupPriority);
  package_list = std::move(groups);
  stateIsUpdate_.hasChanged();
  onChange();
}

void StorePackage::updatePackageState(const Tracked& owner, Next next) {
  const auto goOn = owned(owner, std::move(next));
  if (stateIsUpdate_ || package_ids_.empty()) return goOn();
  qor.webserver->getPackagesState(*this, package_ids_, [this, goOn, asked = stateIsUpdate_.now()](int error, const JSON& reply) {
    if (error != 0 || !reply.has("list")) return goOn();
    stateIsUpdate_.isAsOf(asked);
    for (const auto& [_, record] : reply["list"]) {
      // The list may have been replaced during the request, so ids that are no longer in it are
      // passed over.
      if (StorePackageData* package = packageOf(record["pid"].str())) package->rule.nowCount = record["used"].i();
    }
    onChange();
    goOn();
  });
}

StorePackageData* StorePackage::packageOf(const std::string& ID) {
  for (StorePackageGroup& group : package_list) {
    const auto found = std::ranges::find(group.package_list, ID, &StorePackageData::ID);
    if (found != group.package_list.end()) return &*found;
  }
  return nullptr;
}

// ---- what is on offer

bool StorePackage::canShow(StorePackageGroup& group) const {
  return group.checkCanShowInList(user().userdata, qor.timestamp());
}

int StorePackage::returnListOpenedPackageCount() {
  return static_cast<int>(std::ranges::count_if(package_list, [this](auto& group) { return canShow(group); }));
}

// Picks the lowest layer among the bankrupt offers that can be shown; on a tie the earlier group
// stays. With layers 3, 1 and 1, all showable, the second is chosen.
const StorePackageGroup* StorePackage::startBankruptOffer() {
  StorePackageGroup* best = nullptr;
  for (StorePackageGroup& group : package_list) {
    if (!group.first().isBankrupt || (best && best->first().viewInfo.layer <= group.first().viewInfo.layer)) continue;
    // The count-down is tried on a copy, so offers that aren't chosen don't start running.
    StorePackageGroup started = group;
    started.startCountDown(qor.timestamp());
    if (canShow(started)) best = &group;
  }
  if (best) best->startCountDown(qor.timestamp());
  return best;
}

void StorePackage::buyPackage(const Tracked& owner, const StorePackageData& shown, const std::string& dealer,
                              Completion next) {
  const StorePackageData* package = packageOf(shown.ID);
  const bool isSame = package && package->content.price == shown.content.price &&
                      package->content.currency == shown.content.currency;
  if (!isSame || std::ranges::count(package->rule.store_list, dealer) == 0) return next(changed, nullptr);

  // This lookup can't miss: the dealer is in the pack's store_list, and takeList struck out codes
  // without a template.
  const JSON& request = dealer_dic_.at(dealer);
  // The order's fields go into a deep copy, so the template stays clean for the next order.
  const JSON body = request.isObject() ? deepCopy(request) : JSON();
  body.Set("gid", user().gid);
  body.Set("storeID", dealer);
  body.Set("amount", shown.content.price.json());
  body.Set("pid", shown.ID);
  body.Set("bankCode", "");
  const auto answer = owned(owner, std::move(next));
  store().createPayment(*this, body, [this, ID = shown.ID, answer](int error, const JSON& reply) {
    // Looked up again by id, since a new list may have replaced the pack while the order was under
    // way.
    if (StorePackageData* bought = packageOf(ID); bought && error == 0) ++bought->rule.nowCount;
    // Without an answer the order may have been taken, so the server's count has to be fetched
    // instead of guessed.
    if (Store::isNoAnswer(error)) setStateDirty();
    onChange();
    answer(error, reply);
  });
}
