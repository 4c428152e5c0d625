// What a slot game says about itself in its "game.json": plate, roll, show, lines and pay table.
//
// Whatever the file leaves out keeps the value it has here. So does whatever is wrong in it; each such mistake is
// named, and the game still plays.
#pragma once

#include "session/json/json.h"

#include <map>
#include <string>
#include <vector>

enum class StopKind { Plain, Suspense, Early, Slow };

// The file names a choice by its name here, with a small first letter: "reel": "column".
struct GameSettings {
  enum class ReelKind { Cell, Column };
  enum class Result { Reels, Strip };           // the reply lists the symbols, or they are read at its stops
  enum class Theme { Reels, Sticks };           // it lists the strips, or counts their symbols and "sid" names one
  enum class Prizes { Lines, Ways, FromLeft };  // the third are lines too, in a shorter form
  // The reply's with the scatter last; the scatter first, then by win, then by symbol; the reply's behind the scatter.
  enum class PrizeOrder { Reply, Win, ScatterFirst };
  // Shown from `scattersNeeded`; heard from the left, shown when they pay; as the first, one expected on each reel.
  enum class ScatterRule { Counted, InARow, ByReel };
  enum class AllLines { OneByOne, Together };   // the second in features and normal auto-spin only
  enum class LitCells { Shining, Blinking };    // what those do that play no frames
  enum class Passing { Backwards, Forwards, Random };  // the second shows nothing but fillers
  enum class EarlyStop { Together, Chain };     // the second in cell order: each landing frees the next
  enum class PrizeText { Reply, Paytable };     // where its numbers come from

  int reels = 5, rows = 4;
  int wild = -1, scatter = -1;    // their symbols; -1 in a game without
  int scatterKinds = 1;           // so many symbols from `scatter` on count as one
  std::vector<int> scatterReels;  // on which scatters count
  int scattersNeeded = 2;         // for their sounds and their show
  int freeScattersNeeded = 0;     // for their show in free games; 0: as many
  int holdWildsFrom = 0;          // the free spin, from 1, from which wilds stay in place; 0: never
  ReelKind reel = ReelKind::Cell;
  Result result = Result::Reels;
  Theme theme = Theme::Reels;
  Prizes prizes = Prizes::Lines;
  std::string prizeKey;  // under which a reply's "prizes" has them; unless set, "main" for lines and "line" for ways
  std::string allPlateKey = "allplate";  // likewise, of the prize for a whole plate
  PrizeOrder prizeOrder = PrizeOrder::Reply;
  ScatterRule scatterRule = ScatterRule::Counted;
  std::vector<int> tall;       // symbols that reach over their neighbours
  std::vector<int> specials;   // symbols that the pay table lacks, beside the wild
  bool addsFreeGames = false;  // scatters count in free games too, and win more of them
  bool addsAfterSet = false;   // those wait until the running set of them is over
  bool collectsScatters = false;  // in free games they neither pay nor ring: the game shows what becomes of them
  std::string multiplierKey;   // of a free spin's multiplier in its result
  std::vector<std::string> offers{"free", "jackpot"};  // what auto-spin can stop at; also "bonus" and "custom"

  struct Bounce {
    double height = 14, seconds = 0.22;
  };
  // When `count` of the reels `on` have landed with its symbol, the later ones of `holds` are held in turn.
  struct Trigger {
    int symbol = -1;             // -1: the scatter, where it counts
    std::vector<int> on, holds;  // reels; all of them if left out
    int count = 2;
    bool countsCells = false;   // else reels
    bool whileLanding = false;  // the first held reel without the symbol is the last
    bool inFreeGames = true;
  };
  struct Suspense {
    std::vector<Trigger> triggers;
    double music = 1;  // its volume from the first held reel to the end of the roll
    double speed = 8, seconds = 1.5, rareSeconds = 2.5;
    int rareOneIn = 0;
  };
  struct SlowPlay {
    int hook = -1, afterReel = 1;  // in a spin with this "hook", the other columns slow down when that one has landed
    double speed = 8, reelGap = 0.5;
  };

  struct Roll {
    double speed = 20, fastSpeed = 60;  // symbols a second; the second after an early stop
    double skipFrom = 0.3;              // seconds from the start until the player may stop it
    double firstStop = 0.8;
    double cellGap = 0.04, reelGap = 0.12;  // to the next stop within a reel, and on the next reel
    Bounce bounce;
    std::map<StopKind, Bounce> bounces;  // of the kinds that have their own
    int walk = 0;                        // symbols that a column passes between its jump and the one below the result
    int fillers = 0, fillerKinds = 8;    // so many follow each jump, from the symbols below that number
    std::vector<int> hidden;             // if there are any, only these give way to fillers
    Passing passing = Passing::Backwards;
    EarlyStop earlyStop = EarlyStop::Together;
    bool landsOnStrip = false;  // a column shows what its strip has at the stop, whatever the reply lists
    bool stopSounds = true;
    // In place of the rule's sounds: the last column on which the first scatter is heard, the second, and so on.
    std::vector<int> scattersHeardUpTo;
    bool oneSoundAReel = false;        // of its cells, only the last sounds its stop
    bool earlyStopInFreeGames = true;  // the player may stop them
    Bounce pull{0, 0};                 // a reel rises so far before it rolls
    double slowDownSeconds = 0.4;
    Suspense suspense;
    SlowPlay slow;
    std::vector<std::string> hookClips;  // by "hook": the clip for which the stops wait
    std::vector<int> drops;              // symbols that land with frames of their own
    bool dropsInARow = false;            // a scatter lands still unless each scatter reel before it has one
    double lostWait = 0, lostWaitGodSpeed = 0;  // seconds after a lost spin in auto-spin, and in the fastest play

