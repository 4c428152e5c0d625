// What the player does at a machine: spins, double-ups, items, and the reel strips to show them with.
#include "engine/base/owned.h"
#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/text/format.h"
#include "models/activities/activity.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"

namespace {

// Sums of decimals come out a hair off: 0.07 times 100 must be 7, and 0.1 times 25 a true half.
double exact(double amount) { return roundHalfToEven(amount, 4); }

// The credit before the win, for the top bar to count up from.
void addStartCredit(const JSON& reply, double win) {
  // Without `isGoldOut` the reply brings its own starting amounts, taken over as they are, and the
  // win is not subtracted.
  if (!reply.has("isGoldOut")) {
    reply.Set("startGold", reply["beforeTakeGold"].d());
    reply.Set("startChip", reply["beforeTakeChip"].d());
    return;
  }
  // The win is subtracted from one purse only, the one that `isGoldOut` names. With gold 120.5,
  // chip 30 and a win of 20.5 paid in gold, counting starts at gold 100 and chip 30.
  const bool isGold = reply["isGoldOut"].i() == 1;
  reply.Set("startGold", roundHalfToEven(reply["gold"].d() - (isGold ? win : 0), 2));
  reply.Set("startChip", roundHalfToEven(reply["chip"].d() - (isGold ? 0 : win), 2));
}

void takeLevel(const JSON& reply) {
  if (!reply.has("levelEXP") || !reply.has("nextLevelEXP")) return;
  USERDATA& profile = user().userdata;
  profile.exp = reply["levelEXP"].d();
  // A next level of 0 or less leaves the old `exp_max` in place.
  if (reply["nextLevelEXP"].d() > 0) profile.exp_max = reply["nextLevelEXP"].d();
  // The points above are taken at every level, but `reallv` only rises here. An equal or lower
  // level ends the method, so `levelUp` marks a real step up.
  if (reply["level"].i() <= profile.reallv) return;
  profile.reallv = reply["level"].i();
  reply.Set("levelUp", 1);
}

}  // namespace

// ---- spins

bool Slot::checkCanBet(double totalBet) const {
  // A negative room number turns into a huge one in this cast, so the range check below catches it
  // too. A room outside the list doesn't hold the bet back.
  const auto room = static_cast<std::size_t>(local_room_no);
  if (room >= rooms.size()) return true;
  if (rooms[room] == RoomType::None) return false;
  // A room for one kind of money counts the other purse as 0; other rooms add both. The sum goes
  // through `inRoomMoney` so that it can be compared with the bet.
  const double gold = rooms[room] == RoomType::Chips ? 0 : user().mac_gold;
  const double chips = rooms[room] == RoomType::Gold ? 0 : user().mac_chip;
  return totalBet <= inRoomMoney(gold + chips);
}

void Slot::MacSpin(const Tracked& owner, const JSON::Value& spinID, const JSON& modeOpts, Completion next) {
  if (isExcited && checkItemUse()) return next(itemInGoodTime, nullptr);
  // A spin with `modeOpts` goes out without the credit check. For the others `exact` comes before
  // the rounding, since a total a hair off a half would be rounded to the wrong side.
  if (!modeOpts && !checkCanBet(roundHalfToEven(exact(target_lineBet * target_line)))) {
    return next(creditTooLow, nullptr);
  }
  const JSON body = machineBody();
  body.Add("betLevel", target_bet_level);
  body.Add("isGoodTime", isExcited ? 1 : 0);
  body.Add("itemID", "");
  body.Add("itemSidArray", JSON(0));
  body.Add("spinID", spinID);
  body.Add("modeOpts", modeOpts ? modeOpts : JSON());
  // The stake is copied into the callback because `target_lineBet` and `target_line` may have
  // changed when the answer comes, and the win must be reckoned with what this spin was sent with.
  const auto take = [this, lineBet = target_lineBet, lines = target_line,
                     next = owned(owner, next)](int error, const JSON& reply) {
    // An empty answer without an error is passed on as error -1, so `takeSpin` can count on a
    // reply. It runs before `next`, which therefore sees the fields it adds.
    if (error == 0 && !reply) return next(-1, nullptr);
    if (error == 0) takeSpin(reply, lineBet, lines);
    next(error, reply);
  };
  request(Protocol::Request::slotMacSpin, body, take);
}

// For games that bet one value instead of lines. With 0 lines the credit check compares a total of
// 0, and in `takeSpin` only the first number of `totalWin` counts, times `unitValue`.
void Slot::MacSpin(const Tracked& owner, bool goodTime, double unitValue, const JSON::Value& spinID,
                   const JSON& modeOpts, Completion next) {
  target_bet_level = target_line = 0;
  target_lineBet = unitValue;
  isExcited = goodTime;
  MacSpin(owner, spinID, modeOpts, std::move(next));
}

