// What the client remembers on this device: small values and whole documents, by key.
//
// Each value is written at once and never by halves, also when the client is killed meanwhile. Without a folder
// everything lives in memory only, which is what tests use. Passwords and tokens belong to Secrets, not here.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

class Settings {
public:
  explicit Settings(const std::filesystem::path& folder = {});
  ~Settings();

  bool has(const std::string& key) const;
  int whole(const std::string& key, int otherwise = 0) const;
  double number(const std::string& key, double otherwise = 0) const;
  std::string text(const std::string& key, const std::string& otherwise = "") const;
  void set(const std::string& key, int value);
  void set(const std::string& key, double value);
  void set(const std::string& key, const std::string& value);
  void set(const std::string& key, const char* value) { set(key, std::string(value)); }
  void remove(const std::string& key);

  // Several changes that are stored together or not at all.
  void together(const std::function<void()>& changes);

private:
  struct Inside;
  std::unique_ptr<Inside> inside_;
};
