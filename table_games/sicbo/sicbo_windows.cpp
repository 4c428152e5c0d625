/*
 * Fills sic bo's lobby item and windows from table data and server replies. Most of the windows
 * take JSON that the caller already has; the preview instead asks the session itself, shows a
 * loading state and fills in when the answer comes. Table names come from one helper, so the lobby
 * and the preview name a table alike. The limits are built as columns of text first and laid out
 * afterwards, because their width depends on how many there are.
 */
#include "table_games/sicbo/sicbo_windows.h"

#include "engine/text/label.h"
#include "shell/common/common_manager.h"
#include "table_games/dice/dice_texts.h"
#include "table_games/kit/table_texts.h"
#include "table_games/sicbo/sicbo_board.h"
#include "table_games/sicbo/sicbo_session.h"

namespace {

// "Quick table"; others of that type also have their number. A type without a name is "Table 8".
std::string nameOf(const TextTable& texts, const TableInfo& table, const TableList& all) {
  const std::string key = texts.format("typeName_format", table.type);
  if (!texts.hasMessage(key)) return diceTexts().format("table_format", table.id);
  int alike = 0;
  // The table counts itself too, so only a sum above 1 means that another table shares its type
  // and the number is needed to tell them apart.
  for (int place = 0; place < all.getTablesCount(); ++place) alike += all[place].type == table.type;
  return alike > 1 && table.id != quickTable ? texts.message(key) + " " + table.id : texts.message(key);
}

}  // namespace

// ---- in the list

void SicboLobbyItem::describe(ClassTable<SicboLobbyItem>& table) {
  table.base<DiceLobbyItem>().field("jp_lab", &SicboLobbyItem::jp_lab_);
}

void SicboLobbyItem::show(const TableInfo& table) {
  DiceLobbyItem::show(table);
  const TextTable texts = gameTexts(node());
  // Type 0 keeps the name that the base class has just written.
  if (table.type != 0) name_lab->setText(nameOf(texts, table, tables()));
  // The cast is unchecked: each table shown here must have been created as a SicboTableInfo.
  jp_lab_->setText(texts.format("jp_format", static_cast<const SicboTableInfo&>(table).jp));
}

// ---- before the entry

void SicboPreview::describe(ClassTable<SicboPreview>& table) {
  table.base<WindowBase>()
      .field("typeName_lab", &SicboPreview::typeName_lab_)
      .field("nonTriple_lab", &SicboPreview::nonTriple_lab_)
      .field("loading_obj", &SicboPreview::loading_obj_)
      .field("slots", &SicboPreview::slots_)
      .field("histories", &SicboPreview::histories_)
      .operation("clickEnter", &SicboPreview::clickEnter);
}

// Opens at once with placeholders and hides the slots, so that the results of the table seen
// before don't show under the new name while the request is under way.
void SicboPreview::open(const TableInfo& table) {
  tableID_ = table.id;
  typeName_lab_->setText(nameOf(texts(), table, session->tables));
  nonTriple_lab_->setText(texts().format("nonTriple_format", texts().message("noData")));
  slots_->hide();
  loading_obj_->show();
  Open();
  // The ID is copied into the callback as it was when asked. If A is opened and then B, the answer
  // for A finds tableID_ at B and is dropped.
  session->getTableInfo(tableID_, [this, asked = tableID_](const JSON& reply) {
    if (asked == tableID_) show(reply);  // else he has turned to another table, whose answer follows
  });
}

void SicboPreview::show(const JSON& reply) {
  nonTriple_lab_->setText(texts().format("nonTriple_format", reply["nonTriple"].i()));
  for (int i = 0; const Ref<ThrowRow>& slot : histories_) {
    // The slot gets its place counted from 1, while the entries of the reply count from 0.
    slot->show(DiceThrow::ofPips(reply["histories"][i].json()), i + 1);
    ++i;
  }
  slots_->show();
  loading_obj_->hide();
}

// ---- the rank

void SicboRank::describe(ClassTable<SicboRank>& table) {
  table.base<WindowBase>()
      .field("rankItem", &SicboRank::rankItem_)
      .field("nameColour", &SicboRank::nameColour_)
      .field("ownColour", &SicboRank::ownColour_);
}

// Fills each row before the window opens. Rows beyond the end of the list show the "no data" text
// in both labels and the normal colour, so nothing stays from an earlier opening.
void SicboRank::open(const JSON& reply, const std::string& ownGid) {
  const std::string nobody = texts().message("noData_msg");
  for (int i = 0; const Ref<Node>& row : rankItem_) {
    const JSON::Value& entry = reply["list"][i++];
    Label& name = *row->find("nickname_lab")->get<Label>();
    name.setText(entry.exist() ? entry["nickname"].text() : nobody);
    name.setColour(entry.exist() && entry["gid"].str() == ownGid ? ownColour_ : nameColour_);
    row->find("score_lab")->get<Label>()->setText(entry.exist() ? formatNumber(entry["bet"].d(), "N0") : nobody);
  }
  Open();
}

// ---- the history

void SicboHistory::describe(ClassTable<SicboHistory>& table) {
  table.base<HistoryWindow>()
      .field("noTri_lab", &SicboHistory::noTri_lab_)
      .field("rounds_lab", &SicboHistory::rounds_lab_)
      .field("countPage", &SicboHistory::countPage_)
      .field("countBoard", &SicboHistory::countBoard_);
}

