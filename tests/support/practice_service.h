// A practice service inside the test program, on free ports and with a data folder of its own.
//
//   PracticeService practice;
//   practice.order(R"({"do": "late", "route": "member/login", "seconds": 1})");
//
// Give it a data folder to start one again with the same certificates and players.
#pragma once

#include "engine/base/places.h"
#include "practice/service.h"
#include "tests/support/folder.h"

class PracticeService : TestFolder, public practice::Service {
public:
  explicit PracticeService(practice::Options options = {}) : Service(completed(std::move(options), path)) {}

  // Leads clients that start in this program here.
  void invite() const {
    for (const auto& [name, value] : settings()) setenv(name.c_str(), value.c_str(), 1);
  }

  using Service::order;
  JSON order(const char* text) { return order(JSON::Parse(text)); }

private:
  static practice::Options completed(practice::Options options, const std::filesystem::path& folder) {
    if (options.data.empty()) options.data = folder;
    if (options.replies.empty()) options.replies = sourceFolder() / "practice";
    options.scripted = true;
    return options;
  }
};
