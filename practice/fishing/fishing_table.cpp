#include "practice/fishing/fishing_table.h"

#include <algorithm>
#include <numbers>
#include <utility>

#include "practice/tables/hosted_game.h"

namespace practice {

namespace {

constexpr double returned = 0.95;   // of the stakes
constexpr double gemChance = 0.01;  // of a catch
constexpr int lastBulletID = 400;
constexpr int smallestLocked = 8;  // payout

// A top seat's own screen is turned by half, so every gun stands at the bottom.
float angleFrom(int place, Vec2 fish) {
  const Vec2 gun{place == 0 || place == 3 ? -290.0f : 290.0f, -322};
  const Vec2 way = fish * (place < 2 ? 1 : -1) - gun;
  return std::clamp(std::atan2(-way.x, way.y) * 180 / std::numbers::pi_v<float>, -85.0f, 85.0f);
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

double FishingTable::stakeAt(int level) const {
  return betSpacing[static_cast<std::size_t>(std::clamp(level, 0, static_cast<int>(betSpacing.size()) - 1))];
}

// ---- shots and hits

void FishingTable::takeBatch(FishingSeat& seat, const JSON& events, double now) {
  // A shot names no bet. The finger that has changed it needs a while to the water, so the change counts first.
  for (const auto& [_, event] : events) {
    if (event["type"].str() != "barbette") continue;
    seat.betLevel = std::clamp(event["status"]["betLevel"].i(), 0, static_cast<int>(betSpacing.size()) - 1);
    seat.lockedTarget = event["status"]["lockedTarget"].str();
  }
  for (const auto& [_, event] : events) {
    for (const auto& shot : event["bullets"]["data"]) charge(seat, shot.value.json());
    for (const auto& [name, bet] : event["bets"]["data"]) {
      const std::optional<double> stake = useUpShot(seat, stakeAt(bet["betLevel"].i()));
      const std::optional<Sea::Fish> fish = sea.find(bet["fishGroupID"].str(), bet["fishNUM"].i(), now);
      if (stake && fish) hit(seat, *fish, *stake, std::exchange(nextHit, Luck::AsItComes));
    }
  }
}

void FishingTable::charge(FishingSeat& seat, const JSON& shot) {
  seat.lastBulletID = (seat.lastBulletID + 1) % (lastBulletID + 1);
  const double stake = stakeAt(seat.betLevel);
  if (stake > seat.gold()) return;
  seat.gold() -= stake;
  seat.paidShots.push_back(stake);
  seat.bullets.Add(seat.lockedTarget.empty() ? shot : JSON{{"t", shot["t"]}});
}

void FishingTable::hit(FishingSeat& seat, const Sea::Fish& fish, double stake, Luck luck) {
  const bool byChance = luck == Luck::AsItComes;
  if (byChance && (isHeld || random_.real() * fish.payout >= returned)) return;
  const int gems = luck == Luck::CatchWithGem || (byChance && random_.real() < gemChance) ? 1 : 0;
  const double win = stake * fish.payout;
  sea.remove(fish);
  seat.gold() += win;
  if (seat.player) seat.player->ledger.credit.gem += gems;
  seat.fishBasket.Add(JSON{{"groupID", fish.groupID}, {"type", fish.type}, {"number", fish.number}, {"winGold", win},
                           {"winChip", 0}, {"winGem", gems}, {"bet", stake}});
}

// ---- simulated players

void FishingTable::letStrangersFire(double now) {
  for (int place = 0; place < std::ssize(seats) && !isHeld; ++place) {
    if (seats[static_cast<std::size_t>(place)].stranger) fire(place, sea.inView(now));
  }
}

// He stays with a fish for some seconds, and rests between two.
void FishingTable::fire(int place, const std::vector<Sea::Fish>& inView) {
  FishingSeat& seat = seats[static_cast<std::size_t>(place)];
  auto target = std::ranges::find_if(inView, [&](const Sea::Fish& fish) {
    return seat.aimedAt && fish.groupID == seat.aimedAt->groupID && fish.number == seat.aimedAt->number;
  });
  if (target == inView.end() || random_.real() < 0.06) {
    seat.aimedAt.reset();
    seat.lockedTarget.clear();
    if (inView.empty() || random_.real() < 0.6) return;
    target = inView.begin() + random_.whole(0, static_cast<int>(inView.size()));
    seat.aimedAt = *target;
    if (random_.real() < 0.1) seat.betLevel = random_.whole(0, static_cast<int>(betSpacing.size()));
    const std::string id = target->groupID + "_" + std::to_string(target->number);
    if (target->payout >= smallestLocked) seat.lockedTarget = std::to_string(target->kindIndex) + ":" + id;
    return;
  }
  for (const int sinceLast : {0, 200}) charge(seat, {{"a", angleFrom(place, target->position)}, {"t", sinceLast}});
  // His shots need a while to arrive.
  constexpr std::size_t inFlight = 3;
  while (seat.paidShots.size() > inFlight && seat.fishBasket.empty()) {
    hit(seat, *target, *useUpShot(seat, 0), Luck::AsItComes);
  }
}

bool FishingTable::letStrangerCatch(double now) {
  const auto seat = std::ranges::find_if(seats, [](const FishingSeat& one) { return one.stranger.has_value(); });
  const std::vector<Sea::Fish> inView = sea.inView(now);
  if (seat == seats.end() || inView.empty()) return false;
  charge(*seat, {{"a", angleFrom(static_cast<int>(seat - seats.begin()), inView.front().position)}, {"t", 0}});
  hit(*seat, inView.front(), useUpShot(*seat, 0).value_or(0), Luck::Catch);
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
  }
  return {{"index", place + 1}, {"player", record}, {"isReserve", 0}};
}

JSON FishingTable::seatings() const {
  const JSON list(0);
  for (int place = 0; place < std::ssize(seats); ++place) list.Add(seating(place));
  return list;
}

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
