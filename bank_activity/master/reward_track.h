// The road along which the apprentices' contribution earns gems: first the steps that the server lists, then one
// stretch of equal length after the other.
#pragma once

#include <span>

#include "engine/layouts/component_class.h"
#include "session/json/json.h"

class Label;
class ProgressBar;

// A number of the master's record, no larger than the page can show.
std::int64_t capped(const JSON::Value& number);

class RewardTrack : public Component {
public:
  static void describe(ClassTable<RewardTrack>& table);

  void draw(const JSON& data);

  static bool isBeyondSteps(const JSON& data);
  // How much of the road is lit, from 0 to 1, if the listed steps stand at these marks.
  static float shareOf(const JSON& data, std::span<const float> marks);

private:
  void drawSteps(const JSON& data);
  void drawBeyond(const JSON& data);

  Ref<Node> under500_obj_, over500_obj_, over500Gift_obj_;
  std::vector<Ref<Node>> steps_;  // each with "heap", "gem_lab" and "threshold_lab"
  std::vector<float> threshold_value_;
  std::vector<Colour> Threshold_colors_;  // of any step, of the next
  Ref<ProgressBar> road_;
  Ref<Label> over500MSG_lab_, over500GiftEarn_lab_, over500GiftLV_lab_;
};
