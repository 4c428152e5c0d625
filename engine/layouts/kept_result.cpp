/*
 * Derives a file name from the content of a recipe and reads or writes the bytes kept under that
 * name. The constructor writes the element tree out as text, digests it and fixes the path, which
 * reading and keeping then use. A changed recipe thus leads to another file, and nothing has to
 * decide whether an old one is stale.
 */
#include "engine/layouts/kept_result.h"

#include "engine/base/read_file.h"

#include <fstream>
#include <iomanip>
#include <random>
#include <sstream>

namespace {

// The closing mark after the children keeps a child and a sibling apart: without it both trees
// would give the same text.
void write(std::ostream& into, const DataElement& element) {
  into << '<' << element.name;
  for (const auto& [name, value] : element.attributes) into << ' ' << name << '=' << std::quoted(value);
  into << '>';
  for (const DataElement& child : element.children) write(into, child);
  into << "</>";
}

std::string digest(const std::string& text) {
  // Two different 64-bit sums (FNV-1a): together they never meet by chance.
  std::uint64_t one = 0xcbf29ce484222325, two = 0x9ae16a3b2f90404f;
  // Without the cast, bytes above 127 would count as negative wherever char is signed, and names
  // would differ between platforms.
  for (const char letter : text) {
    one = (one ^ static_cast<std::uint8_t>(letter)) * 0x100000001b3;
    two = (two + static_cast<std::uint8_t>(letter)) * 0x9fb21c651e98df25;
    two ^= two >> 31;
  }
  std::ostringstream name;
  // The width holds for one number only, so it is set twice; the name has 32 digits.
  name << std::hex << std::setfill('0') << std::setw(16) << one << std::setw(16) << two;
  return name.str();
}

}  // namespace

KeptResult::KeptResult(const std::filesystem::path& folder, const DataElement& recipe, const std::string& manner,
                       const char* extension) {
  std::ostringstream text;
  text << manner;
  write(text, recipe);
  file_ = folder / (digest(text.str()) + extension);
}

std::optional<std::string> KeptResult::read() const { return readFile(file_); }

// Written aside and then renamed: another run may read at the same time.
void KeptResult::keep(const std::string& bytes) const {
  if (hasMistakes_) return;
  std::error_code error;
  std::filesystem::create_directories(file_.parent_path(), error);
  // The random ending keeps two runs from writing into the same file.
  const auto aside = file_.string() + "." + std::to_string(std::random_device()());
  std::ofstream(aside, std::ios::binary) << bytes;
  std::filesystem::rename(aside, file_, error);
}
