// The common window "store", for those who change what it may offer: the phone binding and the agency code. An
// interface: the window derives from it besides its base.
#pragma once

class StoreRules {
public:
  virtual ~StoreRules() = default;
  // Decides anew which ways to pay are offered; with `update` their list is built at once.
  virtual void checkStoreRule(bool update) = 0;
  // Forgets that list and closes its pages.
  virtual void resetStoreState() = 0;
};
