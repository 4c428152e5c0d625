// From the start of the program to the lobby, for a guest whom the device remembers, beside the waits on that way which
// are there on purpose.
#include <benchmark/benchmark.h>

#include "engine/base/places.h"
#include "tests/support/packed_content.h"
#include "tests/support/practice_service.h"

#include <cstdio>
#include <fstream>
#include <numeric>

namespace {

// A device with a client that has been started once, and the servers.
struct Device {
  TestFolder folder;
  PracticeService practice{{.bundles = PackedContent::folder()}};

  Device() {
    practice.invite();
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    setenv("SECRET_BACKEND", "file", 1);
    setenv("SECRET_FILE_TEST_PASSWORD", "test", 1);
    setenv("SECRET_FILE_TEST_PATH", (folder.path / "keyring").c_str(), 1);
    start("wait guest_btn 60\nsleep 0.5\ntap guest_btn\nwait Lobby 60\nsay there\n");
  }

  // Runs the program with a script; gives the seconds until it says that it is there, or 0.
  double start(const std::string& script) const {
    std::ofstream(folder.path / "way.script") << script;
    const auto begin = std::chrono::steady_clock::now();
    double seconds = 0;
    const std::string command = (buildFolder() / "game").string() + " --data " + (folder.path / "data").string() +
                                " --script " + (folder.path / "way.script").string();
    std::FILE* output = popen(command.c_str(), "r");
    for (char line[256]; output && std::fgets(line, sizeof line, output);) {
      if (line != std::string("say there\n")) continue;
      seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
    }
    return output && pclose(output) == 0 ? seconds : 0;
  }
};

void secondStart(benchmark::State& state) {
  const Device device;
  for (auto _ : state) {
    const double seconds = device.start("wait Lobby 60\nsay there\n");
    if (seconds == 0) return state.SkipWithError("the lobby was not reached");
    state.SetIterationTime(seconds);
  }
}
BENCHMARK(secondStart)->Name("start/second")->Unit(benchmark::kMillisecond)->UseManualTime();

void waits(benchmark::State& state) {
  constexpr double seconds[] = {
      0.4 + 1 + 0.77 + 2,  // the logo: the ring appears, the light runs round, the star bursts and stays
      0.5,                 // until the start-up looks again whether the common content is loaded
      0.2,                 // before the login is sent
      0.2,                 // the change to the lobby begins
      0.5,                 // until that looks again whether the lobby's content is loaded
      0.2,                 // and a pause before it is shown
  };
  for (auto _ : state) state.SetIterationTime(std::accumulate(std::begin(seconds), std::end(seconds), 0.0));
}
BENCHMARK(waits)->Name("start/second/waits")->Unit(benchmark::kMillisecond)->UseManualTime();

}  // namespace
