// The player's place in an agency: the customers and agents below, the agent above, and the hearts and notes that the
// player has put on them.
//
// The lists are asked for at most once an hour; a failure keeps the old ones and does not count. Hearts and notes lie
// in the player's archive, and go back there with `checkNeedUpdateEdit`.
#pragma once

#include <optional>

#include "models/activities/downline_record.h"
#include "models/login_part.h"
#include "session/facade/services.h"

class Agency : public Service, LoginPart {
public:
  using Done = std::function<void()>;

  explicit Agency(QOR& session) : LoginPart(session) {}

  Downline all_list;                           // customers, agents, the mentor
  int apprentice_count = 0, agency_count = 0;  // as the server counts: the player may be among them

  void InitMasterData(const JSON::Value& uplineAgent);
  void initArchiveData(const Tracked& owner, Done next);
  void updateList(const Tracked& owner, Done next);
  void checkList(const Tracked& owner, Done next);  // both

  // While the archive can't be read, no mark is taken: saving it would wipe the stored ones.
  bool takesMarks() const { return static_cast<bool>(heartJSON_); }
  void setHeart(const std::string& gid, bool enabled);
  void setIntroduce(const std::string& gid, const std::string& intro);
  void checkNeedUpdateEdit();

private:
  void onEveryLogin() override { haveInitArchive_ = false; }
  void initList(const JSON& reply);
  void applyMarks();

  JSON heartJSON_ = nullptr, introduceJSON_ = nullptr;  // by gid
  bool haveInitArchive_ = false, haveEditHeart_ = false, haveEditIntro_ = false;
  int lastUpdateTime_ = 0;
  std::optional<activityMasterApprenticeData> masterData_;
};

// That of the present session.
Agency& agency();
