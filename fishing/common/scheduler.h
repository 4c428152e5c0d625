// Jobs that can be found again by their name. They follow game time, so they stand still while the app is suspended.
//
// A job takes the place of an earlier one of the same name.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/nodes/component.h"

class DScheduler {
public:
  using Job = std::function<void()>;

  explicit DScheduler(Component& owner) : owner_(owner) {}

  // Runs in the next fixed step, and then whenever more than the interval has passed.
  void RegsterJob(const std::string& name, Job job, double intervalSec);
  // Runs once; in the next fixed step if the delay is 0 or less.
  void RegsterOnce(const std::string& name, Job job, double delaySec);
  void UnRegsterJob(const std::string& name);
  bool JobExists(const std::string& name) const;  // and is still to run
  void ClearJob();

private:
  void enter(const std::string& name, Call call);

  Component& owner_;
  std::map<std::string, Call> jobList_;
};
