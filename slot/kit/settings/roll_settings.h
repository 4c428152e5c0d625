// How the reels of a game roll and stop: the section "roll" of its "game.json" (game_settings.h).
//
// A bounce is written as "bounceHeight" and "bounceSeconds", there and in the sections "early", "suspense" and "slow";
// the pull as "pullHeight" and "pullSeconds".
#pragma once

#include <map>
#include <string>
#include <vector>

enum class StopKind { Plain, Suspense, Early, Slow };

struct RollSettings {
  enum class Passing { Backwards, Forwards, Random };  // the second shows nothing but fillers
  enum class EarlyStop { Together, Chain };            // the second in cell order: each landing frees the next
  enum class StopSounds { EachStop, EachReel, None };  // the second: of a reel's cells only the last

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

  // ---- rolling
  Bounce pull{0, 0};                  // a reel rises so far before it rolls
  double speed = 20, fastSpeed = 60;  // symbols a second; the second after an early stop
  Passing passing = Passing::Backwards;
  std::vector<std::string> hookClips;  // by "hook": the clip for which the stops wait

  // ---- a column jumps on its strip to its result
  int walk = 0;                      // symbols that it passes between its jump and the one below the result
  int fillers = 0, fillerKinds = 8;  // so many follow each jump, from the symbols below that number
  std::vector<int> hidden;           // if there are any, only these give way to fillers; a fresh machine shows none
  int freshScatters = 0;             // that a fresh machine may show, lest it look like a win that nobody has paid
  bool landsOnStrip = false;         // it shows what its strip has at the stop, whatever the reply lists

  // ---- stopping
  double firstStop = 0.8;                 // seconds from the start
  double cellGap = 0.04, reelGap = 0.12;  // to the next stop within a reel, and on the next reel
  double skipFrom = 0.3;                  // seconds from the start until the player may stop it
  EarlyStop earlyStop = EarlyStop::Together;
  bool earlyStopInFreeGames = true;  // the player may stop them
  Suspense suspense;
  SlowPlay slow;
  double slowDownSeconds = 0.4;  // into either

  // ---- landing
  Bounce bounce;
  std::map<StopKind, Bounce> bounces;  // of the kinds that have their own
  StopSounds stopSounds = StopSounds::EachStop;
  // In place of the scatter rule's sounds: the last column on which the first scatter is heard, the second, and so on.
  std::vector<int> scattersHeardUpTo;
  std::vector<int> drops;                     // symbols that land with frames of their own
  bool dropsInARow = false;                   // a scatter lands still unless each scatter reel before it has one
  double lostWait = 0, lostWaitGodSpeed = 0;  // seconds after a lost spin in auto-spin, and in the fastest play

  Bounce bounceOf(StopKind kind) const { return bounces.contains(kind) ? bounces.at(kind) : bounce; }
  std::string clipOf(int hook) const { return hook >= 0 && hook < std::ssize(hookClips) ? hookClips[hook] : ""; }
};
