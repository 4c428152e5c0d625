// Start of every benchmark program. A benchmark "a/b" whose reference is called "a/b/other" gets one more line in the
// end: how many times the reference's processor time it takes, or its real time if both measure that.
//
// Each is run nine times, in a mixed order, and its median counts: so what else the machine does hits them alike.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <map>
#include <string>
#include <vector>

namespace {

class Factors : public benchmark::ConsoleReporter {
public:
  Factors() : ConsoleReporter(OO_None) {}  // no colours
  void ReportRuns(const std::vector<Run>& runs) override {
    ConsoleReporter::ReportRuns(runs);
    for (const Run& run : runs) {
      if (run.error_occurred || run.aggregate_name != "median") continue;
      benchmark::BenchmarkName parts = run.run_name;
      parts.iterations.clear();  // a reference is named without them
      const std::string name = parts.str();
      const auto real = std::min(name.rfind("/real_time"), name.rfind("/manual_time"));
      const double time = real == name.npos ? run.cpu_accumulated_time : run.real_accumulated_time;
      times_[name.substr(0, real)] = time / static_cast<double>(run.iterations);
    }
  }
  void Finalize() override {
    for (const auto& [name, time] : times_) {
      const auto slash = name.rfind('/');
      const auto measured = times_.find(name.substr(0, slash));
      if (slash == std::string::npos || measured == times_.end()) continue;
      std::printf("%s: %.2f times %s\n", measured->first.c_str(), measured->second / time, name.c_str() + slash + 1);
    }
  }

private:
  std::map<std::string, double> times_;
};

}  // namespace

int main(int count, char** words) {
  std::vector<std::string> options{words[0], "--benchmark_repetitions=9", "--benchmark_enable_random_interleaving=true",
                                   "--benchmark_min_time=0.1", "--benchmark_display_aggregates_only=true"};
  options.insert(options.end(), words + 1, words + count);  // these win
  std::vector<char*> arguments;
  for (std::string& option : options) arguments.push_back(option.data());
  count = static_cast<int>(arguments.size());
  benchmark::Initialize(&count, arguments.data());
  if (benchmark::ReportUnrecognizedArguments(count, arguments.data())) return 1;
  Factors factors;
  benchmark::RunSpecifiedBenchmarks(&factors);
  benchmark::Shutdown();
}
