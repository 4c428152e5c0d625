#include "shell/effects/win_effect_controller.h"

#include "engine/motion/tween.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "shell/common/common_manager.h"
#include "shell/numbers/tween_run_num.h"

void WinEffectController::describe(ClassTable<WinEffectController>& table) {
  table.field("obj", &WinEffectController::obj)
      .field("value_run", &WinEffectController::value_run)
      .field("value_lab", &WinEffectController::value_lab)
      .field("landing", &WinEffectController::landing);
}

void WinEffectController::fit(const std::string& text) const {
  value_lab->setText(text);
  const float width = value_lab->textSize().x;
  value_lab->node().setScale(width > 0 ? std::min(value_lab->node().size().x / width, 1.0f) : 1);
}

void WinEffectController::StartEffect(double value, double time) {
  isOpen = true;
  target_value = value;
  format_ = common().getSlotGameValueFormat();
  fit(formatNumber(value, format_));
  value_lab->setText("0");
  obj->show();
  value_run->StartValue(0.0, value, static_cast<float>(time), format_, [this] { land(); });
}

void WinEffectController::land() const {
  landing->restart();
  landing->play();
}

void WinEffectController::StopEffect() {
  if (!std::exchange(isOpen, false)) return;
  value_run->StopValue();
  value_lab->setText(formatNumber(target_value, format_));
  land();
}

void WinEffectController::CloseEffect() {
  isOpen = false;
  obj->hide();
}
