// A set of data files that come and go together: the lobby, one game, or what all screens share.
//
// While developing, a bundle is a folder; players get the same files as an ordinary zip archive, in which waves lie as
// wave_steps.h tells. Both look alike from here. Files are known by their path inside the bundle ("fonts/digits.png");
// nothing outside it can be reached.
#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Bundle {
public:
  // Null, with a message, when there is no such folder or archive, or when it is damaged.
  static std::unique_ptr<Bundle> open(const std::filesystem::path& folderOrArchive);
  static std::unique_ptr<Bundle> fromMemory(std::string archive, const std::string& nameForMessages);
  virtual ~Bundle() = default;

  const std::vector<std::string>& files() const { return files_; }  // sorted
  bool has(std::string_view path) const;
  // The bytes of a file. Nothing, with a message, when it is damaged; nothing without one when there is none.
  std::optional<std::string> read(std::string_view path) const;

  // Looks again at the files of a folder: true when any has come, gone or changed. An archive never changes.
  virtual bool refresh() { return false; }

protected:
  virtual std::optional<std::string> load(const std::string& path) const = 0;
  std::vector<std::string> files_;
};
