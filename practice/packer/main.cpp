// packer CONTENT TARGET [FOLDER ...]: packs the folders of content/, and the further ones, into bundles for download.
//
// What it makes is kept in ~/.cache/client/packed, for all checkouts of this user.
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <exception>
#include <thread>

#include "engine/base/places.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "practice/files.h"
#include "practice/packing.h"
#include "practice/secrets.h"

namespace fs = std::filesystem;

namespace {

constexpr std::chrono::days longestUnused(14);
constexpr std::uintmax_t largestStore = 8ull << 30;

fs::path storeFolder() {
  const char* home = std::getenv("HOME");
  const char* cache = std::getenv("XDG_CACHE_HOME");
  return (cache && *cache ? fs::path(cache) : fs::path(home ? home : ".") / ".cache") / "client/packed";
}

// The exit status of some work.
int statusOf(const std::function<void()>& work) {
  try {
    work();
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "packer: %s\n", error.what());
    return 1;
  }
}

// A program has one engine, so each folder gets a process of its own. One that fails leaves its folder missing.
void packSideBySide(const practice::Packing& packing, const fs::path& drawn) {
  const std::vector<std::string> folders = packing.missing();
  std::size_t started = 0, done = 0;
  const auto finishOne = [&] {
    if (wait(nullptr) < 0) return false;
    std::fprintf(stderr, "Packing %zu of %zu games\n", ++done, folders.size());
    return true;
  };
  for (const std::string& folder : folders) {
    if (started++ - done >= std::thread::hardware_concurrency()) finishOne();
    if (fork() != 0) continue;
    _exit(statusOf([&] {
      Engine engine;
      engine.pictures().setCache(drawn);
      packing.pack(folder);
    }));
  }
  while (finishOne()) {}
}

void run(const fs::path& content, const fs::path& target, const std::vector<fs::path>& further) {
  const auto sources = practice::readFile(buildFolder() / "packer.sum");
  if (!sources) throw std::runtime_error("the file packer.sum is missing beside the program");
  const std::string code = practice::digestOf(*sources);

  const practice::PackStore store(storeFolder());
  practice::Packing packing(content, store, code);
  for (const fs::path& folder : further) packing.add(folder);
  const bool grows = !packing.missing().empty();
  if (grows) packSideBySide(packing, store.folder() / ("drawn-" + code));
  const std::string mistakes = packing.publish(target);
  if (!mistakes.empty()) std::fprintf(stderr, "Packed with these mistakes:\n%s", mistakes.c_str());
  if (grows) store.sweep(longestUnused, largestStore);
}

}  // namespace

int main(int count, char** words) {
  if (count >= 3) return statusOf([&] { run(words[1], words[2], {words + 3, words + count}); });
  std::fputs("usage: packer CONTENT TARGET [FOLDER ...]\n", stderr);
  return 2;
}
