// The offers that the server makes to this player, and how many of each are bought.
//
// A new list replaces the old one, but running count-downs and counts stay with their packs. So hold an offer by its
// id, or a copy of a pack, never a reference. An order counts as bought when it is taken.
#pragma once

#include "engine/base/event.h"
#include "models/login_part.h"
#include "models/store/package_group.h"
#include "session/facade/services.h"
#include "session/fresh.h"

class StorePackage : public Service, LoginPart {
public:
  using Next = std::function<void()>;
  explicit StorePackage(QOR& session) : LoginPart(session) {}

  std::vector<StorePackageGroup> package_list;  // in the order in which they are shown
  // Both load only what is stale, and go on whatever the server says.
  void getPackageInfo(const Tracked& owner, Next next);
  void updatePackageState(const Tracked& owner, Next next);
  void setStateDirty() { stateIsUpdate_.hasChanged(); }

  bool canShow(StorePackageGroup& group) const;
  int returnListOpenedPackageCount();
  // Starts the count-down of the first offer for a player without money that he may take, and gives it; else null.
  const StorePackageGroup* startBankruptOffer();

  // `shown` is the pack as the player has seen it. If it is no longer on offer so, the answer is `changed`.
  static constexpr int changed = -510;
  void buyPackage(const Tracked& owner, const StorePackageData& shown, const std::string& dealer, Completion next);

  Event<> onPackageUpdateEvent;  // a new gift has been loaded
  Event<> onChange;              // what may be shown may be different now

private:
  void onEveryLogin() override;
  void receiveNewGift(const JSON& data);
  void takeList(const JSON& reply);
  StorePackageData* packageOf(const std::string& ID);

  std::map<std::string, JSON> dealer_dic_;  // the templates of their orders
  std::vector<std::string> package_ids_;
  Fresh infoIsUpdate_, stateIsUpdate_;
};

// That of the present session.
StorePackage& storePackage();
