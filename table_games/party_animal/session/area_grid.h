// The fifteen areas: three rows of colours with four animals each, and a row of the strip's three signs.
// An area's number is row × 4 + cell. On the wire every value by area is a list of rows.
#pragma once

#include "session/json/json.h"
#include "table_games/kit/bet.h"

#include <array>

namespace pa {

inline constexpr int colours = 3, animals = 4, rollRow = 3, rollTypes = 3, areaCount = 15;
inline constexpr int wheelSlots = 24;  // as many tickets, too

constexpr int areaOf(int row, int cell) { return row * animals + cell; }
// The wheel carries the animals the other way round: its item 0 is the animal of cell 3. Slot p holds item p mod 4.
constexpr int itemOfCell(int cell) { return animals - 1 - cell; }
constexpr int cellOfItem(int item) { return animals - 1 - item; }

struct Grid : std::array<Amount, areaCount> {
  Amount of(int area) const { return at(static_cast<std::size_t>(area)); }
  Amount of(int row, int cell) const { return of(areaOf(row, cell)); }
};

inline Grid readGrid(const JSON::Value& rows) {
  Grid grid{};
  for (int area = 0; Amount& value : grid) {
    value = std::max<Amount>(rows[area / animals][area % animals].l(), 0);
    ++area;
  }
  return grid;
}

}  // namespace pa
