/*
 * Plans a throw's whole announcement in advance on the round's watch. `startWinState` shows the
 * name at once and gives each sound its start time by adding up the lengths of those before it.
 * The sounds go out through the `playSE` hook, and `clean` hides the name and the shine again.
 */
#include "table_games/sicbo/announcer.h"

#include "engine/engine.h"
#include "engine/text/label.h"
#include "table_games/dice/dice_texts.h"
#include "table_games/kit/round_watch.h"

void Announcer::describe(ClassTable<Announcer>& table) {
  table.field("winState_obj", &Announcer::winState_obj_)
      .field("winState_lab", &Announcer::winState_lab_)
      .field("shineTexture_obj", &Announcer::shineTexture_obj_)
      .field("cheersSound_audio", &Announcer::cheersSound_audio_)
      .field("diceCountOSFix_time", &Announcer::diceCountOSFix_time_)
      .field("osFinishFix_time", &Announcer::osFinishFix_time_);
}

std::string Announcer::nameOf(const DiceThrow& dice) const {
  // The type is the index, so the order must follow the numbering of the throw's types.
  constexpr const char* formats[] = {"tri_format", "small_format", "big_format"};
  return dice.type ? gameTexts(node()).format(formats[*dice.type], dice.total) : "";
}

void Announcer::startWinState(const DiceThrow& dice, RoundWatch& watch, std::function<void()> onOsFinish) {
  winState_lab_->setText(nameOf(dice));
  winState_obj_->show();

  double time = 0;
  // Three face sounds of 0.5 seconds with a pause of 0.05 start at 0, 0.55 and 1.1, and the total
  // follows at 1.65.
  const auto say = [&](const std::string& kind, int number, double pause) {
    const SoundPtr sound = engine().sounds().find(kind + std::to_string(number), node().bundle());
    watch.after(time, [this, sound] { playSE(sound); });
    time += sound->seconds + pause;
  };
  for (const int face : dice.ascending()) say("face_", face, diceCountOSFix_time_);
  // A total that three dice can't show gets no sound and takes no time.
  if (dice.total >= 3 && dice.total <= 3 * diceFaces) say("total_", dice.total, 0);
  if (dice.type) say("type_", *dice.type, 0);
  // Dice without a type end here too, as an empty type differs from `Triple`.
  if (dice.type != DiceThrow::Triple) return void(watch.after(time + osFinishFix_time_, std::move(onOsFinish)));

  watch.after(time, [this] {
    shineTexture_obj_->show();
    playSE(cheersSound_audio_);
  });
  watch.after(time + cheersSound_audio_->seconds, std::move(onOsFinish));
}

void Announcer::clean() {
  winState_obj_->hide();
  shineTexture_obj_->hide();
}
