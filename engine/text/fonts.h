// All that labels share: the language of their texts, the typesetter and the glyphs that have been drawn.
#pragma once

#include "engine/text/glyphs.h"
#include "engine/text/typesetter.h"

class Fonts {
public:
  // One of "zh-tw", "en-us", "vi-vn", "th-th" and "km-kh". It chooses between forms of the same sign and holds for all
  // texts that are set from now on.
  const std::string& language() const { return typesetter_.language(); }
  void setLanguage(const std::string& language) { typesetter_.setLanguage(language); }

  Typesetter& typesetter() { return typesetter_; }
  Glyphs& glyphs() { return glyphs_; }

private:
  Typesetter typesetter_;
  Glyphs glyphs_;
};