void Slot::takeSpin(const JSON& reply, double lineBet, int lines) {
  const JSON result = reply["spinResult"].json(), jpPrize = reply["jpPrize"].json();
  if (jpPrize) {
    // Converted before the win is summed up below, because the prize's `win` is part of that sum.
    for (const char* amount : {"win", "jp0", "jp1", "jp2"}) jpPrize[amount] = inRoomMoney(jpPrize[amount].d());
    if (result) result.Set("jpPrize", jpPrize);
  }
  // Without `totalWin` this stays 0, and `double_bet` and `winType` keep their earlier values.
  double win = 0;
  if (result.has("totalWin")) {
    const JSON::Value& times = result["totalWin"];
    // The first number counts once, the second for each line. With [2, 3], 20 lines and a line bet
    // of 0.5 that is (2 + 60) * 0.5 = 31, before the extra win and the prize are added.
    win = exact((times[0].d() + times[1].d() * lines) * lineBet + result["extraWin"].d() + jpPrize["win"].d());
    // This is the stake that `MacDouble` sends if the player goes on to double.
    double_bet = toWhole<std::int64_t>(win);
    const JSON::Value& type = (result.has("winType") ? result : reply)["winType"];
    if (type.exist()) winType = type.str();
  }
  // The win is in room money but the purses are not, so it is divided back: 50 at a ratio of 10
  // becomes 5. A ratio of 0 gives a win of 0 instead of a division by zero.
  const double ratio = qor.rooms.returnNowRatioValue(local_room_no);
  addStartCredit(reply, ratio > 0 ? win / ratio : 0);
  takeLevel(reply);
  activity().setActivityUpdateStateInMac(reply["activity"].json());
  if (reply.has("betVipPoint")) user().userdata.betPoint = reply["betVipPoint"].d();
  if (reply.has("goodTime")) reply.Set("gParty", 1);
  user().historyIsUpdate.hasChanged();
}

void Slot::MacDouble(const Tracked& owner, const Pick& pick, Completion next) {
  const JSON body = machineBody();
  body.Add("bet", double_bet);
  body.Add("choose", pick.choose);
  body.Add("serverItem", pick.serverItem);
  body.Add("doubleBet", pick.doubleBet);
  request(Protocol::Request::slotMacGamble, body, [this, next = owned(owner, next)](int error, const JSON& reply) {
    if (error == 0) {
      // What a double-up wins is the stake of the next one, so a lost round leaves 0. After an
      // error the old stake stands.
      const double win = inRoomMoney(reply["totalWin"].d());
      double_bet = toWhole<std::int64_t>(win);
      reply["totalWin"] = win;
    }
    next(error, reply);
  });
}

// ---- items

int Slot::InitItem(const std::string& itemID, const std::vector<int>& serials) {
  // Answers 1 and changes nothing while another item is still chosen or when there are no serials.
  // `ReleaseItem` has to come before the next choice.
  if (!targetItemID.empty() || serials.empty()) return 1;
  targetItemID = itemID;
  targetItemSidArray = serials;
  return 0;
}

void Slot::ReleaseItem() {
  targetItemID.clear();
  targetItemSidArray.clear();
}

JSON Slot::checkItemUse() const {
  // The null tests as false, which is how `MacSpin` sees that no item is chosen.
  return targetItemID.empty() ? nullptr : JSON{{"itemID", targetItemID}, {"sidArray", targetItemSidArray}};
}

// ---- reel strips

void Slot::GameRibbon(const Tracked& owner, const std::string& gameID, int room,
                      std::function<void(const JSON&)> next) {
  const std::string versionKey = "RIBBON_VERSION_" + gameID, dataKey = "RIBBON_DATA_" + gameID;
  const auto use = [this, gameID, next = owned(owner, next)](const JSON& theme) {
    // Runs for stored and for fresh strips alike, so the paytable is set up before `next` in both
    // cases.
    if (theme["paytable"][0].isArray()) InitPaytableData(gameID, theme);
    next(theme);
  };
  Settings& stored = engine().settings();
  // An empty `reelVersion` matches nothing, so the server is asked. So it is when the stored text
  // can't be parsed.
  if (!reelVersion.empty() && stored.text(versionKey) == reelVersion) {
    if (const JSON theme = JSON::Parse(stored.text(dataKey))) return use(theme);
  }
  request(Protocol::Request::slotGetReel, roomBody(gameID, room), [=, this, &stored](int error, const JSON& theme) {
    // Nothing is stored then and `next` is not called; `error_callback` takes over.
    if (error != 0 || !theme) return qor.error_callback();
    // The two belong together: a new version beside old data would pass the check above and bring
    // up the wrong strips.
    stored.together([&] {
      stored.set(versionKey, theme["version"].str());
      stored.set(dataKey, theme.ToString());
    });
    use(theme);
  });
}
