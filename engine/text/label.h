// Shows a text in the bounds of its node: in any of the five languages, broken into lines, with emoji and [b]bold[/b]
// parts.
//
// By default the text is white, without outline, breaks into lines that fit the width and stands in the middle. It
// never changes the size of its node; what does not fit reaches over the edges, or `shrink` makes the letters smaller.
// Its size is known right after the text was set. Setting the same text again costs nothing.
#pragma once

#include "engine/drawing/widget.h"
#include "engine/text/fonts.h"

class Label : public Widget {
public:
  enum class Align { Left, Centre, Right };
  enum class VerticalAlign { Top, Middle, Bottom };

  static void describe(ClassTable<Label>& table);

  const std::string& text() const { return text_; }
  void setText(std::string text) { rewrite(text_, std::move(text)); }

  Typeface font() const { return font_; }
  void setFont(Typeface font) { rewrite(font_, font); }
  // Pictures that stand for signs, named by their token ("7", "r5", "b12"). While the atlas has none the text shows
  // plain digits. The tallest picture is as high as the letters are large.
  AtlasPtr pictures() const { return pictures_ ? pictures_->atlas() : nullptr; }
  void setPictures(AtlasPtr atlas);
  float size() const { return size_; }  // of the letters, in pixels of the design
  void setSize(float size) { rewrite(size_, std::max(size, 1.0f)); }
  float spacing() const { return spacing_; }  // between letters, added to their own
  void setSpacing(float spacing) { rewrite(spacing_, spacing); }

  Align align() const { return align_; }
  void setAlign(Align align) { recolour(align_, align); }
  VerticalAlign verticalAlign() const { return verticalAlign_; }
  void setVerticalAlign(VerticalAlign align) { recolour(verticalAlign_, align); }
  bool breaksLines() const { return breaksLines_; }
  void setBreaksLines(bool breaks) { rewrite(breaksLines_, breaks); }
  bool shrinks() const { return shrinks_; }
  void setShrinks(bool shrinks) { rewrite(shrinks_, shrinks); }

  // Both are multiplied with the label's colour.
  Colour topColour() const { return topColour_; }
  void setTopColour(Colour colour) { recolour(topColour_, colour); }
  Colour bottomColour() const { return bottomColour_; }
  void setBottomColour(Colour colour) { recolour(bottomColour_, colour); }
  bool hasOutline() const { return hasOutline_; }
  void setOutline(bool on) { recolour(hasOutline_, on); }
  Colour outlineColour() const { return outlineColour_; }
  void setOutlineColour(Colour colour) { recolour(outlineColour_, colour); }

  // The space that the text takes, in pixels of the design.
  Vec2 textSize();
  // Where in its node that space lies.
  Rect textBounds();
  // Of the letters as they are drawn, after shrinking.
  float shownSize();

  void build(Mesh& mesh) override;

private:
  // What lines and letters depend on, and what only colours them.
  template <class Value> void rewrite(Value& value, Value to) {
    if (value == to) return;
    value = std::move(to);
    typeset_.reset();
    changed();
  }
  template <class Value> void recolour(Value& value, Value to) {
    if (value == to) return;
    value = to;
    changed();
  }

  const Typeset& typeset();
  void fit(const Manuscript& manuscript, Vec2 box);
  void addGlyphs(Mesh& mesh, Glyphs::Part part);
  void addGlyph(Mesh& mesh, const Typeset::Glyph& glyph, Vec2 lineStart, Glyphs::Part part);
  // The colour of the letters at a height above their baseline.
  Colour colourAt(float height) const;

  std::string text_;
  Typeface font_ = Typeface::Plain;
  PictureFontPtr pictures_;
  float size_ = 24, spacing_ = 0;
  Align align_ = Align::Centre;
  VerticalAlign verticalAlign_ = VerticalAlign::Middle;
  bool breaksLines_ = true, shrinks_ = false, hasOutline_ = false;
  Colour topColour_, bottomColour_, outlineColour_{0, 0, 0, 1};

  std::optional<Typeset> typeset_;  // none: the text has to be set
  Vec2 typesetBox_;                 // for which it was set
  float shownSize_ = 0;             // of the letters, after shrinking
  std::vector<Glyphs::MaskPtr> masks_;  // on screen
};
