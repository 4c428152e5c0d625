/*
 * Switches the parts of one row between rest and win. `setLook` stores the look from which `light`
 * takes its colour, and `close` puts everything but the text back to rest.
 */
#include "slot_games/fff/pay_row.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/timeline.h"
#include "engine/text/label.h"

void FFF_PayRow::describe(ClassTable<FFF_PayRow>& table) {
  table.field("back", &FFF_PayRow::back_)
      .field("shine", &FFF_PayRow::shine_)
      .field("runLight", &FFF_PayRow::runLight_)
      .field("title", &FFF_PayRow::title_)
      .field("winLabel", &FFF_PayRow::winLabel_)
      .field("markLabel", &FFF_PayRow::markLabel_)
      .field("mark", &FFF_PayRow::mark_)
      .field("body", &FFF_PayRow::body_)
      .field("inks", &FFF_PayRow::inks_)
      .field("lights", &FFF_PayRow::lights_);
}

void FFF_PayRow::setWin(const std::string& text) { winLabel_->setText(text); }

void FFF_PayRow::setLook(Look look) {
  constexpr const char* pictures[] = {"row_rest", "row_won", "row_gold"};
  look_ = look;
  back_->setPicture(pictures[static_cast<int>(look)]);
  for (const auto& label : {title_, winLabel_}) label->setColour(inks_.at(static_cast<int>(look)));
}

// Call it after `setLook`, as the colour is that of the look in force now. It doesn't hide the
// other light; `closeLight` does that for both.
void FFF_PayRow::light(bool running) {
  Sprite& lit = running ? *runLight_ : *shine_;
  lit.setColour(lights_.at(static_cast<int>(look_)));
  lit.node().show();
}

void FFF_PayRow::closeLight() {
  shine_->node().hide();
  runLight_->node().hide();
}

// The mark stays until `close`, whether the row shakes or not.
void FFF_PayRow::showMark(int multiplier, bool shakes) {
  markLabel_->setText("×" + std::to_string(multiplier));
  mark_->show();
  body_->play(shakes ? "shake" : "rest");
}

void FFF_PayRow::close() {
  setLook(Look::Rest);
  closeLight();
  mark_->hide();
  body_->play("rest");
}
