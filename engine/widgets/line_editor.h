// One line of text with a cursor and a selection, edited as people expect it.
//
// Places count letters as people see them, so the cursor never stands between a letter and its accent. Line breaks
// become spaces, other control signs are dropped.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class LineEditor {
public:
  // The most signs that the text may have, an accent of its own counting as one; 0 sets no limit.
  int limit = 0;
  // What is inserted loses all but the digits 0 to 9.
  bool digitsOnly = false;

  const std::string& text() const { return text_; }
  void setText(std::string_view text);  // whatever the limit; the cursor goes to the end

  int length() const { return static_cast<int>(starts_.size()) - 1; }
  std::string_view part(int from, int to) const;

  int cursor() const { return cursor_; }
  int selectionStart() const { return std::min(cursor_, other_); }
  int selectionEnd() const { return std::max(cursor_, other_); }
  std::string_view selection() const { return part(selectionStart(), selectionEnd()); }

  void moveTo(int place, bool selecting = false);
  // One letter or word, towards the start (-1) or the end (1).
  void move(int direction, bool wholeWord, bool selecting);
  void selectAll();

  // In place of the selection; as much of it as the limit lets in.
  void insert(std::string_view text);
  // The selection, or else the next letter or word in that direction.
  void erase(int direction, bool wholeWord);

private:
  int next(int direction, bool wholeWord) const;

  std::string text_;
  std::vector<std::size_t> starts_{0};  // of each letter, and the end of the text
  int cursor_ = 0, other_ = 0;          // the two ends of the selection
};
