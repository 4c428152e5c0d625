// Sic bo's item in the list of tables, and its windows.
#pragma once

#include "table_games/dice/dice_windows.h"

class Sicbo;
class SicboBoard;

class SicboLobbyItem : public DiceLobbyItem {
public:
  static void describe(ClassTable<SicboLobbyItem>& table);
  void show(const TableInfo& table) override;

private:
  Ref<Label> jp_lab_;
};

// A table's last results, and the button that enters it.
class SicboPreview : public WindowBase {
public:
  static void describe(ClassTable<SicboPreview>& table);
  void open(const TableInfo& table);

  Ref<Sicbo> session;
  Hook<void(const std::string& tableID)> onClickEnter;

private:
  void show(const JSON& reply);
  void clickEnter() { onClickEnter(tableID_); }

  std::string tableID_;
  Ref<Label> typeName_lab_, nonTriple_lab_;
  Ref<Node> loading_obj_, slots_;
  std::vector<Ref<ThrowRow>> histories_;
};

// Who has bet most. Each row has the labels "nickname_lab" and "score_lab".
class SicboRank : public WindowBase {
public:
  static void describe(ClassTable<SicboRank>& table);
  void open(const JSON& reply, const std::string& ownGid);

private:
  std::vector<Ref<Node>> rankItem_;
  Colour nameColour_, ownColour_;
};

class SicboHistory : public HistoryWindow {
public:
  static void describe(ClassTable<SicboHistory>& table);

private:
  std::optional<DiceThrow> readThrow(const JSON& round) const override { return DiceThrow::ofPips(round); }
  void showCounts(const JSON& data) override;

  Ref<Label> noTri_lab_, rounds_lab_;
  Ref<Node> countPage_;
  Ref<SicboBoard> countBoard_;
};

// One column of a table of limits: whom it concerns, and the most on the two kinds of areas.
class RuleColumn : public Component {
public:
  using Cells = std::array<std::string, 3>;
  static void describe(ClassTable<RuleColumn>& table) { table.field("cells", &RuleColumn::cells_); }
  void InitObj(const Cells& texts, bool isTitle, float width);

private:
  std::vector<Ref<Node>> cells_;  // each with a label
};

// The rules, and the table's limits by level and by VIP level.
class SicboRules : public WindowBase {
public:
  static void describe(ClassTable<SicboRules>& table);
  void InitData(const JSON& betRule);

private:
  void fill(PooledList<RuleColumn>& list, Node& item, const char* title, std::vector<RuleColumn::Cells> columns);

  Ref<Node> levelItem_obj_, vipItem_obj_;
  PooledList<RuleColumn> levels_, vips_;
  float maxWidth_ = 900;
};

class SicboLastRound : public DiceLastRound {
public:
  static void describe(ClassTable<SicboLastRound>& table) { table.base<DiceLastRound>(); }

private:
  void fill(const JSON& lastInfo) override;
};
