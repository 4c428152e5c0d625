// One object of a settings file, read key by key.
//
// A value that is missing or wrong leaves its setting as it was; a wrong one is named in the list of mistakes. The
// section remembers which keys were asked for, so that it can name all others in the end.
#pragma once

#include "engine/base/log.h"
#include "engine/layouts/data.h"
#include "session/json/json.h"

#include <algorithm>
#include <set>
#include <string>
#include <vector>

class SettingsSection {
public:
  SettingsSection(JSON object, std::string prefix, std::vector<std::string>& mistakes)
      : object_(std::move(object)), prefix_(std::move(prefix)), mistakes_(mistakes) {}

  const JSON::Value& take(const std::string& key) {
    known_.insert(key);
    return object_[key];
  }
  SettingsSection section(const std::string& key) { return {take(key).json(), prefix_ + key + ".", mistakes_}; }
  std::vector<SettingsSection> sections(const std::string& key) {
    std::vector<SettingsSection> found;
    for (const auto& entry : take(key)) found.emplace_back(entry.value.json(), prefix_ + key + ".", mistakes_);
    return found;
  }

  void refuse(const std::string& key, const std::string& why) const {
    mistakes_.push_back(joined("\"", prefix_, key, "\" ", why));
  }
  bool fits(const std::string& key, const JSON::Value& value, double from, double to) const {
    const auto number = parseNumber(value.str());
    if (number && *number >= from && *number <= to) return true;
    refuse(key, joined("has ", value.ToString(), " where ", from, " to ", to, " belongs"));
    return false;
  }

  template <class Number> void number(const std::string& key, Number& into, double from, double to) {
    const JSON::Value& value = take(key);
    if (value.exist() && fits(key, value, from, to)) into = static_cast<Number>(value.d());
  }
  template <class Number>
  std::vector<Number> numbers(const std::string& key, const JSON::Value& list, double from, double to) const {
    std::vector<Number> found;
    for (const auto& entry : list) {
      if (fits(key, entry.value, from, to)) found.push_back(static_cast<Number>(entry.value.d()));
    }
    return found;
  }
  std::vector<int> wholes(const std::string& key, int from, int to) { return numbers<int>(key, take(key), from, to); }
  std::vector<std::string> words(const std::string& key) {
    std::vector<std::string> found;
    for (const auto& entry : take(key)) found.push_back(entry.value.str());
    return found;
  }
  // `names` are in the order of the values.
  template <class Choice> void choice(const std::string& key, Choice& into, const std::vector<std::string>& names) {
    const JSON::Value& value = take(key);
    const auto found = std::ranges::find(names, value.str());
    if (found != names.end()) into = static_cast<Choice>(found - names.begin());
    else if (value.exist()) refuse(key, joined("has ", value.ToString(), ", which is none of its choices"));
  }
  void flag(const std::string& key, bool& into) { choice(key, into, {"false", "true"}); }

  void nameUnknownKeys() const {
    for (const auto& member : object_) {
      if (!known_.contains(member.name)) refuse(member.name, "is no setting");
    }
  }

private:
  JSON object_;
  std::string prefix_;
  std::vector<std::string>& mistakes_;
  std::set<std::string> known_;
};
