/*
 * Builds the marquee record of a player's own win and switches the marquee's hold on and off. A
 * jackpot decides the key and the style ahead of the level, but it too needs at least a big win to
 * be announced.
 */
#include "slot/bar/win_marquee.h"

#include "models/slots/slot.h"
#include "models/social/marquee.h"

namespace {

constexpr int secondsValid = 120, silentRoom = 3;

std::string keyOf(const AnnouncedWin& win) {
  if (win.jackpotType) return "winJP" + std::to_string(*win.jackpotType);
  if (win.level == WinLevel::Super) return "superWin";
  return win.level == WinLevel::Mega ? "megaWin" : "bigWin";
}

int styleOf(const AnnouncedWin& win) {
  if (!win.jackpotType) return 3;
  if (win.jackpotType == 0) return 1;
  return win.jackpotType == 2 ? 0 : 2;
}

}  // namespace

JSON winMarquee(const AnnouncedWin& win) {
  if (win.level < WinLevel::Big || win.room == silentRoom) return nullptr;
  // Machines are counted from 0 here and from 1 in the text.
  const JSON value{{"nickname", win.nickname}, {"gameID", win.gameID}, {"score", win.score},
                   {"macNO", win.machine + 1}, {"itemID", ""},         {"roomNO", win.room}};
  return {{"priority", 1},     {"style", styleOf(win)}, {"frequency", -1}, {"expire", win.now + secondsValid},
          {"key", keyOf(win)}, {"value", value}};
}

void holdMarquee(bool isHeld) {
  if (isHeld) return marquee().setLockMarquee();
  marquee().releaseLockMarquee();
  if (!slot().getNeedCallMarquee()) return;
  // The note of a missed call is cleared before the update, so one hold leads to one fetch.
  slot().releaseNeedCallMarquee();
  marquee().UpdateMarquee();
}
