// Shares out the room of an atlas page. Pictures of similar height stand side by side on a shelf; room that is given
// back is used again.
#pragma once

#include <optional>
#include <vector>

class Shelves {
public:
  struct Spot {
    int x, y, width, height;
  };
  Shelves(int width, int height) : shelves_{{0, height, {{0, width, false}}}} {}

  // Nothing when there is no room left.
  std::optional<Spot> take(int width, int height);
  void giveBack(const Spot& spot);
  int emptyRows() const;  // over the whole width

private:
  struct Span {
    int x, width;
    bool used;
  };
  struct Shelf {
    int y, height;
    std::vector<Span> spans;
    bool isEmpty() const { return spans.size() == 1 && !spans[0].used; }
  };
  std::vector<Shelf> shelves_;
};
