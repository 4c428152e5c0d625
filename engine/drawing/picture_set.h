// An atlas whose pictures come into being when they are first asked for, and then stay until nobody uses any of them.
//
// Pictures that were painted on one sheet come into being together: nothing has to be decoded in the middle of a round,
// and the large image need not stay in memory. Another thread can draw them before they are asked for.
#pragma once

#include "engine/drawing/pages.h"

#include <functional>
#include <map>
#include <mutex>

class PictureSet : public Atlas {
public:
  // Gives the picture's image, with that many pixels for one of the design. An empty one means that it has failed.
  using Draw = std::function<Image(float density)>;

  // An image from which several pictures are cut.
  class Sheet {
  public:
    virtual ~Sheet() = default;
    virtual void fetch() = 0;  // its file; from then on another thread may draw its pictures
    virtual void letGo() = 0;  // of its pixels, until a picture is drawn again
  };
  using SheetPtr = std::shared_ptr<Sheet>;

  PictureSet(std::string name, Pages& pages) : name_(std::move(name)), pages_(pages) {}

  // What the set knows of a picture before it is needed.
  struct Original {
    Vec2 size;
    Picture::Border border;
    Draw draw;
    SheetPtr sheet;  // null when it stands alone
    const void* family = nullptr;  // the same for those that are shown together: they share a page if one has room
  };
  const Original* original(std::string_view picture) const;

  // Takes the place of a picture of the same name.
  void add(const std::string& name, Original original);

  const std::string& name() const override { return name_; }
  PicturePtr find(std::string_view picture) const override;
  std::vector<std::string> names(std::string_view prefix) const override;

  // The images of a sheet of which nothing has been asked for yet. Whoever calls `draw` first does the work, on any
  // thread; all others wait for him.
  class Ahead {
  public:
    void draw();

  private:
    friend class PictureSet;
    std::vector<std::pair<std::string, Draw>> pictures_;
    SheetPtr sheet_;
    float density_ = 0;
    std::once_flag once_;
    std::map<std::string, Image> images_;
  };
  // One for each such sheet.
  std::vector<std::shared_ptr<Ahead>> ahead() const;

  // Draws all that were made once more, in the density that the pages have now. Those who hold them need not care.
  void redraw();
  bool isUsed() const;  // whether anybody holds one of its pictures
  // They are made anew when they are asked for again.
  void drop();
  // Its pictures stay valid but show nothing any more.
  void blank();

private:
  struct Shown : Picture {
    PicturePtr place;  // keeps the room that it takes
  };
  struct Entry : Original {
    mutable std::shared_ptr<Shown> shown;
  };
  Pages::PagePtr& homeOf(const void* family) const;
  void make(const std::string& name, const Entry& entry, Image image) const;
  void show(const Entry& entry, Image image) const;
  std::map<std::string, Image> takeAhead(const SheetPtr& sheet) const;
  Image draw(const Entry& entry) const { return pages_.density() > 0 ? entry.draw(pages_.density()) : Image(); }

  std::string name_;
  Pages& pages_;
  std::map<std::string, Entry, std::less<>> entries_;
  mutable std::map<SheetPtr, std::shared_ptr<Ahead>> ahead_;
  mutable std::map<const void*, Pages::PagePtr> homes_;  // by family
};
