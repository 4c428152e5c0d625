// The busiest frames of each slot and poker game, updated and drawn, beside the time they have at 60 frames a second.
// In most games these are the frames in which a large win is celebrated over the lit machine.
#include "slot_games/sml/scene.h"
#include "tests/bench/support/frame_at_60.h"
#include "tests/support/poker_test.h"

namespace {

struct Moment;

// A player at any machine, and the ways by which it comes to a moment.
struct Machine : PokerTest {
  void TestBody() override {}

  void celebrateSpin(const Moment& moment);
  void celebrateHand(const Moment& moment);
  void sendLights(const Moment& moment);
  void measure(benchmark::State& state, const Moment& moment);

  void frame() {
    engine.frame(frameLength);
    engine.screen().draw();
  }
  void fillTheAir() {
    for (int count = 0; count < 180; ++count) frame();
  }
};

struct Moment {
  const char *name, *gameID, *sample;
  int betLevel = 0;
  int freeSpin = 0;  // the one whose win it is; 0 for the spin that was paid for
  int frames = 360;  // no more than the moment lasts
  void (Machine::*reach)(const Moment&) = &Machine::celebrateSpin;
};

const Moment moments[] = {
    {.name = "att/five", .gameID = "1025", .sample = "five", .reach = &Machine::celebrateHand},
    {"bcgm/plate", "1013", "wholePlate"},
    {"bl/big", "1001", "big"},
    {.name = "bsfk/big", .gameID = "1021", .sample = "bonus", .frames = 200},
    {"cjsh/super", "1012", "wholePlate"},
    {.name = "ck/super", .gameID = "1006", .sample = "wholePlate", .freeSpin = 1},
    {.name = "clfl/super", .gameID = "1024", .sample = "sixPrizes", .betLevel = 4},
    {"dc/cascade", "1010", "cascade"},
    {"dz/big", "1011", "respins"},
    {"ebwl/super", "1018", "dragons"},
    {"fff/super", "1004", "jokers"},
    {"fj/super", "1007", "lionPlate"},
    {"gb/big", "1005", "big"},
    {"hb/grow", "1014", "growLarge"},
    {.name = "htw/storm", .gameID = "1015", .sample = "storm", .freeSpin = 3},
    {"huga/big", "1502", "big"},
    {"ig/big", "1026", "toad"},
    {"ksj/super", "1009", "super"},
    {.name = "pk5/royal", .gameID = "1023", .sample = "royal", .reach = &Machine::celebrateHand},
    {"qor/mega", "1002", "allPlateLines"},
    {"s8/super", "1019", "fourWhole"},
    {.name = "sbhz/locked", .gameID = "1022", .sample = "free", .freeSpin = 3},
    {"shg/plate", "1008", "allPlate"},
    {.name = "sml/lights", .gameID = "1020", .sample = "twentyStops", .frames = 200, .reach = &Machine::sendLights},
    {"xx/super", "1000", "super"},
};

void Machine::celebrateSpin(const Moment& moment) {
  bar().SetBet(moment.betLevel);
  spin(moment.sample);
  awaitFreeSpin(moment.freeSpin);
  awaitBar(BarState::CAN_SKIP_ANI);
  fillTheAir();
}

void Machine::celebrateHand(const Moment& moment) {
  deal(moment.sample);
  poker().draw().secondSpin();
  awaitBar(BarState::CAN_SKIP_ANI);
  fillTheAir();
}

// On the lamp board a light leaves for each further stop, on both rings.
void Machine::sendLights(const Moment& moment) {
  auto& game = dynamic_cast<SML_SSManager&>(scene());
  game.bet->AllInBet();
  spin(moment.sample);
  await([&] { return game.lightManager->win > 0; });
}

void Machine::measure(benchmark::State& state, const Moment& moment) {
  if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
  sitDown(moment.gameID);
  (this->*moment.reach)(moment);
  for (auto _ : state) frame();
}

void busiestFrames(benchmark::State& state, const Moment& moment) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  Machine().measure(state, moment);
}

bool registerMoments() {
  for (const Moment& moment : moments) {
    const std::string name = std::string("slot_") + moment.name;
    auto* measured = benchmark::RegisterBenchmark(name.c_str(), busiestFrames, moment)->Iterations(moment.frames);
    auto* reference = benchmark::RegisterBenchmark((name + "/frame_at_60").c_str(), frameAt60);
    for (auto* each : {measured, reference}) each->Unit(benchmark::kMillisecond)->UseRealTime();
  }
  return true;
}

[[maybe_unused]] const bool registered = registerMoments();

}  // namespace
