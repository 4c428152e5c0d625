// A configuration document that is kept on this device, and fetched again only when the server names another hash.
//
// Set `onlineHash` to what the server says and call `readKept`; then ask with `get`. A document that had to be fetched
// since is fetched anew each time: who asks again has heard that it changed.
#pragma once

#include <functional>
#include <string>

#include "session/completion.h"

class HashedDocument {
public:
  // The settings that keep hash and text. With `always`, it is fetched each time while the server names no hash.
  HashedDocument(std::string hashKey, std::string textKey, bool always = false)
      : hashKey_(std::move(hashKey)), textKey_(std::move(textKey)), always_(always) {}

  std::string onlineHash;

  void readKept();
  std::string hashes() const { return "[" + keptHash_ + " / " + onlineHash + "]"; }  // for messages

  // Answers within the call with the kept document, else with what `fetch` brings, which is then kept.
  using Fetch = std::function<void(const Completion& fetched)>;
  void get(const Fetch& fetch, const Completion& next);

private:
  JSON kept() const;

  std::string hashKey_, textKey_;
  bool always_;
  std::string keptHash_, keptText_;
};
