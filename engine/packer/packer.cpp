/*
 * Takes the files of a loaded bundle, swaps recipes for the sounds and sheets made from them, and
 * writes a set of files into a zip archive in memory. finishedFiles copies everything first and
 * replaces afterwards. Each costly result goes through a Maker, together with a text of inputs
 * that has to change whenever the result could. In makeArchive libzip only notes where the bytes
 * lie and reads them on closing, so they must stay in place until then.
 */
#include "engine/packer/packer.h"

#include "engine/drawing/atlas_files.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/wave_steps.h"
#include "engine/packer/sheets.h"
#include "engine/sound/synth.h"

#include <zip.h>

#include <memory>
#include <stdexcept>

namespace {

// Nothing may depend on when a bundle is packed: all its files are of 1 January 2020.
constexpr zip_uint16_t fixedTime = 0, fixedDate = (2020 - 1980) << 9 | 1 << 5 | 1;

void check(bool sound, const std::string& what) {
  if (!sound) throw std::runtime_error("cannot pack " + what);
}

// The source neither copies nor frees `bytes` (the last 0 says so): the caller keeps them alive
// and unmoved until the archive is closed.
void add(zip_t& archive, const std::string& path, const std::string& bytes) {
  zip_source_t* source = zip_source_buffer(&archive, bytes.data(), bytes.size(), 0);
  const zip_int64_t place = zip_file_add(&archive, path.c_str(), source, ZIP_FL_ENC_UTF_8);
  // Once added, the source belongs to the archive. Only after a failure is it still ours to free.
  if (place < 0) zip_source_free(source);
  check(place >= 0, path);
  const auto index = static_cast<zip_uint64_t>(place);
  check(zip_file_set_dostime(&archive, index, fixedTime, fixedDate, 0) == 0, path);
  const bool compressed = path.ends_with(".png") || path.ends_with(".ogg");  // already; twice gains nothing
  check(zip_set_file_compression(&archive, index, compressed ? ZIP_CM_STORE : ZIP_CM_DEFLATE, 9) == 0, path);
}

// Gives an empty text when any step fails, also after a short read; makeArchive turns that into an
// exception.
std::string contents(zip_source_t& memory) {
  zip_stat_t about;
  std::string bytes;
  if (zip_source_stat(&memory, &about) != 0 || zip_source_open(&memory) != 0) return bytes;
  bytes.resize(about.size);
  if (zip_source_read(&memory, bytes.data(), about.size) != static_cast<zip_int64_t>(about.size)) bytes.clear();
  zip_source_close(&memory);
  return bytes;
}

// The text of the recipes is the whole input, as each sound is rendered from its own element
// alone. A maker that remembers this text need not call the function, which refers to locals and
// must not be kept for later.
PackedFiles finishedSounds(const std::string& stem, const std::string& bundle, const Maker& maker) {
  Content& content = engine().content();
  return maker(content.read(stem + ".sounds.xml", bundle).value_or(""), [&] {
    PackedFiles sounds;
    for (const DataElement& recipe : content.data(stem, "sounds", bundle)->children) {
      // Of two recipes with the same name the first one stays.
      sounds.try_emplace(recipe.text("name") + ".wav", toWavFile(renderSound(recipe)));
    }
    return sounds;
  });
}

PackedFiles finishedSheets(const PictureSet& atlas, const std::string& bundle, const Maker& maker) {
  const Content& content = engine().content();
  std::multimap<std::string, std::string> others;
  for (const std::string& place : content.reach(bundle)) {
    for (const std::string& path : content.files(place)) {
      if (path.ends_with(".pictures.xml")) others.emplace(path, content.read(path, place).value_or(""));
    }
  }
  // Recipes may build on others at several removes, so the question of what matters is put to the
  // whole chain of texts, not just to the atlas's own.
  const std::string recipes =
      withNamedRecipes(content.read(atlas.name() + ".pictures.xml", bundle).value_or(""), std::move(others));
  std::string inputs;
  for (const std::string& place : content.reach(bundle)) {
    for (const std::string& path : content.files(place)) {
      // The dot matters: for the atlas "kit", "kit.tile.png" is its own but "kitchen.png" is not.
      // Layouts draw nothing into a sheet, so a change there need not cause new ones.
      const bool isOwn = place == bundle && path.starts_with(atlas.name() + ".") && !path.ends_with(".layout.xml");
      if (isOwn || drawsOn(recipes, path)) addInput(inputs, path, content.read(path, place).value_or(""));
    }
  }
  // The name is part of the inputs because the paths of the sheets contain it: two atlases with
  // equal files must not share a result.
  return maker(atlas.name() + "\n" + inputs, [&] {
    PackedFiles sheets;
    writeSheets(atlas, sheets);
    return sheets;
  });
}

}  // namespace

