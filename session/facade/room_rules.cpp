/*
 * Decides from the system configuration whether the player may enter a room, and turns amounts
 * into a room's money and back. A check asks for the newcomer's steps first, then goes through the
 * room's rules until one is met. Nothing is stored here: the player, the bank and the
 * configuration are read afresh through the facade, so its services must exist before a check.
 */
#include "session/facade/room_rules.h"

#include <cmath>
#include <tuple>

#include "engine/text/format.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"

namespace {

constexpr int newcomerSteps = 12;
constexpr int roomForEveryone = 3;  // open during the first steps too

bool meetsPhone(const JSON::Value& rule, bool isVerified) {
  const int phone = rule["phone"].exist() ? rule["phone"].i() : -1;
  return (phone != 1 || isVerified) && (phone != 0 || !isVerified);
}

// The lower limit belongs to the range and the upper one does not: with 100 and 500, assets of 100
// pass and 500 fail. A negative limit counts as a missing one.
bool meetsLimits(const JSON::Value& rule, double assets) {
  const auto limit = [&](const char* name) { return rule[name].exist() ? rule[name].d() : -1; };
  const double upper = limit("assetUpperLimit"), lower = limit("assetLowerLimit");
  return (upper < 0 || assets < upper) && (lower < 0 || assets >= lower);
}

// The VIP grade weighs before the level: VIP 1 with level 50 is easier than VIP 2 with level 5.
bool isEasier(const JSON& rule, const JSON& other) {
  return std::tuple(rule["vip"].i(), rule["level"].i()) < std::tuple(other["vip"].i(), other["level"].i());
}

}  // namespace

RoomRules::Answer RoomRules::CheckRoomRule(int room, bool returnRoom0) const {
  if (room != roomForEveryone && !qor_.user->checkRookie(newcomerSteps)) return {false, JSON{{"statePass", 1}}};
  Answer answer = check(room, returnRoom0);
  // The rule that failed for room 0 stays in the answer even when this turns it into a pass.
  if (room == 0 && !answer.pass) answer.pass = !check(1, false).pass;
  return answer;
}

RoomRules::Answer RoomRules::check(int room, bool countsMoney) const {
  const UserService& user = *qor_.user;
  const double assets = user.assets() + static_cast<double>(qor_.bank->goldInCase);
  Answer answer{true};
  // A room without rules is open, since the answer starts as a pass.
  for (const auto& [name, rule] : qor_.sysConfig_json["roomRule"][room]) {
    const bool phone = meetsPhone(rule, user.is_verify());
    const bool level = rule["level"].i() < 1 || user.level() >= rule["level"].i();
    const bool vip = rule["vip"].i() < 1 || user.vip() >= rule["vip"].i();
    answer.pass = phone && level && vip && (!countsMoney || meetsLimits(rule, assets));
    if (answer.pass) break;
    if (answer.rule && !isEasier(rule.json(), answer.rule)) continue;
    answer.rule = rule.json();
    // A player who lacks only the level gets "010"; one who fails on money alone gets "000".
    answer.rule.Set("passMsg", std::string{phone ? '0' : '1', level ? '0' : '1', vip ? '0' : '1'});
  }
  return answer;
}

int RoomRules::returnRoomCount() const { return qor_.sysConfig_json["roomRule"].count(); }

double RoomRules::returnNowRatioValue(int room) const {
  const JSON::Value& ratio = qor_.sysConfig_json["roomInfo"]["ratio"][room < 0 ? qor_.user->room : room];
  return ratio.exist() ? ratio.d() : 1;
}

double RoomRules::returnNowRatio(double val, int room, int round) const {
  return roundHalfToEven(returnNowRatioValue(room) * val, round);
}
float RoomRules::returnNowRatio(float val, int room, int round) const {
  return static_cast<float>(returnNowRatio(static_cast<double>(val), room, round));
}
std::int64_t RoomRules::returnNowRatio(std::int64_t val, int room, int round) const {
  return toWhole<std::int64_t>(returnNowRatio(static_cast<double>(val), room, round));
}

float RoomRules::turnBackRatioOriginValue(float val, int room) const {
  return val / static_cast<float>(returnNowRatioValue(room));
}

// Negative amounts go down as well: 12.39 gives 12.3, but -1.25 gives -1.3.
double RoomRules::returnOriginNowRatio(double val) { return std::floor(val * 10) / 10; }
float RoomRules::returnOriginNowRatio(float val) { return std::floor(val * 100) / 100; }
