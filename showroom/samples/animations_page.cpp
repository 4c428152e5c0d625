/*
 * Plays a winning row of symbols over still pictures and ends it after two passes. win() deals a
 * row, hides the stills of the winning cells and starts both players. The end of a pass reaches
 * passEnds() through the hook set in created(), which counts up to stop().
 */
#include "showroom/samples/animations_page.h"

#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/time/random.h"
#include "shell/animation/group_animation_player.h"
#include "shell/animation/sprite_animation_controller.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

void AnimationsPage::describe(ClassTable<AnimationsPage>& table) {
  table.field("stills", &AnimationsPage::stills_)
      .field("symbols", &AnimationsPage::symbols_)
      .field("frames", &AnimationsPage::frames_)
      .field("note_lab", &AnimationsPage::note_lab_)
      .operation("win", &AnimationsPage::win)
      .operation("stop", &AnimationsPage::stop);
}

void AnimationsPage::created() {
  texts_ = global().tool.texts("samples", "Animations");
  frames_->next = [this] { passEnds(); };
}

void AnimationsPage::win() {
  // Ends a win that still runs and shows all the stills again before some are hidden anew.
  stop();
  Random& random = engine().random();
  static const std::vector<std::string> names{"bell", "cherry", "gem", "crown"};
  const int winner = random.whole(0, 4), length = random.whole(3, 6);
  std::vector<int> open;
  for (int cell = 0; cell < frames_->spriteCount(); ++cell) {
    const bool wins = cell < length;
    // The upper bound has to be excluded, as names has four entries. An offset of 1 to 3 then
    // never gives the winner again: winner 2 and offset 3 make (2 + 3) % 4 = 1.
    const int symbol = wins ? winner : (winner + random.whole(1, 4)) % 4;
    Sprite& still = *stills_.at(static_cast<std::size_t>(cell));
    still.setPicture("symbol_" + names[static_cast<std::size_t>(symbol)] + "_000");
    still.node().setShown(!wins);
    if (wins) frames_->activeSprite(cell);
    // -1 marks a cell that does not win: winner 2 with length 3 on five cells gives 2, 2, 2, -1,
    // -1.
    open.push_back(wins ? symbol : -1);
  }
  symbols_->PlayAni(open, 0);
  frames_->ResetToBeginning();
  frames_->Play();
  passes_ = 0;
}

void AnimationsPage::stop() {
  symbols_->StopAni();
  frames_->Close();
  for (const Ref<Sprite>& still : stills_) still->node().show();
}

void AnimationsPage::passEnds() {
  note_lab_->setText(texts_.format("pass", ++passes_));
  if (passes_ == 2) stop();
}
