// The chips that all live tables share: thick discs, coloured by their rank in the table's list of values.
//
//   <include name="chip_0" file="table_chip"/>          chip->show(0, 100);
//   <include name="pile" file="table_chip_stack"/>      pile->show(2500, slip.limits().chips);
//
// A chip is 96 pixels wide; scale its node for another size. The pictures are "table_chip_0" and so on in the common
// bundle, for what flies without a value; "table_chip_glow" marks a chosen one.
#pragma once

#include <span>

#include "engine/layouts/component_class.h"
#include "table_games/kit/bet.h"

class Label;
class Sprite;

// The picture for a rank; the colours repeat after the seventh.
std::string chipPicture(int rank);
// A value as short as a chip's face needs it: "50", "1K", "2.5K", "1M".
std::string chipText(Amount value);

class TableChip : public Component {
public:
  static void describe(ClassTable<TableChip>& table);
  void show(int rank, Amount value);

private:
  Ref<Sprite> disc_spr_;
  Ref<Label> value_lab_;
};

// An amount as a leaning stack, the largest chips below. The node is the middle of the lowest chip.
class ChipStack : public Component {
public:
  static void describe(ClassTable<ChipStack>& table);

  // Shows nothing for 0. The top chip's face carries the whole amount, unless the layout says `showsAmount="no"`.
  void show(Amount amount, std::span<const Amount> chips);
  void clear() { show(0, {}); }
  Amount amount() const { return amount_; }

  // The ranks of the chips that make up an amount, the largest first, and at most `most` of them.
  static std::vector<int> ranksOf(Amount amount, std::span<const Amount> chips, int most);

private:
  std::vector<Ref<Sprite>> discs_;  // from the lowest up
  Ref<Label> value_lab_;
  bool showsAmount_ = true;
  Amount amount_ = 0;
};
