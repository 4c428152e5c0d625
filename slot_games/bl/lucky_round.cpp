/*
 * Plays the lucky round as a step of the win show: the bonus symbols ring, the wheel comes in and
 * turns to its segment, and a panel shows the value, the bet and the win. The result is settled by
 * the reply before anything moves; chance only chooses where on the wheel it is shown.
 * BonusWinPerform() runs the parts in order, and played_ keeps the step from coming twice before
 * reset(). LuckyRoundClose() clears the stage both after the course and on a reset.
 */
#include "slot_games/bl/lucky_round.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/wheel_pointer.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/bl/game_data.h"

#include <algorithm>

namespace {

constexpr int laps = 4;
constexpr double turnSeconds = 5, stepAsideSeconds = 0.4, musicFadeSeconds = 2;
constexpr float besidePanel = -250;

}  // namespace

void BL_RoundControl::describe(ClassTable<BL_RoundControl>& table) {
  using Self = BL_RoundControl;
  table.field("luckyRoundParent", &Self::luckyRoundParent_)
      .field("wheel", &Self::wheel_)
      .field("round_obj", &Self::round_obj_)
      .field("segment", &Self::segment_)
      .field("winShine", &Self::winShine_)
      .field("arrow_obj", &Self::arrow_obj_)
      .field("LuckyRoundScorePlane_obj", &Self::LuckyRoundScorePlane_obj_)
      .field("luckyRoundNum_uil", &Self::luckyRoundNum_uil_)
      .field("segmentColours", &Self::segmentColours_);
}

const BL_GameData& BL_RoundControl::data() const { return dynamic_cast<const BL_GameData&>(scene_->data()); }

// Clockwise from the top.
float BL_RoundControl::angleOf(int segment) const { return 360.0f * segment / values_.size(); }

void BL_RoundControl::Install(SlotScene& scene) {
  scene_ = &scene;
  // The values are appended, so this is to run once for each wheel.
  for (const auto& value : scene.settings().own["wheel"]) values_.push_back(value.value.i());
  for (int place = 0; place < std::ssize(values_); ++place) {
    Node& segment = copyOf(*segment_);
    // Segments lie at negative angles, and turnTo() relies on that to bring one to the top.
    segment.setAngle(-angleOf(place));
    // Colours repeat when there are fewer of them than segments: with 3, segment 4 gets colour 1.
    // At least one is needed.
    segment.get<Sprite>()->setColour(segmentColours_.at(place % segmentColours_.size()));
    segment.show();
    valueLabels_.emplace_back(*segment.getInDescendants<Label>());
  }
  scene.show().addStep("luckyRound", {[this] { return isWon(); }, [this] { return BonusWinPerform(); }});
}

bool BL_RoundControl::isWon() const { return !played_ && scene_->spin().slotdata.bonusWin > 0; }

void BL_RoundControl::reset() {
  played_ = false;
  LuckyRoundClose();
}

// ---- its course

Routine BL_RoundControl::BonusWinPerform() {
  // Set before the first wait, so isWon() is false from the moment the course begins.
  played_ = true;
  co_await showSymbols();
  // The segment is chosen while the wheel is still closed, because this also rewrites the labels.
  const int segment = segmentWith(data().bonusData().bet);
  co_await LuckyRoundOpen();
  co_await turnTo(segment);
  co_await showScore();
  LuckyRoundClose();
  // LuckyRoundClose() has just ended the fade, so the music can go back to its full level and stay
  // there.
  scene_->sounds().lowerMusic(1);
  scene_->sounds().playBaseMusic();
}

Routine BL_RoundControl::showSymbols() {
  const std::vector<int>& pos = scene_->spin().slotdata.bonus_pos;
  scene_->sounds().pauseMusic();
  scene_->sounds().playEffect("scatter_ring");
  scene_->highlights().showScatters(pos, false);
  co_await scene_->clips().play("ring");
  scene_->sounds().playEffect("bonus_show");
  scene_->highlights().showScatters(pos, true);
  co_await scene_->clips().play("bonus");
}

