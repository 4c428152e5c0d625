// Profiles, histories and online states: what the player asks the servers about players.
#include <algorithm>

#include "engine/base/owned.h"
#include "engine/text/format.h"
#include "models/activities/agency.h"
#include "models/player/money.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "session/web/web_server.h"

namespace {

// Tells a missing number from a sent 0: a creditRate of 0 stays 0, a missing one becomes 100.
int numberOr(const JSON::Value& value, int otherwise) { return value.exist() ? value.i() : otherwise; }

// What every profile tells.
USERDATA readRecord(const JSON& profile) {
  USERDATA record;
  record.gid = profile["gid"].text();
  record.state = profile["state"].i();
  record.nickname = profile["nickname"].text();
  if (profile["flags"].exist()) record.flags = profile["flags"].str();
  record.reallv = numberOr(profile["level"], 1);
  record.vip = profile["vip"].i();
  record.star = profile["starLevel"].i();
  record.masterGID = profile["uplineAgent"]["gid"].text();
  record.masterName = profile["uplineAgent"]["nickname"].text();
  if (profile["upAgentCode"].exist()) record.agencyID = profile["upAgentCode"].str();
  record.isAgent = profile["isAgent"].i() == 1;
  record.creditRate = numberOr(profile["creditRate"], 100);
  // Only a tel with exactly one underscore, like "a_b", is handed on to the record; "", "ab" and
  // "a_b_c" are passed over.
  if (const std::string& tel = profile["tel"].text(); std::ranges::count(tel, '_') == 1) record.InitBindPhone(tel);
  return record;
}

// Copies the named members one after another; readOwnProfile() uses it for values that would be
// lost when the new record replaces userdata.
template <class... Fields>
void carryOver(const USERDATA& from, USERDATA& to, Fields... fields) {
  ((to.*fields = from.*fields), ...);
}

// The entries of a reply's "list", newest first.
template <class Key>
Completion sortedBy(Key time, User::TakeList next) {
  return [time, next = std::move(next)](int error, const JSON& reply) {
    if (error != 0) return next({});
    std::vector<JSON> entries;
    for (const auto& [name, entry] : reply["list"]) entries.push_back(entry.json());
    // Times 5, 9, 5 become 9, 5, 5; being stable, the sort leaves the two 5s in the order the
    // server sent.
    std::ranges::stable_sort(entries, std::greater(), [time](const JSON& entry) { return entry[time].d(); });
    next(entries);
  };
}

}  // namespace

// ---- reading

USERDATA User::setUserData(const JSON& profile, ProfileFrom type) {
  USERDATA record = readRecord(profile);
  if (type == ProfileFrom::Login) {
    // Only a login takes the money here. After a look-up GetProfile() does it, once it knows that
    // nothing has written the wallet meanwhile.
    applyMoney(profile, MoneyRule::Profile);
    loginLocation = profile["location"].json();
  } else {
    record.introduce = profile["introduction"].text();
    record.lastLoginTime = profile["lastLoginTime"].i();
    record.registerTime = profile["regTime"].i();
  }
  // The gid in the reply decides, not what was asked for, so one's own profile is also known when
  // it was found by nickname.
  if (record.gid == gid) readOwnProfile(profile, type, record);
  return record;
}

void User::readOwnProfile(const JSON& profile, ProfileFrom type, USERDATA& record) {
  using R = USERDATA;
  carryOver(userdata, record, &R::account, &R::fbid, &R::superAccount, &R::superPW);
  agency().InitMasterData(profile["uplineAgent"]);
  const JSON::Value& reward = profile["bindReward"];
  // A reward of 0 gold still asks for the check; a missing or a negative one doesn't.
  record.needCheckBindPhone = reward.exist() && reward["gold"].d() >= 0;
  if (record.needCheckBindPhone) setting().InitBindPhoneRule(reward["gold"].d());

  // A machine knows better than the profile, and that of a reconnect is a short one.
  if (state_ == USERSTATE::SLOT_MAC) record.reallv = userdata.reallv;
  if (isAtMachine() || type == ProfileFrom::Login) {
    carryOver(userdata, record, &R::exp, &R::exp_max, &R::betVIP, &R::betPoint, &R::deltaBetPoint);
  } else {
    record.exp = profile["levelEXP"].d();
    record.exp_max = std::trunc(profile["nextLevelEXP"].d());
    record.betVIP = profile["betVIP"].i();
    record.betPoint = profile["betVipPoint"].d();
    record.deltaBetPoint = profile["totalPutPoint"].d();
  }
  if (type == ProfileFrom::Login) {
    carryOver(userdata, record, &R::introduce, &R::lastLoginTime, &R::registerTime, &R::payVIP, &R::vipPoint,
              &R::vipExpire);
  } else {
    record.payVIP = profile["payVIP"].i();
    record.vipPoint = toWhole<std::int64_t>(profile["payVipPoint"].d());
    // A missing vipExpire becomes -2 and so differs from a sent 0.
    record.vipExpire = numberOr(profile["vipExpire"], -2);
  }
}

// The right side is built in full before the assignment, so readOwnProfile() can still carry
// values over from the old userdata.
void User::setProfile(const JSON& profile) { userdata = setUserData(profile, ProfileFrom::Login); }

