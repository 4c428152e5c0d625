/*
 * Serves a document from the copy in the settings while its stored hash equals onlineHash, and
 * otherwise passes on what the fetch brings, storing it only when it succeeded with data.
 */
#include "session/web/hashed_document.h"

#include "engine/device/settings.h"
#include "engine/engine.h"

void HashedDocument::readKept() {
  keptHash_ = engine().settings().text(hashKey_);
  keptText_ = engine().settings().text(textKey_);
}

JSON HashedDocument::kept() const {
  if (onlineHash.empty() || keptHash_ != onlineHash) return nullptr;
  const JSON document = JSON::Parse(keptText_);
  return document.empty() ? nullptr : document;  // an empty one came from a server in trouble
}

void HashedDocument::get(const Fetch& fetch, const Completion& next) {
  if (const JSON document = kept()) {
    next(0, document);
    return;
  }
  fetch([this, next](int error, const JSON& data) {
    if (error == 0 && data) {
      // Hash and text change together: a new hash beside the old text would make kept() return the
      // outdated document.
      engine().settings().together([&] {
        engine().settings().set(hashKey_, onlineHash);
        engine().settings().set(textKey_, data.ToString());
      });
    }
    next(error, data);
  });
}