Routine BL_RoundControl::LuckyRoundOpen() {
  scene_->bar().closeInfo();
  SlotSounds& sounds = scene_->sounds();
  // A tween of no length puts the wheel back in the middle, from where the last score panel had
  // pushed it aside.
  TweenX::begin(*wheel_, 0, 0);
  // An unfinished turn is stopped first, or it would go on from its own angles and undo the reset
  // to 0.
  round_obj_->get<TweenRotation>()->stop();
  round_obj_->setAngle(0);
  luckyRoundParent_->show();
  sounds.playEffect("wheel_ready_1");
  sounds.playMusic("bonus_music");
  std::vector<ShowClips::Cue> cues{{"LuckyRoundStartAudioSecond", [&] { sounds.playEffect("wheel_ready_2"); }}};
  co_await scene_->clips().play("wheelIn", std::move(cues));
}

// Chance chooses between segments of the same value. One that is not on the wheel takes the place of any.
int BL_RoundControl::segmentWith(int value) {
  std::vector<int> segments;
  for (int place = 0; place < std::ssize(values_); ++place) {
    // If the value is missing from the wheel, the second condition holds for each place and all
    // become candidates. On a wheel of 5, 10, 5, 20 the value 5 picks place 0 or 2, and 7 picks
    // any of the four.
    if (values_[place] == value || std::ranges::count(values_, value) == 0) segments.push_back(place);
    // Each label gets its own value again, which removes one that was replaced in an earlier
    // round.
    valueLabels_[place]->setText(std::to_string(values_[place]));
  }
  const int segment = segments[engine().random().whole(0, static_cast<int>(segments.size()))];
  // Makes the chosen segment show the value that was won, even if the wheel doesn't have it.
  valueLabels_[segment]->setText(std::to_string(value));
  return segment;
}

Routine BL_RoundControl::turnTo(int segment) {
  scene_->sounds().playEffect("wheel_start");
  // The laps are whole turns and don't change where the wheel ends. With 8 segments, segment 2
  // lies at -90 and the target is 90 - 1440 = -1350; together that is -1440, four full turns, so
  // it stops at the top.
  TweenRotation::begin(*round_obj_, {0, 0, angleOf(segment) - 360 * laps}, turnSeconds);
  // The tween runs on its own, so the routine waits for the same time before it awards the
  // segment.
  co_await seconds(turnSeconds);
  arrow_obj_->award(*valueLabels_.at(segment)->node().parent());
  winShine_->show();
  scene_->sounds().playEffect("wheel_end");
}

Routine BL_RoundControl::showScore() {
  // Number and text are captured by value, because the cue runs long after this helper has
  // returned.
  const auto line = [this](int number, std::string text) {
    return ShowClips::Cue{"LuckyRoundOpenPrize " + std::to_string(number),
                          [=, this] { LuckyRoundOpenPrize(number, text); }};
  };
  const auto [bet, totalwin] = data().bonusData();
  std::vector<ShowClips::Cue> cues{{"LuckyRoundScorePlane", [this] { LuckyRoundScorePlane(); }},
                                   line(0, std::to_string(bet)),
                                   line(1, winText(scene_->bar().totalbet())),
                                   line(2, winText(totalwin))};
  co_await scene_->clips().play("wheelScore", std::move(cues));
}

void BL_RoundControl::LuckyRoundScorePlane() {
  TweenX::begin(*wheel_, besidePanel, stepAsideSeconds);
  LuckyRoundScorePlane_obj_->show();
}

void BL_RoundControl::LuckyRoundOpenPrize(int line, const std::string& text) {
  luckyRoundNum_uil_.at(line)->setText(text);
  scene_->sounds().playEffect("score_" + std::to_string(line));
  if (line + 1 == std::ssize(luckyRoundNum_uil_)) run(fadeMusic());
}

Routine BL_RoundControl::fadeMusic() {
  for (double left = musicFadeSeconds; left > 0; left -= engine().clock().frameTime()) {
    // The level falls evenly from 1: with half a second of the 2 left it is 0.25.
    scene_->sounds().lowerMusic(left / musicFadeSeconds);
    co_await nextFrame();
  }
}

void BL_RoundControl::LuckyRoundClose() {
  // Ends a fade that is still running, which would otherwise go on lowering the music after the
  // panel has gone.
  stopRoutines();
  for (const auto& part : {luckyRoundParent_, winShine_, LuckyRoundScorePlane_obj_}) part->hide();
  for (const auto& label : luckyRoundNum_uil_) label->setText("");
}
