/*
 * Tells the players of wins and of good times. announce numbers a win, keeps it in news_ and
 * pushes an empty notice to all; the records themselves go out when a client asks for the marquee.
 * Good times are added to the reply to the lobby entry instead. Without a script a timer makes the
 * wins, and goodTimes computes the periods from startedAt_; orders can add to both.
 */
#include "practice/messages/messages.h"

#include "engine/text/format.h"
#include "practice/slots/catalogue.h"
#include "practice/tables/crowd.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

constexpr int secondsAsNews = 60;
constexpr int firstGoodTime = 2 * 60, goodTimeLength = 5 * 60, goodTimeEvery = 30 * 60, goodTimesTold = 48;
constexpr int starLevels = 3, roomsWithMarquee = 3;

JSON goodTime(double start, double seconds) {
  return {{"gameID", "1000"}, {"roomNO", 1}, {"start", toWhole<int>(start)}, {"end", toWhole<int>(start + seconds)}};
}

}  // namespace

Messages::Messages(World& world) : Domain(world, "messages") {
  game(Protocol::Request::getMarquee, [this](Call&) { return success({{"list", news_}}); });
  amend(std::string("game/") + Protocol::Request::lobbyEntry, [this](Call&, const JSON& data) {
    if (data["gameStatus"].isObject()) data["gameStatus"].json().Set("goodTimeList", goodTimes());
  });
  order("goodTime", &Messages::orderGoodTime);
  order("announce", [this](const JSON& order) {
    // Parsed anew from its text, because announce writes an id and an expire into the record it is
    // given.
    announce(order.has("record") ? JSON::Parse(order["record"].ToString()) : winOfAnother());
    return success();
  });
  if (!scripted()) letOthersWin();
}

// ---- wins

void Messages::letOthersWin() {
  after(random().real(40, 80), [this] {
    announce(winOfAnother());
    letOthersWin();
  });
}

JSON Messages::winOfAnother() {
  struct Size {
    const char* key;
    int fromBets, toBets;
  };
  // bigWin stands twice, so it is drawn in two of four cases. The numbers are multiples of the
  // bet: in room 1 the bet is 1000, and a megaWin of 60 bets scores 60000.
  static constexpr Size sizes[] = {
      {"bigWin", 15, 50}, {"bigWin", 15, 50}, {"megaWin", 50, 100}, {"superWin", 100, 400}};
  const Size& size = sizes[random().whole(0, std::size(sizes))];

  const Catalogue& catalogue = world().domain<Catalogue>();
  std::vector<std::string> open;
  for (const auto& [name, game] : catalogue.games()) {
    if (catalogue.rules(game["gameID"].str())) open.push_back(game["gameID"].str());
  }
  const int room = random().whole(0, roomsWithMarquee), bet = 500 * (room + 1);
  const JSON value{{"nickname", meetStranger(random(), {}, 1).nickname},
                   {"gameID", open.at(static_cast<std::size_t>(random().whole(0, static_cast<int>(open.size()))))},
                   {"score", formatNumber(bet * random().whole(size.fromBets, size.toBets), "N0")},
                   {"macNO", random().whole(0, Catalogue::machineCount) + 1},
                   {"roomNO", room}};
  return {{"key", size.key}, {"value", value}, {"priority", 1}, {"style", 3}, {"frequency", -1}};
}

void Messages::announce(const JSON& record) {
  std::erase_if(news_, [this](const JSON& old) { return old["expire"].d() < now(); });
  // startedAt_ in the id keeps it apart from those of an earlier run: the third record after a
  // start at 1000 is 1000-3.
  record.Set("id", formatText("{0}-{1}", toWhole<int>(startedAt_), ++announced_));
  record.Set("expire", toWhole<int>(now()) + secondsAsNews);
  news_.push_back(record);
  pushToAll(Protocol::On::MARQUEE, JSON());
}

// ---- good times

JSON Messages::goodTimes() const {
  const JSON list = JSON::Parse(orderedGoodTimes_);
  if (scripted()) return list;
  // 4000 seconds after the start this is 2, whose period runs from 3720 to 4020 and is still under
  // way. Told are the numbers 2 to 49, which is a day of half hours.
  const int latest = toWhole<int>((now() - startedAt_) / goodTimeEvery);
  for (int number = latest; number < latest + goodTimesTold; ++number) {
    const JSON period = goodTime(startedAt_ + firstGoodTime + number * goodTimeEvery, goodTimeLength);
    // Odd numbers get a star level in turn: 1, 3, 5 and 7 give 0, 1, 2 and 0.
    if (number % 2 == 1) period.Add("marqueeStarNO", number / 2 % starLevels);
    list.Add(period);
  }
  return list;
}

JSON Messages::orderGoodTime(const JSON& order) {
  const JSON period = goodTime(now() + order["in"].d(), order.has("seconds") ? order["seconds"].d() : goodTimeLength);
  for (const char* key : {"gameID", "roomNO", "marqueeStarNO"}) {
    if (order.has(key)) period.Set(key, order[key]);
  }
  orderedGoodTimes_.push_back(period);
  return success();
}

}  // namespace practice
