// A configuration document that is kept on this device, and fetched again only when the server names another hash.
//
// Set `onlineHash` to what the server says and call `readKept`; then ask with `get`. While the server names no hash, or
// after `hasChanged`, the document is fetched each time.
#pragma once

#include <functional>
#include <string>

#include "session/completion.h"

class HashedDocument {
public:
  // The settings that keep hash and text.
  HashedDocument(std::string hashKey, std::string textKey)
      : hashKey_(std::move(hashKey)), textKey_(std::move(textKey)) {}

  std::string onlineHash;

  void readKept();
  void hasChanged() { keptHash_.clear(); }  // the server says so, without a hash
  std::string hashes() const { return "[" + keptHash_ + " / " + onlineHash + "]"; }  // for messages

  // Answers within the call with the kept document, else with what `fetch` brings, which is then kept.
  using Fetch = std::function<void(const Completion& fetched)>;
  void get(const Fetch& fetch, const Completion& next);

private:
  JSON kept() const;

  std::string hashKey_, textKey_;
  std::string keptHash_, keptText_;
};
