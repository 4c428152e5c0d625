/*
 * Turns a game's "game.json" into `GameSettings`, collecting complaints instead of failing. Each
 * reader below takes one group of keys from a `SettingsSection`, with the range or the words that
 * it allows, and leaves the rest at its default. The order matters: the plate's size limits later
 * values, and the pay table, the wild and the specials decide which symbols later lists may hold.
 * Each section ends by naming the keys that nobody asked for, so a new key must be read before
 * that.
 */
#include "slot/kit/settings/game_settings.h"

#include "engine/text/format.h"
#include "slot/kit/reply/slot_game_data.h"
#include "slot/kit/settings/settings_section.h"

#include <algorithm>

namespace {

using Section = SettingsSection;

constexpr int mostReels = 9, mostSymbols = 99, mostBets = 1000000;
constexpr double longestWait = 10, highestPay = 1e9;

// Drops and names each symbol that the game doesn't know. With pays for 1 to 9, wild 0 and no
// specials, the list 1, 12 becomes 1, with a complaint about 12. It asks `knows`, so it works only
// once `wild`, `paytable` and `specials` have been read.
std::vector<int> readSymbols(const Section& in, const std::string& key, const JSON::Value& list,
                             const GameSettings& game) {
  std::vector<int> symbols = in.numbers<int>(key, list, 0, mostSymbols);
  std::erase_if(symbols, [&](int symbol) {
    if (!game.knows(symbol)) in.refuse(key, joined("has the symbol ", symbol, ", which the pay table lacks"));
    return !game.knows(symbol);
  });
  return symbols;
}

void readPlate(Section& in, GameSettings& game) {
  // Reels and rows come first, because limits below are made from them: on 5 by 4, scatter reels
  // go up to 4 and the scatters needed up to 20.
  in.number("reels", game.reels, 1, mostReels);
  in.number("rows", game.rows, 1, mostReels);
  // The words of a choice stand in the order of its enum's members; a new member needs its word at
  // the same place.
  in.choice("reel", game.reel, {"cell", "column"});
  in.choice("result", game.result, {"reels", "strip"});
  in.choice("theme", game.theme, {"reels", "sticks"});
  in.number("wild", game.wild, 0, mostSymbols);
  in.number("scatter", game.scatter, 0, mostSymbols);
  in.number("scatterKinds", game.scatterKinds, 1, mostSymbols);
  game.scatterReels = in.wholes("scatterReels", 0, game.reels - 1);
  in.number("scattersNeeded", game.scattersNeeded, 1, game.cells());
  in.number("freeScattersNeeded", game.freeScattersNeeded, 0, game.cells());
  in.number("holdWildsFrom", game.holdWildsFrom, 0, 1000);
  in.choice("scatterRule", game.scatterRule, {"counted", "byReel", "inARow"});
  in.choice("moreFree", game.moreFree, {"never", "atOnce", "afterSet", "collected"});
  game.multiplierKey = in.take("multiplierKey").str();
  // The list has a default, "free" and "jackpot", which an unconditional read would overwrite. A
  // list in the file replaces it as a whole and doesn't add to it.
  if (in.take("offers").exist()) game.offers = in.words("offers");
}

void readPays(Section& in, GameSettings& game) {
  // A row is a pair: the symbol, then the list of its pays. A symbol out of range loses its whole
  // row, and a second row for the same symbol replaces the first.
  for (const auto& row : in.take("paytable")) {
    if (!in.fits("paytable", row.value[0], 0, mostSymbols)) continue;
    std::vector<double> pays = in.numbers<double>("paytable", row.value[1], 0, highestPay);
    if (row.value[1].count() != game.reels) in.refuse("paytable", "has a row without one pay for each reel");
    // The table always has one pay for each reel, even after a complaint: on 5 reels, 0, 0, 5, 20
    // gets a fifth pay of 0, and a sixth pay is cut off.
    pays.resize(static_cast<std::size_t>(game.reels));
    game.paytable[row.value[0].i()] = std::move(pays);
  }
  game.specials = in.wholes("specials", 0, mostSymbols);
  game.allPlate = in.wholes("allPlate", 0, mostBets);
  in.choice("prizes", game.prizes, {"lines", "ways", "fromLeft"});
  // The default depends on `prizes`, so it is set after that choice and before the file's own key
  // can replace it.
  game.prizeKey = game.prizes == GameSettings::Prizes::Lines ? "main" : "line";
  if (in.take("prizeKey").exist()) game.prizeKey = in.take("prizeKey").str();
  if (in.take("allPlateKey").exist()) game.allPlateKey = in.take("allPlateKey").str();
  in.choice("prizeOrder", game.prizeOrder, {"reply", "win", "scatterFirst"});
  // Has to follow the pay table and the specials, or their symbols would be refused here.
  game.tall = readSymbols(in, "tall", in.take("tall"), game);
}

void readLines(Section& in, GameSettings& game, int linesInPlay) {
  for (const auto& line : in.take("lines")) {
    const std::vector<int> route = parseRoute(line.value.str());
    // The length is checked first, so that the loop can index the route by reel.
    bool sound = std::ssize(route) == game.reels;
    for (int reel = 0; sound && reel < game.reels; ++reel) {
      const int cell = route[static_cast<std::size_t>(reel)];
      // Cells are numbered row by row, so the remainder gives the reel. On 5 by 4 reels,
      // "0,6,12,8,4" is fine: 6 is on reel 1, 12 on 2, 8 on 3 and 4 on 4. In "0,5,2,3,4" the 5
      // lies on reel 0 again, and the line is refused.
      sound = cell >= 0 && cell < game.cells() && cell % game.reels == reel;
    }
    if (!sound) in.refuse("lines", joined("has ", line.value.ToString(), ", which is not one cell of each reel"));
    game.lines.push_back(sound ? line.value.str() : "");  // the lines behind it keep their numbers
  }
  // A wrong number of lines is only reported, and the lines are kept. A file without lines isn't
  // compared at all.
  if (!game.lines.empty() && std::ssize(game.lines) != linesInPlay) {
    in.refuse("lines", joined("has ", game.lines.size(), " lines, the catalogue ", linesInPlay));
  }
}

void readBounce(Section& in, RollSettings::Bounce& bounce) {
  in.number("bounceHeight", bounce.height, 0, 60);
  in.number("bounceSeconds", bounce.seconds, 0, longestWait);
}

// Each other kind of stop has a section, and bounces like a plain one unless that says otherwise.
Section kindOfStop(Section& in, const std::string& key, StopKind kind, RollSettings& roll) {
  Section section = in.section(key);
  // The assignment copies the plain bounce and yields the copy, which the section's own keys then
  // overwrite. With a plain height of 20 and 0.2 seconds, a section that only says 30 gets 30 and
  // 0.2.
  readBounce(section, roll.bounces[kind] = roll.bounce);
  // Returned still open, so that the caller can read the keys of this kind before it names the
  // unknown ones.
  return section;
}

RollSettings::Trigger readTrigger(Section& in) {
  RollSettings::Trigger trigger;
  in.number("symbol", trigger.symbol, 0, mostSymbols);
  trigger.on = in.wholes("on", 0, mostReels);
  trigger.holds = in.wholes("holds", 0, mostReels);
  in.number("count", trigger.count, 1, mostReels);
  in.flag("countsCells", trigger.countsCells);
  in.flag("whileLanding", trigger.whileLanding);
  in.flag("inFreeGames", trigger.inFreeGames);
  in.nameUnknownKeys();
  return trigger;
}

void readKindsOfStop(Section& in, RollSettings& roll) {
  // The plain bounce must be read before the kinds below, which start from a copy of it.
  readBounce(in, roll.bounce);
  kindOfStop(in, "early", StopKind::Early, roll).nameUnknownKeys();

  Section suspense = kindOfStop(in, "suspense", StopKind::Suspense, roll);
  for (Section& trigger : suspense.sections("triggers")) roll.suspense.triggers.push_back(readTrigger(trigger));
  suspense.number("music", roll.suspense.music, 0, 1);
  suspense.number("speed", roll.suspense.speed, 1, 200);
  suspense.number("seconds", roll.suspense.seconds, 0, longestWait);
  suspense.number("rareSeconds", roll.suspense.rareSeconds, 0, longestWait);
  suspense.number("rareOneIn", roll.suspense.rareOneIn, 0, 1000);
  suspense.nameUnknownKeys();

  Section slow = kindOfStop(in, "slow", StopKind::Slow, roll);
  slow.number("hook", roll.slow.hook, 0, 99);
  slow.number("afterReel", roll.slow.afterReel, 0, mostReels);
  slow.number("speed", roll.slow.speed, 1, 200);
  slow.number("reelGap", roll.slow.reelGap, 0, longestWait);
  slow.nameUnknownKeys();
}

void readRoll(Section in, GameSettings& game) {
  RollSettings& roll = game.roll;
  in.number("speed", roll.speed, 1, 200);
  in.number("fastSpeed", roll.fastSpeed, 1, 200);
  in.number("skipFrom", roll.skipFrom, 0, longestWait);
  in.number("firstStop", roll.firstStop, 0, longestWait);
  in.number("cellGap", roll.cellGap, 0, longestWait);
  in.number("reelGap", roll.reelGap, 0, longestWait);
  in.number("walk", roll.walk, 0, 50);
  in.number("fillers", roll.fillers, 0, 9);
  in.number("fillerKinds", roll.fillerKinds, 1, mostSymbols);
  roll.hidden = readSymbols(in, "hidden", in.take("hidden"), game);
  in.number("freshScatters", roll.freshScatters, 0, game.cells());
  in.choice("passing", roll.passing, {"backwards", "forwards", "random"});
  in.choice("earlyStop", roll.earlyStop, {"together", "chain"});
  in.flag("landsOnStrip", roll.landsOnStrip);
  in.choice("stopSounds", roll.stopSounds, {"eachStop", "eachReel", "none"});
  roll.scattersHeardUpTo = in.wholes("scattersHeardUpTo", 0, game.reels - 1);
  in.flag("earlyStopInFreeGames", roll.earlyStopInFreeGames);
  in.number("pullHeight", roll.pull.height, 0, 60);
  in.number("pullSeconds", roll.pull.seconds, 0, longestWait);
  in.number("slowDownSeconds", roll.slowDownSeconds, 0, longestWait);
  in.number("lostWait", roll.lostWait, 0, longestWait);
  in.number("lostWaitGodSpeed", roll.lostWaitGodSpeed, 0, longestWait);
  roll.hookClips = in.words("hookClips");
  roll.drops = readSymbols(in, "drops", in.take("drops"), game);
  in.flag("dropsInARow", roll.dropsInARow);
  // Reads from this same section, so it has to come before the unknown keys are named; else
  // "early", "suspense" and "slow" would be among them.
  readKindsOfStop(in, roll);
  in.nameUnknownKeys();
}

void readShow(Section in, GameSettings& game) {
  game.show.steps = in.words("steps");
  in.number("lineGap", game.show.lineGap, 0, longestWait);
  game.show.animated = readSymbols(in, "animated", in.take("animated"), game);
  // Symbols start at 0 and only those above this value shine, so it takes -1 to include symbol 0.
  in.number("minBigPrize", game.show.minBigPrize, -1, mostSymbols);
  in.choice("allLines", game.show.allLines, {"oneByOne", "together"});
  in.choice("allLinesBig", game.show.allLinesBig, {"usual", "fromFive", "beforeFeature"});
  in.flag("allLinesAfterScatters", game.show.allLinesAfterScatters);
  in.flag("scatterCommonGameRunFinal", game.show.scatterCommonGameRunFinal);
  in.flag("allLinesAtGodSpeed", game.show.allLinesAtGodSpeed);
  in.choice("prizeText", game.show.prizeText, {"reply", "paytable"});
  in.flag("scattersWhenPaid", game.show.scattersWhenPaid);
  in.flag("skipShowsTotal", game.show.skipShowsTotal);
  in.number("passes", game.show.passes, 1, 100);
  in.nameUnknownKeys();
}

void readRound(Section in, GameSettings::Round& round) {
  in.flag("stopsAtOnce", round.stopsAtOnce);
  in.flag("onlyPlayerStops", round.onlyPlayerStops);
  in.flag("endsWithoutWin", round.endsWithoutWin);
  in.flag("skipsAtOnce", round.skipsAtOnce);
  in.choice("afterRoll", round.afterRoll, {"eachPlate", "firstPlate", "lostSpin", "afterShow"});
  in.nameUnknownKeys();
}

void readSound(Section in, GameSettings::Sound& sound) {
  // At least 1, because `SlotSounds` takes the remainder by it.
  in.number("spins", sound.spins, 1, 100);
  in.number("audioLower", sound.audioLower, 0, 1);
  in.flag("baseMusic", sound.baseMusic);
  in.choice("afterBigWin", sound.afterBigWin, {"resumes", "restarts", "awaitsFreeGames"});
  in.number("rollMusicVolume", sound.rollMusicVolume, 0, 1);
  in.number("winAudioVolume", sound.winAudioVolume, 0, 1);
  in.nameUnknownKeys();
}

void readChoice(Section in, GameSettings::Choice& choice) {
  choice.texts = in.words("texts");
  choice.counts = in.wholes("counts", 1, 1000);
  in.flag("playsAllResults", choice.playsAllResults);
  in.nameUnknownKeys();
}

void readRing(Section in, GameSettings::Ring& ring) {
  // Read as plain numbers, not with `readSymbols`: that would drop the exits, whose 88 needn't be
  // a symbol of the game, and move the cells behind them.
  ring.cells = in.wholes("cells", 0, mostSymbols);
  in.number("sequence", ring.sequence, 0, 10);
  ring.pays = in.wholes("pays", 0, mostBets);
  in.number("fourOfAKind", ring.fourOfAKind, 0, mostBets);
  in.number("threeOfAKind", ring.threeOfAKind, 0, mostBets);
  in.flag("furtherRuns", ring.furtherRuns);
  in.flag("countsUp", ring.countsUp);
  in.flag("barCounts", ring.barCounts);
  in.flag("startsOver", ring.startsOver);
  in.flag("soundForEachStep", ring.soundForEachStep);
  in.nameUnknownKeys();
}

// These are for a server that draws its spins from the same file: the client takes them from the reply only.
void checkDraws(Section& in, const GameSettings& game) {
  // The results are thrown away. Reading reports values out of range and marks the keys as known,
  // so that they aren't named as unknown at the end.
  in.wholes("freeGames", 0, 1000);
  const JSON::Value& strips = in.take("strips");
  for (const auto& strip : strips) readSymbols(in, "strips", strip.value, game);
  // A cell names a strip by its index, so three strips allow 0 to 2.
  for (const char* key : {"stripOfCell", "freeStripOfCell"}) in.wholes(key, 0, strips.count() - 1);
  readSymbols(in, "ids", in.take("ids"), game);
  for (const auto& stick : in.take("sticks")) in.numbers<int>("sticks", stick.value, 0, 1000);
}

}  // namespace

