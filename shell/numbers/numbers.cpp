/*
 * Registers the number components; one class serves two names, the second with `isOld` set.
 */
#include "shell/numbers/numbers.h"

#include "shell/numbers/tween_run_num.h"
#include "shell/numbers/ui_label_counter.h"

void registerNumbers() {
  registerComponent<TweenRunNum>("TweenRunNum");
  registerComponent<TweenRunNum>("TweenRunNum_Old", [](TweenRunNum& run) { run.isOld = true; });
  registerComponent<UILabelCounter>("UILabelCounter");
}
