// packer FOLDER ARCHIVE: packs a folder of content/ into the bundle that players download.
#include "engine/packer/packer.h"

#include <cstdio>
#include <exception>
#include <fstream>

int main(int count, char** words) {
  if (count != 3) {
    std::fputs("usage: packer FOLDER ARCHIVE\n", stderr);
    return 2;
  }
  try {
    const std::string bytes = packBundle(words[1]);
    std::ofstream archive(words[2], std::ios::binary);
    archive.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    if (!archive.flush()) throw std::runtime_error(std::string("cannot write ") + words[2]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
