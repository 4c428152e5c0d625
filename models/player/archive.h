// The player's archive: a small document that the server keeps for the client, with the quick phrases of the chat
// ("phrase"), the steps that a newcomer has done ("rookie") and an agent's texts ("agencyHeart", "agencyIntro").
//
// It is read once a session and written whole. So nothing is ever written until it was read: a write loads it first,
// and is left out if that fails.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "session/json/json.h"

class QOR;

class Archive : public Tracked {
public:
  static constexpr const char *phraseKey = "phrase", *rookieKey = "rookie";
  static constexpr int rookAryCount = 20;

  explicit Archive(QOR& qor) : qor_(qor) {}

  bool isLoaded() const { return static_cast<bool>(archiveData_); }
  // The entry, all of them for "all"; no document if there is none, or nothing is loaded.
  JSON entry(const std::string& key) const;

  // Asks the server. Those who ask meanwhile share the answer.
  void load(std::function<void()> next);
  // The first phrases bring a list of steps with them, none of them done.
  void write(const std::string& key, const JSON& data, std::function<void()> next);

private:
  void take(int error, const JSON& reply);
  void send(const std::string& key, const JSON& data, std::function<void()> next);

  QOR& qor_;
  JSON archiveData_ = nullptr;
  std::vector<std::function<void()>> waiting_;
};
