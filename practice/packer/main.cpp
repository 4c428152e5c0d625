// packer CONTENT TARGET: packs the folders of content/ into the bundles that players download.
#include <cstdio>
#include <exception>

#include "engine/base/places.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "practice/packing.h"

int main(int count, char** words) {
  if (count != 3) {
    std::fputs("usage: packer CONTENT TARGET\n", stderr);
    return 2;
  }
  Engine engine;
  engine.pictures().setCache(buildFolder() / "pictures");
  try {
    practice::packContent(words[1], words[2]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
