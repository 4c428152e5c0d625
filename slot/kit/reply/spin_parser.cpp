/*
 * Reads a whole round up front and then hands out its spins one at a time. `spinCallBack` empties
 * the records, and `InitMainData` reads the paid spin, the free spins and the bonus rounds in that
 * order, as each starts from the wins before it. From then on `spin_` points to the spin being
 * played and `current_` to the plate being shown, which differ during respins. Both point into the
 * records, so they are moved to `main_data_` before the free spins are cleared.
 */
#include "slot/kit/reply/spin_parser.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

// Must run before `InstallGameData`, which parses these routes and leads to `readTheme`, where
// `scene_` is used.
void SpinParser::Install(SlotScene& scene) {
  scene_ = &scene;
  line_route_str = scene.settings().lines;
}

void SpinParser::readTheme(const JSON& theme) {
  if (theme.has("defaultFreeGame")) defaultFreeGame_ = theme["defaultFreeGame"].i();
  if (scene_->settings().theme != GameSettings::Theme::Sticks) return;
  // Replaces the strips taken from "reels". Base game and free games share one shuffle, so a strip
  // number means the same strip in both.
  fg_ribbon_data = ribbon_data = readSticks(theme, engine().random());
}

void SpinParser::spinCallBack(const JSON& data, Next next) {
  spinCallBack_json = data;
  // Comes before `free_data_.clear()`, since `current_` and `spin_` may still point to a free
  // spin.
  makeCurrent(main_data_);
  main_data_.total_times = 0;
  main_data_.changed = nullptr;
  main_data_.slotdata.ClearData();
  free_data_.clear();
  bonus_data_.clear();
  bonusTime_ = 0;
  next();
}

void SpinParser::InitMainData(double lineBet, const JSON& data, Next next) {
  line_bet = lineBet;
  freeGameNum_ = data["free"].has("type") ? data["free"]["type"].i() : -1;
  if (!readMainSpin(data) || !readFreeSpins(data) || !readBonus(data["bonus"])) {
    logError("game ", gameID, ": a plate of the spin has the wrong size or an unknown strip");
    // `next` isn't called in this case, so the round doesn't go on with half-read records.
    return global().QOR->error_callback();
  }
  if (next) next();
}

void SpinParser::makeCurrent(SpinData& spin) {
  current_ = spin_ = &spin;
  // Lets `InitReSpinData` begin with the first respin of this spin.
  spinTime_ = 0;
}

// The index counts from 0 while `now_times` counts from 1. `at` throws if there is no such spin.
void SpinParser::InitFreeGameData(int idx) { makeCurrent(free_data_.at(static_cast<std::size_t>(idx))); }

// A respin has all that concerns the round from its spin.
void SpinParser::InitReSpinData() {
  // Goes by `spin_` and not `current_`, which is the previous respin from the second call on. Each
  // call moves to the next one.
  SpinData& plate = spin_->respins.at(static_cast<std::size_t>(spinTime_++));
  plate.total_times = spin_->total_times;
  plate.now_times = spin_->now_times;
  plate.addedTimes = spin_->addedTimes;
  plate.nextMode = spin_->nextMode;
  plate.slotdata.totalWin = spin_->slotdata.totalWin;
  plate.slotdata.totalWin_str = spin_->slotdata.totalWin_str;
  current_ = &plate;
}

// Replaces the free spins after the player has chosen, while the paid plate stays as read. After 3
// played spins the new reply must hold at least 4; the third becomes current again, so that play
// goes on with the fourth.
bool SpinParser::readChosen(int option, const JSON& reply) {
  const JSON result = reply["spinResult"].json();
  // Taken before `makeCurrent` resets `current_`.
  const int played = current_->now_times;
  if (!result.has("free")) return false;
  const JSON jackpot = spinCallBack_json["spinResult"]["jpPrize"].json();
  // Carries the jackpot over from the old reply before that is replaced; without it `readTotal`
  // would drop the jackpot from the total.
  if (jackpot && !result.has("jpPrize")) result.Set("jpPrize", jackpot);
  spinCallBack_json = reply;
  freeGameNum_ = option;
  makeCurrent(main_data_);
  free_data_.clear();
  readTotal(result);
  if (!readFreeSpins(result) || std::ssize(free_data_) <= played) return false;
  if (played > 0) InitFreeGameData(played - 1);
  return true;
}

const MaryData& SpinParser::InitBonusGameData(int idx) {
  const MaryData& round = bonus_data_.at(static_cast<std::size_t>(idx));
  main_data_.slotdata.addWin = round.total_win;
  return round;
}

bool SpinParser::readBonus(const JSON::Value& bonus) {
  // A game without a ring has no bonus rounds, so it passes whatever the reply holds.
  if (scene_->settings().ring.cells.empty()) return true;
  auto rounds = readRingRounds(bonus, scene_->settings(), line_bet * line, main_data_.slotdata.addWin);
  if (!rounds) return false;
  bonus_data_ = std::move(*rounds);
  bonusTime_ = bonus["times"].i();
  return true;
}