void User::takeFlags(const JSON& reply) {
  if (reply["flags"].exist()) userdata.InitFlag(reply["flags"].str());
}

// ---- looking up

void User::GetProfile(const Tracked& owner, const std::string& targetGID, const std::string& nickname, TakeJSON next,
                      bool needNickname) {
  // The gid decides if there is one; the nickname is compared only without it, and exactly, so
  // another spelling counts as another player.
  const bool isOwn = targetGID.empty() ? nickname == userdata.nickname : targetGID == gid;
  if (!isOwn) return otherGetProfile(owner, targetGID, nickname, needNickname, std::move(next));
  const auto take = [this, byName = targetGID.empty(), asked = walletWrites, next = owned(owner, next)](
                        int error, const JSON& profile) {
    // If one's own nickname finds nothing, next gets null and the session goes on; if the gid
    // finds nothing, the session's error callback runs and next doesn't.
    if (error != 0 || !profile) return byName ? next(nullptr) : qor.error_callback();
    userdata = setUserData(profile, ProfileFrom::LookUp);
    // Asked at 4 writes and answered at 5, the money in this profile may be older than the wallet,
    // so it is read again instead of applied. next gets the profile either way, even if that
    // reading fails.
    if (walletWrites != asked) return readWallet(*this, [next, profile] { next(profile); });
    applyMoney(profile, MoneyRule::Profile);
    next(profile);
  };
  // needNickname isn't heeded here but always sent as 1, because the reply replaces the whole of
  // userdata, nickname included.
  qor.webserver->getProfile(*this, targetGID, nickname, 1, take);
}

void User::GetProfileRecord(const Tracked& owner, const std::string& targetGID, const std::string& nickname,
                            std::function<void(const std::optional<USERDATA>&)> next, bool needNickname) {
  const auto read = [this, next = std::move(next)](const JSON& profile) {
    // One's own profile has been read once already by GetProfile(); reading it again for the
    // record leaves the wallet alone, as a look-up doesn't apply money here.
    next(profile ? std::optional(setUserData(profile, ProfileFrom::LookUp)) : std::nullopt);
  };
  GetProfile(owner, targetGID, nickname, read, needNickname);
}

void User::otherGetProfile(const Tracked& owner, const std::string& targetGID, const std::string& nickname,
                           bool needNickname, TakeJSON next) {
  const auto take = [next = std::move(next)](int error, const JSON& profile) { next(error == 0 ? profile : nullptr); };
  qor.webserver->getProfile(owner, targetGID, nickname, needNickname ? 1 : 0, take);
}

void User::getPlayerListOnlineState(const Tracked& owner, int type, std::vector<std::string> gids, Done next) {
  // Must come before the own gid is added, after which the list is never empty. The hook isn't
  // called in this case.
  if (gids.empty()) return next();
  gids.push_back(gid);
  const auto take = [this, type, next = owned(owner, next)](int error, const JSON& answer) {
    if (error != 0) return qor.error_callback();
    // The hook runs even if the owner is gone; next alone depends on it.
    getPlayerListOnlineStateEvent(type, answer);
    next();
  };
  qor.Request(*this, Protocol::Request::getOnlineState, {{"gids", gids}}, take);
}

// ---- changing

void User::updateNickname(const Tracked& owner, const std::string& nickname, TakeCode next) {
  constexpr int changedBefore = 202;
  if (userdata.hasFlag(USERDATA::changedNickname)) return next(changedBefore);
  const auto take = [this, next = owned(owner, next)](int error, const JSON& reply) {
    if (error == 0) userdata.nickname = reply["nickname"].text();
    // A 202 can bring the flags too; once changedNickname is among them, the next try ends above
    // without a request.
    if (error == 0 || error == changedBefore) takeFlags(reply);
    next(error);
  };
  qor.Request(*this, Protocol::Request::updateNickname, {{"nickname", nickname}}, take);
}

void User::updateIntroduction(const Tracked& owner, const std::string& introduction, TakeCode next) {
  const auto take = [this, introduction, next = owned(owner, next)](int error, const JSON&) {
    if (error == 0) userdata.introduce = introduction;
    next(error);
  };
  qor.Request(*this, Protocol::Request::updateIntroduction, {{"content", introduction}}, RequestKind::Side, take);
}

void User::updateAvatar(const Tracked& owner, TakeCode next) {
  const auto take = [this, next = owned(owner, next)](int error, const JSON& reply) {
    if (error == 0) takeFlags(reply);
    next(error);
  };
  qor.Request(*this, Protocol::Request::updateAvatar, JSON(), take);
}

// ---- histories

void User::getGameHistory(const Tracked& owner, TakeList next) { slot().getGameHistory(owner, std::move(next)); }

void User::getGPartyHistory(const Tracked& owner, TakeList next) {
  // The time stands at index 3 of an entry here, whereas payment records name it.
  qor.webserver->getGemHistory(owner, gid, sortedBy(3, std::move(next)));
}

void User::getPayHistory(const Tracked& owner, TakeList next) {
  qor.webserver->getPaymentRecords(owner, gid, sortedBy("time", std::move(next)));
}
