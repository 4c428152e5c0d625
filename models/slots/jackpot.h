// The jackpots: what the server has last told, and the values on their way there, which are the ones to show.
//
//   if (const auto value = jackpot().shown(1000, room)) …
//
// A key is the id of a slot game, `lobbyJpKey` or `powerJpKey`; each has a value for every room. A value that rises is
// reached in ten seconds; one that falls, because somebody has won it, at once. `JackpotViewer` moves them.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/event.h"
#include "models/login_part.h"
#include "session/facade/services.h"

class Jackpot : public JackpotService, LoginPart {
public:
  static constexpr int lobbyJpKey = 0, powerJpKey = 2;
  static constexpr int roomCount = 4;

  explicit Jackpot(QOR& session) : LoginPart(session) {}

  // Nothing until there is a value. Those of games are in the room's money.
  std::optional<double> shown(int key, int room) const;
  bool isRunning(int key, int room) const;
  // That of the board in the lobby: the power jackpot, or the lobby's while there is none.
  int boardKey() const { return showJp.contains(powerJpKey) ? powerJpKey : lobbyJpKey; }

  // By key and room.
  std::map<int, std::vector<std::int64_t>> catchGameJp;  // as told
  std::map<int, std::vector<double>> showJp;

  // Only the games of this list have jackpots.
  void InitGameIdArray(const JSON& slotGameList);
  // Takes {"jp0": by room, "jp1": by game and room, "jp2": one number}, and leaves it as it is.
  void GetJackPotPush(const JSON& record);
  void firstGetJackPotPush(const JSON& record);  // unless something newer has come

  // ---- for the viewer; `now` is in real seconds
  Hook<void()> jpUpEvent;  // after each push
  // Lets the values of a room climb or drop to what was told.
  void CheckJpIsUp(int room, double now);
  void step(double now);

private:
  struct Climb {
    bool runs = false;
    double inTime = 0, lastJP = 0, targetJP = 0;
  };

  void onEveryLogin() override;
  void keep(int key, const std::vector<std::int64_t>& values);
  void follow(int key, std::size_t room, double now);

  std::vector<int> gameID_IntArray;
  std::map<int, std::vector<Climb>> climbs_;  // by key and room
  bool firstBye = false;
};

// That of the present session.
Jackpot& jackpot();
