// What the player keeps in the archive: a newcomer's defaults and first steps.
#include <utility>

#include "engine/base/owned.h"
#include "engine/device/settings.h"
#include "engine/engine.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "shell/services/agency_manager.h"
#include "shell/services/analytics_lib.h"

namespace {

constexpr int lastGivenStep = 10;
constexpr std::size_t boundAccountStep = 4, boundPhoneStep = 5;

}  // namespace

void User::getArchive(const Tracked& owner, const std::string& key, TakeJSON next) {
  if (!key.empty() && archive_.isLoaded()) return next(archive_.entry(key));
  archive_.load([this, key, next = owned(owner, next)] { next(archive_.entry(key)); });
}

void User::updateArchive(const Tracked& owner, const std::string& key, const JSON& data, Done next) {
  archive_.write(key, data, owned(owner, next));
}

// ---- the first login

void User::prepareArchive(Done next) {
  const auto finish = [this, next = std::move(next)] {
    // Set first: from now on setRookie() records by itself, and what was marked until now is
    // recorded here.
    isArchivePrepared_ = true;
    recordRookieSteps();
    next();
  };
  archive_.load([this, finish] {
    // Defaults are due only if the archive was really read and has no phrases; after a failed load
    // they could otherwise overwrite those of an existing player.
    if (archive_.isLoaded() && !archive_.entry("all").has(Archive::phraseKey)) newbieSetting(finish);
    else finish();
  });
}

void User::newbieSetting(Done next) {
  checkIsNewRegister();
  archive_.write(Archive::phraseKey, qor.newbie_json["defaultPhrase"].json(), [this, next = std::move(next)] {
    // The error is ignored, so a refused introduction doesn't hold up the login.
    updateIntroduction(*this, qor.newbie_json["defaultIntroduction"].str(), [next](int) { next(); });
  });
}

void User::checkIsNewRegister() {
  constexpr int newForSeconds = 29;
  const int now = qor.timestamp();
  const std::string key = "KX_checkIsNewRegister" + gid;
  // With now at 1000, a registration at 971 still counts as new and one at 970 doesn't. The
  // setting, kept per gid, stops a second report.
  if (userdata.registerTime < now - newForSeconds || engine().settings().whole(key) >= 1) return;
  engine().settings().set(key, now);
  AnalyticsLib::LogRegister(global().agencyManager.getNowChannelCode());
}

// ---- first steps

bool User::checkRookie(int step) const {
  const JSON steps = archive_.entry(Archive::rookieKey);
  // The first test also keeps a negative step from becoming an index. If the archive lists
  // nothing, count() is 0 and the steps above 10 count as done by the third test.
  return step <= lastGivenStep || markedSteps_.contains(step) || step >= steps.count() || steps[step].i() == 1;
}

void User::setRookie(int step) {
  markedSteps_.insert(step);
  if (!isArchivePrepared_) return;
  if (archive_.isLoaded()) recordRookieSteps();
  else archive_.load([this] { recordRookieSteps(); });
}

void User::recordRookieSteps() {
  if (!archive_.isLoaded()) return;
  std::vector<int> steps;
  for (const auto& [name, step] : archive_.entry(Archive::rookieKey)) steps.push_back(step.i());
  bool isNew = false;
  // Empties the set while walking through its old content, so steps that the list has no place for
  // are dropped too.
  for (const int step : std::exchange(markedSteps_, {})) {
    if (step < 0 || step >= std::ssize(steps) || std::exchange(steps[static_cast<std::size_t>(step)], 1) == 1) continue;
    isNew = true;
    if (step == allStoresStep) AnalyticsLib::LogOpenAllStore();
  }
  if (!isNew) return;
  if (steps.size() < Archive::rookAryCount) steps.resize(Archive::rookAryCount);
  if (is_verify()) steps[boundPhoneStep] = 1;
  // Unlike the phone step, which is set here but not cleared, this one is written both ways: a
  // playNow login puts it back to 0.
  steps[boundAccountStep] = login_type == LOGINTYPE::playNow ? 0 : 1;
  archive_.write(Archive::rookieKey, JSON::Parse(steps), [] {});
}
