// The player can do without some answers. Whoever asks for one gets none when its service is down, and nothing else
// ends.
#include "models/activities/activity.h"
#include "models/activities/agency.h"
#include "session/socket/protocol.h"
#include "tests/models/models_test.h"

using namespace Protocol::Request;

namespace {

struct SideServicesTest : ModelsTest {};

TEST_F(SideServicesTest, EndOnlyWhatIsAskedOfThem) {
  using Ask = std::function<void(std::function<void()>)>;
  const int master = activity().indexOf("master");
  // Each adapter drops the arguments of its own callback, so that one loop can wait for calls of
  // differing shapes.
  const std::pair<const char*, Ask> questions[] = {
      {checkMentorAndApprentices,
       [&](auto next) { activity().forcedUpdateMasterState(owner, master, [next](auto...) { next(); }); }},
      {getDownline, [&](auto next) { agency().updateList(owner, next); }},
      {getArchive, [&](auto next) { user().getArchive(owner, "", [next](auto) { next(); }); }},
      {updateIntroduction, [&](auto next) { user().updateIntroduction(owner, "Hi", [next](auto) { next(); }); }},
      {slotGetPlayer, [&](auto next) { slot().getThemePlayer(owner, game, 0, 0, [next](auto...) { next(); }); }},
      {slotMacInfo, [&](auto next) { slot().MacInfo(owner, game, 0, 1, [next](auto...) { next(); }); }},
  };
  // A session that had ended would need a new login, so an unchanged count at the end shows that
  // it went on.
  const int logins = seen(connectorAuth);
  for (const auto& [route, question] : questions) {
    practice.order({{"do", "reply"}, {"route", route}, {"times", 0}, {"body", JSON{{"code", 500}}}});
    const int before = seen(route);
    // Returns once the caller's callback has run, although the reply holds a code of 500 and no
    // data.
    ask([&](const Completion& next) { question([next] { next(0, nullptr); }); });
    // Exactly one more request: the failed question isn't repeated.
    EXPECT_EQ(seen(route), before + 1) << route;
  }
  EXPECT_EQ(seen(connectorAuth), logins);
}

}  // namespace