bool GameSettings::knows(int symbol) const {
  // The test for 0 matters: a game without a wild has -1 there, and -1 would otherwise pass as a
  // known symbol.
  return symbol >= 0 && (paytable.contains(symbol) || symbol == wild || std::ranges::count(specials, symbol) > 0);
}

// The remainder is the cell's reel: with 5 reels, cell 12 is on reel 2. If `scatterReels` is
// empty, no cell counts.
bool GameSettings::countsScatterAt(int cell) const { return std::ranges::count(scatterReels, cell % reels) > 0; }

GameSettings GameSettings::read(const JSON& file, int linesInPlay, std::vector<std::string>& mistakes) {
  GameSettings game;
  // A file that isn't an object gives the defaults and this one complaint.
  if (!file.isObject()) {
    mistakes.emplace_back("it can't be read");
    return game;
  }
  Section in(file, "", mistakes);
  // Plate, pays and lines go first, as the sections below check their symbols and limits against
  // them.
  readPlate(in, game);
  readPays(in, game);
  readLines(in, game, linesInPlay);
  readRoll(in.section("roll"), game);
  readShow(in.section("show"), game);
  readRound(in.section("round"), game.round);
  readSound(in.section("sound"), game.sound);
  readChoice(in.section("choice"), game.choice);
  readRing(in.section("ring"), game.ring);
  checkDraws(in, game);
  // Kept as it is and unchecked here; taking it also keeps "own" from being named as unknown.
  game.own = in.take("own").json();
  in.nameUnknownKeys();
  return game;
}

// Two digits are enough, since the file's symbols go no higher than `mostSymbols`.
std::string symbolPicture(int symbol) { return "symbol_" + formatNumber(symbol, "00"); }
