/*
 * Plays the masters and apprentices by laying the player's record over a sample reply. The routes
 * that change something build this state with stateOf, decide by it, and write back small facts:
 * gems claimed, whether there is a master, when the wait ends, who was dismissed. The next stateOf
 * then shows the change. Points come in through contribute, from an order or, without a script,
 * from a timer.
 */
#include "practice/activities/mentors.h"

#include "practice/activities/times.h"
#include "practice/player/profiles.h"
#include "session/facade/user_data.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

enum Refusal { Unknown = 201, NotNow = 206, OwnCode = 207, Full = 209 };
constexpr const char *openCode = "8888", *fullCode = "9999";

std::string codeOf(const Player& player) { return "M" + player.gid; }

}  // namespace

Mentors::Mentors(World& world) : Domain(world, "mentors") {
  namespace Request = Protocol::Request;
  game(Request::checkMentorAndApprentices, [this](Call& call) { return success(stateOf(*call.player, call.sample)); });
  game(Request::getMentor, &Mentors::getMentor);
  game(Request::apprenticeTo, &Mentors::apprenticeTo);
  game(Request::getMentorReward, &Mentors::claim);
  game(Request::quitMentor, &Mentors::quitMentor);
  game(Request::quitApprentice, &Mentors::quitApprentice);
  order("contribute", [this](const JSON& order) {
    Player* player = this->world().domain<Profiles>().meantBy(order);
    if (player) contribute(*player, order["points"].i());
    return envelope(player ? 0 : Unknown);
  });
  if (scripted()) return;
  every(60, [this] {
    for (Player& player : players().all()) contribute(player, random().whole(5, 30));
  });
}

// ---- the record: the sample, as the player's story has changed it

JSON Mentors::stateOf(Player& player, const std::string& sampleName) const {
  const std::string route = Protocol::Request::checkMentorAndApprentices;
  // The state is changed in place below, so document has to give a fresh one each time, or the
  // changes would add up.
  const JSON state = world().replies.document("game/" + route)["data"].json(), kept = record(player);
  if (!sampleName.empty()) {
    const JSON changes = world().replies.document("game/" + route, sampleName);
    // A named sample replaces whole members of the data; those it leaves out stay as they are.
    for (const auto& [key, value] : changes["data"]) state.Set(key, value);
  }
  state.Set("mentorCode", codeOf(player));
  state.Set("cdRemain", std::max<std::int64_t>(kept["freeAt"].l() - static_cast<std::int64_t>(now()), 0));

  const JSON apprentices = state["apprentices"].json();
  // All growth is shown on the first apprentice of the sample. This comes before the removals, or
  // the next one would inherit it once the first is dismissed.
  apprentices[0]["contribution"] = apprentices[0]["contribution"].l() + kept["grown"].l();
  // Goes backwards because each removal moves the later entries down.
  for (int i = apprentices.count() - 1; i >= 0; --i) {
    if (kept.has("dismissed" + apprentices[i]["gid"].str())) apprentices.RemoveAt(i);
  }
  // Comes before addMaster, which adds the player with a real time that must not be shifted again.
  for (const char* list : {"apprentices", "brothers"}) countFrom(now(), state[list], "lastLoginTime");
  addRewards(player, state);
  addMaster(player, state);
  return state;
}

void Mentors::addRewards(Player& player, const JSON& state) const {
  const std::int64_t total = state["totalContribution"].l() + record(player)["grown"].l();
  const JSON::Value &listed = state["mentorRewards"], &further = state["otherMentorReward"];
  std::int64_t earned = 0, threshold = 0, gem = 0;
  // Climbs to the first threshold above the total; a step's gems are added one pass later, when it
  // proves to be reached. With steps 100 for 5 gems and 300 for 10, then every 200 for 20, a total
  // of 550 earns 5 + 10 + 20 = 35, and the next step is 700. Past the list, deltaThreshold must be
  // above 0 for the loop to end.
  for (int step = 0; threshold <= total; ++step) {
    earned += gem;
    threshold = step < listed.count() ? listed[step]["threshold"].l() : threshold + further["deltaThreshold"].l();
    gem = (step < listed.count() ? listed[step] : further)["gem"].l();
  }
  // Overwrites the sample's total with the sum, so this method may run only once on a state.
  state.Set("totalContribution", total);
  state.Set("nextRewardTHR", JSON{{"threshold", threshold}, {"gem", gem}});
  state.Set("gemReward", std::max<std::int64_t>(earned - record(player)["claimed"].l(), 0));
}

