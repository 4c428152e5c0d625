// What a slot game says about itself in its "game.json": plate, roll, show, lines and pay table.
//
// Whatever the file leaves out keeps the value it has here. So does whatever is wrong in it; each such mistake is
// named, and the game still plays.
#pragma once

#include "session/json/json.h"

#include <map>
#include <string>
#include <vector>

struct GameSettings {
  int reels = 5, rows = 4;
  int wild = -1, scatter = -1;    // their symbols; -1 in a game without
  std::vector<int> scatterReels;  // on which scatters count
  int scattersNeeded = 2;         // for their sounds and their show
  int holdWildsFrom = 0;          // the free spin, from 1, from which wilds stay in place; 0: never

  struct Roll {
    double speed = 20, fastSpeed = 60;  // symbols a second; the second after an early stop
    double skipFrom = 0.3;              // seconds from the start until the player may stop it
    double firstStop = 0.8;
    double cellGap = 0.04, reelGap = 0.12;  // to the next stop within a reel, and on the next reel
    double bounceHeight = 14, bounceSeconds = 0.22;
  } roll;

  struct Show {
    std::vector<std::string> steps;  // of `WinShow`, in order
    double lineGap = 0.12;           // seconds between lines that grow one after another
    std::vector<int> animated;       // symbols that have frames
    int minBigPrize = 1;             // those above it and below the wild shine when they win
  } show;

  struct Sound {
    int spins = 1;          // how many spin sounds take turns
    double audioLower = 1;  // volume of the effects outside free games
  } sound;

  std::vector<std::string> lines;               // for each line its cell on each reel, as in "0,1,2,3,4"
  std::map<int, std::vector<double>> paytable;  // by symbol: what 1, 2, 3 … of it pay; a scatter pays total bets
  std::vector<int> freeGames;                   // how many 1, 2, 3 … scatters give

  int cells() const { return reels * rows; }
  bool knows(int symbol) const { return symbol >= 0 && (paytable.contains(symbol) || symbol == wild); }
  bool countsScatterAt(int cell) const;

  // `linesInPlay` is the catalogue's count, which a game with lines must have.
  static GameSettings read(const JSON& file, int linesInPlay, std::vector<std::string>& mistakes);
};

// The picture of a symbol: "symbol_07". Its frames are "symbol_07_000" and so on.
std::string symbolPicture(int symbol);
