/*
 * Reads a poker hand from the server's replies. InitMainData takes the deal with its suggested
 * holds, HandleSecondSpin the draw with its prize; both go through readCards and call next only if
 * it accepts the reply. The result stays in currentData, which table, show and scene read, and in
 * which the table also changes the holds.
 */
#include "slot/kit/poker/poker_data.h"

#include "engine/base/log.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/poker/card_list.h"
#include "slot/kit/poker/poker_scene.h"

void PokerData::describe(ClassTable<PokerData>& table) {
  table.field("lowestPair", &PokerData::lowestPair, &PokerData::setLowestPair)
      .field("royalFlush", &PokerData::royalFlush);
}

void PokerData::readTheme(const JSON& theme) {
  for (const auto& sent : theme["paytable"]) {
    PayRow& pays = magnificationArr_.emplace_back();
    for (int place = 0; place < std::ssize(pays); ++place) pays[place] = sent.value[place].d();
  }
}

// Place 0 of a row is one pair, so hand type t stands at t - 1.
PokerData::PayRow PokerData::payRow(int place) const {
  return place >= 0 && place < std::ssize(magnificationArr_) ? magnificationArr_[place] : PayRow{};
}

std::string PokerData::nameOf(int type) const {
  constexpr const char* keys[] = {"twoPairs",  "threeOfAkind", "straight",     "flush",
                                  "fullHouse", "fourOfAKind",  "straightFlush"};
  if (!poker::isHand(type)) return "";
  if (type == poker::OnePair) return scene().gameTexts().message("onePair");
  const char* top = type == royalFlush ? "bigStraightFlush" : "fiveOfAKind";
  // The keys start at two pairs: a full house, type 6, takes keys[4]. The two types above the
  // straight flush are told apart by royalFlush alone.
  return pokerTexts().message(type < poker::SecondHand ? keys[type - poker::TwoPairs] : top);
}

bool PokerData::readCards(const JSON::Value& reels, bool isDeal) {
  const std::optional<poker::Cards> cards = poker::readCards<poker::handSize>(reels);
  // A replay's record serves for both steps, so "nextMode" cannot tell them apart there and is not
  // asked for.
  const bool isInPlace = scene().bar().isReplay || spinCallBack_json.has("nextMode") == isDeal;
  // Both checks come before the first write, so a refused reply leaves currentData as it was.
  if (!cards || !isInPlace) {
    logError("game ", gameID, ": the reply is no ", isDeal ? "deal" : "draw", " of five known cards");
    global().QOR->error_callback();
    return false;
  }
  currentData.reels = *cards;
  currentData.isFirst = isDeal;
  return true;
}

void PokerData::InitMainData(double lineBet, const JSON& data, Next next) {
  const bool isReplay = scene().bar().isReplay;
  if (!readCards(data["plate"][isReplay ? "reels0" : "reels"], true)) return;
  line_bet = lineBet;
  haveJpPrize = false;
  const std::string& holds = data["plate"][isReplay ? "holds0" : "holds"].str();
  for (std::size_t place = 0; place < currentData.holdArr.size(); ++place) {
    // "10010" holds the first and fourth cards; places beyond the end of a shorter string are not
    // held.
    currentData.holdArr[place] = place < holds.size() && holds[place] == '1';
  }
  readOwnDeal(data);
  if (next) next();
}

void PokerData::HandleSecondSpin(const JSON& data, Next next) {
  if (!readCards(data["plate"]["reels"], false)) return;
  const JSON::Value& prize = data["prizes"];
  const bool hasPrize = prize["type"].exist();
  const double extraWin = readOwnDraw(data);
  currentData.type = hasPrize ? prize["type"].i() : poker::NoHand;
  // From here on holdArr marks the winning cards. The player's holds are lost, which is why
  // PokerTable::lockHolds copies them before the draw is asked for.
  currentData.holdArr = checkHold.Check(currentData.reels, currentData.type);

  SlotData& result = mainResult();
  // The extra money counts here only beside a prize for the hand; the same condition goes into
  // readTotal.
  result.mainWin = result.addWin = hasPrize ? readAmount(prize["win"], {line_bet, line}) + extraWin : 0;
  readTotal(data, hasPrize ? extraWin : 0);
  if (next) next();
}
