// A shop of the platform, in which the player pays without leaving the client. Each platform has its own way to it.
//
// What has been paid is held by the shop, also over a restart, until it is consumed; nothing else ends that.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "session/json/json.h"

class BillingService {
public:
  struct Purchase {
    std::string productID;
    JSON receipt = nullptr;  // for our server, never for the log
    std::string token() const { return receipt["purchaseToken"].str(); }
  };
  struct Transaction {
    enum State { Purchased, Restored, Deferred, Failed };  // a cancelled one has failed
    State state;
    Purchase purchase;
    bool isPaid() const { return state == Purchased || state == Restored; }
  };

  virtual ~BillingService() = default;

  virtual bool isThere() const = 0;
  // Names the products. Once it is connected, it answers at once.
  virtual void connect(const std::vector<std::string>& productIDs, std::function<void(bool isConnected)> answer) = 0;
  // None if the shop can't be asked.
  virtual void held(std::function<void(const std::vector<Purchase>&)> answer) = 0;
  // Asks the player; the observer hears what comes of it. A deferred purchase comes again later, as restored.
  virtual void buy(const std::string& productID) = 0;
  // `done` comes whatever the shop says: a purchase that is still held will be found again.
  virtual void consume(const std::string& token, std::function<void()> done) = 0;

  Hook<void(const Transaction&)> observer;
};

// This platform's way to the shop "Google" or "HMS".
std::unique_ptr<BillingService> billingService(const std::string& shop);
