// Pictures that stand for signs in a text: those of an atlas, each named by its token of one or more characters ("7",
// "r5", "b12"). A token without a picture is written as plain digits.
#pragma once

#include "engine/drawing/picture.h"

#include <memory>

class PictureFont {
public:
  explicit PictureFont(AtlasPtr atlas);

  const AtlasPtr& atlas() const { return atlas_; }
  float height() const { return height_; }  // of the tallest picture

  struct Token {
    std::size_t length = 0;     // 0: none begins here
    PicturePtr picture;         // null: only the last character of it is written
  };
  // The longest token at that place of the text.
  Token at(std::string_view text, std::size_t place) const;

private:
  AtlasPtr atlas_;
  std::size_t longest_ = 0;
  float height_ = 0;
};
using PictureFontPtr = std::shared_ptr<const PictureFont>;
