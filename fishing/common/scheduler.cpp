/*
 * Keeps the owner's timed calls in a map by name, so that they can be replaced, asked for or
 * cancelled.
 */
#include "fishing/common/scheduler.h"

#include <algorithm>

void DScheduler::RegsterJob(const std::string& name, Job job, double intervalSec) {
  // The false keeps the call repeating; a job ends by being cancelled or replaced.
  const auto again = [job = std::move(job)] {
    job();
    return false;
  };
  enter(name, owner_.every(intervalSec, again, Follow::GameTime));
}

void DScheduler::RegsterOnce(const std::string& name, Job job, double delaySec) {
  enter(name, owner_.after(std::max(delaySec, 0.0), std::move(job), Follow::GameTime));
}

void DScheduler::enter(const std::string& name, Call call) {
  UnRegsterJob(name);
  // One-shot jobs that have run leave their entries behind; they are swept out here, or the map
  // would grow with each new name.
  std::erase_if(jobList_, [](const auto& job) { return !job.second.isWaiting(); });
  jobList_[name] = std::move(call);
}

void DScheduler::UnRegsterJob(const std::string& name) {
  // An unknown name gives an empty handle, and nothing happens.
  if (auto job = jobList_.extract(name)) job.mapped().cancel();
}

bool DScheduler::JobExists(const std::string& name) const {
  const auto job = jobList_.find(name);
  return job != jobList_.end() && job->second.isWaiting();
}

void DScheduler::ClearJob() {
  for (auto& [name, call] : jobList_) call.cancel();
  jobList_.clear();
}
