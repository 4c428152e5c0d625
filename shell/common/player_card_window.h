// The common window "playerDataUI", which tells of another player. An interface: the window derives from it besides its
// base, and is opened by `CommonManager::openData`.
#pragma once

#include <functional>
#include <string>

class PlayerCardWindow {
public:
  virtual ~PlayerCardWindow() = default;
  // Of the window that has made way for it: `closeAll` closes that for good, `back` shows it again. Both may be empty.
  virtual void openData(const std::string& gid, std::function<void()> closeAll, std::function<void()> back) = 0;
};
