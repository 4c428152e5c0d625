// The reference of benchmarks in the lobby and at tables: the time that a frame may take at 30 frames a second.
#pragma once

#include <benchmark/benchmark.h>

#include <thread>

inline constexpr double slowFrameLength = 1.0 / 30;

inline void frameAt30(benchmark::State& state) {
  for (auto _ : state) std::this_thread::sleep_for(std::chrono::duration<double>(slowFrameLength));
}
