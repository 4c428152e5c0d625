/*
 * Keeps named files in one folder that several processes share as a cache. A file's modification
 * time serves as the time of its last use: has and read renew it, and sweep deletes by it.
 */
#include "practice/packer/pack_store.h"

#include "practice/files.h"

#include <sys/file.h>

#include <algorithm>
#include <cstdio>
#include <memory>
#include <vector>

namespace fs = std::filesystem;

namespace practice {

PackStore::PackStore(fs::path folder) : folder_(std::move(folder)) { fs::create_directories(folder_); }

bool PackStore::has(const std::string& name) const {
  std::error_code missing;
  // Setting the time fails if there is no such file, so one call both tests and renews.
  fs::last_write_time(folder_ / name, fs::file_time_type::clock::now(), missing);
  return !missing;
}

std::optional<std::string> PackStore::read(const std::string& name) const {
  return has(name) ? readFile(folder_ / name) : std::nullopt;
}

void PackStore::write(const std::string& name, const std::string& bytes) const { writeFile(folder_ / name, bytes); }

void PackStore::link(const std::string& name, const fs::path& place) const {
  std::error_code error;
  if (fs::equivalent(folder_ / name, place, error)) return;
  fs::create_directories(place.parent_path());
  fs::remove(place);
  // A hard link keeps the data at place even when sweep has removed the entry.
  fs::create_hard_link(folder_ / name, place, error);
  if (error) fs::create_symlink(fs::absolute(folder_ / name), place);  // on another disk
}

void PackStore::alone(const std::string& name, const std::function<void()>& work) const {
  const fs::path path = folder_ / (name + ".lock");
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> lock(std::fopen(path.c_str(), "w"), std::fclose);
  // Closing the file at the end of alone releases the lock, also when work throws.
  if (lock) flock(fileno(lock.get()), LOCK_EX);  // without it, the work is only done twice
  work();
}

void PackStore::sweep(std::chrono::hours unused, std::uintmax_t room) const {
  struct Entry {
    fs::file_time_type used;
    std::uintmax_t size;
    fs::path path;
  };
  std::vector<Entry> entries;
  std::error_code gone;  // others sweep too
  for (const auto& file : fs::recursive_directory_iterator(folder_)) {
    const Entry entry{file.last_write_time(gone), file.file_size(gone), file.path()};
    if (!gone) entries.push_back(entry);
  }
  // Newest first, so the room goes to what was used last. With room for 8 and sizes 4, 3 and 2,
  // the total reaches 9 at the third, which goes, and so do all older ones.
  std::ranges::sort(entries, std::greater(), &Entry::used);

  const auto oldest = fs::file_time_type::clock::now() - unused;
  std::uintmax_t taken = 0;
  for (const Entry& entry : entries) {
    taken += entry.size;
    if (entry.used < oldest || taken > room) fs::remove(entry.path, gone);
  }
}

}  // namespace practice
