/*
 * Serves the files of a bundle from a folder on disk or from a zip archive held in memory;
 * `Bundle::open` chooses between them. Both kinds fill `files_`, which must stay sorted because
 * `has` searches it by halving. `read` hands `load` only paths found in that list, so a path that
 * was not listed is never opened.
 */
#include "engine/layouts/bundle.h"

#include "engine/base/log.h"
#include "engine/base/read_file.h"
#include "engine/layouts/wave_steps.h"

#include <zip.h>

#include <iterator>

namespace fs = std::filesystem;

namespace {

// 268,435,456 bytes for one unpacked file; `unpack` compares before it sets memory aside.
constexpr std::uint64_t largestFile = 256u << 20;  // an archive may promise more than there is memory

class FolderBundle : public Bundle {
public:
  // An empty folder makes a bundle without files, whereas an archive without files is refused by
  // `fromMemory`.
  explicit FolderBundle(fs::path folder) : folder_(std::move(folder)) { refresh(); }

  bool refresh() override {
    std::map<std::string, Stamp> now;
    std::error_code error;
    // With `error` given, a folder that cannot be opened yields no entries instead of throwing.
    for (const auto& entry : fs::recursive_directory_iterator(folder_, error)) {
      // Links could lead out of the folder.
      if (entry.is_symlink(error) || !entry.is_regular_file(error)) continue;
      // The generic form has "/" on every platform, as paths in a zip archive do.
      const std::string path = entry.path().lexically_relative(folder_).generic_string();
      now[path] = {entry.last_write_time(error), entry.file_size(error)};
    }
    // A file counts as changed when its time or its size differs. Without a change the list stays
    // untouched.
    if (now == stamps_) return false;
    stamps_ = std::move(now);
    files_.clear();
    // The map goes through its keys in ascending order, so the list comes out sorted.
    for (const auto& [path, stamp] : stamps_) files_.push_back(path);
    return true;
  }

private:
  using Stamp = std::pair<fs::file_time_type, std::uintmax_t>;

  std::optional<std::string> load(const std::string& path) const override {
    // The file may have gone since the last `refresh`, though it is still listed.
    if (auto bytes = readFile(folder_ / path)) return bytes;
    logWarning((folder_ / path).string(), ": cannot be read");
    return std::nullopt;
  }

  fs::path folder_;
  std::map<std::string, Stamp> stamps_;
};

// Discarding closes an archive without writing anything back.
struct CloseArchive {
  void operator()(zip_t* archive) const { zip_discard(archive); }
};
struct CloseFile {
  void operator()(zip_file_t* file) const { zip_fclose(file); }
};

class ArchiveBundle : public Bundle {
public:
  // `bytes` must stay as they are for as long as the archive is open.
  ArchiveBundle(std::string bytes, std::string name) : bytes_(std::move(bytes)), name_(std::move(name)) {
    zip_error_t error;
    zip_error_init(&error);
    // The 0 tells libzip not to free the buffer, which belongs to `bytes_`.
    zip_source_t* source = zip_source_buffer_create(bytes_.data(), bytes_.size(), 0, &error);
    archive_.reset(source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr);
    // An opened archive owns its source and frees it; after a failure the source is still ours to
    // free.
    if (archive_) listFiles();
    else zip_source_free(source);
    if (files_.empty()) logWarning(name_, ": damaged archive: ", archive_ ? "it is empty" : zip_error_strerror(&error));
    zip_error_fini(&error);
  }

private:
  void listFiles() {
    const zip_int64_t count = zip_get_num_entries(archive_.get(), 0);
    for (zip_uint64_t i = 0; i < static_cast<zip_uint64_t>(count); ++i) {
      const char* name = zip_get_name(archive_.get(), i, 0);
      if (name && *name && !std::string_view(name).ends_with('/')) files_.push_back(name);
    }
    // Waves are listed under the name without the ending, so callers ask for the same path as in a
    // folder. This comes before sorting, since shorter names may sort differently, and a file that
    // lies there in both forms is listed once.
    for (std::string& path : files_) {
      if (path.ends_with(stepsEnding)) path.resize(path.size() - stepsEnding.size());
    }
    std::sort(files_.begin(), files_.end());
    files_.erase(std::unique(files_.begin(), files_.end()), files_.end());
  }

  // When both forms are there, the one with the steps ending wins.
  std::optional<std::string> load(const std::string& path) const override {
    const std::string steps = joined(path, stepsEnding);
    if (zip_name_locate(archive_.get(), steps.c_str(), 0) < 0) return unpack(path);
    const auto bytes = unpack(steps);
    return bytes ? std::optional(fromSteps(*bytes)) : std::nullopt;
  }

  std::optional<std::string> unpack(const std::string& path) const {
    zip_stat_t about;
    std::string bytes;
    // The size is only what the archive states, so it is checked before the memory is taken.
    if (zip_stat(archive_.get(), path.c_str(), 0, &about) == 0 && about.size <= largestFile) {
      bytes.resize(about.size);
      const std::unique_ptr<zip_file_t, CloseFile> file(zip_fopen(archive_.get(), path.c_str(), 0));
      if (file && readAll(*file, bytes)) return bytes;
    }
    logWarning(name_, "/", path, ": damaged");
    return std::nullopt;
  }

  // Reads on to the end, since only there the checksum is compared.
  static bool readAll(zip_file_t& file, std::string& bytes) {
    std::size_t got = 0;
    while (got < bytes.size()) {
      // One call may give fewer bytes than asked for. 0 here means that the file is shorter than
      // stated, a negative number that reading failed.
      const zip_int64_t more = zip_fread(&file, bytes.data() + got, bytes.size() - got);
      if (more <= 0) return false;
      got += static_cast<std::size_t>(more);
    }
    char beyond;
    // 0 is the proper end; 1 would mean more bytes than stated, -1 an error such as a wrong
    // checksum. For an empty file this is the only read.
    return zip_fread(&file, &beyond, 1) == 0;
  }

  // Members are destroyed in reverse order, so the archive closes before the bytes that it reads
  // from go.
  std::string bytes_, name_;
  std::unique_ptr<zip_t, CloseArchive> archive_;
};

}  // namespace

std::unique_ptr<Bundle> Bundle::open(const fs::path& place) {
  std::error_code error;
  if (fs::is_directory(place, error)) return std::make_unique<FolderBundle>(place);
  auto bytes = readFile(place);
  if (!bytes) {
    logWarning(place.string(), ": no such folder or archive");
    return nullptr;
  }
  return fromMemory(std::move(*bytes), place.filename().string());
}

// A damaged archive and an empty one both leave `files()` empty, and so both end as null.
std::unique_ptr<Bundle> Bundle::fromMemory(std::string archive, const std::string& name) {
  auto bundle = std::make_unique<ArchiveBundle>(std::move(archive), name);
  return bundle->files().empty() ? nullptr : std::move(bundle);
}

bool Bundle::has(std::string_view path) const { return std::binary_search(files_.begin(), files_.end(), path); }

std::optional<std::string> Bundle::read(std::string_view path) const {
  return has(path) ? load(std::string(path)) : std::nullopt;
}
