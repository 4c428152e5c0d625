// The reference of benchmarks that draw whole frames: the time that each may take at 60 frames a second.
#pragma once

#include <benchmark/benchmark.h>

#include <thread>

inline constexpr double frameLength = 1.0 / 60;

inline void frameAt60(benchmark::State& state) {
  for (auto _ : state) std::this_thread::sleep_for(std::chrono::duration<double>(frameLength));
}

// What a frame may take of it at most, so that slower devices keep up too.
inline void quarterOfAFrame(benchmark::State& state) {
  for (auto _ : state) std::this_thread::sleep_for(std::chrono::duration<double>(frameLength / 4));
}
