// The services of the web API that only need a body: one row each, with the types of the arguments, the route, and the
// keys of the body.
//
//   webserver.bindAgency(*this, gid, code, next);
//
// A key given as plain text takes the next argument; the others are filled from the session. The answer reaches `next`
// as it came, unless the owner is gone by then.
#pragma once

#include "engine/base/ref.h"
#include "session/completion.h"

#include <vector>

// Turns each web service into a member that is called like a function. Such an Operation holds a
// route and its keys as a Row; calling it packs the arguments in order into JSON values and passes
// them with owner, Row and completion to send, which the derived class implements. Keys and
// arguments belong together by position only, so the number of keys that take an argument must
// equal the number of types in the template. The compiler checks the types, but neither this count
// nor the order.
class WebOperations {
protected:
  struct BodyKey {
    // Argument and ArgumentUnlessEmpty each use up one argument of the call; the other sources use
    // none.
    enum Source { Argument, ArgumentUnlessEmpty, PlayerGid, PlayerToken, PlayerVendor, Platform, Constant };

    BodyKey(const char* name_, Source source_ = Argument) : name(name_), source(source_) {}
    // A pair in inner braces is one key with a constant, as in {{"vendorID", operatorCode}}; two
    // words without them, as in {"gid", "password"}, are two keys that each take an argument.
    BodyKey(const char* name_, JSON::Value constant_) : name(name_), source(Constant), constant(std::move(constant_)) {}

    // Only the pointer is kept, here and in route, so both need literals or other text that
    // outlives the object.
    const char* name;
    Source source;
    JSON::Value constant;
  };
  struct Row {
    const char* route;
    std::vector<BodyKey> keys;
  };
  // The arguments hold only what the caller gave, in that order; values from the session and
  // constants are not among them.
  virtual void send(const Tracked& owner, const Row& row, const std::vector<JSON::Value>& arguments,
                    const Completion& next) = 0;
  // Protected and not virtual: outside code can't delete an object through this base.
  ~WebOperations() = default;

  static constexpr const char* operatorCode = "kor-vu";

private:
  template <class... Arguments>
  class Operation {
  public:
    // The pointer is only stored here, since the derived class that implements send is not built
    // yet at this time. In a copy of the whole object it would still lead to the first one.
    Operation(WebOperations* all, const char* route, std::vector<BodyKey> keys)
        : all_(all), row_{route, std::move(keys)} {}
    // The types come from the class, not from the call, so a literal is converted to std::string
    // and an int to a 64-bit Long before it becomes a JSON value.
    void operator()(const Tracked& owner, const Arguments&... arguments, const Completion& next) const {
      all_->send(owner, row_, {arguments...}, next);
    }

  private:
    WebOperations* all_;
    Row row_;
  };

  using Text = std::string;
  using Texts = std::vector<std::string>;
  using Long = std::int64_t;
  inline static const BodyKey ownGid{"gid", BodyKey::PlayerGid};
  inline static const BodyKey ownToken{"vendorToken", BodyKey::PlayerToken};
  inline static const BodyKey ownVendor{"vendorID", BodyKey::PlayerVendor};
  inline static const BodyKey ownPlatform{"platform", BodyKey::Platform};

public:
  // ---- the player and the account
  const Operation<> getResourcePath{this, "prefab/getResourcePath", {{"vendorID", operatorCode}}};
  // Called with gid and notifyToken; the platform between them takes no argument.
  const Operation<Text, Text> updateNotificationToken{this, "member/updateNotifyToken",
    {"gid", ownPlatform, "notifyToken"}};
  const Operation<Text> forgetPWD{this, "member/forgetAccountPassword", {"account"}};
  const Operation<Text, Text, Text> changePWD{this, "member/updateAccountPassword",
    {"account", "oldPassword", "newPassword"}};
  const Operation<Text, Text, Text> sendSMS{this, "member/sendSmsCode",
    {"gid", "languages", {"tel", BodyKey::ArgumentUnlessEmpty}}};
  const Operation<Text, Text> setSecondPWD{this, "member/setSecretPassword", {"gid", "password"}};
  const Operation<Text, Text, Text> updateSecondPWD{this, "member/updateSecretPassword",
    {"gid", "oldPassword", "newPassword"}};
  const Operation<Text> getSlotHistory{this, "member/getSlotHistory", {"gid"}};
  const Operation<Text> getGemHistory{this, "member/getBarHistory", {"gid"}};
  const Operation<int, int, int> robotRobbery{this, "robot/robbery", {ownGid, "gold", "chip", "gem"}};

  // ---- agencies and attribution
  const Operation<Text> getAppsflyerDevKey{this, "marketing/getAppsflyerKey", {"channelCode"}};
  const Operation<Text, Text> getAppsFlyerADID{this, "marketing/getAppsflyerAdvID", {"appsFlyerId", "kxid"}};
  const Operation<> getAgencyURL{this, "member/takeToAgent", {ownGid}};
  const Operation<Text, Text> bindAgency{this, "member/bindAgency", {"gid", "upAgentCode"}};

