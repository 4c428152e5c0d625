// Finds pictures by name and makes new ones.
//
// A name leads to a picture of the atlas, else of the widget's own bundle, else of a common bundle. A name that nobody
// has drawn yet gives a tile with the name on it, and counts as present: screens can be built before their art exists.
#pragma once

#include "engine/drawing/picture.h"

#include <filesystem>

class Pictures {
public:
  Pictures();
  ~Pictures();

  // Never null for a name that is not empty.
  PicturePtr find(std::string_view picture, std::string_view bundle, const AtlasPtr& atlas = nullptr);
  // Whether it only stands for a picture that nobody has drawn.
  bool isTile(const Picture& picture) const;
  // The names that begin with the prefix, sorted: of the atlas, else of the first one in the same order that has any.
  std::vector<std::string> names(std::string_view prefix, std::string_view bundle, const AtlasPtr& atlas = nullptr);
  // The atlas of that name of the bundle or of a common one. Null when there is none.
  AtlasPtr atlas(std::string_view name, std::string_view bundle);

  // All atlases of the bundle itself.
  std::vector<AtlasPtr> atlases(std::string_view bundle);

  // The first picture of a painted sheet that is asked for brings the whole sheet along, which takes longer than a
  // frame. This lets other threads draw the sheets of atlases before. Keep the result for as long as they may be needed.
  std::shared_ptr<void> drawAhead(const std::vector<AtlasPtr>& atlases);
  bool isDrawingAhead() const;

  // A picture of the image alone, which comes from elsewhere: a photo, a download. Its size is that of the image.
  PicturePtr whole(Image image);

  // Puts a small image into an atlas page shared with others (glyphs, drawn recipes). `density` tells how many of its
  // pixels stand for one of the design.
  PicturePtr addToPage(Image image, std::string name = "", float density = 1);
  // A texture with a white point, for what has no picture.
  TexturePtr plain();

  // Forgets all that the bundle has brought; widgets that still show it go blank. Happens by itself when the bundle's
  // files leave or change.
  void unload(std::string_view bundle);
  // Drops the atlases of which nothing is in use any more. Their pictures are made anew when they are asked for.
  void dropUnused();

  // Draws the pictures of all atlases for a window in which `scale` pixels stand for one of the design.
  void setScale(float scale);
  // Until the screen first opens or draws, the pictures of atlases have names and sizes but no pixels. For a run that
  // nobody may ever look at.
  void putOffDrawing();
  // Counts up when pictures have changed that widgets already hold: their meshes are then built anew.
  std::uint32_t revision() const;

  // Where drawn recipes, and those of sounds, are kept between runs; nowhere at first. For developing: players get
  // them finished.
  void setCache(std::filesystem::path folder);
  const std::filesystem::path& cache() const;

private:
  struct Inside;
  std::unique_ptr<Inside> inside_;
};
