/*
 * Fills and marks one row of the bet list: show() binds the row to a level, its text and its
 * click, while mark() changes nothing but the look, so the marks can be renewed without binding
 * the row again.
 */
#include "slot/bar/bet_entry.h"

#include "engine/text/label.h"
#include "engine/widgets/button.h"

void BetEntry::describe(ClassTable<BetEntry>& table) {
  table.field("total", &BetEntry::total_)
      .field("tip", &BetEntry::tip_)
      .field("picture", &BetEntry::picture_)
      .field("chosenPicture", &BetEntry::chosenPicture_)
      .field("colour", &BetEntry::colour_)
      .field("chosenColour", &BetEntry::chosenColour_);
}

void BetEntry::show(int level, const std::string& total, std::function<void()> choose) {
  node().setName("bet_" + std::to_string(level));
  total_->setText(total);
  node().get<Button>()->click.code = std::move(choose);
}

void BetEntry::mark(bool isChosen, bool isWanted) {
  node().get<Button>()->setPicture(Button::Normal, isChosen ? chosenPicture_ : picture_);
  total_->setColour(isChosen ? chosenColour_ : colour_);
  tip_->setShown(isWanted);
}
