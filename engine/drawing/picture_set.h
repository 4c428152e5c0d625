// An atlas whose pictures come into being when they are first asked for, and then stay until nobody uses them.
#pragma once

#include "engine/drawing/pages.h"

#include <functional>
#include <map>

class PictureSet : public Atlas {
public:
  // Gives the picture's image, with that many pixels for one of the design. An empty one means that it has failed.
  using Draw = std::function<Image(float density)>;

  PictureSet(std::string name, Pages& pages) : name_(std::move(name)), pages_(pages) {}

  // What the set knows of a picture before it is needed.
  struct Original {
    Vec2 size;
    Picture::Border border;
    Draw draw;
  };
  const Original* original(std::string_view picture) const;

  // Takes the place of a picture of the same name.
  void add(const std::string& name, Vec2 size, Picture::Border border, Draw draw);

  const std::string& name() const override { return name_; }
  PicturePtr find(std::string_view picture) const override;
  std::vector<std::string> names(std::string_view prefix) const override;

  // Draws all that were made once more, in the density that the pages have now. Those who hold them need not care.
  void redraw();
  void dropUnused();
  // Its pictures stay valid but show nothing any more.
  void blank();

private:
  struct Shown : Picture {
    PicturePtr place;  // keeps the room that it takes
  };
  struct Entry : Original {
    mutable std::shared_ptr<Shown> shown;
  };
  void show(const std::string& name, const Entry& entry) const;

  std::string name_;
  Pages& pages_;
  std::map<std::string, Entry, std::less<>> entries_;
};
