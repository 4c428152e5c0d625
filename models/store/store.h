// The store: which ways to pay the server opens to the player, the records of payments and payouts, and the money that
// they bring.
//
//   store().getStoreInfo(*this, [this](int error) { if (const GatewayPtr qx = store().gateway("QXPay")) …; });
//
// One order is under way at a time, and none is ever sent again by itself. Money that arrives goes into the wallet and,
// if the player sits in a game, on into that; only then is it announced. Each login makes gateways and records stale.
#pragma once

#include "engine/base/event.h"
#include "models/login_part.h"
#include "models/store/gateway.h"
#include "models/store/store_activity.h"
#include "session/facade/services.h"

class Store21ClickPay;
class Store2CashDetail;
class Store2PurchaseObserver;
class Store2Send2Player;
class Store2VipCashOut;

class Store : public StoreService, LoginPart {
public:
  using Next = std::function<void()>;
  explicit Store(QOR& session);
  ~Store() override;

  // ---- gateways
  // Builds them, once for each login. `next` gets 0 or the server's code.
  void getStoreInfo(const Tracked& owner, std::function<void(int error)> next);
  Fresh storeIsUpdate;
  // The gateway with that fixed ID, such as "Official" or "VipPay"; null unless it is open.
  GatewayPtr gateway(std::string_view ID) const;
  // The general one for a code of the server's, of the kind that the code's page needs; null unless it is open.
  GatewayPtr module(std::string_view code) const;
  std::shared_ptr<Store21ClickPay> clickPay() const;
  StoreActivity activity;
  // The code under which the store list ("storeList.json") has that gateway, and its entry there. The platform's shop
  // has two codes, "Official" and "Google", and stands there under the second.
  static std::string listedCode(const std::string& code);
  static const JSON::Value& listEntry(const std::string& code);
  Event<> onStoresLoaded;
  Event<> onGatewayOpened;  // one that had to wait for the platform, or for its rules

  // ---- gold that leaves. Each is null unless it is open.
  std::shared_ptr<Store2VipCashOut> vipCashOut;
  std::shared_ptr<Store2CashDetail> cashDetail;
  Store2Send2Player* sendPlayer() const;
  void setCashDetailDirty() const;

  // The rate of a member of the reply: its own, else that of its currency.
  static Decimal exchangeRateOf(const JSON& reply, const JSON& member);

  // ---- the one road of all orders
  static constexpr int busy = -500;     // another one is under way; nothing was sent
  static constexpr int offline = -501;  // the device has no network; nothing was sent
  // The order may have been carried out all the same.
  static bool isNoAnswer(int error) { return error == -1 || error == -2; }
  void createPayment(const Tracked& owner, const JSON& body, Completion next);
  // Whether the gold of the newest payment is here. It may come before the answer, or without one.
  bool isPaid() const { return isPaid_; }
  // From now on that means this one. An amount of 0 stands for any.
  void awaitGold(const std::string& storeID, const Decimal& amount);
  void createPayout(const Tracked& owner, const JSON& body, Completion next);  // takes the wallet from its reply
  // Calls `send` now and holds the lock until its completion has been called.
  void underLock(const Tracked& owner, const std::function<void(Completion answered)>& send, Completion next);
  // A reconnect leaves it alone: what was sent before may still be carried out.
  bool lockServer = false;

  // ---- records
  struct RECORD {
    enum class STATE {
      Buy_Wait, Buy_Completed, Buy_Failed, Cash_Wait, Cash_Accepted, Cash_Denied, Cash_Completed, Cash_Failed
    };
    bool isBuy;
    int startTime;
    std::string gateway, bankCode, bankName;
    Decimal price;
    std::int64_t gold;  // with the fee
    std::string id;
    STATE state;
  };
  std::vector<RECORD> record_list;  // in the server's order
  Fresh recordIsUpdate;
  // Makes the list current. If it can't be had, it is empty and stays stale.
  void updateRecord(const Tracked& owner, Next next);
  void resetRecordIsUpdate() override {
    recordIsUpdate.hasChanged();
    activity.accumulate.haveUpdateRecord.hasChanged();
  }
  int returnBuyCount() const;
  int returnCashOutCount() const { return static_cast<int>(record_list.size()) - returnBuyCount(); }
  static RECORD::STATE returnRecordState(bool isBuy, std::string_view status);
  Hook<void(const RECORD&)> onRecordUpdateEvent;  // a payout has changed its state

  // ---- money that arrives
  // Answers without waiting for the move into a game.
  void codeRedemption(const Tracked& owner, const std::string& code, Completion next);
  // Takes the wallet from the result's "player" and moves it into the game. If that fails, the session ends instead.
  // `asked`: see wallet.h.
  void pickUpCallback(const JSON& result, int asked, Completion next);
  // "BUY", "CASHOUT_FAIL", "Send2Player", "updateAsset" or "OfficialRedemcode", with what the server has pushed.
  Event<const std::string& /*code*/, const JSON& /*data*/> onOfficialPayPushEvent;
  Event<> onUnannouncedGold;  // a gift code's, or that of a purchase for which no buyer waited
  static void FBLog(const JSON& purchase);

private:
  void onEveryLogin() override;

  void newCheckStore(const JSON& reply);
  GatewayPtr makeModule(const std::string& code, const JSON& reply);

  void InitCashOut(const JSON& reply);

  void InitRecord(const JSON::Value& list);
  void updateRecord(const std::string& status, const std::string& txnID);

  void OfficialPayCallback(const JSON& data);
  void transferCallback(const JSON& data);
  void CashOutUpdateCallback(const JSON& data);
  void updateAssetCallback(const JSON& data);
  void pickUpCallback(const JSON& push, Completion next);
  void codeRedemptionCallback(const JSON& data, int asked, Next next);

  std::unique_ptr<Store2PurchaseObserver> googleShop_, hmsShop_;
  const std::unique_ptr<Store2Send2Player> sendPlayer_;
  std::vector<GatewayPtr> store_list, fixed_;
  std::string payingStore_;  // the "storeID" of the newest payment
  std::int64_t payingAmount_ = 0;
  bool isPaid_ = false;
  std::vector<std::function<void(int)>> loading_;  // who waits for the gateways
};

// That of the present session.
Store& store();

// A document that shares nothing with the given one.
inline JSON deepCopy(const JSON& document) { return JSON::Parse(document.ToString()); }