    Bounce bounceOf(StopKind kind) const { return bounces.contains(kind) ? bounces.at(kind) : bounce; }
    std::string clipOf(int hook) const { return hook >= 0 && hook < std::ssize(hookClips) ? hookClips[hook] : ""; }
  } roll;

  struct Show {
    std::vector<std::string> steps;  // of `WinShow`, in order
    double lineGap = 0.12;           // seconds between lines that grow one after another; 0: all at once
    std::vector<int> animated;       // symbols that have frames
    int minBigPrize = 1;             // those above it and below the wild shine when they win
    AllLines allLines = AllLines::OneByOne;
    bool allLinesBigFromFive = false;        // total bets; else lines that come together take that clip in features too
    bool allLinesBeforeFeature = false;      // even for one prize, and only then with the clip "allLinesBig"
    bool allLinesAfterScatters = false;      // together, also in play by hand
    bool scatterCommonGameRunFinal = false;  // when the bar has counted, the show goes on until each prize was lit
    bool allLinesAtGodSpeed = false;         // from the medium win on, even for one prize
    PrizeText prizeText = PrizeText::Reply;
    bool scattersWhenPaid = false;  // whatever their number
    bool skipShowsTotal = false;    // a skipped show has the round's win so far, as have all lines of a paid spin
    int passes = 1;  // of a symbol's frames; the wild's always play once
    LitCells litCells = LitCells::Shining;
    // Where cells blink, only wilds and scatters play frames, and the symbols below `minBigPrize` on so many reels.
    int canPlayAniCount = 5;
    int shineTime = 4;                // steps of a blink
    double shineRate = 0.2;           // seconds of each
    int finalIDX = -1, stopIDX = -1;  // frames hold on the first, and the prize goes dark after the second; -1: never
  } show;

  struct Round {
    bool stopsAtOnce = false;  // "CAN_SKIP_ROLL" follows the start, whatever the plate says
    bool onlyPlayerStops = false;  // the bar's own stop requests leave the plate rolling
    bool reportsShow = true;   // else the show follows every spin, and the bar hears only how it ends
    bool endsWithoutWin = false;  // "GAME_END" also follows a feature that won nothing
    bool reportsRollOnce = false;  // "AFTER_ROLL" follows only the first plate of a round
    bool skipsAtOnce = false;      // fast play ends a show without the clip "skip"
    bool reportsRollOfWin = true;  // else only a lost spin reports "AFTER_ROLL"
  } round;

  struct Sound {
    int spins = 1;          // how many spin sounds take turns
    double audioLower = 1;  // volume of the effects outside free games
    bool baseMusic = false;      // "base_music" plays outside free games
    bool restartsMusic = false;  // it starts anew after a big win
    bool silentUntilFreeGames = false;  // it stays away after a big win that leads into them
    double rollMusicVolume = 1;  // of the base game's music while the reels roll
    double winAudioVolume = 1;   // of the music while a small win is counted
  } sound;

  // Of a game whose player chooses the kind of free games.
  struct Choice {
    std::vector<std::string> texts;  // messages that auto-spin lists: the one for chance, then one for each option
    std::vector<int> counts;         // options that it lists by their games, with the format "fgAutoChoose_format"
    bool playsAllResults = false;    // of the reply, whatever its "times" says
  } choice;

  struct Ring {
    std::vector<int> cells;  // the id of each, clockwise from the top left corner: a symbol, or 88 for an exit
    int sequence = 1;        // the light slows down after more laps than these
    std::vector<int> pays;   // by symbol: total bets for each inner reel that shows it
    int fourOfAKind = 0;     // total bets
    int threeOfAKind = 0;    // total bets for the left or the right three; where they pay, they are shown
    bool furtherRuns = false;  // a round of the reply has six values, the last for runs while the inner reels stand
    bool countsUp = true;      // else the label has the win at once
    bool barCounts = true;     // a round that wins reports "START_ANI"
    bool startsOver = false;   // each bonus begins on cell 0, not where the last has ended
    bool soundForEachStep = false;  // of run-up and slow-down: "ring_slow_0" and so on
  } ring;

  std::vector<int> allPlate;                    // by symbol: the total bets that a whole plate of it pays
  std::vector<std::string> lines;               // for each line its cell on each reel, as in "0,1,2,3,4"
  std::map<int, std::vector<double>> paytable;  // by symbol: what 1, 2, 3 … of it pay; a scatter pays total bets
  std::vector<int> freeGames;                   // how many 1, 2, 3 … scatters give
  JSON own = nullptr;                           // what only the game's own classes read

  bool hasColumns() const { return reel == ReelKind::Column; }
  int rowsOfReel() const { return hasColumns() ? rows : 1; }
  int cells() const { return reels * rows; }
  bool knows(int symbol) const;
  bool isScatter(int symbol) const { return scatter >= 0 && symbol >= scatter && symbol < scatter + scatterKinds; }
  bool countsScatterAt(int cell) const;

  // `linesInPlay` is the catalogue's count, which a game with lines must have.
  static GameSettings read(const JSON& file, int linesInPlay, std::vector<std::string>& mistakes);
};

// The picture of a symbol: "symbol_07". Its frames are "symbol_07_000" and so on.
std::string symbolPicture(int symbol);
