// Money that the server moves: by push, for a code, or in the reply to a payout.
#include "engine/base/owned.h"
#include "models/bank/game_credit.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "models/store/send_to_player.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "session/web/web_server.h"
#include "shell/services/analytics_lib.h"

namespace {

// Brings gold and VIP data that the server reports into the player's account, then raises the
// event that tells the rest of the client. Pushes run through pickUpCallback or
// codeRedemptionCallback, and the event follows once GameCredit calls back. Requests note
// user().walletWrites before they leave and hand that count on with the reply, while a push uses
// the count at its arrival.
constexpr const char* moveFailed = "in Mac Buy in";

// What the server doesn't mention stays as it is.
template <class Number> void take(Number& place, const JSON::Value& value) {
  if (value.exist()) place = static_cast<Number>(value.l());
}

}  // namespace

// Marks are made stale and the list is emptied before the handlers are set, so records of an
// earlier login can't be taken for this player's.
void Store::onEveryLogin() {
  storeIsUpdate.hasChanged();
  recordIsUpdate.hasChanged();
  record_list.clear();
  sendPlayer_->recordIsUpdate.hasChanged();
  const auto listen = [this](const char* push, std::function<void(const JSON&)> handler) {
    qor.On(*this, push, [handler](const JSON& data) {
      // An empty push ends here, so the handlers below needn't expect one.
      if (!data.empty()) handler(data);
    });
  };
  listen("CASH_IN", [this](const JSON& data) { OfficialPayCallback(data); });
  listen("CASH_OUT", [this](const JSON& data) { CashOutUpdateCallback(data); });
  listen("UPDATEASSET", [this](const JSON& data) { updateAssetCallback(data); });
  listen(Protocol::On::SEND2PLAYER, [this](const JSON& data) { transferCallback(data); });
  listen("OFFICIALREDEEMCODE", [this](const JSON& data) {
    codeRedemptionCallback(data, user().walletWrites, [this] { onOfficialPayPushEvent("OfficialRedemcode", nullptr); });
  });
}

void Store::pickUpCallback(const JSON& push, Completion next) {
  pickUpCallback(push, user().walletWrites, std::move(next));
}

// The records go stale before the gold moves, so whatever `next` asks for is already loaded anew.
void Store::pickUpCallback(const JSON& result, int asked, Completion next) {
  resetRecordIsUpdate();
  user().payIsUpdate.hasChanged();
  GameCredit::retunPlayerAsset(*this, result, asked, [result, next] { next(0, result); }, moveFailed);
}

void Store::OfficialPayCallback(const JSON& data) {
  // Most orders name whole amounts.
  const std::int64_t amount = Decimal(data["amount"]).floor();
  // Zero on either side matches any amount, and then the gateway alone decides. With 100 being
  // paid, a push of 100.40 floors to 100 and fits, 99.90 floors to 99 and doesn't, and 0.50 floors
  // to 0 and counts as unnamed.
  const bool isThatMuch = amount == 0 || payingAmount_ == 0 || amount == payingAmount_;
  // This can only set the flag: a later push for another order doesn't take back a payment already
  // seen.
  isPaid_ |= data["gateway"].str() == payingStore_ && isThatMuch;
  pickUpCallback(data, [this, data](int, const JSON&) {
    user().InitFlag(USERDATA::hasPurchased, '1');
    activity.receiveCashInEvent(data["activity"]);
    onOfficialPayPushEvent("BUY", data);
  });
}

// Another player has sent gold.
void Store::transferCallback(const JSON& data) {
  sendPlayer_->recordIsUpdate.hasChanged();
  pickUpCallback(data, [this, data](int, const JSON&) { onOfficialPayPushEvent("Send2Player", data); });
}

void Store::CashOutUpdateCallback(const JSON& data) {
  resetRecordIsUpdate();
  // Without a player object there is nothing for the wallet, and just the record's status changes.
  // Otherwise the wallet comes first, so listeners to the event find the gold in place.
  if (!data["player"].isObject()) return updateRecord(data["status"].str(), data["txnID"].str());
  pickUpCallback(data, [this, data](int, const JSON&) {
    updateRecord(data["status"].str(), data["txnID"].str());
    onOfficialPayPushEvent("CASHOUT_FAIL", data);
  });
}

void Store::updateAssetCallback(const JSON& data) {
  pickUpCallback(data, [this, data](int, const JSON&) { onOfficialPayPushEvent("updateAsset", data); });
}

void Store::createPayout(const Tracked& owner, const JSON& body, Completion next) {
  const auto send = [&](Completion answered) {
    // The count is read when the request is sent, not when createPayout is called, so wallet
    // writes made before the sending don't count as later ones.
    const auto take = [this, answered, asked = user().walletWrites](int error, const JSON& reply) {
      // Without an answer the payout may have been made all the same, so the records are reloaded
      // then too. A plain refusal leaves them as they are.
      if (error == 0 || isNoAnswer(error)) resetRecordIsUpdate();
      if (error != 0) return answered(error, reply);
      takeWallet(reply, asked, [answered, reply] { answered(0, reply); });
    };
    qor.webserver->createPayout(*this, body, take);
  };
  underLock(owner, send, std::move(next));
}

void Store::codeRedemption(const Tracked& owner, const std::string& code, Completion next) {
  const auto answer = owned(owner, std::move(next));
  // The request belongs to the store and just `answer` depends on the owner, so the gold is taken
  // even if the one who asked is gone.
  const auto take = [this, answer, asked = user().walletWrites](int error, const JSON& reply) {
    if (error == 0) codeRedemptionCallback(reply, asked, [this] { onUnannouncedGold(); });
    answer(error, reply);
  };
  qor.webserver->codeRedemption(*this, user().gid, code, take);
}

// The VIP fields are written before the gold moves, so `next` sees the new level together with the
// new balance.
void Store::codeRedemptionCallback(const JSON& data, int asked, Next next) {
  const JSON::Value& player = data["player"];
  USERDATA& profile = user().userdata;
  take(profile.vip, player["nowVIP"]);
  take(profile.payVIP, player["payVIP"]);
  take(profile.vipPoint, player["payVipPoint"]);
  take(profile.vipExpire, player["vipExpire"]);
  if (player["nowVIP"].exist()) user().egoIsUpdate.hasChanged();
  GameCredit::retunPlayerAsset(*this, data, asked, std::move(next), moveFailed);
}

void Store::FBLog(const JSON& purchase) {
  AnalyticsLib::LogPurchase(purchase["amount"].f(), purchase["currency"].str(), purchase["gateway"].str());
}
