// Passwords and tokens that outlive the run, kept by the desktop's protected storage.
//
// They never touch a file of ours. The storage is spoken to on a thread of its own, since a locked one answers only when
// the user has opened it: all secrets are fetched at the start, and changes follow in their order. Where no protected
// storage answers, they live for this run only and one warning says so: the player then logs in again after the next start.
#pragma once

#include <memory>
#include <string>

class Secrets {
public:
  // `installation` keeps the secrets of several installations on one desktop apart. Without one they stay in memory.
  explicit Secrets(std::string installation = "");
  ~Secrets();

  // Empty when there is none, or while the storage is still locked. It may wait for the storage in the first three
  // seconds of the run, which the logo outlasts, and never later.
  std::string get(const std::string& key) const;
  void set(const std::string& key, const std::string& value);
  void remove(const std::string& key) { set(key, ""); }

private:
  struct Inside;
  std::unique_ptr<Inside> inside_;
};
