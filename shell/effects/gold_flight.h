// Gold that was won flies to the purse in the top bar, whose coin hops as it arrives.
//
//   GoldFlight::start(win_lab->node());
//
// It only shows: nobody waits for it, and the money moves by itself. Where the bar is hidden, nothing flies.
#pragma once

#include "engine/layouts/component_class.h"

class Particles;

class GoldFlight : public Component {
public:
  static constexpr int few = 8, many = 20;  // coins

  static void describe(ClassTable<GoldFlight>& table);
  static void start(const Node& from, int coins = few);

  void created() override;

private:
  void send(const Node& from, int coins);

  Ref<Particles> coins_;
  Ref<Node> purse_, sign_;  // its coin
  Call sent_, hops_;
};
