// Which of the symbols that come in on a reel are gold. A strip of flags is read backwards beside the reel's own; a
// flag begins a block of four. The rows of the result are as the reply has them, and a block that they cut at the top
// goes on above them.
#pragma once

#include <array>
#include <optional>
#include <vector>

using GoldRows = std::array<bool, 4>;  // of one reel, from the top

class GoldStrip {
public:
  // Where a reel's gold starts and stops. `flags` must not be empty; positions count round it.
  struct Run {
    std::vector<int> flags{0};
    int start = 0, stop = 0;

    bool isGoldAt(long long position) const;
    GoldRows rowsAtStop() const;
  };

  void roll(Run run, GoldRows result);
  // The reel stands with these rows.
  void rest(GoldRows rows);
  // For the next symbol. `row` is where it will stand, once the reel is stopping.
  bool next(std::optional<int> row);

private:
  Run run_;
  GoldRows result_{};
  long long position_ = 0;
  int GoldItemNum_ = 0;  // of the block that is coming in
};
