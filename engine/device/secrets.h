// Passwords and tokens that outlive the run, kept by the desktop's protected storage.
//
// They never touch a file of ours. Where no protected storage answers, they live for this run only and one warning says
// so: the player then logs in again after the next start.
#pragma once

#include <map>
#include <string>

class Secrets {
public:
  // `installation` keeps the secrets of several installations on one desktop apart. Without one they stay in memory.
  explicit Secrets(std::string installation = "") : installation_(std::move(installation)) {}

  std::string get(const std::string& key) const;  // empty when there is none
  void set(const std::string& key, const std::string& value);
  void remove(const std::string& key);
  // Whether they will still be there at the next start.
  bool areLasting() const { return !installation_.empty(); }

private:
  void giveUp(const char* reason) const;

  mutable std::string installation_;
  mutable std::map<std::string, std::string> inMemory_;
};
