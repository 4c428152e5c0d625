/*
 * Sets up what all games share before their first spin: sizes, line routes, strips and empty
 * records. It also supplies the format in which wins are written.
 */
#include "slot/kit/reply/slot_game_data.h"

#include "engine/text/format.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "shell/common/common_manager.h"

#include <charconv>
#include <ranges>

// `column` is the number of cells on a reel and `row` the number of reels: (3, 5) makes 15 cells
// and 5 entries for each list by reel. Positions start at -1 because 0 can be a symbol.
SlotGameData::SlotData::SlotData(int column, int row) {
  const auto cells = static_cast<std::size_t>(column * row);
  for (auto* list : {&reels, &first_reels}) list->resize(cells);
  for (auto* list : {&scatter_pos, &bonus_pos}) list->resize(cells, -1);
  for (auto* list : {&wild_flag, &scatter_flag, &bonus_flag, &ribbon_idx, &ribbon_start, &ribbon_pos}) {
    list->resize(static_cast<std::size_t>(row));
  }
}

// Symbols, strips, flags and positions stay, so the old plate can still be shown until the next is
// read.
void SlotGameData::SlotData::ClearData() {
  prize_list.clear();
  ap_list.clear();
  totalWin = mainWin = addWin = bonusWin = jpWin = 0;
  wild_count = bonus_count = scatter_count = 0;
}

void SlotGameData::InstallGameData(const std::string& id, int cellsOnReel, int reelCount, Next next) {
  gameID = id;
  column = cellsOnReel;
  row = reelCount;
  const auto* game = slot().getGameData(id);
  line = game ? game->lines : 0;
  line_route.clear();
  for (const std::string& text : line_route_str) line_route.push_back(parseRoute(text));
  // Sizes and routes must be set by now, since a game's override may use them.
  makeRecords();
  if (!hasTheme()) return next();
  // `next` waits for the reply, and the callback uses this component, which must live until then.
  slot().GameRibbon(*this, id, user().room, [this, next = std::move(next)](const JSON& theme) {
    ribbon_data = fg_ribbon_data = Slot::ParseRibbonAry(theme["reels"].json());
    readTheme(theme);
    next();
  });
}

std::string SlotGameData::totalwinFormat() { return common().getSlotGameValueFormat(); }

int SlotGameData::MidpointRoundingNum() {
  const std::string format = totalwinFormat();
  return format == "N1" ? 1 : format == "N2" ? 2 : 0;
}

std::string winText(double amount) { return formatNumber(amount, SlotGameData::totalwinFormat()); }

std::vector<int> parseRoute(std::string_view text) {
  std::vector<int> cells;
  for (const auto piece : std::views::split(text, ',')) {
    // `from_chars` leaves its target alone when it fails, so "0,x,12" gives 0, -1, 12. It skips no
    // blanks either: " 6" gives -1.
    int cell = -1;
    std::from_chars(std::to_address(piece.begin()), std::to_address(piece.end()), cell);
    cells.push_back(cell);
  }
  return cells;
}