  // ---- games of other providers
  const Operation<Text, Text> getGameConnector{this, "game/getGameConnector", {"gameID", "gid"}};
  // Two arguments serve five keys: the first is gameCode and the second gameID, as the three
  // between them come from the session.
  const Operation<Text, Text> thirdPartyGameGO{this, "/member/thirdPartyGameGO",
    {"gameCode", ownGid, ownToken, ownVendor, {"gameID", BodyKey::ArgumentUnlessEmpty}}};
  const Operation<> pullPlatformAsset{this, "/member/pullPlatformAsset", {ownGid, ownToken, ownVendor}};

  // ---- activities and rewards
  const Operation<> getActivityList{this, "activity/getActivity", {ownPlatform, ownGid}};
  const Operation<Text, int, Text, int> getLotteryData{this, "activity/getPlayerLottery",
    {"gid", "activityID", "lotteryID", "issue"}};
  const Operation<> getFacebookReward{this, "/activity/getFacebookReward", {ownGid}};
  const Operation<> getDailyLoginInfo{this, "dailyLogin/getInfo", {ownGid}};
  const Operation<> getDailyLoginReward{this, "dailyLogin/getReward", {ownGid}};
  const Operation<> getDailyLoginRewardMail{this, "dailyLogin/getRewardMail", {ownGid}};

  // ---- the store
  const Operation<> getPackages{this, "transaction/getTradeStores", {ownGid}};
  const Operation<Texts> getPackagesState{this, "transaction/getProductsUsed", {ownGid, "ids"}};
  const Operation<> getStores{this, "transaction/getStores", {ownGid}};
  const Operation<Text, Text, Text> fakeBuy{this, "transaction/payment", {"gid", "channel", "productID"}};
  // The third argument, a whole JSON document, goes to detail, since storeID and promotionID are
  // constants and are passed over.
  const Operation<Text, Text, JSON> pickUpBuy{this, "transaction/pickUp",
    {"gid", "channel", {"storeID", "Official"}, {"promotionID", ""}, "detail"}};
  const Operation<> getTopUpBonusRecords{this, "transaction/getTopUpBonusRecords", {ownGid}};
  const Operation<> getTransactionRecords{this, "transaction/getTransactionRecords", {ownGid}};
  const Operation<Text> getPaymentRecords{this, "transaction/getPaymentRecords", {"gid"}};
  const Operation<Text, Text> officialToken{this, "transaction/getOfficialWebToken/", {"account", "facebookID"}};
  const Operation<Text, Text> codeRedemption{this, "transaction/codeRedemption",
    {"gid", "redeemCode", {"transferCode", nullptr}}};
  const Operation<> getGiftInfo{this, "/transaction/giftInfo", {ownGid}};

  // ---- the safe
  const Operation<Text> SafeGoldState{this, "transaction/getSafeGold", {"gid"}};
  // Long lets amounts above 2,147,483,647 through, the end of a 32-bit int.
  const Operation<Text, Long> SafeGoldDeposit{this, "transaction/deposit", {"gid", "gold"}};
  const Operation<Text, Long, Text> SafeGoldWithdrawals{this, "transaction/withdrawals", {"gid", "gold", "password"}};

  // ---- gold from player to player
  const Operation<Text> getTransferState{this, "transaction/getTodayTransferredGold", {"gid"}};
  const Operation<Text> getTransferRecords{this, "transaction/getTransferRecords", {"gid"}};
  const Operation<Text> getUnfinishedTransfer{this, "transaction/getUnfinishedTransfer", {"gid"}};
  // Without keys the call takes just the owner and the completion.
  const Operation<> getTransferInfo{this, "/transaction/getTransferInfo", {}};
  const Operation<Text, Text, Long, Text> transferLaunch{this, "transaction/transferLaunch",
    {"gid", "receiverGID", "gold", "password"}};
  const Operation<Text, Text> transferAgree{this, "transaction/transferAgree", {"gid", "transferCode"}};
  const Operation<Text, Text> transferCancel{this, "transaction/transferCancel", {"gid", "transferCode"}};
  const Operation<Text, Text, Text> transferSend{this, "transaction/transferSend",
    {"gid", "receiverGID", "transferCode"}};
  // The first argument is targetGID, not gid as in transferSend: the player's own comes from the
  // session.
  const Operation<Text, int> transferRequest{this, "/transaction/transferRequest", {ownGid, "targetGID", "gold"}};
  const Operation<> getTransferRequest{this, "/transaction/getTransferRequest", {ownGid}};
  const Operation<Text> transferRequestCancel{this, "/transaction/transferRequestCancel", {ownGid, "id"}};

  // ---- achievements and ranks
  const Operation<Text> getEgoList{this, "achievement/getAchievement", {"gid"}};
  // Both lists have the same type, so swapping them compiles: first uncheck, then check.
  const Operation<Text, Texts, Texts> setFavorite{this, "achievement/setFavorite", {"gid", "uncheck", "check"}};
  // The one argument is the spinID; gid is a constant null and takes none.
  const Operation<Text> getEgoReplay{this, "achievement/getReplay", {{"gid", nullptr}, "spinID"}};
  const Operation<Text> getEgoConfig{this, "achievement/getConfig", {"gid"}};
  const Operation<Text, int, Text> setEgoConfig{this, "achievement/setConfig", {"gid", "minMultiple", "strategy"}};
  const Operation<Text> getRankingInfo{this, "ranking/get", {"language"}};
  const Operation<Text> getReplay{this, "ranking/getReplay", {"spinID"}};
};
