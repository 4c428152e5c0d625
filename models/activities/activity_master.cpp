// The activity "master": its record, taking and leaving a master, and the gems that apprentices earn.
#include "engine/base/owned.h"
#include "models/activities/activity.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"

// Null both when there is no such activity and when its record has not been loaded, so callers
// needn't tell these apart.
JSON Activity::masterData() const {
  const int idx = indexOf("master");
  return idx < 0 ? nullptr : activity_list[idx].data;
}

void Activity::masterUpdateState(int idx, const TakeDetail& next, bool forced) {
  const ACTIVITY& one = activity_list[idx];
  // Unless forced, a record that is still fresh answers without a request.
  if (!forced && qor.timestamp() < one.nextUpdateTime()) return next(idx, one.data, one.info);
  // The banner loads alongside, and the answer doesn't wait for it.
  loadBanner(one, [] {});
  const auto take = [this, id = one.activityID, next](int error, const JSON& reply) {
    // Only a successful reply with content replaces the record and its time. After a failure the
    // old record stays, but the caller gets null data with the present position.
    if (ACTIVITY* still = find(id); still && error == 0 && reply) {
      still->lastUpdateTime = qor.timestamp();
      still->data = reply;
    }
    answer(id, error == 0 ? reply : nullptr, next);
  };
  qor.Request(*this, Protocol::Request::checkMentorAndApprentices, nullptr, RequestKind::Side, take);
}

void Activity::forcedUpdateMasterState(const Tracked& owner, int idx, TakeDetail next) {
  const TakeDetail tell = owned(owner, next);
  // The position comes from the caller and may be out of range for the present list, so it is
  // checked before it is used as an index.
  if (idx < 0 || idx >= std::ssize(activity_list)) return tell(-1, nullptr, nullptr);
  masterUpdateState(idx, tell, true);
}

void Activity::masterCheckMasterID(const Tracked& owner, const std::string& masterID, Completion next) {
  qor.Request(owner, Protocol::Request::getMentor, {{"mentorCode", masterID}}, std::move(next));
}

void Activity::materApprenticeTo(const Tracked& owner, const std::string& masterID, Completion next) {
  // The count of wallet writes is read while the request is being made, not when it is answered,
  // and goes to `takeWallet` with the reply.
  const auto take = [this, next = owned(owner, next), asked = user().walletWrites](int error, const JSON& reply) {
    if (error != 0 || !reply) return next(error, reply);
    // The flag is set before the wallet is taken, so it already stands when `next` runs.
    qor.user->InitFlag(USERDATA::wasApprentice, '1');
    takeWallet(reply, asked, [=] { next(0, reply); });
  };
  qor.Request(*this, Protocol::Request::apprenticeTo, {{"mentorCode", masterID}}, take);
}

void Activity::masterReward(const Tracked& owner, Completion next) {
  const auto take = [this, next = owned(owner, next), asked = user().walletWrites](int error, const JSON& reply) {
    if (error != 0) return next(error, reply);
    if (const JSON kept = masterData()) {
      const std::int64_t offered = std::max<std::int64_t>(kept["gemReward"].l(), 0);
      // What was paid is limited to what was offered: of 50, a reply of 30 leaves 20, one of 80
      // leaves 0, and a negative one leaves 50. `Set` writes into the record that `masterData`
      // gives out.
      kept.Set("gemReward", offered - std::clamp<std::int64_t>(reply["gemReward"].l(), 0, offered));
      if (reply["nextRewardTHR"].isObject()) kept.Set("nextRewardTHR", reply["nextRewardTHR"]);
    }
    takeWallet(reply, asked, [=] { next(0, reply); });
  };
  qor.Request(*this, Protocol::Request::getMentorReward, nullptr, take);
}

void Activity::quitMentor(const Tracked& owner, TakeCode next) {
  quit(Protocol::Request::quitMentor, nullptr, owned(owner, next));
}

void Activity::quitApprentice(const Tracked& owner, const std::string& gid, TakeCode next) {
  quit(Protocol::Request::quitApprentice, {{"apprenticeGID", gid}}, owned(owner, next));
}

void Activity::quit(const std::string& route, const JSON& body, TakeCode next) {
  qor.Request(*this, route, body, [this, next = std::move(next)](int error, const JSON&) {
    // The session's error handler runs first, and the caller still hears the error afterwards.
    if (error != 0) qor.error_callback();
    next(error);
  });
}

bool Activity::checkIsMaster(const std::string& gid) const {
  // Looks only at the record held now and requests nothing, so the answer is no until one is
  // loaded.
  const JSON mentor = masterData()["mentor"].json();
  return mentor && mentor["gid"].str() == gid;
}

bool Activity::checkIsApprentices(const std::string& gid) const {
  const JSON apprentices = masterData()["apprentices"].json();
  const auto isMeant = [&](const JSON::Pair& one) { return one.value["gid"].str() == gid; };
  // With no apprentices there is nothing to walk, and the result is false.
  return std::any_of(apprentices.begin(), apprentices.end(), isMeant);
}