// Writes the count of each area in plain style, then goes over the groups again and marks the
// leaders. The order matters, as the second pass overwrites what the first one wrote.
void SicboHistory::showCounts(const JSON& data) {
  noTri_lab_->setText(texts().format("nonTriple_format", data["nonTriple"].str()));
  rounds_lab_->setText(texts().format("rounds_format", maxCount));
  const JSON::Value& counts = data["count"];
  countPage_->setShown(!counts.empty());

  constexpr float countSize = 22;  // this board is drawn smaller than the table's
  for (int area = 0; area < sicboAreaCount; ++area) {
    countBoard_->oddsOf(area).setSize(countSize);
    writeCount(countBoard_->oddsOf(area), counts[area].i(), false);
  }
  // Both ends of a group belong to it. Areas outside the groups, 2 to 15 for instance, keep the
  // plain style.
  constexpr std::pair<int, int> groups[] = {{0, 1}, {16, 30}, {31, 36}, {38, 43}, {44, 49}};
  for (const auto& [first, last] : groups) {
    int largest = 0;
    for (int area = first; area <= last; ++area) largest = std::max(largest, counts[area].i());
    for (int area = first; area <= last; ++area) {
      // Ties are marked together: counts of 4, 7 and 7 mark both sevens.
      if (counts[area].i() == largest) writeCount(countBoard_->oddsOf(area), largest, true);
    }
  }
}

// ---- the rules

void RuleColumn::InitObj(const Cells& texts, bool isTitle, float width) {
  constexpr float gap = 4, margin = 28;
  // The shorter of the two lists decides, so a column with fewer than three cells is filled as far
  // as it goes.
  for (std::size_t i = 0; i < std::min(cells_.size(), texts.size()); ++i) {
    cells_[i]->setSize({width - gap, cells_[i]->size().y});
    Label& label = *cells_[i]->getInDescendants<Label>();
    // At a width of 180 the cell becomes 176 wide and its label 152. The lower bound of 1 keeps a
    // narrow column from giving its label a negative width.
    label.node().setSize({std::max(width - margin, 1.0f), label.node().size().y});
    label.setAlign(isTitle ? Label::Align::Left : Label::Align::Centre);
    label.setText(texts[i]);
  }
}

void SicboRules::describe(ClassTable<SicboRules>& table) {
  table.base<WindowBase>()
      .field("levelItem_obj", &SicboRules::levelItem_obj_)
      .field("vipItem_obj", &SicboRules::vipItem_obj_)
      .field("maxWidth", &SicboRules::maxWidth_);
}

// Builds two sets of limits from the same ranges. The first has a column for each level band, read
// at VIP index 1; the second stays within one band and has a column for each VIP index from 2 up.
void SicboRules::InitData(const JSON& betRule) {
  constexpr int vipOfLevelTable = 1, vipLimit = 2;
  const auto column = [own = texts()](std::string whom, const JSON::Value& band, int vip) {
    // The entry at a VIP index is a range, and its element 1 is the upper end.
    const auto most = [&](const char* kind) { return tableMoney(band["rangeByVIP"][kind][vip][1].d()); };
    return RuleColumn::Cells{std::move(whom), most("smallBigSingle"), own.format("upTo_format", most("other"))};
  };
  const JSON::Value& ranges = betRule["ranges"];

  std::vector<RuleColumn::Cells> byLevel, byVip;
  for (const auto& [unnamed, band] : ranges) {
    const int lowest = band["level"][0].i(), highest = band["level"][1].i();
    // A band whose upper level is below 1 has its own wording; both formats are given the two
    // levels.
    const std::string levels = texts().format(highest < 1 ? "levelMax_format" : "level_format", lowest, highest);
    byLevel.push_back(column(levels, band, vipOfLevelTable));
  }
  // The second band serves the VIP columns if there is one, otherwise the first.
  const JSON::Value& vipBand = ranges[ranges.count() > 1 ? 1 : 0];
  for (int vip = vipLimit; vip < vipBand["rangeByVIP"]["smallBigSingle"].count(); ++vip) {
    byVip.push_back(column(common().returnVipName(vip, false), vipBand, vip));
  }
  fill(levels_, *levelItem_obj_, "level_title", std::move(byLevel));
  fill(vips_, *vipItem_obj_, "vip_title", std::move(byVip));
}

void SicboRules::fill(PooledList<RuleColumn>& list, Node& item, const char* title,
                      std::vector<RuleColumn::Cells> columns) {
  const TextTable own = texts();
  // The title column goes in before the division, so the count is at least 1 even when no limits
  // came.
  columns.insert(columns.begin(), {own.message(title), own.message("single_title"), own.message("other_title")});
  // Rounded down so that the columns together stay within maxWidth_: seven columns in 900 get 128
  // each, 896 in all.
  const float width = std::floor(maxWidth_ / static_cast<float>(columns.size()));
  // The item must lie directly under a node that has a Grid.
  item.parent()->get<Grid>()->cell.x = width;
  list.keepsPlace = true;
  list.fill(item, columns.size(), [&](RuleColumn& column, int i) {
    column.InitObj(columns[static_cast<std::size_t>(i)], i == 0, width);
  });
}

// ---- the last round

void SicboLastRound::fill(const JSON& lastInfo) {
  const Amount totalBet = BetSlip::sum(BetForm::pairs().read(lastInfo["betInfo"].json()));
  show(DiceThrow::ofPips(lastInfo["info"].json()), static_cast<double>(totalBet), lastInfo["totalWin"].d());
}