void Mentors::addMaster(Player& player, const JSON& state) const {
  if (record(player)["hasMaster"].i() != 1) {
    // apprenticeTo and quitMentor tell by the presence of "mentor" whether the player has a
    // master.
    for (const char* key : {"mentor", "brothers"}) state.Remove(key);
    return;
  }
  const auto time = static_cast<std::int64_t>(now());
  state["mentor"]["lastLoginTime"] = time + state["mentor"]["lastLoginTime"].l();
  state["brothers"].json().Add(JSON{{"gid", player.gid}, {"nickname", player.nickname}, {"level", player.level},
                                    {"tel", player.records["player"]["tel"].str()}, {"contribution", 0},
                                    {"lastLoginTime", time}});
}

void Mentors::contribute(Player& player, int points) {
  const JSON before = stateOf(player);
  if (before["apprentices"].empty()) return;
  record(player).Set("grown", record(player)["grown"].l() + points);
  // Compares with the state from before the points were added. At 650 of 700, 50 points are enough
  // for a push; several steps passed at once still make one push.
  const bool isNewStep = before["totalContribution"].l() + points >= before["nextRewardTHR"]["threshold"].l();
  if (isNewStep) push(player.gid, Protocol::On::UPDATEMENTOR, JSON());
}

// ---- routes

JSON Mentors::getMentor(Call& call) {
  const std::string& code = call.body["mentorCode"].str();
  if (code == codeOf(*call.player)) return envelope(OwnCode);
  if (code != openCode && code != fullCode) return envelope(Unknown);
  return success({{"nickname", code == openCode ? "Mr. Wen" : "Tiger88"}});
}

JSON Mentors::apprenticeTo(Call& call) {
  Player& player = *call.player;
  const JSON found = getMentor(call), state = stateOf(player), kept = record(player);
  if (found["error"].i() != 0) return found;
  if (state.has("mentor") || state["cdRemain"].l() > 0) return envelope(NotNow);
  if (call.body["mentorCode"].str() == fullCode) return envelope(Full);
  // Asks for the key and not its value: quitting sets it to 0 but leaves it there, so a later
  // master brings no gems.
  const int gems = kept.has("hasMaster") ? 0 : state["apprenticeReward"].i();
  kept.Set("hasMaster", 1);
  player.ledger.wallet.gem += gems;
  world().domain<Profiles>().setFlag(player, USERDATA::wasApprentice, true);
  return success({{"gemReward", gems}, {"player", moneyOf(player.ledger.wallet)}});
}

JSON Mentors::claim(Call& call) {
  Player& player = *call.player;
  const JSON state = stateOf(player);
  const int gems = state["gemReward"].i();
  if (gems < 1) return envelope(Unknown);
  // A running sum, which addRewards takes off all that was ever earned.
  record(player).Set("claimed", record(player)["claimed"].l() + gems);
  player.ledger.wallet.gem += gems;
  return success(
      {{"gemReward", gems}, {"nextRewardTHR", state["nextRewardTHR"]}, {"player", moneyOf(player.ledger.wallet)}});
}

JSON Mentors::quitMentor(Call& call) {
  const JSON state = stateOf(*call.player), kept = record(*call.player);
  if (!state.has("mentor")) return envelope(Unknown);
  kept.Set("hasMaster", 0);
  kept.Set("freeAt", static_cast<std::int64_t>(now()) + state["rule"]["cdDay"].i() * secondsOfADay);
  return success();
}

JSON Mentors::quitApprentice(Call& call) {
  const std::string& gid = call.body["apprenticeGID"].str();
  const JSON apprentices = stateOf(*call.player)["apprentices"].json();
  const auto isMeant = [&](const JSON::Pair& one) { return one.value["gid"].str() == gid; };
  // Apprentices dismissed earlier are no longer in the state, so dismissing one twice is refused.
  if (std::none_of(apprentices.begin(), apprentices.end(), isMeant)) return envelope(Unknown);
  record(*call.player).Set("dismissed" + gid, 1);
  return success();
}

}  // namespace practice
