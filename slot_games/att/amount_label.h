// A label of money that can run down to 0, as those of board and ladder do in a take. Its node has a `TweenRunNum`.
#pragma once

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "shell/numbers/tween_run_num.h"
#include "slot/kit/reply/slot_game_data.h"

namespace att {

// It ends a run that is under way.
inline void write(Label& label, double amount) {
  label.node().get<TweenRunNum>()->StopValue();
  label.setText(winText(amount));
}

// `speed` is money a second.
inline void runDown(Label& label, double amount, double speed) {
  const auto seconds = static_cast<float>(amount / speed);
  label.node().get<TweenRunNum>()->StartValue(amount, 0.0, seconds, SlotGameData::totalwinFormat(), {});
}

}  // namespace att
