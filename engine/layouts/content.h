// All data files that are loaded, by bundle.
//
// A file is looked for in the bundle that asks, then in the common bundles (the last one loaded first), and nowhere
// else. Data files are known by their stem and kind: "button" of kind "layout" is the file button.layout.xml.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/bundle.h"
#include "engine/layouts/data.h"

#include <map>

enum class Sharing { Own, Common };

class Content {
public:
  Content();
  ~Content();

  // Takes the place of a bundle of the same name. False, with a message, when it can't be read. The theme of a common
  // bundle is put to use at once.
  bool load(const std::string& bundle, const std::filesystem::path& folderOrArchive, Sharing sharing = Sharing::Own);
  bool load(const std::string& bundle, std::unique_ptr<Bundle> files, Sharing sharing = Sharing::Own);
  void unload(const std::string& bundle);
  bool isLoaded(const std::string& bundle) const { return bundles_.contains(bundle); }

  // Called with its name when a bundle leaves or has changed: whoever made something from its files forgets it.
  Event<const std::string&> unloaded;

  // ---- look-up
  struct Place {
    std::string bundle;
    const Bundle* files = nullptr;  // null when no bundle in reach has the file
    explicit operator bool() const { return files; }
  };
  Place find(std::string_view path, std::string_view bundle) const;
  std::optional<std::string> read(std::string_view path, std::string_view bundle) const;

  // The data file of a stem and kind, read once and kept. Null when there is none; an empty element, after a message,
  // when nothing of it can be read.
  std::shared_ptr<const DataElement> data(std::string_view stem, std::string_view kind, std::string_view bundle);
  // The bundles in which a look-up from this one takes place, in order.
  std::vector<std::string> reach(std::string_view bundle) const;
  // The paths of all files of one bundle, sorted, and the stems of its data files of a kind.
  std::vector<std::string> files(std::string_view bundle) const;
  std::vector<std::string> stems(std::string_view kind, std::string_view bundle) const;

  // For developing: looks for changed files in folders and forgets what was read from them. True when there were any;
  // layouts that are open stay as they are until they are loaded anew.
  bool refresh();

private:
  struct Loaded {
    std::unique_ptr<Bundle> files;
    Sharing sharing;
    std::map<std::string, std::shared_ptr<const DataElement>, std::less<>> data;  // by path
  };
  void takeTheme(const std::string& bundle);

  std::map<std::string, Loaded, std::less<>> bundles_;
  std::vector<std::string> common_;  // the last one loaded comes first
};
