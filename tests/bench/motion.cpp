// A frame in which a thousand tweens move a tree of ten thousand nodes, beside the same sums over flat arrays. After
// the step every node tells where it stands on the screen, as drawing asks it to.
#include "engine/engine.h"
#include "engine/motion/tweens.h"
#include "engine/nodes/stage.h"

#include <benchmark/benchmark.h>

namespace {

// A thousand groups with nine leaves each give 1000 * (9 + 1) = 10,000 nodes; both benchmarks take
// their size from here, which keeps them comparable.
constexpr int groups = 1000, leaves = 9;
constexpr double frameLength = 1.0 / 60;

Vec3 target(int group) { return {static_cast<float>(group), 100}; }

void tree(benchmark::State& state) {
  Engine engine;
  std::vector<Node*> nodes;
  for (int i = 0; i < groups; ++i) {
    Node& group = engine.stage().scene().add("group");
    nodes.push_back(&group);
    group.add<TweenPosition>([&](TweenPosition& tween) {
      tween.to = target(i);
      tween.curve = *Curve::parse("easeInOut");
      tween.style = Tween::Style::BackAndForth;
    });
    for (int j = 0; j < leaves; ++j) {
      Node& leaf = group.add("leaf");
      leaf.setX(static_cast<float>(j));
      nodes.push_back(&leaf);
    }
  }
  for (auto _ : state) {
    engine.frame(frameLength);
    // The result must count as used, or the compiler could drop the reading.
    for (const Node* node : nodes) benchmark::DoNotOptimize(node->placement().origin);
  }
}
BENCHMARK(tree)->Name("motion/tweens")->Unit(benchmark::kMicrosecond);

void flatArrays(benchmark::State& state) {
  std::vector<float> shares(groups);
  std::vector<Vec3> targets, offsets;
  // Each group fills ten places in a row, its own first and then its leaves', the order in which
  // tree() lists its nodes.
  std::vector<Placement> places(groups * (leaves + 1));
  for (int i = 0; i < groups; ++i) targets.push_back(target(i));
  for (int j = 0; j < leaves; ++j) offsets.push_back({static_cast<float>(j), 0});
  for (auto _ : state) {
    std::size_t next = 0;
    for (std::size_t i = 0; i < groups; ++i) {
      // Wraps at 2, so the way there and back takes two seconds, about 120 frames.
      const float there = shares[i] = std::fmod(shares[i] + static_cast<float>(frameLength), 2.0f);
      // Folds the way back onto 0 to 1: 1.25 becomes 0.75.
      const float share = there < 1 ? there : 2 - there;
      // Slow at both ends: a share of 0.25 gives 0.15625 of the way, 0.5 gives half.
      const Placement group = Placement::of(targets[i] * (share * share * (3 - 2 * share)), {}, {1, 1, 1});
      places[next++] = group;
      for (const Vec3 offset : offsets) places[next++] = group * Placement::of(offset, {}, {1, 1, 1});
    }
    for (const Placement& place : places) benchmark::DoNotOptimize(place.origin);
  }
}
BENCHMARK(flatArrays)->Name("motion/tweens/flat")->Unit(benchmark::kMicrosecond);

}  // namespace
