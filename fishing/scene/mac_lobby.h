// The seats of a room as the table list knows them, by seat number.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "fishing/session/fishing_global.h"

class FishingMacLobby {
public:
  enum State { Free = 0, Taken = 1, Reserved = 2, ReservedByMe = 8, Unknown = 9 };

  // `status` has a digit for each seat.
  void InitMacState(const std::string& status, std::optional<FishingPlace> keepMac);

  int stateOf(int macNO) const;
  std::vector<int> seats(bool onlyFree) const;  // ascending

private:
  std::vector<int> macState_;
};
