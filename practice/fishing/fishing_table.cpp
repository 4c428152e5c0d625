/*
 * Turns shots into stakes and hits into winnings at one table, for real and simulated players
 * alike. charge takes a stake and queues it in paidShots, and a later hit uses one up. If the fish
 * is caught, pay takes it out of the sea, credits the gold and notes the catch in fishBasket. An
 * item fish pays nothing itself but leaves blasts with the seat, which pay later. Shots and
 * catches gather in the seats until takeEvents hands them out.
 */
#include "practice/fishing/fishing_table.h"

#include <algorithm>
#include <numbers>
#include <utility>

#include "practice/tables/hosted_game.h"

namespace practice {

namespace {

constexpr double returned = 0.95;  // of the stakes
constexpr int lastBulletID = 400;
constexpr int smallestLocked = 8;  // payout

// A top seat's own screen is turned by half, so every gun stands at the bottom.
float angleFrom(int place, Vec2 fish) {
  const Vec2 gun{place == 0 || place == 3 ? -290.0f : 290.0f, -322};
  const Vec2 way = fish * (place < 2 ? 1 : -1) - gun;
  return std::clamp(std::atan2(-way.x, way.y) * 180 / std::numbers::pi_v<float>, -85.0f, 85.0f);
}

std::optional<Sea::Fish> named(const Sea& sea, const JSON::Value& entry, double now) {
  return sea.find(entry["fishGroupID"].str(), entry["fishType"].str(), entry["fishNUM"].i(), now);
}

// The paid shot of that stake, or else the oldest.
std::optional<double> useUpShot(FishingSeat& seat, double stake) {
  if (seat.paidShots.empty()) return std::nullopt;
  auto shot = std::ranges::find(seat.paidShots, stake);
  if (shot == seat.paidShots.end()) shot = seat.paidShots.begin();
  const double paid = *shot;
  seat.paidShots.erase(shot);
  return paid;
}

}  // namespace

FishingTable::FishingTable(const JSON& chart, std::vector<double> ladder, Random& random)
    : betSpacing(std::move(ladder)), sea(chart, random), random_(random) {}

bool FishingTable::hasPlayers() const { return std::ranges::any_of(seats, &FishingSeat::player); }

// Levels outside the ladder count as its nearest end: -1 as the first bet, 12 as the last.
double FishingTable::stakeAt(int level) const {
  return betSpacing[static_cast<std::size_t>(std::clamp(level, 0, static_cast<int>(betSpacing.size()) - 1))];
}

// ---- shots and hits

void FishingTable::takeBatch(FishingSeat& seat, const JSON& events, double now) {
  // A shot names no bet. The finger that has changed it needs a while to the water, so the change counts first.
  for (const auto& [_, event] : events) {
    if (event["type"].str() != "barbette") continue;
    seat.betLevel = std::clamp(event["status"]["betLevel"].i(), 0, seat.levels - 1);
    seat.lockedTarget = event["status"]["lockedTarget"].str();
  }
  for (const auto& [_, event] : events) {
    for (const auto& shot : event["bullets"]["data"]) charge(seat, shot.value.json());
    for (const auto& [name, bet] : event["bets"]["data"]) {
      // The shot is used up before the fish is looked for, so a hit on a fish that has gone still
      // costs its stake. An ordered outcome is spent only when both are there.
      const std::optional<double> stake = useUpShot(seat, stakeAt(bet["betLevel"].i()));
      const std::optional<Sea::Fish> fish = named(sea, bet, now);
      if (stake && fish) hit(seat, *fish, *stake, std::exchange(nextHit, Luck::AsItComes), now);
    }
    if (event["type"].str() == "itemFishBet") takeItemBet(seat, event, now);
    // The client has fetched the sum, so the seatings stop showing it.
    if (event["type"].str() == "getLastInfo") seat.lastInfo = 0;
  }
}

// The ID runs from 0 to 400 and starts again, and it moves on even if the gold doesn't suffice. In
// that case nothing is queued or shown.
void FishingTable::charge(FishingSeat& seat, const JSON& shot) {
  seat.lastBulletID = (seat.lastBulletID + 1) % (lastBulletID + 1);
  const double stake = stakeAt(seat.betLevel);
  if (stake > seat.gold()) return;
  seat.gold() -= stake;
  seat.paidShots.push_back(stake);
  // A shot at a locked target is passed on without its angle.
  seat.bullets.Add(seat.lockedTarget.empty() ? shot : JSON{{"t", shot["t"]}});
}

// The blasts are made before the chance is drawn, because the die decides their worth. An ordered
// outcome skips both the chance and the hold.
void FishingTable::hit(FishingSeat& seat, const Sea::Fish& fish, double stake, Luck luck, double now) {
  std::optional<Blasts> blasts;
  if (fish.type.starts_with('I')) blasts.emplace(fish, stake, nextDice, random_, now);
  // What is worth more is caught less often. An item fish is worth what its blasts would take from the sea now.
  const double worth = blasts ? blasts->worth(sea.inView(now)) : (fish.payout + fish.payoutMini) / 2.0;
  const bool byChance = luck == Luck::AsItComes;
  // A fish worth 10 stakes is caught with a chance of 0.095, which returns 0.95 of the stakes on
  // average. An item fish whose blasts would reach nothing is worth 0 and is caught for certain.
  if (byChance && (isHeld || random_.real() * worth >= returned)) return;
  if (blasts) {
    // Cleared only on a catch, so an ordered die outlasts the misses.
    nextDice = 0;
    seat.blasts.push_back(*blasts);
    return pay(seat, fish, stake, 0, 0, blasts->itemInfo());
  }
  const int gems = luck == Luck::CatchWithGem || (byChance && random_.real() < gemChance) ? 1 : 0;
  pay(seat, fish, stake, stake * random_.whole(fish.payoutMini, fish.payout + 1), gems, nullptr);
}

void FishingTable::pay(FishingSeat& seat, const Sea::Fish& fish, double stake, double win, int gems,
                       const JSON& itemInfo) {
  // Goes first, so that no later hit or blast finds the fish again.
  sea.remove(fish);
  seat.gold() += win;
  if (seat.player) seat.player->ledger.credit.gem += gems;
  const JSON item{{"groupID", fish.groupID}, {"type", fish.type}, {"number", fish.number}, {"winGold", win},
                  {"winChip", 0}, {"winGem", gems}, {"bet", stake}};
  if (itemInfo) item.Add("itemInfo", itemInfo);
  seat.fishBasket.Add(item);
}

// ---- blasts

void FishingTable::takeItemBet(FishingSeat& seat, const JSON::Value& event, double now) {
  const auto owed = std::ranges::find(seat.blasts, event["itemFishType"].str(), &Blasts::type);
  if (owed == seat.blasts.end()) return;
  std::vector<Sea::Fish> victims;
  for (const auto& [_, entry] : event["fishTypeList"]["data"]) {
    const std::optional<Sea::Fish> fish = named(sea, entry, now);
    const bool isNew = fish && std::ranges::count(victims, fish->id, &Sea::Fish::id) == 0;
    if (isNew && !Blasts::spares(*fish)) victims.push_back(*fish);
  }
  blast(seat, static_cast<std::size_t>(owed - seat.blasts.begin()), victims);
}

// At a stake of 10, a fish with payout 5 and a factor of 3 bring 150. The reference owed is valid
// until the erase, which therefore comes last.
void FishingTable::blast(FishingSeat& seat, std::size_t which, const std::vector<Sea::Fish>& victims) {
  Blasts& owed = seat.blasts[which];
  for (const Sea::Fish& fish : victims) {
    pay(seat, fish, owed.stake(), owed.stake() * fish.payout * owed.factor(), 0, owed.killerInfo());
  }
  // Clients learn of a blast only from a victim.
  if (victims.empty()) pay(seat, {.groupID = "none"}, owed.stake(), 0, 0, owed.killerInfo());
  if (!owed.goOn()) seat.blasts.erase(seat.blasts.begin() + static_cast<std::ptrdiff_t>(which));
}

// Ends because every round uses up one point. The view is taken anew each time, so a fish that one
// blast took isn't paid again by the next.
double FishingTable::finishBlasts(FishingSeat& seat, double now) {
  const double before = seat.gold();
  while (!seat.blasts.empty()) blast(seat, 0, seat.blasts.front().victims(sea.inView(now)));
  return seat.gold() - before;
}

// ---- simulated players

void FishingTable::letStrangersFire(double now) {
  for (int place = 0; place < std::ssize(seats); ++place) {
    FishingSeat& seat = seats[static_cast<std::size_t>(place)];
    if (!seat.stranger) continue;
    const bool isDue = !seat.blasts.empty() && seat.blasts.front().isDue(now);
    if (isDue) blast(seat, 0, seat.blasts.front().victims(sea.inView(now)));
    else if (!isHeld && seat.blasts.empty()) fire(place, sea.inView(now), now);
  }
}

// He stays with a fish for some seconds, and rests between two.
void FishingTable::fire(int place, const std::vector<Sea::Fish>& inView, double now) {
  FishingSeat& seat = seats[static_cast<std::size_t>(place)];
  auto target = std::ranges::find_if(inView, [&](const Sea::Fish& fish) {
    return seat.aimedAt && fish.id == seat.aimedAt->id;
  });
  if (target == inView.end() || random_.real() < 0.06) {
    seat.aimedAt.reset();
    seat.lockedTarget.clear();
    if (inView.empty() || random_.real() < 0.6) return;
    target = inView.begin() + random_.whole(0, static_cast<int>(inView.size()));
    seat.aimedAt = *target;
    if (random_.real() < 0.1) seat.betLevel = random_.whole(0, seat.levels);
    if (target->payout >= smallestLocked) seat.lockedTarget = std::to_string(target->kindIndex) + ":" + target->id;
    return;
  }
  for (const int sinceLast : {0, 200}) charge(seat, {{"a", angleFrom(place, target->position)}, {"t", sinceLast}});
  // His shots need a while to arrive.
  constexpr std::size_t inFlight = 3;
  // With two shots a call, the first hit comes in the second call, when four are queued. A catch
  // fills the basket and ends the loop, as the fish is gone by then.
  while (seat.paidShots.size() > inFlight && seat.fishBasket.empty()) {
    hit(seat, *target, *useUpShot(seat, 0), Luck::AsItComes, now);
  }
}

// The shot is charged first so that the table sees one before the catch. If no paid shot is there,
// the stake is 0 and so is the win.
bool FishingTable::letStrangerCatch(double now) {
  const auto seat = std::ranges::find_if(seats, [](const FishingSeat& one) { return one.stranger.has_value(); });
  const std::vector<Sea::Fish> inView = sea.inView(now);
  if (seat == seats.end() || inView.empty()) return false;
  charge(*seat, {{"a", angleFrom(static_cast<int>(seat - seats.begin()), inView.front().position)}, {"t", 0}});
  hit(*seat, inView.front(), useUpShot(*seat, 0).value_or(0), Luck::Catch, now);
  return true;
}

// ---- records

JSON FishingTable::seating(int place) const {
  const FishingSeat& seat = seats[static_cast<std::size_t>(place)];
  JSON record;
  if (seat.player) record = playerRecord(*seat.player);
  if (const auto& other = seat.stranger) {
    record = {{"gid", other->gid}, {"nickname", other->nickname}, {"vip", other->vip}, {"level", other->level},
              {"gold", other->gold}, {"chip", other->level * 250}, {"gem", other->level / 4}};
  }
  if (seat.isTaken()) {
    record.Add("status", 1);
    record.Add("betLevel", seat.betLevel);
    record.Add("lockedTarget", seat.lockedTarget);
    record.Add("lastBulletID", seat.lastBulletID);
    record.Add("syncClientFishs", 0);
    if (seat.lastInfo > 0) record.Add("lastInfo", JSON{{"serial", seat.lastInfo}});
  }
  return {{"index", place + 1}, {"player", record}, {"isReserve", seat.kept ? 1 : 0}};
}

JSON FishingTable::seatings() const {
  const JSON list(0);
  for (int place = 0; place < std::ssize(seats); ++place) list.Add(seating(place));
  return list;
}

// Empties the lists as it reads them, so each event is handed out once and one result must serve
// the whole table. Simulated players also need the emptied basket before their shots can hit
// again.
JSON FishingTable::takeEvents() {
  const JSON list = seatings();
  for (int place = 0; FishingSeat& seat : seats) {
    const JSON& entry = list[place++].json();
    entry.Add("bullets", std::exchange(seat.bullets, JSON(0)));
    entry.Add("fishBasket", std::exchange(seat.fishBasket, JSON(0)));
  }
  return list;
}

}  // namespace practice
