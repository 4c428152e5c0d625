// The machines of the room that the player is in: which are free, played or kept, by whom, and which of them are shown.
// Machines count from 0. It sends nothing itself.
#pragma once

#include "engine/base/event.h"
#include "session/completion.h"

#include <string>
#include <vector>

class MacLobby : public Tracked {
public:
  using Next = std::function<void()>;
  static constexpr int MacsOnePage = 10;
  static constexpr int listlessRoom = 3;  // its players don't choose their machine

  // The digits of a room's status. 3 to 7 have no meaning of their own.
  enum Code { Free = 0, Played = 1, Kept = 2, MyKeep = 8, Unavailable = 9 };
  enum class Show { All, Free };

  struct MacData {
    bool isServed = false;
    int macState = Unavailable;
    std::string gid, nickname, flags;  // of whoever was last seen there
    bool hasPicture() const { return flags.starts_with('1'); }
  };

  explicit MacLobby(std::string gameID) : gameID_(std::move(gameID)) {}
  const std::string& gameID() const { return gameID_; }

  std::vector<MacData> macState;
  std::vector<int> emptyState, showMacState;  // the free machines, and those that are shown
  Hook<void(int page, Completion next)> onGetThemePlayer;

  // Begins anew with the machines that the catalogue has in that room; all are unavailable until their status comes.
  void InitServerState(Show type, int room, bool resetEmpty);
  // Character i is machine i. A machine without a character keeps its state, and another room's status is ignored.
  void InitMacState(int room, const std::string& status);
  // The same for a part of the room, once its players are known. If the player's kept machine is free or taken, the
  // keep ends.
  void InitMacState(int room, int macFrom, int macTo, const std::string& status, Next next);
  // `next` follows a failure too.
  void getThemePlayer(int firstMac, Next next);

  // Without `resetEmpty` the list of free machines stays as it is shown.
  void setMacShow(Show type, bool resetEmpty);
  int checkInShowState(int macNO) const;  // its place among those shown, or -1
  int totalMac_count() const { return static_cast<int>(showMacState.size()); }
  // Null for a number outside the room.
  const MacData* machine(int macNO) const;
  // A free one by chance; -1 in a full room.
  int RandomMac() const;

private:
  void apply(const std::string& status, int from, int to);

  std::string gameID_;
  int room_ = 0;
};
