// A line that the player types into.
//
// A tap gives it the focus and puts the cursor there; Return, the back key or a touch elsewhere ends that. Text wider
// than its label is shown in part, with the cursor in it. `changed` is told of typed text and of text set by code, but
// not of text that is set while it runs: an amount may rewrite itself with separators.
#pragma once

#include "engine/widgets/line_editor.h"
#include "engine/widgets/touch_area.h"

class Label;
class TextCursor;
struct KeyPress;

class Input : public TouchArea {
public:
  static void describe(ClassTable<Input>& table);

  std::string text() const { return line_.text(); }
  void setText(std::string text);
  Actions changed;
  Actions submitted;  // Return was pressed

  Ref<Label> label;        // shows the text
  Ref<Label> placeholder;  // is shown while there is none
  void setPlaceholder(const std::string& text);

  bool hides() const { return hides_; }  // a dot in place of each letter
  void setHides(bool hides);
  int limit() const { return line_.limit; }  // the most signs that can be typed; 0 for any number
  void setLimit(int limit) { line_.limit = limit; }
  bool digitsOnly() const { return line_.digitsOnly; }  // can be typed or pasted
  void setDigitsOnly(bool only) { line_.digitsOnly = only; }

  bool hasFocus() const;
  void takeFocus();
  void leaveFocus();

  void created() override;
  void hidden() override { leaveFocus(); }
  void step() override;

  // ---- called by Touches
  void type(const std::string& text);
  void compose(std::string text);
  void handle(const KeyPress& event);
  void focusMoved();
  Rect typingPlace() const;  // in the design

protected:
  void touchClicked(const Touch& touch) override;

private:
  void finish(const std::string& before);
  void report();
  std::string seen(int from, int to) const;
  float width(const std::string& text) const;
  float width(int from, int to) const;
  float startOfText() const;
  void chooseVisiblePart();
  void show();
  void showCursor();

  LineEditor line_;
  std::string unfinished_;  // stands at the cursor
  bool hides_ = false, reports_ = false;
  int first_ = 0, last_ = 0;  // the letters that the label shows
  Ref<TextCursor> cursor_;
  double changedAt_ = 0;
};
