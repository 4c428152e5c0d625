// Prepares what players write (names, signatures, chat) for the server, and back.
//
// Double quotes travel as "@myBigJsonString", since servers and archives keep such texts inside documents. The word
// lists "word" and "name" are those of the session's `dirty_json`; matching is exact.
#pragma once

#include <string>

class QOR;

class TextFilter {
public:
  explicit TextFilter(const QOR& qor) : qor_(qor) {}

  // The filters replace each listed word by as many stars as it has signs.
  std::string toServerStringEncode(std::string data, bool containNameFilter, bool containDirtyFilter) const;
  static std::string toServerStringDecode(const std::string& data);

  // What a name may not hold: a double quote or the first listed word in it. Empty if the name can be used.
  std::string checkNameEnable(const std::string& nickname) const;

private:
  const QOR& qor_;
};
