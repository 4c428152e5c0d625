// Shows a picture by atlas and name.
//
// The size of its node stays when the picture changes, unless `fit` is called. The atlas can be swapped: the name then
// leads to the new one's picture. An empty name draws nothing. The name stays readable whether or not it has a picture.
#pragma once

#include "engine/drawing/widget.h"

class Sprite : public Widget {
public:
  enum class Kind {
    Simple,  // stretched over the bounds
    Sliced,  // corners keep their size, edges and middle are stretched
    Tiled,   // repeated from the lower left
    Filled,  // sliced, but only the part that `fill` tells is there
  };
  enum class From { Left, Right, Bottom, Top };

  static void describe(ClassTable<Sprite>& table);

  const std::string& picture() const { return name_; }
  void setPicture(std::string name);
  AtlasPtr atlas() const { return atlas_; }
  void setAtlas(AtlasPtr atlas);

  Kind kind() const { return kind_; }
  void setKind(Kind kind);
  float fill() const { return fill_; }  // from 0 to 1
  void setFill(float share);
  From fillFrom() const { return fillFrom_; }
  void setFillFrom(From side);
  bool flipX() const { return flipX_; }
  void setFlipX(bool flip);
  bool flipY() const { return flipY_; }
  void setFlipY(bool flip);
  // Whether it adds its light to what lies below instead of covering it: flames, sparks, lamps.
  bool glows() const { return glows_; }
  void setGlows(bool glows);

  // Gives the node the size of the picture.
  void fit();

  // The picture that its name leads to; null for an empty name.
  const Picture* shownPicture();

  void build(Mesh& mesh) override;

private:
  void addSliced(Mesh& mesh, const Picture& picture) const;
  void addTiled(Mesh& mesh, const Picture& picture) const;
  // A part of the bounds, 0 to 1, with a part of the picture, both before they are flipped.
  void add(Mesh& mesh, const Picture& picture, Rect place, Rect part) const;
  // Cuts both to what `fill` leaves of them; false when that is nothing.
  bool cutToFill(Rect& place, Rect& part) const;

  std::string name_;
  AtlasPtr atlas_;
  PicturePtr picture_;  // null until it is needed
  Kind kind_ = Kind::Simple;
  float fill_ = 1;
  From fillFrom_ = From::Left;
  bool flipX_ = false, flipY_ = false, glows_ = false;
};

std::span<const char* const> choiceNames(Sprite::Kind);
std::span<const char* const> choiceNames(Sprite::From);
