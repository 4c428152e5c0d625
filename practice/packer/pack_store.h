// Keeps what the packer has made, under names that are digests of what went in. So one store serves all checkouts and
// both builds, and any number of programs may use it at once. It may be deleted whenever none does.
#pragma once

#include <chrono>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>

namespace practice {

class PackStore {
public:
  explicit PackStore(std::filesystem::path folder);

  const std::filesystem::path& folder() const { return folder_; }

  // Asking for an entry counts as using it.
  bool has(const std::string& name) const;
  std::optional<std::string> read(const std::string& name) const;
  void write(const std::string& name, const std::string& bytes) const;
  // Lets the entry appear at that place too, without a copy.
  void link(const std::string& name, const std::filesystem::path& place) const;

  // Does the work while no other program does any under that name.
  void alone(const std::string& name, const std::function<void()>& work) const;

  // Drops what has not been used for so long, and then the least recently used until the rest fits the room.
  void sweep(std::chrono::hours unused, std::uintmax_t room) const;

private:
  std::filesystem::path folder_;
};

}  // namespace practice
