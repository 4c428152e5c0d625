/*
 * Hands out codes for phone numbers, judges them, and binds a number once its code fits. A code
 * follows from the number itself; sent_ only remembers, for each player, the last number asked for
 * and when. So sendCode has to come before bind or codeFits can succeed. The bound numbers live in
 * Profiles, the daily message counts in the player's record.
 */
#include "practice/account/phones.h"

#include "practice/player/profiles.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

enum Refusal {
  NotSent = 103,
  NoneFound = 200,
  NoSuchAccount = 202,
  WrongCode = 205,
  TooOften = 206,
  CodeTooOld = 207,
  NumberIsFull = 211,
  // Shares its value with NumberIsFull; no route here returns both.
  NoPhone = 211,
};

constexpr int reward = 20000;
constexpr std::size_t accountsOnANumber = 2, digitsOfACode = 4;
constexpr int messagesADay = 5, secondsBetweenCodes = 60, secondsOfACode = 600;

// The last four characters after the first '_'. Without one, find gives npos, and npos + 1 wraps
// to 0, so the whole text counts. "84_912345678" gives "5678"; a shorter number gives a shorter
// code, by which sendCode knows to refuse it.
std::string codeFor(const std::string& tel) {
  const std::string number = tel.substr(tel.find('_') + 1);
  return number.substr(number.size() - std::min(number.size(), digitsOfACode));
}

}  // namespace

Phones::Phones(World& world) : Domain(world, "phones") {
  game(Protocol::Request::checkTel, &Phones::checkNumber);
  game(Protocol::Request::bindTel, &Phones::bind);
  web("member/sendSmsCode", &Phones::sendCode);
  web("member/findAccount", &Phones::findAccounts);
  web("member/forgetAccountPassword", &Phones::sendPassword);
  world.domain<Profiles>().addToOwnProfile([](Player&, const JSON& profile) {
    profile.Add("bindReward", JSON{{"gold", reward}});
  });
}

std::string Phones::telOf(Player& player) const { return world().domain<Profiles>().telOf(player); }

std::vector<Player*> Phones::ownersOf(const std::string& tel) const {
  std::vector<Player*> owners;
  for (Player& player : players().all()) {
    // Without the check for an empty number, all players who have no phone would count as owners
    // of the same one.
    if (!tel.empty() && telOf(player) == tel) owners.push_back(&player);
  }
  return owners;
}

// The player's record of such messages, {"day", "times"}, which begins anew each day.
JSON Phones::todays(Player& player, const char* messages) const {
  const JSON kept = record(player);
  if (kept[messages]["day"].i() != today()) kept.Set(messages, JSON{{"day", today()}, {"times", 0}});
  // The callers count by writing into what they get here, so it must stay a part of the record and
  // not become a copy.
  return kept[messages].json();
}

// ---- codes

JSON Phones::sendCode(Call& call) {
  if (!call.player) return envelope(NotSent, nullptr);
  const std::string tel = call.body.has("tel") ? call.body["tel"].str() : telOf(*call.player);
  if (codeFor(tel).size() < digitsOfACode) return envelope(NotSent, nullptr);
  const JSON codes = todays(*call.player, "codes");
  const bool isTooOften = now() < codes["nextTime"].d();
  if (!isTooOften) {
    const int times = codes["times"].i() + 1;
    codes.Set("times", times);
    // Codes one to four of a day block the next for a minute, the fifth until the day ends.
    codes.Set("nextTime", times < messagesADay ? int(now()) + secondsBetweenCodes : (today() + 1) * secondsOfADay);
    sent_[call.player->gid] = {tel, now()};
  }
  return envelope(isTooOften ? TooOften : 0,
                  {{"times", codes["times"]}, {"repeatMax", messagesADay}, {"nextTime", codes["nextTime"]}});
}

int Phones::judgeCode(const Player& player, const std::string& tel, const std::string& code) const {
  const auto last = sent_.find(player.gid);
  // The code only counts for the number it was last asked for. Age is judged afterwards, so 207 is
  // told only for a right code; at exactly 600 seconds it still fits.
  if (last == sent_.end() || last->second.tel != tel || code != codeFor(tel)) return WrongCode;
  return now() - last->second.time > secondsOfACode ? CodeTooOld : 0;
}

bool Phones::codeFits(Player& player, const std::string& code) const {
  return judgeCode(player, telOf(player), code) == 0;
}

// ---- binding

JSON Phones::checkNumber(Call& call) {
  return envelope(ownersOf(call.body["tel"].str()).size() < accountsOnANumber ? 0 : NumberIsFull);
}

JSON Phones::bind(Call& call) {
  Player& player = *call.player;
  const std::string tel = call.body["tel"].str();
  if (const int refusal = judgeCode(player, tel, call.body["password"].str())) return envelope(refusal);
  // Someone who binds the number he already has is among its owners, so he passes even when it is
  // full.
  if (telOf(player) != tel && ownersOf(tel).size() >= accountsOnANumber) return envelope(NumberIsFull);
  const JSON told{{"tel", tel}};
  // Only a first number is rewarded. This has to be asked before setTel, after which the number is
  // no longer empty.
  if (telOf(player).empty()) {
    player.ledger.wallet.gold += reward;
    told.Add("player", JSON{{"gold", player.ledger.wallet.gold}});  // only what has changed
  }
  world().domain<Profiles>().setTel(player, tel);
  return success(told);
}

// ---- recovery

JSON Phones::findAccounts(Call& call) {
  const JSON list(0);
  for (const Player* owner : ownersOf(call.body["tel"].str())) {
    const bool hasAccount = owner->isGuest() || !owner->passwordMark.empty();
    list.Add(JSON{{"account", hasAccount ? owner->account : ""}, {"facebookID", owner->facebookID}});
  }
  return list.empty() ? envelope(NoneFound) : success({{"list", list}});
}

JSON Phones::sendPassword(Call& call) {
  Player* player = players().with(&Player::account, call.body["account"].str());
  if (!player) return envelope(NoSuchAccount);
  if (telOf(*player).empty()) return envelope(NoPhone);
  const JSON passwords = todays(*player, "passwords");
  const int times = passwords["times"].i() + 1;
  // The fifth message of a day still goes through, the sixth is refused, and refusals are not
  // counted.
  if (times > messagesADay) return envelope(TooOften);
  passwords.Set("times", times);
  return success({{"tel", telOf(*player)}, {"times", times}, {"repeatMax", messagesADay}});
}

}  // namespace practice
