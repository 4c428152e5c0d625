// Turns content into bundles as players get them: ordinary zip archives with everything finished, so that their devices
// have nothing left to draw or to render. The same content gives the same bytes, and thus the same digest, whenever it
// is packed.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

using PackedFiles = std::map<std::string, std::string>;  // bytes by path

// Gives what `make` makes of one file of recipes. It may remember that by `inputs`, which hold all that goes into it.
using Maker = std::function<PackedFiles(const std::string& inputs, const std::function<PackedFiles()>& make)>;

// The files of a bundle that is loaded in the running engine. In place of recipes stand the atlas pages (PNG and JSON)
// and sound files that they describe; all others are as they were.
PackedFiles finishedFiles(const std::string& bundle,
                          const Maker& maker = [](const auto&, const auto& make) { return make(); });

// Whether pictures drawn from this text may depend on that other file: a theme, or recipes which the text names.
bool drawsOn(std::string_view recipes, std::string_view path);
// The text, followed by those of the files that it names, and that these name in turn: the one to ask `drawsOn` with.
std::string withNamedRecipes(std::string recipes, std::multimap<std::string, std::string> files);

// Adds a file to a text of inputs, in such a way that other files never give the same text.
void addInput(std::string& inputs, std::string_view path, std::string_view bytes);

// The bytes of an archive that holds these files. Throws std::runtime_error when it can't be made.
std::string makeArchive(const PackedFiles& files);
