/*
 * Draws the road of gem rewards from the master's record, in one of two looks. isBeyondSteps
 * decides which: the listed steps until the last threshold is reached, after that the stretch that
 * repeats. shareOf makes the same decision for the lit part of the road, so the nodes and the bar
 * agree. Nothing is kept between two draws.
 */
#include "bank_activity/master/reward_track.h"

#include "bank_activity/texts.h"
#include "engine/text/label.h"
#include "engine/widgets/progress_bar.h"

namespace {

constexpr float unlit = 0.4f;

// How far `value` has come from one end to the other.
float between(double from, double to, double value) {
  // Ends that coincide or are reversed give 0, which also avoids a division by zero. Values
  // outside the ends are held at 0 or 1.
  return to > from ? static_cast<float>(std::clamp((value - from) / (to - from), 0.0, 1.0)) : 0;
}

}  // namespace

std::int64_t capped(const JSON::Value& number) {
  constexpr std::int64_t numLimitDefult = 999'999'999;
  // Only the upper end is limited; smaller numbers pass unchanged, negative ones too.
  return std::min(number.l(), numLimitDefult);
}

void RewardTrack::describe(ClassTable<RewardTrack>& table) {
  table.field("under500_obj", &RewardTrack::under500_obj_)
      .field("over500_obj", &RewardTrack::over500_obj_)
      .field("over500Gift_obj", &RewardTrack::over500Gift_obj_)
      .field("steps", &RewardTrack::steps_)
      .field("threshold_value", &RewardTrack::threshold_value_)
      .field("Threshold_colors", &RewardTrack::Threshold_colors_)
      .field("road", &RewardTrack::road_)
      .field("over500MSG_lab", &RewardTrack::over500MSG_lab_)
      .field("over500GiftEarn_lab", &RewardTrack::over500GiftEarn_lab_)
      .field("over500GiftLV_lab", &RewardTrack::over500GiftLV_lab_);
}

bool RewardTrack::isBeyondSteps(const JSON& data) {
  const JSON::Value& steps = data["mentorRewards"];
  // Reaching the last threshold already counts as beyond: with steps at 100, 300 and 500, a total
  // of 499 is not beyond and 500 is. This relies on the last step having the highest threshold. An
  // empty list counts as beyond, so no step is looked up in it.
  return steps.count() == 0 || data["totalContribution"].l() >= steps[steps.count() - 1]["threshold"].l();
}

float RewardTrack::shareOf(const JSON& data, std::span<const float> marks) {
  const double total = data["totalContribution"].d(), next = data["nextRewardTHR"]["threshold"].d();
  // The stretch ends at the next threshold and begins deltaThreshold before it. With next 1500,
  // delta 500 and total 1200 it runs from 1000, and the share is 0.4.
  if (isBeyondSteps(data)) return between(next - data["otherMentorReward"]["deltaThreshold"].d(), next, total);
  const JSON::Value& steps = data["mentorRewards"];
  int step = 0;
  // Finds the step that the player is heading for, looking no further than there are both steps
  // and marks. If none matches, the first step is taken.
  for (int i = 0; i < std::min<int>(steps.count(), marks.size()); ++i) {
    if (steps[i]["threshold"].d() == next) step = i;
  }
  const float markBelow = step > 0 ? marks[step - 1] : 0;
  const double below = step > 0 ? steps[step - 1]["threshold"].d() : 0;
  // The marks need not be spaced like the thresholds, so the share is worked out between two
  // neighbours. With thresholds 100, 300, 500, marks 0.2, 0.5, 1, next 300 and total 200, half the
  // way from 100 to 300 is done: 0.2 + 0.3 × 0.5 = 0.35.
  return markBelow + (marks[step] - markBelow) * between(below, next, total);
}

void RewardTrack::draw(const JSON& data) {
  const bool isBeyond = isBeyondSteps(data);
  under500_obj_->setShown(!isBeyond);
  over500_obj_->setShown(isBeyond);
  isBeyond ? drawBeyond(data) : drawSteps(data);
  road_->setValue(shareOf(data, threshold_value_));
}

void RewardTrack::drawSteps(const JSON& data) {
  const TextTable texts = masterTexts();
  // The loop runs over the layout's nodes, not the server's steps; a node without a step is
  // hidden.
  for (int i = 0; i < std::ssize(steps_); ++i) {
    const JSON::Value& step = data["mentorRewards"][i];
    const std::int64_t threshold = step["threshold"].l();
    const bool isNext = threshold == data["nextRewardTHR"]["threshold"].l();
    const auto write = [&](const char* name, const std::string& text) {
      Label& label = *steps_[i]->find(name)->get<Label>();
      label.setText(text);
      // The bool serves as the index: 0 for any step, 1 for the next. `at` throws if the layout
      // gives fewer than two colours.
      label.setColour(Threshold_colors_.at(isNext));
    };
    steps_[i]->setShown(step.exist());
    steps_[i]->find("heap")->setAlpha(threshold <= data["totalContribution"].l() ? 1 : unlit);
    write("gem_lab", texts.format("earnGem_format", step["gem"].i()));
    write("threshold_lab", texts.format("earnThreshold2_format", threshold));
  }
}

void RewardTrack::drawBeyond(const JSON& data) {
  const TextTable texts = masterTexts();
  const JSON::Value &stretch = data["otherMentorReward"], &next = data["nextRewardTHR"];
  // The limit is reached when the next stretch brings no gems and none wait to be claimed. While
  // some still wait, the next threshold is shown as usual.
  const bool isAtLimit = next["gem"].i() == 0 && data["gemReward"].l() == 0;
  over500MSG_lab_->setText(formatText(texts.message("gift_content03_msg"), stretch["deltaThreshold"].i()));
  over500GiftEarn_lab_->setText(texts.format("earnGem_format", stretch["gem"].i()));
  over500GiftLV_lab_->setText(isAtLimit ? texts.message("alreadyLimitGift_msg")
                                        : texts.format("earnThreshold3_format", capped(next["threshold"])));
  over500Gift_obj_->setAlpha(isAtLimit ? unlit : 1);
}
