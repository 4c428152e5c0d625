// The promotions: their list, how many are unread, and the detail of each.
//
//   activity().updateActivityList(*this, [this] { showTabs(activity().activity_list); });
//   activity().getActivityInfo(*this, false, id, [this](int idx, const JSON& data, const JSON& info) { … });
//
// The list is loaded at the first login, which does not wait for it, and again once the server has called it stale.
// Positions in it hold until then. What has been read is remembered on the device, for each player and each start.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/base/event.h"
#include "models/activities/activity_data.h"
#include "models/login_part.h"
#include "session/facade/services.h"

struct LOTTERY {
  int gainTime = 0;
  std::string id;  // the ticket's number
};

class Activity : public ActivityService, LoginPart {
public:
  using Done = std::function<void()>;
  using TakeCode = std::function<void(int error)>;
  // The position is -1 for an activity that isn't there. Only the master's has data.
  using TakeDetail = std::function<void(int idx, const JSON& data, const JSON& info)>;

  explicit Activity(QOR& session) : LoginPart(session) {}

  // ---- the list
  std::vector<ACTIVITY> activity_list;
  void updateActivityList(const Tracked& owner, Done next);  // a failure keeps the old one
  int indexOf(int activityID) const;                         // of the first such; -1 if there is none
  int indexOf(const std::string& activityType) const;
  bool isVisible(const ACTIVITY& one) const;

  int Count() const { return count_; }  // of those that are unread
  Event<int> onCountValueChange;
  void checkActivityCount();

  // ---- one activity. Asking for it marks it as read. The answer waits for its banner, and comes without one too.
  void getActivityInfo(const Tracked& owner, bool updateNow, int eventID, TakeDetail next);
  void getActivityInfo(const Tracked& owner, bool updateNow, const std::string& eventType, TakeDetail next);
  void getMiniBanner(const Tracked& owner, const ACTIVITY& one, std::function<void(const PicturePtr&)> next);

  // ---- master and apprentice (activity_master.cpp). Quitting ends the session when it is refused.
  JSON masterData() const;  // no document until it was loaded
  void forcedUpdateMasterState(const Tracked& owner, int idx, TakeDetail next);
  void masterCheckMasterID(const Tracked& owner, const std::string& masterID, Completion next);
  void materApprenticeTo(const Tracked& owner, const std::string& masterID, Completion next);
  void masterReward(const Tracked& owner, Completion next);  // what it brings is taken off `masterData` at once
  void quitMentor(const Tracked& owner, TakeCode next);
  void quitApprentice(const Tracked& owner, const std::string& gid, TakeCode next);
  bool checkIsMaster(const std::string& gid) const;
  bool checkIsApprentices(const std::string& gid) const;

  // ---- progress, tickets and shares (activity_records.cpp)
  int showUserUiActivityCount = 0;
  void activityUpdateState(const Tracked& owner, Done next);
  void setActivityUpdateStateInMac(const JSON& records);  // [{"id", "record"}], as a spin brings them
  void standings(const Tracked& owner, std::function<void(const std::vector<Standing>&)> next) override;

  struct Draw {
    int showLotteryTime = 0;
    std::vector<LOTTERY> list;
  };
  enum Issue { currentIssue, lastIssue };
  // There is no draw when the server fails.
  void getLotteryData(const Tracked& owner, int activityID, const std::string& lotteryID, Issue issue,
                      std::function<void(const std::optional<Draw>&)> next);

  void checkBigWinShareState(const Tracked& owner, std::function<void(bool isRewarded)> next);
  void bigWinShare(const Tracked& owner, TakeCode next);

private:
  struct KeptDraw {
    Draw draw;
    std::int64_t freshUntil = 0;
  };

  void onEveryLogin() override;
  void onFirstLogin(Done done) override;
  ACTIVITY* find(int activityID);
  void takeList(const JSON& list);
  void setSlotActivityID(const ACTIVITY& one) const;
  std::string readMarkOf(const ACTIVITY& one) const;
  void setCount(int count);
  void startGetActivityInfo(bool updateNow, int idx, const TakeDetail& next);
  void answer(int activityID, const JSON& data, const TakeDetail& next);
  void download(const std::string& path, std::function<void(const PicturePtr&)> next);
  void loadBanner(const ACTIVITY& one, Done next);
  void masterUpdateState(int idx, const TakeDetail& next, bool forced);
  void quit(const std::string& route, const JSON& body, TakeCode next);
  void updateDailyWin(Done next);

  int count_ = 0;
  std::vector<Done> waitingForList_;
  std::map<std::pair<std::string, Issue>, KeptDraw> lottery_dic_;
  int bigWinShare_remain_ = -1;  // unknown
  int bigWinShare_refresh_ = 0;
};

// That of the present session.
Activity& activity();
