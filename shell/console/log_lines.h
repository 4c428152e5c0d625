// The text of a console: the content of a scroll view, with as many lines as one likes and labels only for those in view.
//
// Long lines are broken to the width of the view. Who looks at the end sees new lines arrive; who has scrolled away keeps
// what is in view. `row_lab` is the template of a row and tells how high one is.
#pragma once

#include "engine/text/label.h"
#include "engine/widgets/scroll_view.h"
#include "shell/console/log_console.h"

class LogLines : public Component {
public:
  static void describe(ClassTable<LogLines>& table);

  void clear();
  // Lines have rising numbers. A new one comes after all others, or before them.
  void add(std::size_t number, const std::string& text, LogConsole::Kind type, bool atFront);
  void dropBefore(std::size_t number);

  // Whether its lines are broken to the present width.
  bool fits() const { return width_ == view().node().size().x; }
  // Whether a finger moves it: then it should stay as it is.
  bool isHeld() const { return view().isMoving(); }

  void anchorStep() override;

private:
  struct Row {
    std::size_t number;  // of its line
    std::string text;
    Colour colour;
  };
  ScrollView& view() const { return *node().getInParents<ScrollView>(); }
  float rowHeight() const { return row_lab_->node().size().y; }
  // Keeps in view what is there, after so many rows have come before all others; a negative number has gone.
  void follow(std::ptrdiff_t before);

  Ref<Label> row_lab_;
  Colour warning_, error_;  // of such lines; others have that of the template
  float width_ = 0;
  std::deque<Row> rows_;
  std::vector<Ref<Label>> labels_;  // row n is shown by label n modulo their number
};
