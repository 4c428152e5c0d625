/*
 * Puts a MonkeyFeed between each reel and its symbols, so that a reel may be dressed as something
 * other than what it holds. show() and start() bring the feeds into step with the reels.
 */
#include "slot_games/sbhz/roll_controller.h"

#include "engine/engine.h"
#include "engine/time/random.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot_games/sbhz/game_data.h"

namespace {

constexpr int standInKinds = 5;  // of fruit, for what can't be shown on the initial plate

}  // namespace

void SBHZ_RollController::Install(SlotScene& scene) {
  slotScene_ = &scene;
  // The feeds must exist before a reel is given a function that looks one up by number.
  feeds_.resize(scene.settings().reels);
  ReelSet::Install(scene);
  for (int number = 0; number < std::ssize(feeds_); ++number) {
    reel(number).dress = [=, this](int symbol, std::optional<int> row) { return dressOf(number, symbol, row); };
  }
}

std::string SBHZ_RollController::dressOf(int number, int symbol, std::optional<int> row) {
  // Asking moves the feed on, so it is done once for each symbol that comes in. An empty name
  // means the symbol needs no dress.
  const int shown = feeds_[number].next(symbol, row);
  return shown == symbol ? "" : slotScene_->effects().pictureOf(shown);
}

void SBHZ_RollController::show(const std::vector<int>& symbols) {
  ReelSet::show(symbols.empty() ? initialPlate() : symbols);
  for (int number = 0; number < std::ssize(feeds_); ++number) {
    // The feed must know the top symbol first: if that is a belly, the cell above the edge has to
    // become its head.
    feeds_[number].standOn(reel(number).symbolAt(0));
    reel(number).setDress(-1, dressOf(number, reel(number).symbolAt(-1), -1));
  }
}

std::vector<int> SBHZ_RollController::initialPlate() const {
  const GameSettings& game = slotScene_->settings();
  Random& random = engine().random();
  std::vector<int> plate(game.cells());
  for (int number = 0; number < game.reels; ++number) {
    const std::vector<int> strip = dynamic_cast<SBHZ_GameData&>(slotScene_->data()).initStrip(number);
    const int top = random.whole(0, static_cast<int>(strip.size()));
    for (int row = 0; row < game.rows; ++row) {
      // The strip wraps round: from top 19 of 20 symbols, the rows take 19, 0, 1.
      const int symbol = strip.empty() ? -1 : strip[(top + row) % strip.size()];
      plate[number + row * game.reels] = game.knows(symbol) ? symbol : sbhz::firstFruit + random.whole(0, standInKinds);
    }
  }
  return plate;
}

void SBHZ_RollController::start(const SpinData& spin) {
  for (MonkeyFeed& feed : feeds_) feed.start(spin.now_times > 0, spin.hook >= 0);
  ReelSet::start(spin);
}
