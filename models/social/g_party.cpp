/*
 * Keeps the list of good times and picks from it. `initGpartyData` merges a new list into
 * `gPartyList` and drops what is over. `takeForMarquee` and `takeForBoard` mark the period they
 * hand out, while `runningIn` only reads. All three return pointers into the vector, which the
 * next `initGpartyData` may make invalid, so they are for use at once.
 */
#include "models/social/g_party.h"

#include <algorithm>

#include "session/facade/qor.h"
#include "shell/root/global.h"

namespace {

constexpr int secondsAsNews = 45, secondsTooShort = 10;

bool isOpen(const QOR& session, const std::string& gameID) {
  const GameInfo* game = session.slot->getGameData(gameID);
  return game && game->state == 0;
}

GParty::gPartyData readPeriod(const JSON::Value& entry) {
  // -1 stands for no stars. An entry with 0 stars still counts as having them and gets style 1 and
  // `superGoodTime`.
  const int stars = entry["marqueeStarNO"].exist() ? entry["marqueeStarNO"].i() : -1;
  GParty::gPartyData period{.gameID = entry["gameID"].str(),
                            .roomNO = entry["roomNO"].i(),
                            .marqueeStyle = stars < 0 ? 2 : 1,
                            .marqueeKey = stars < 0 ? "goodTime" : "superGoodTime",
                            .start = entry["start"].i(),
                            .end = entry["end"].i(),
                            .pieceLevel = stars};
  // A style or key of the entry's own goes before the one derived from the stars.
  if (entry["marqueeStyle"].exist()) period.marqueeStyle = entry["marqueeStyle"].i();
  if (entry["marqueeKey"].exist()) period.marqueeKey = entry["marqueeKey"].str();
  return period;
}

}  // namespace

GParty& gparty() { return dynamic_cast<GParty&>(*global().QOR->gparty); }

void GParty::initGpartyData(const JSON& goodTimeList, const JSON&) {
  for (const auto& [name, entry] : goodTimeList) {
    const gPartyData period = readPeriod(entry);
    // A known period is kept rather than replaced, so its marks for marquee and board survive
    // another login.
    const auto isSame = [&](const gPartyData& known) {
      return known.gameID == period.gameID && known.roomNO == period.roomNO && known.start == period.start;
    };
    if (isOpen(qor, period.gameID) && std::ranges::none_of(gPartyList, isSame)) gPartyList.push_back(period);
  }
  std::erase_if(gPartyList, [this](const gPartyData& period) { return period.end <= qor.timestamp(); });
}

bool GParty::isWorthTelling(const gPartyData& period) const {
  const int now = qor.timestamp();
  // A period that ends at 100 is still told at 89, but no longer at 90.
  return isOpen(qor, period.gameID) && period.start <= now && period.end > now + secondsTooShort;
}

const GParty::gPartyData* GParty::takeForMarquee() {
  for (gPartyData& period : gPartyList) {
    if (period.haveBeenMarqueeAd || !isWorthTelling(period)) continue;
    // Marked before its age is checked, so a period found too late is passed over for good. One
    // that starts at 100 is news up to 145.
    period.haveBeenMarqueeAd = true;
    if (period.start >= qor.timestamp() - secondsAsNews) return &period;
  }
  return nullptr;
}

const GParty::gPartyData* GParty::takeForBoard() {
  for (gPartyData& period : gPartyList) {
    // A period shown at 200 is due again at 203. Until then the search moves on to the next one,
    // so calls in quick succession bring different periods.
    if (!isWorthTelling(period) || period.lastAdTime + gPartyBoardAdCD > qor.timestamp()) continue;
    period.lastAdTime = qor.timestamp();
    return &period;
  }
  return nullptr;
}

const GParty::gPartyData* GParty::runningIn(const std::string& gameID, int room) const {
  const int now = qor.timestamp();
  const auto found = std::ranges::find_if(gPartyList, [&](const gPartyData& period) {
    // The end itself no longer belongs to the period.
    return period.gameID == gameID && period.roomNO == room && period.start <= now && now < period.end;
  });
  return found == gPartyList.end() ? nullptr : &*found;
}
