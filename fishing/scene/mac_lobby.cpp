/*
 * Turns a room's status string into one state per seat, which the table list then queries by seat
 * number or as a list.
 */
#include "fishing/scene/mac_lobby.h"

void FishingMacLobby::InitMacState(const std::string& status, std::optional<FishingPlace> keepMac) {
  macState_.clear();
  for (const char digit : status) {
    // The new state is not pushed yet, so the size is the number of this seat.
    const bool isKept = keepMac == FishingPlace::of(static_cast<int>(macState_.size()));
    const int state = digit - '0';
    macState_.push_back(state == Reserved && isKept ? ReservedByMe : state);
  }
}

int FishingMacLobby::stateOf(int macNO) const {
  return macNO >= 0 && macNO < std::ssize(macState_) ? macState_[static_cast<std::size_t>(macNO)] : Unknown;
}

std::vector<int> FishingMacLobby::seats(bool onlyFree) const {
  std::vector<int> found;
  for (int macNO = 0; macNO < std::ssize(macState_); ++macNO) {
    if (!onlyFree || stateOf(macNO) == Free) found.push_back(macNO);
  }
  return found;
}
