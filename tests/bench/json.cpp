// Reading and writing a configuration document of 1 MB, beside nlohmann-json.
#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "session/json/json.h"

namespace {

// Games with rooms, ratios and texts in several languages, as the servers describe them.
const std::string& configuration() {
  static const std::string text = [] {
    nlohmann::ordered_json games = nlohmann::ordered_json::array();
    for (int id = 1000; games.dump().size() < 1'000'000; id += 50) {
      for (int game = id; game < id + 50; ++game) {
        games.push_back({
            {"gameID", std::to_string(game)},
            {"name", {{"zh-tw", "黃金時代 " + std::to_string(game)},
                      {"vi-vn", "Thời đại hoàng kim"},
                      {"en-us", "Golden age"}}},
            {"introduction", "Three symbols on a line win.\nThe \"wild\" one stands for any other."},
            {"state", game % 3},
            {"open", game % 2 == 0},
            {"event", nullptr},
            {"rooms", {{{"phone", -1}, {"level", 0}, {"vip", 0}, {"assetUpperLimit", 5000000}, {"ratio", 0.01}},
                       {{"phone", 1}, {"level", 20}, {"vip", 3}, {"assetUpperLimit", -1}, {"ratio", 1}}}},
            {"jackpot", {12345.67, 250000, 1800000.5, 99999999}},
            {"bets", {1, 2, 5, 10, 20, 50, 100, 200, 500, 1000}},
        });
      }
    }
    return games.dump();
  }();
  return text;
}

void count(benchmark::State& state) {
  state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(configuration().size()));
}

void parse(benchmark::State& state) {
  const std::string& text = configuration();
  for (auto _ : state) benchmark::DoNotOptimize(JSON::Parse(text));
  count(state);
}
BENCHMARK(parse)->Name("json/parse");

void parseReference(benchmark::State& state) {
  const std::string& text = configuration();
  for (auto _ : state) benchmark::DoNotOptimize(nlohmann::json::parse(text));
  count(state);
}
BENCHMARK(parseReference)->Name("json/parse/nlohmann");

void print(benchmark::State& state) {
  const JSON document = JSON::Parse(configuration());
  for (auto _ : state) benchmark::DoNotOptimize(document.ToString());
  count(state);
}
BENCHMARK(print)->Name("json/print");

void printReference(benchmark::State& state) {
  const auto document = nlohmann::json::parse(configuration());
  for (auto _ : state) benchmark::DoNotOptimize(document.dump());
  count(state);
}
BENCHMARK(printReference)->Name("json/print/nlohmann");

}  // namespace