// The order matters: prizes light cells of the plate, the scatter prize needs the marks of
// `findScatters`, and sorting comes after `readOwn` so that prizes added there are sorted too.
// `now_times` and `addWin` must be set beforehand.
bool SpinParser::readSpin(const JSON& result, const Strips& strips, SpinData& into) {
  const GameSettings& game = scene_->settings();
  SlotData& plate = into.slotdata;
  const auto shows = [this](int reel, int symbol) { return scene_->effects().shows(reel, symbol); };
  const bool sound = game.result == GameSettings::Result::Strip
                         ? readPlateAtStops(result["plate"], game, strips, shows, plate)
                         : readPlate(result["plate"], game, strips, plate);
  if (!sound) return false;
  into.plate = result["plate"].json();
  into.hook = result["plate"]["hook"].exist() ? result["plate"]["hook"].i() : -1;

  const JSON::Value& prizes = result["prizes"];
  const JSON::Value& listed = prizes[game.prizeKey];
  if (game.prizes == GameSettings::Prizes::Ways) readWayPrizes(listed, game, stake(), plate);
  else if (game.prizes == GameSettings::Prizes::FromLeft) readLeftPrizes(listed, line_route, stake(), plate);
  else readLinePrizes(listed, line_route, stake(), plate);
  readAllPlatePrize(prizes[game.allPlateKey], game, stake(), plate);
  // The paid spin always has its scatters marked. A free one has them only where free spins can
  // win more, and where these are `Collected` they are marked without a prize.
  if (into.now_times == 0 || game.moreFree != GameSettings::MoreFree::Never) {
    findScatters(game, plate);
    const bool pays = into.now_times == 0 || game.moreFree != GameSettings::MoreFree::Collected;
    if (pays) readScatterPrize(prizes["scatter"], game.scatter, stake(), plate);
  }
  if (!readOwn(result, into)) return false;
  if (game.prizeOrder == GameSettings::PrizeOrder::Win) sortPrizesByWin(game, plate);
  if (game.prizeOrder == GameSettings::PrizeOrder::ScatterFirst) {
    // Stable, so all other prizes keep the order in which they were read.
    std::ranges::stable_partition(plate.prize_list, [&](const auto& prize) { return prize.item == game.scatter; });
  }
  return true;
}

bool SpinParser::readMainSpin(const JSON& result) {
  if (!readSpin(result, ribbon_data, main_data_)) return false;
  readTotal(result);
  return true;
}

void SpinParser::readTotal(const JSON& result, double extraWin) {
  SlotData& plate = main_data_.slotdata;
  haveJpPrize = result["jpPrize"].exist();
  if (haveJpPrize) jpPrize = readJackpot(result["jpPrize"], scene_->bar().isReplay);
  // The jackpot is already money, so it isn't scaled by the bet.
  plate.jpWin = result["jpPrize"]["win"].d();
  plate.totalWin = readAmount(result["totalWin"], stake()) + extraWin + plate.jpWin;

  // Beside a jackpot, only room 0 writes the fractions of a line bet.
  const bool whole = haveJpPrize && slot().local_room_no != 0;
  // Affects only the text: in room 1 with a jackpot, a line bet of 2.5 and a win of [10, 0],
  // `totalWin` takes 25 but the text 20, each plus the jackpot.
  const double written = readAmount(result["totalWin"], {whole ? std::floor(line_bet) : line_bet, line}) + plate.jpWin;
  plate.totalWin_str = winText(written + extraWin);
}

// Each plate of a round carries the total of the round, and its number of free games.
void SpinParser::giveTotal(SpinData& spin) const {
  // Covers the spin and its final plate, which may be the same record. Respins in between get
  // theirs from `InitReSpinData`.
  for (SpinData* one : {&spin, &spin.last()}) {
    one->total_times = spin.total_times;
    one->slotdata.totalWin = main_data_.slotdata.totalWin;
    one->slotdata.totalWin_str = main_data_.slotdata.totalWin_str;
  }
}

bool SpinParser::readFreeSpins(const JSON& spinResult) {
  const GameSettings& game = scene_->settings();
  const JSON free = spinResult["free"].json();  // no reference: `readOwn` may add members to the result
  if (game.choice.playsAllResults && free && !scene_->bar().isReplay) free.Set("times", free["results"].count());
  main_data_.total_times = std::clamp(free["times"].i(), 0, free["results"].count());
  giveTotal(main_data_);
  for (SpinData& spin : countFreeSpins(free, game)) {
    const JSON::Value& result = free["results"][spin.now_times - 1];
    SpinData& before = free_data_.empty() ? main_data_ : free_data_.back();
    // Continues from the final plate of the spin before: if the paid spin won 10 and the first
    // free one 5, the second starts at 15. It must precede `readSpin`, which adds to it.
    spin.slotdata.addWin = spin.lastTotalWin = before.last().slotdata.addWin;
    spin.multiplier = result[game.multiplierKey].i();
    if (!readSpin(result.json(), fg_ribbon_data, spin)) return false;
    // After `readSpin`, since `readOwn` may have given the spin further plates that need the total
    // too.
    giveTotal(spin);
    free_data_.push_back(std::move(spin));
  }
  const bool mayAsk = !game.choice.texts.empty() && !scene_->bar().isReplay;
  // Only the last spin of the round may lead to a choice, so the paid one is reset first. The mode
  // comes from the stored reply, which `readChosen` therefore replaces before it calls this.
  main_data_.nextMode = 0;
  (free_data_.empty() ? main_data_ : free_data_.back()).nextMode =
      mayAsk ? spinCallBack_json["spinResult"]["nextMode"].i() : 0;
  return true;
}
