/*
 * Keeps one JSON document in memory and exchanges it with the server as encoded text under
 * "content". Loading decodes that text into archiveData_; writing changes one entry there and
 * sends the whole document back.
 */
#include "models/player/archive.h"

#include <utility>

#include "engine/base/log.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"

JSON Archive::entry(const std::string& key) const { return key == "all" ? archiveData_ : archiveData_[key].json(); }

void Archive::load(std::function<void()> next) {
  waiting_.push_back(std::move(next));
  if (waiting_.size() > 1) return;
  qor_.Request(*this, Protocol::Request::getArchive, JSON(), RequestKind::Side, [this](int error, const JSON& reply) {
    take(error, reply);
    // The list is emptied before the waiters run, so one that calls load() again starts a new
    // request instead of joining an answered one.
    for (const auto& waiter : std::exchange(waiting_, {})) waiter();
  });
}

void Archive::take(int error, const JSON& reply) {
  if (error != 0) return logWarning("the player's archive can't be had: ", error);
  const std::string& content = reply["content"].str();
  // Empty content gives an empty document, which counts as loaded, so a player without an archive
  // can still write.
  const JSON document = content.empty() ? JSON() : JSON::Parse(TextFilter::toServerStringDecode(content));
  if (document.isObject()) archiveData_ = document;
  else logWarning("the player's archive can't be read");
}

void Archive::write(const std::string& key, const JSON& data, std::function<void()> next) {
  if (isLoaded()) return send(key, data, std::move(next));
  load([=, this] { isLoaded() ? send(key, data, next) : next(); });
}

void Archive::send(const std::string& key, const JSON& data, std::function<void()> next) {
  archiveData_.Set(key, data);
  if (key == phraseKey && !archiveData_.has(rookieKey)) archiveData_.Add(rookieKey, std::vector<int>(rookAryCount));
  const JSON body{{"content", qor_.texts.toServerStringEncode(archiveData_.ToString(), false, false)}};
  qor_.Request(*this, Protocol::Request::updateArchive, body, RequestKind::Plain, [next](int, const JSON&) { next(); });
}
