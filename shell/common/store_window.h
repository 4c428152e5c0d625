// What the login and the account's windows ask of the common window "store". An interface: the window derives from it
// besides its base. It may be called before `Install`.
#pragma once

#include <functional>

class StoreWindow {
public:
  virtual ~StoreWindow() = default;

  virtual void checkBuyCount(std::function<void()> next) = 0;  // fetches the player's records
  virtual void checkStoreState() = 0;                          // opens the store to the player, and with it all rooms
  // Something has changed that may open it. `update` builds its list at once; otherwise it starts afresh next time.
  virtual void checkStoreRule(bool update) = 0;
  virtual void resetStoreState() = 0;
};
