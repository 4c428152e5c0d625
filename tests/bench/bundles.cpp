// Unscrambling a bundle of 32 MB, beside a plain copy of the same bytes.
#include <benchmark/benchmark.h>

#include "shell/bundles/scrambling.h"

#include <cstring>

namespace {

constexpr std::size_t size = 32 << 20;

void unscramble(benchmark::State& state) {
  std::string bundle(size, 'x');
  for (auto _ : state) {
    Decrypt(bundle);
    benchmark::DoNotOptimize(bundle.data());
    benchmark::ClobberMemory();
  }
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(size));
}
BENCHMARK(unscramble)->Name("bundles/unscramble")->Unit(benchmark::kMillisecond);

void plainCopy(benchmark::State& state) {
  const std::string bundle(size, 'x');
  std::string copy(size, ' ');
  for (auto _ : state) {
    std::memcpy(copy.data(), bundle.data(), size);
    benchmark::DoNotOptimize(copy.data());
    benchmark::ClobberMemory();
  }
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(size));
}
BENCHMARK(plainCopy)->Name("bundles/unscramble/memcpy")->Unit(benchmark::kMillisecond);

}  // namespace
