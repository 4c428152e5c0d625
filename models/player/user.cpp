// The player's position, money and VIP rules, and what happens at a login.
#include "models/player/user.h"

#include <algorithm>

#include "engine/text/format.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "shell/root/global.h"

namespace {

// Decimals above the bound don't count.
double bounded(double amount, std::int64_t bound) {
  const auto highest = static_cast<double>(bound);
  // The whole part alone is compared: with a bound of 999, 999.7 passes unchanged, 1000.2 becomes
  // 999, and a negative amount becomes 0.
  return std::trunc(amount) > highest ? highest : std::max(0.0, amount);
}

}  // namespace

User& user() { return dynamic_cast<User&>(*global().QOR->user); }

User::User(QOR& session) : LoginPart(session), archive_(session) {}

void User::setUserState(USERSTATE newstate, const std::string& gameID) {
  // showsWallet() reads this state, so the next call of show_gold() and the like may already
  // switch between wallet and credit.
  state_ = newstate;
  gameID_ = gameID;
}

// ---- money

double User::show_gold() const { return bounded(showsWallet() ? player_gold : mac_gold, upbound_gold()); }
double User::show_chip() const { return bounded(showsWallet() ? player_chip : mac_chip, upbound_chip()); }
int User::show_gem() const { return toWhole<int>(bounded(showsWallet() ? player_gem : mac_gem, upbound_gem)); }

std::int64_t User::upbound_gold() const {
  constexpr std::int64_t twelveDigits = 999'999'999'999;
  return qor.rooms.returnNowRatio(twelveDigits, room, 2);
}

// ---- VIP levels

void User::updateUserVipData(const JSON& sysConfig) {
  const JSON::Value& rules = sysConfig["vipRule"];
  // Levels count from 0: five rules give a vip_max of 4. Without rules it is -1, and vipData stays
  // empty.
  vip_max = rules.count() - 1;
  vipData.clear();
  for (int level = 0; level <= vip_max; ++level) vipData.emplace_back(level, sysConfig);

  const auto lowestWith = [&](auto hasFeature) {
    int level = 0;
    while (level <= vip_max && !hasFeature(rules[level])) ++level;
    // If no rule has the feature, the loop ends one past the last level, at 5 with a vip_max of 4,
    // and the minimum brings it back to 4. The result alone doesn't tell this from a level 4 that
    // has it.
    return std::min(level, vip_max);
  };
  vipCanSetPhonePWD = lowestWith([](const JSON::Value& rule) { return rule["enableSmsProtection"].i() == 1; });
  vipCanSaveGold = lowestWith([](const JSON::Value& rule) { return rule["enableBank"].i() == 1; });
  vipCanKeepMac = lowestWith([](const JSON::Value& rule) { return rule["reservedTime"].i() > 0; });
}

VIPDATA User::vipRule() const {
  // A negative level turns into a huge unsigned number, so this one comparison catches both ends,
  // and the default rule is returned.
  const auto level = static_cast<std::size_t>(userdata.vip);
  return level < vipData.size() ? vipData[level] : VIPDATA();
}

// ---- login

void User::onEveryLogin() {
  dataIsUpdate = false;
  for (Fresh* page : {&historyIsUpdate, &gPartyIsUpdate, &payIsUpdate, &egoIsUpdate}) page->hasChanged();
  updateUserVipData(qor.sysConfig_json);
  qor.On(*this, Protocol::On::LEAVE, [this](const JSON&) {
    // Cleared before the callback, so that whatever it starts finds isLogin false already.
    qor.isLogin = false;
    qor.doubleLogin_callback();
  });
  qor.On(*this, Protocol::On::MAINTAIN_MSG, [this](const JSON& event) { qor.pushMsg_action(event["msg"].text(), ""); });
}

// Only the login of somebody who has never played waits for the archive.
void User::onFirstLogin(Done done) {
  egoData = {.gid = gid};
  otherPlayerEgoData = {.gid = "other"};
  // Comes after the reset of egoData, because the reply writes strategy and minMultiple into it.
  getEgoConfig();
  GetProfile([this, done](const JSON&) {
    dataIsUpdate = true;
    if (level() > 0 || userdata.hasFlag(USERDATA::ownAvatar) || userdata.hasFlag(USERDATA::changedNickname)) done();
    prepareArchive(done);
  });
}
