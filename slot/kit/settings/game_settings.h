// What a slot game says about itself in its "game.json": plate, pays, replies, roll, show and sounds.
//
// Whatever the file leaves out keeps the value it has here. So does whatever is wrong in it; each such mistake is
// named, and the game still plays.
#pragma once

#include "session/json/json.h"
#include "slot/kit/settings/roll_settings.h"

#include <map>
#include <string>
#include <vector>

// The file names a choice by its name here, with a small first letter: "reel": "column".
struct GameSettings {
  // ---- the plate
  enum class ReelKind { Cell, Column };  // what rolls by itself

  int reels = 5, rows = 4;
  ReelKind reel = ReelKind::Cell;
  int wild = -1;              // its symbol; -1 in a game without
  int holdWildsFrom = 0;      // the free spin, from 1, from which wilds stay in place; 0: never
  std::vector<int> tall;      // symbols that reach over their neighbours
  std::vector<int> specials;  // symbols that the pay table lacks, beside the wild

  // ---- what it pays
  std::vector<std::string> lines;               // for each line its cell on each reel, as in "0,1,2,3,4"
  std::map<int, std::vector<double>> paytable;  // by symbol: what 1, 2, 3 … of it pay; a scatter pays total bets
  std::vector<int> allPlate;                    // by symbol: the total bets that a whole plate of it pays
  std::vector<std::string> offers{"free", "jackpot"};  // what auto-spin can stop at; also "bonus" and "custom"

  // ---- scatters
  enum class ScatterRule {
    Counted,  // one is heard while `scattersNeeded` can still come, and so many are shown
    ByReel,   // the same, but only one is expected on each reel
    InARow,   // heard while they stand in a row from the left, and shown when they pay
  };
  // How free games win more of them. Unless they never do, scatters count in them too.
  enum class MoreFree {
    Never,
    AtOnce,
    AfterSet,   // those wait until the running set is over
    Collected,  // the same, and their scatters neither pay nor ring: the game shows what becomes of them
  };

  int scatter = -1;               // its symbol; -1 in a game without
  int scatterKinds = 1;           // so many symbols from `scatter` on count as one
  std::vector<int> scatterReels;  // on which they count
  int scattersNeeded = 2;         // for their sounds and their show
  int freeScattersNeeded = 0;     // for their show in free games; 0: as many
  ScatterRule scatterRule = ScatterRule::Counted;
  MoreFree moreFree = MoreFree::Never;

  // ---- the form of the server's replies
  enum class Result { Reels, Strip };           // a spin lists its symbols, or they are read at its stops
  enum class Theme { Reels, Sticks };           // it lists the strips, or counts their symbols and "sid" names one
  enum class Prizes { Lines, Ways, FromLeft };  // the third are lines too, in a shorter form
  enum class PrizeOrder {
    Reply,         // with the scatter last
    Win,           // the scatter first, then by win, then by symbol
    ScatterFirst,  // the reply's behind it
  };

  Result result = Result::Reels;
  Theme theme = Theme::Reels;
  Prizes prizes = Prizes::Lines;
  PrizeOrder prizeOrder = PrizeOrder::Reply;
  std::string prizeKey;  // under which a reply's "prizes" has them; unless set, "main" for `Lines`, else "line"
  std::string allPlateKey = "allplate";  // likewise, of the prize for a whole plate
  std::string multiplierKey;             // of a free spin's multiplier in its result

  // ---- the sections of the file
  RollSettings roll;

  struct Show {
    enum class AllLines { OneByOne, Together };  // the second in features and normal auto-spin only
    // When lines that come together take the clip "allLinesBig".
    enum class AllLinesBig {
      Usual,          // in features, and from the medium win on
      FromFive,       // total bets
      BeforeFeature,  // and then they come even for one prize
    };
    enum class PrizeText { Reply, Paytable };   // where its numbers come from

    std::vector<std::string> steps;          // of `WinShow`, in order
    bool scattersWhenPaid = false;           // they are shown whatever their number
    bool scatterCommonGameRunFinal = false;  // when the bar has counted, the show goes on until each prize was lit
    bool skipShowsTotal = false;  // a skipped show has the round's win so far, as have all lines of a paid spin
    PrizeText prizeText = PrizeText::Reply;

    // The step "allLines".
    AllLines allLines = AllLines::OneByOne;
    AllLinesBig allLinesBig = AllLinesBig::Usual;
    double lineGap = 0.12;               // seconds between lines that grow one after another; 0: all at once
    bool allLinesAfterScatters = false;  // together, also in play by hand
    bool allLinesAtGodSpeed = false;     // from the medium win on, even for one prize

    // The symbols of lit cells.
    std::vector<int> animated;  // those that have frames
    int passes = 1;             // of a symbol's frames; the wild's play once, those of a lone prize without end
    int minBigPrize = 1;        // those above it and below the wild shine when they win
  } show;

  struct Round {
    // When the bar gets the report "AFTER_ROLL".
    enum class AfterRoll {
      EachPlate,
      FirstPlate,  // of a round
      LostSpin,
      AfterShow,  // of a lost spin: the show follows every spin, and the bar hears only how it ends
    };

    AfterRoll afterRoll = AfterRoll::EachPlate;
    bool stopsAtOnce = false;      // "CAN_SKIP_ROLL" follows the start, whatever the plate says
    bool onlyPlayerStops = false;  // the bar's own stop requests leave the plate rolling
    bool skipsAtOnce = false;      // fast play ends a show without the clip "skip"
    bool endsWithoutWin = false;   // "GAME_END" also follows a feature that won nothing
  } round;

  struct Sound {
    // What the music does after the fanfare; with the third it stays away if that win leads into free games.
    enum class AfterBigWin { Resumes, Restarts, AwaitsFreeGames };

    int spins = 1;           // how many spin sounds take turns
    double audioLower = 1;   // volume of the effects outside free games
    bool baseMusic = false;  // "base_music" plays outside free games
    AfterBigWin afterBigWin = AfterBigWin::Resumes;
    double rollMusicVolume = 1;  // of the base game's music while the reels roll
    double winAudioVolume = 1;   // of the music while a small win is counted
  } sound;

  // Of a game whose player chooses the kind of free games.
  struct Choice {
    std::vector<std::string> texts;  // messages that auto-spin lists: the one for chance, then one for each option
    std::vector<int> counts;         // options that it lists by their games, with the format "fgAutoChoose_format"
    bool playsAllResults = false;    // of the reply, whatever its "times" says
  } choice;

  // Of a game with the ring bonus.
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

  JSON own = nullptr;  // what only the game's own classes read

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