PackedFiles finishedFiles(const std::string& bundle, const Maker& maker) {
  Content& content = engine().content();
  PackedFiles files;
  for (const std::string& path : content.files(bundle)) {
    auto bytes = content.read(path, bundle);
    check(bytes.has_value(), path);
    files[path] = std::move(*bytes);
  }

  for (const std::string& stem : content.stems("sounds", bundle)) {
    files.merge(finishedSounds(stem, bundle, maker));  // a finished sound of the same name has the better claim
    files.erase(stem + ".sounds.xml");
  }

  Pages pages;
  const PictureSets atlases = readAtlases(bundle, pages, engine().pictures().cache());
  for (const std::string& stem : content.stems("pictures", bundle)) {
    // Here the finished sheet replaces a file of the same path, the other way round than with
    // sounds.
    for (auto& [path, bytes] : finishedSheets(*atlases.at(stem), bundle, maker)) files[path] = std::move(bytes);
    files.erase(stem + ".pictures.xml");
  }
  return files;
}

bool drawsOn(std::string_view recipes, std::string_view path) {
  constexpr std::string_view kind = "pictures.xml";
  if (!path.ends_with(kind)) return path.ends_with(".theme.xml");
  // The dot stays on the name: "kit.pictures.xml" is looked for as "kit.". A text with
  // "toolkit.tile" matches too, which only adds an input that was not needed.
  return recipes.find(path.substr(0, path.size() - kind.size())) != recipes.npos;  // like="kit.tile"
}

std::string withNamedRecipes(std::string recipes, std::multimap<std::string, std::string> files) {
  // Goes in rounds, each searching only what the last one added. If the text names "kit." and that
  // names "base.", the first round appends kit, the second base, and the third finds nothing and
  // ends the loop. A file leaves `files` when it is taken, so recipes that name each other can't
  // go round forever.
  for (std::string latest = recipes; !latest.empty(); recipes += latest) {
    std::string named;
    std::erase_if(files, [&](const auto& file) {
      const bool isNamed = drawsOn(latest, file.first);
      if (isNamed) named += file.second;
      return isNamed;
    });
    latest = std::move(named);
  }
  return recipes;
}

// "a.xml" with the bytes "hi" becomes "a.xml", 2 and "hi" on lines of their own. The size marks
// where the bytes end, so a file that contains something like another file's heading can't pass
// for two files.
void addInput(std::string& inputs, std::string_view path, std::string_view bytes) {
  inputs.append(path).append("\n" + std::to_string(bytes.size()) + "\n").append(bytes);
}

std::string makeArchive(const PackedFiles& files) {
  const std::unique_ptr<zip_source_t, void (*)(zip_source_t*)> memory(zip_source_buffer_create(nullptr, 0, 0, nullptr),
                                                                      zip_source_free);
  check(memory != nullptr, "an archive");
  // Declared after `memory`, so that it is discarded first if something throws.
  std::unique_ptr<zip_t, void (*)(zip_t*)> archive(zip_open_from_source(memory.get(), ZIP_TRUNCATE, nullptr),
                                                   zip_discard);
  check(archive != nullptr, "an archive");
  zip_source_keep(memory.get());  // the archive gives up its own hold when it is closed
  std::vector<std::string> steps;  // the archive reads them when it is closed
  // A vector that grew would move its strings, and the bytes of short ones lie within the string
  // itself: the archive would be left with stale addresses. One place for each file is always
  // enough.
  steps.reserve(files.size());
  for (const auto& [path, bytes] : files) {
    if (path.ends_with(".wav")) add(*archive, path + std::string(stepsEnding), steps.emplace_back(toSteps(bytes)));
    else add(*archive, path, bytes);
  }
  check(zip_close(archive.get()) == 0, zip_strerror(archive.get()));
  static_cast<void>(archive.release());  // freed by closing
  std::string bytes = contents(*memory);
  check(!bytes.empty(), "an empty folder");
  return bytes;
}

