/*
 * Turns records from the server and good times into lines of text for the ribbon and the board.
 * What is meant for the ribbon passes `GetMarqueeDataFromPool`, which drops expired and repeated
 * records before `message` and `words` fill in the text. `UpdateMarquee` fetches the server's
 * list, `announceGoodTimes` adds the periods that are due, and `GetBoard` takes its own directly
 * from `gparty()`.
 */
#include "models/social/marquee.h"

#include "engine/base/log.h"
#include "engine/base/owned.h"
#include "models/slots/slot.h"
#include "models/social/g_party.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "session/timers/async.h"
#include "shell/common/value_formats.h"
#include "shell/root/global.h"

namespace {

// Gives a period the shape of a server's record, so that `words` can fill in both the same way.
// The end of the period serves as `expire`.
JSON recordOf(const GParty::gPartyData& period) {
  const JSON value{{"roomNO", period.roomNO}, {"gameID", period.gameID}};
  if (period.type() == 1) value.Add("pieceLevel", period.pieceLevel);
  return {{"priority", 1},        {"frequency", -1},          {"style", period.marqueeStyle},
          {"expire", period.end}, {"key", period.marqueeKey}, {"value", value}};
}

// What a player has chosen as a name must neither break the line nor make it bold.
std::string asPlainText(std::string text) {
  constexpr std::string_view unseenJoiner = "\u2060";
  std::ranges::replace(text, '\n', ' ');
  for (const std::string_view mark : {"[b]", "[/b]"}) {
    // The invisible character goes in behind the bracket: the name looks the same, but `[b]` is no
    // longer a mark. The search then finds the next one.
    for (auto at = text.find(mark); at != text.npos; at = text.find(mark, at)) text.insert(at + 1, unseenJoiner);
  }
  return text;
}

}  // namespace

Marquee& marquee() { return *global().QOR->service<Marquee>(); }

void Marquee::onEveryLogin() {
  // The content of the push is not used; it only prompts a fetch of the list.
  qor.On(*this, Protocol::On::MARQUEE, [this](const JSON&) { UpdateMarquee(); });
}

// ---- words

void Marquee::updateGameMessageData(Next next) {
  qor.updateI18nData(owned(*this, [this, next = std::move(next)](const JSON& document) {
    // If loading fails, the old document stays and `next` is called all the same.
    if (document) marqueeJSON = document;
    next();
  }));
}

std::string Marquee::words(const std::string& key, const JSON& record) const {
  // A record without a key brings its finished text along.
  if (key.empty()) return record["content"].text();
  const std::string pattern = text(key);
  if (pattern.empty()) logWarning("the marquee has no text \"", key, "\"");

  std::string filled;
  std::size_t done = 0;
  while (true) {
    const std::size_t open = pattern.find('{', done), close = pattern.find('}', open);
    // Reached when no brace is left and also when one is never closed, since a search from `npos`
    // finds nothing. The rest is then taken as it stands.
    if (close == pattern.npos) return filled + pattern.substr(done);
    const std::string name = pattern.substr(open + 1, close - open - 1);
    filled += pattern.substr(done, open - done) + field(name, record["value"][name]);
    // In "Hi {a}!" the braces are at 3 and 5, so the name is "a" and the search goes on at 6.
    done = close + 1;
  }
}

std::string Marquee::field(const std::string& name, const JSON::Value& value) const {
  if (!value.exist()) return "";
  if (name == "roomNO") return valueFormats().returnRoomName(value.i());
  if (name == "pieceLevel") return marqueeJSON["marquee"]["pieceLevel"][value.i()].str();
  if (name == "gameID") {
    // Slot games are asked first, then plugin games. If neither knows the ID, it is shown itself,
    // as plain text.
    const GameInfo* game = qor.slot->getGameData(value.str());
    if (!game) game = qor.pluginGame->getGameData(value.str());
    if (game) return game->name;
  }
  return asPlainText(value.str());
}

Marquee::MARQUEE_DATA Marquee::message(const std::string& key, int priority, const JSON& record) const {
  // The record's own priority goes before the caller's.
  return {words(key, record), record["priority"].exist() ? record["priority"].i() : priority};
}

// ---- the ribbon

void Marquee::GetMarqueeDataFromPool(const std::string& key, int priority, const JSON& record) {
  if (record["expire"].exist() && record["expire"].i() < qor.timestamp()) return;
  // `insert` reports false for an ID that was there before, so a record sent again is shown once.
  // Records without an ID, such as those of `recordOf`, are not held back here.
  if (record["id"].exist() && !seenIDs_.insert(record["id"].str()).second) return;
  const MARQUEE_DATA data = message(key, priority, record);
  if (!data.content.empty()) onReceivePushMarquee(0, data);
}

void Marquee::insertMarqueeData(int priority, const JSON& record,
                                const std::function<void(const MARQUEE_DATA&)>& next) const {
  const MARQUEE_DATA data = message(record["key"].str(), priority, record);
  if (!data.content.empty()) next(data);
}

void Marquee::announceGoodTimes() {
  // A second call replaces the running loop instead of adding another.
  announcing_.cancel();
  announcing_ = Async::StartLoop(1, [this] {
    const auto* period = gparty().takeForMarquee();
    // `takeForMarquee` has already marked the period as announced, so it must be passed on now.
    if (period) GetMarqueeDataFromPool(period->marqueeKey, 1, recordOf(*period));
    return false;
  });
}

void Marquee::UpdateMarquee(Next next) {
  if (!next) next = [] {};
  // While the ribbon is locked nothing is fetched; the slot is told that a call is still needed.
  // `next` is called even so.
  if (isLocked_) slot().setNeedCallMarquee();
  if (isLocked_ || !qor.isLogin) return next();
  const auto take = [this, next](int error, const JSON& reply) {
    if (error != 0) return next();
    for (const auto& [name, record] : reply["list"]) GetMarqueeDataFromPool(record["key"].str(), 0, record.json());
    next();
  };
  const auto ask = [this, take] {
    qor.Request(*this, Protocol::Request::getMarquee, JSON(), RequestKind::Plain, take);
  };
  // The texts have to be there before the list comes, because the records name their text by key.
  // They are loaded only while `marqueeJSON` is empty.
  marqueeJSON ? ask() : updateGameMessageData(ask);
}

// ---- the board

void Marquee::GetBoard(int count, const std::function<void(const std::vector<std::string>&)>& next) {
  std::vector<std::string> texts;
  while (std::ssize(texts) < count) {
    const auto* period = gparty().takeForBoard();
    // `takeForBoard` holds back a period it has just given, so the texts differ until none is due,
    // and the default fills the rest. With a count of 3 and one period due, that makes one period
    // and two defaults.
    texts.push_back(period ? words(period->marqueeKey, recordOf(*period)) : marqueeJSON["billboard"]["default"].str());
  }
  next(texts);
}
