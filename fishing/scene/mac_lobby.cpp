#include "fishing/scene/mac_lobby.h"

void FishingMacLobby::InitMacState(const std::string& status, std::optional<FishingPlace> keepMac,
                                   const JSON& players) {
  macState_.clear();
  for (const char digit : status) {
    const FishingPlace place = FishingPlace::of(static_cast<int>(macState_.size()));
    MacData& seat = macState_.emplace_back(MacData{digit - '0'});
    if (seat.macState == Reserved && keepMac == place) seat.macState = ReservedByMe;
    for (const auto& [_, player] : players["list"]) {
      if (FishingPlace::of(player) == place) seat.gid = player["gid"].str();
    }
  }
}

int FishingMacLobby::stateOf(int macNO) const {
  return macNO >= 0 && macNO < std::ssize(macState_) ? macState_[static_cast<std::size_t>(macNO)].macState : Unknown;
}

std::vector<int> FishingMacLobby::seats(bool onlyFree) const {
  std::vector<int> found;
  for (int macNO = 0; macNO < std::ssize(macState_); ++macNO) {
    if (!onlyFree || stateOf(macNO) == Free) found.push_back(macNO);
  }
  return found;
}
