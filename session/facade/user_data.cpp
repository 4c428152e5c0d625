#include "session/facade/user_data.h"

USERDATA::USERDATA(const JSON& profile)
    : gid(profile["gid"].str()),
      nickname(profile["nickname"].str()),
      state(profile["state"].i()),
      masterCode(profile["masterCode"].str()),
      lv(profile["level"].i()),
      exp(profile["levelEXP"].i()),
      exp_max(profile["nextLevelEXP"].i()),
      vip(profile["vip"].i()),
      betPoint(profile["betVipPoint"].i()) {
  if (profile.has("flags")) flags = profile["flags"].str();
}
