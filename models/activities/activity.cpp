/*
 * Keeps the list of promotions, counts the unread ones and fetches the detail and pictures of one
 * when asked. A list from the server replaces the old one as a whole, so work that waits for an
 * answer carries an activity's ID and looks it up again afterwards. Read marks live in the device
 * settings, and the count is taken from them anew whenever the list or a mark changes. The first
 * login loads the list, then the master's record, then the players' progress.
 */
#include "models/activities/activity.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/base/owned.h"
#include "engine/device/settings.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"

namespace {

// Finds the first entry whose field equals the value, or gives -1. The search is linear, and a
// position means nothing once the list is replaced.
template <class Value>
int positionOf(const std::vector<ACTIVITY>& list, Value ACTIVITY::*field, const Value& value) {
  const auto found = std::ranges::find(list, value, field);
  return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

}  // namespace

Activity& activity() { return *global().QOR->service<Activity>(); }

void Activity::onEveryLogin() {
  // The first call finds the master's position and may answer from the kept record. The second is
  // forced, so the server is asked even while that record counts as fresh.
  qor.On(*this, Protocol::On::UPDATEMENTOR, [this](const JSON&) {
    getActivityInfo(*this, true, "master", [this](int idx, const JSON&, const JSON&) {
      if (idx >= 0) forcedUpdateMasterState(*this, idx, {});
    });
  });
}

void Activity::onFirstLogin(Done done) {
  // Called before anything is loaded, so a slow or failed list can't hold up the login. The steps
  // below are chained because the later ones look into the list.
  done();
  updateActivityList(*this, [this] {
    qor.updateGameStateAction(nullptr);  // the games' cards bear its icons
    getActivityInfo(*this, true, "master", [this](int, const JSON&, const JSON&) { activityUpdateState(*this, {}); });
  });
}

// ---- the list

int Activity::indexOf(int activityID) const { return positionOf(activity_list, &ACTIVITY::activityID, activityID); }
int Activity::indexOf(const std::string& type) const {
  return positionOf(activity_list, &ACTIVITY::activityType, type);
}

ACTIVITY* Activity::find(int activityID) {
  const int idx = indexOf(activityID);
  return idx < 0 ? nullptr : &activity_list[idx];
}

bool Activity::isVisible(const ACTIVITY& one) const { return one.isVisible(qor.user->userdata, qor.timestamp()); }

void Activity::updateActivityList(const Tracked& owner, Done next) {
  if (listIsUpdate) return owned(owner, next)();
  // Callers that come while a request is under way only join the queue; the first one in it sends
  // the request. They are called after a failure too, with the old list in place.
  waitingForList_.push_back(owned(owner, next));
  if (waitingForList_.size() > 1) return;
  // The moment is taken before the request goes out, so the list is marked as of the asking and
  // not of the reply.
  qor.webserver->getActivityList(*this, [this, asked = listIsUpdate.now()](int error, const JSON& reply) {
    if (error == 0 && reply["list"].isArray()) {
      takeList(reply["list"].json());
      listIsUpdate.isAsOf(asked);
    } else {
      logWarning("the list of activities can't be had: ", error);
    }
    // The queue is emptied before the calls, so a waiter that asks again starts a new request
    // instead of growing the vector being walked.
    for (const Done& waiter : std::exchange(waitingForList_, {})) waiter();
  });
}

void Activity::takeList(const JSON& list) {
  std::vector<ACTIVITY> taken;
  for (const auto& [name, entry] : list) {
    // A known entry is copied with its pictures and detail, then read over. `find` searches the
    // old list, which is why that is replaced only after the loop; pointers into it end there.
    const ACTIVITY* known = find(entry["activityID"].i());
    ACTIVITY& one = taken.emplace_back(known ? *known : ACTIVITY());
    one.read(entry, qor.language);
    // Must follow `read`, because the key of the mark contains the start that was just read.
    one.isNew = engine().settings().whole(readMarkOf(one)) != 1;
    setSlotActivityID(one);
  }
  activity_list = std::move(taken);
  showUserUiActivityCount = static_cast<int>(std::ranges::count(activity_list, true, &ACTIVITY::showInUserUI));
  checkActivityCount();
}

// Marks the slot games that it names for each room.
void Activity::setSlotActivityID(const ACTIVITY& one) const {
  const int expire = one.end < 1 ? std::numeric_limits<int>::max() : one.end;
  if (qor.timestamp() >= expire) return;
  const JSON rooms = one.info["roomList"].json();
  for (int room = 0; room < rooms.count(); ++room) {
    for (const auto& [name, gameID] : rooms[room]) {
      const auto game = slot().slots_data.find(gameID.str());
      // The same activity comes again with every reloaded list; this check keeps it from being
      // added to a room twice. Games that the slot model doesn't know are passed over.
      if (game == slot().slots_data.end() || game->second.checkHaveActivity(room, one.activityID)) continue;
      auto& byRoom = game->second.activityID;
      // Rooms are positions: for room 2 in an empty vector it grows to 3, leaving rooms 0 and 1
      // without activities.
      if (std::ssize(byRoom) <= room) byRoom.resize(room + 1);
      byRoom[room].push_back({one.start, expire, one.activityID, one.activityType, {}});
    }
  }
}

// ---- what is unread

std::string Activity::readMarkOf(const ACTIVITY& one) const {
  return formatText("EVENT{0}{1}_{2}", one.activityID, one.start, qor.user->gid);
}

// The count is stored before listeners are told, and they are told even if it is the same.
void Activity::setCount(int count) { onCountValueChange(count_ = std::max(count, 0)); }

void Activity::checkActivityCount() {
  const auto isCounted = [this](const ACTIVITY& one) {
    return one.asksToBeRead(qor.user->userdata, qor.timestamp()) && engine().settings().whole(readMarkOf(one)) != 1;
  };
  setCount(static_cast<int>(std::ranges::count_if(activity_list, isCounted)));
}

// ---- one activity

void Activity::getActivityInfo(const Tracked& owner, bool updateNow, int eventID, TakeDetail next) {
  startGetActivityInfo(updateNow, indexOf(eventID), owned(owner, next));
}

void Activity::getActivityInfo(const Tracked& owner, bool updateNow, const std::string& eventType, TakeDetail next) {
  startGetActivityInfo(updateNow, indexOf(eventType), owned(owner, next));
}

void Activity::startGetActivityInfo(bool updateNow, int idx, const TakeDetail& next) {
  if (idx < 0) return next(-1, nullptr, nullptr);
  ACTIVITY& one = activity_list[idx];
  // Seconds count here: loaded at 1000 with an `updateCD` of 60, the kept detail answers through
  // 1059. Kinds that keep no data go on below each time.
  if (!updateNow && one.data && qor.timestamp() < one.nextUpdateTime()) return next(idx, one.data, one.info);
  engine().settings().set(readMarkOf(one), 1);
  // The mark is written first because the recount reads it. An activity that was already read
  // needs no recount.
  if (std::exchange(one.isNew, false)) checkActivityCount();

  if (one.activityType == "master") return masterUpdateState(idx, next, false);
  if (one.activityType == "system" || one.activityType == "fbInvite") return next(idx, nullptr, one.info);
  // Takes the ID and not the reference, since the list may be replaced while the banner loads.
  loadBanner(one, [this, id = one.activityID, next] { answer(id, nullptr, next); });
}

// The list may have changed since it was asked.
void Activity::answer(int activityID, const JSON& data, const TakeDetail& next) {
  // Gives the position as it is now. If the activity has left the list, the caller gets -1 and
  // nulls, even when data did arrive.
  const ACTIVITY* one = find(activityID);
  next(indexOf(activityID), one ? data : nullptr, one ? one->info : nullptr);
}

// ---- pictures

void Activity::download(const std::string& path, std::function<void(const PicturePtr&)> next) {
  if (!qor.getActivityData_callback) return next(nullptr);
  // Bound to this object, so bytes that arrive after it is gone are dropped. Bytes that are no
  // readable image give a null picture, not an error.
  qor.getActivityData_callback(path, owned(*this, [next = std::move(next)](const std::string& bytes) {
    auto image = readImage(bytes);
    next(image ? engine().pictures().whole(std::move(*image)) : nullptr);
  }));
}

void Activity::loadBanner(const ACTIVITY& one, Done next) {
  const JSON::Value& named = one.info["banner"];
  // The banner is either one path or an object with a path for each platform.
  const std::string path = named.isObject() ? named[qor.platform].str() : named.exist() ? named.str() : "";
  if (one.banner || path.empty()) return next();
  download(path, [this, id = one.activityID, next = std::move(next)](const PicturePtr& picture) {
    // A failed download leaves the banner empty, so the next request for the detail tries again;
    // `next` runs either way.
    if (ACTIVITY* still = find(id); still && picture) still->banner = picture;
    next();
  });
}

void Activity::getMiniBanner(const Tracked& owner, const ACTIVITY& one, std::function<void(const PicturePtr&)> next) {
  const std::string path = one.info["miniBanner"].str();
  // The path is compared too, so a list that names another picture causes a new download. A null
  // picture kept after a failure doesn't pass this test.
  if (one.miniBanner && one.miniBannerName == path) return next(one.miniBanner);
  download(path, [this, path, id = one.activityID, next = owned(owner, next)](const PicturePtr& picture) {
    if (ACTIVITY* still = find(id)) {
      still->miniBanner = picture;
      still->miniBannerName = path;
    }
    next(picture);
  });
}
