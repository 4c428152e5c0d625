// Breaks a text into lines and finds the glyph of every sign, in any of the five languages.
//
// All lengths are in units of the letter size, so one result serves every size and every window: lines break at the
// same words everywhere. `[b]...[/b]` makes a part bold. A sign that the typeface lacks comes from another font. Thai
// and Khmer, written without spaces, are broken between words. Numbers are set without asking Pango, since they change
// every frame.
#pragma once

#include "engine/text/face.h"
#include "engine/text/picture_font.h"

#include <span>

// Money has heavy digits of equal width. Title has the letters of the plaques on the machines, but only where they can
// write the whole text; else it is Bold.
enum class Typeface { Plain, Bold, Money, Title };
std::span<const char* const> choiceNames(Typeface);

struct Manuscript {
  std::string_view text;
  Typeface typeface = Typeface::Plain;
  float width = 0;           // where lines break; 0: only where the text has a line break
  bool cutsWords = true;     // breaks a word that is wider than a line
  float spacing = 0;         // between letters, added to their own
  const PictureFont* pictures = nullptr;
};

struct Typeset {
  // Where the baseline stands in the height of a line: capitals and digits are in its middle.
  static constexpr float baseline = 0.14f;

  struct Glyph {
    const Face* face;    // null for a picture
    std::uint32_t id;
    PicturePtr picture;
    Vec2 at;             // its origin: on the baseline, counted from the left end of its line
  };
  struct Line {
    std::size_t glyphs;  // how many
    float width;
    float down;          // from the first baseline to this one
    std::string text;
  };
  std::vector<Glyph> glyphs;
  std::vector<Line> lines;
  int missing = 0;       // signs that no font has

  float width() const;
  // A line counts as high as its letters are large, so a text of one line fits into a box of that height.
  float height() const { return lines.empty() ? 0 : 1 + lines.back().down; }
};

class Typesetter {
public:
  Typesetter();
  ~Typesetter();

  const std::string& language() const { return language_; }
  void setLanguage(const std::string& language);  // "zh-tw"
  Typeset set(const Manuscript& manuscript);

private:
  struct Inside;
  Inside& inside();

  std::string language_ = "en-us";
  std::unique_ptr<Inside> inside_;  // made for the first text, since finding all fonts takes a while
};
