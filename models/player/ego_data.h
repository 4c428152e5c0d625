// The best spins of a player: those whose win reached a multiple of the bet that the player has chosen.
#pragma once

#include <string>
#include <vector>

class JSON;

struct EgoDataItem {
  std::string spinID, gameID;
  bool isFavorite = false;
  int roomNO = 0, macNO = 0;  // machines count from 0
  int timestamp = 0;
  int bet = 0;  // the win as a multiple of the bet
  double winScore = 0;
};

struct EgoData {
  std::string gid;       // "other" for all other players
  std::string strategy;  // by which they are kept; none are recorded while it is empty
  int minMultiple = 0;   // of the bet, from which a win counts
  int maxFavorite = 0;
  std::vector<EgoDataItem> list;

  void read(const JSON& answer);
  int curFavorite() const;
  void mark(const std::string& spinID, bool isFavorite);
  std::vector<std::string> spinIDs(bool favourite) const;

  // "TIME", "SCORE" or "MULTIPLE", as the device remembers it; empty at first.
  std::string sortType() const;
  // Remembers the key and sorts by it, largest first. Favourites come before the rest.
  void sort(const std::string& key);
};
