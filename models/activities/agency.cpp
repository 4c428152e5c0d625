/*
 * Keeps the player's downline and joins to it the hearts and notes from the archive. The two come
 * by separate requests: `initArchiveData` fills the marks and `initList` rebuilds the list, and
 * since both end in `applyMarks`, either may come first. The mentor is held apart in
 * `masterData_`, because a rebuild empties the list. An edit goes into the JSON first and from
 * there into the list; it reaches the archive when `checkNeedUpdateEdit` is called.
 */
#include "models/activities/agency.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/base/owned.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "shell/root/global.h"

namespace {

using Record = activityMasterApprenticeData;

constexpr const char *heart_key = "agencyHeart", *intro_key = "agencyIntro";
constexpr int updateCD = 3600;

JSON objectOf(const JSON::Value& entry) { return entry.isObject() ? JSON::Parse(entry.ToString()) : JSON(); }

}  // namespace

Agency& agency() { return *global().QOR->service<Agency>(); }

void Agency::InitMasterData(const JSON::Value& uplineAgent) {
  // An empty entry keeps the mentor known so far. A new one shows in `all_list` from the next
  // `initList` on.
  if (uplineAgent.empty()) return;
  masterData_ = Record{Record::mentor, uplineAgent["gid"].text(), uplineAgent["nickname"].text()};
}

// ---- loading

void Agency::initArchiveData(const Tracked& owner, Done next) {
  if (haveInitArchive_) return owned(owner, next)();
  user().getArchive(*this, "all", [this, next = owned(owner, next)](const JSON& archive) {
    // Of two requests under way, only the first good reply is taken; the second would overwrite
    // marks edited in between. After a failure the flag stays false, so the next call asks again.
    if (archive && !std::exchange(haveInitArchive_, true)) {
      heartJSON_ = objectOf(archive[heart_key]);
      introduceJSON_ = objectOf(archive[intro_key]);
      applyMarks();
    }
    next();
  });
}

void Agency::updateList(const Tracked& owner, Done next) {
  // A list asked for at 10000 is good until 13600; before that the caller is answered at once.
  if (qor.timestamp() < lastUpdateTime_ + updateCD) return owned(owner, next)();
  // The time is set before the reply, so that a second call meanwhile sends no second request. It
  // is answered with the list as it stands. A failure puts the old time back.
  const int before = std::exchange(lastUpdateTime_, qor.timestamp());
  const auto take = [this, before, next = owned(owner, next)](int error, const JSON& reply) {
    if (error == 0 && reply) {
      initList(reply);
    } else {
      logWarning("the downline can't be had: ", error);
      lastUpdateTime_ = before;
    }
    next();
  };
  qor.Request(*this, Protocol::Request::getDownline, JSON(), RequestKind::Side, take);
}

void Agency::checkList(const Tracked& owner, Done next) {
  initArchiveData(*this, [this, next = Done(owned(owner, next))] { updateList(*this, next); });
}

void Agency::initList(const JSON& reply) {
  all_list.clear();
  apprentice_count = reply["customers"].count();
  agency_count = reply["agents"].count();
  for (const auto& [key, type] : {std::pair{"customers", Record::apprentice}, {"agents", Record::agent}}) {
    for (const auto& [name, told] : reply[key]) {
      if (told["gid"].text() != qor.user->gid) all_list.push_back(Record::read(type, told));
    }
  }
  if (masterData_) all_list.push_back(*masterData_);
  applyMarks();
}

// ---- hearts and notes

void Agency::applyMarks() {
  for (Record& one : all_list) {
    // A gid without a stored mark keeps what the server's entry said.
    if (heartJSON_.has(one.gid)) one.heartEnabled = heartJSON_[one.gid].i() != 0;
    if (introduceJSON_.has(one.gid)) one.tip = introduceJSON_[one.gid].str();
  }
}

void Agency::setHeart(const std::string& gid, bool enabled) {
  if (!takesMarks()) return;
  haveEditHeart_ = true;
  heartJSON_.Set(gid, enabled ? 1 : 0);
  applyMarks();
}

void Agency::setIntroduce(const std::string& gid, const std::string& intro) {
  if (!takesMarks()) return;
  haveEditIntro_ = true;
  introduceJSON_.Set(gid, intro);
  applyMarks();
}

void Agency::checkNeedUpdateEdit() {
  // The hearts go first, and the notes follow from their callback. Each flag is cleared before its
  // save, so a heart changed while the hearts are being saved sets it again and is saved by the
  // next round.
  if (std::exchange(haveEditHeart_, false)) {
    user().updateArchive(*this, heart_key, heartJSON_, [this] { checkNeedUpdateEdit(); });
  } else if (std::exchange(haveEditIntro_, false)) {
    user().updateArchive(*this, intro_key, introduceJSON_, {});
  }
}
