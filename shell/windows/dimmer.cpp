/*
 * Keeps a list of the masks that are present and hands the darkness from one to another as they
 * enter and leave.
 */
#include "shell/windows/dimmer.h"

#include "engine/drawing/panel.h"
#include "engine/motion/tweens.h"

namespace {

constexpr double fadeTime = 0.15;  // that of windows and boxes

std::vector<Ref<Dimmer>> present;

int orderOf(const Dimmer& dimmer) {
  int order = 0;
  for (const Panel* panel = dimmer.node().getInParents<Panel>(); panel; panel = panel->outer()) {
    if (order == 0) order = panel->sortingOrder();
    order += panel->lift();
  }
  return order;
}

Dimmer* topmost() {
  Dimmer* top = nullptr;
  for (const Ref<Dimmer>& one : present) {
    // On a tie the one that entered last wins, as it stands later in the list.
    if (!top || orderOf(*one) >= orderOf(*top)) top = one.get();
  }
  return top;
}

void forget(const Dimmer& dimmer) {
  std::erase_if(present, [&](const Ref<Dimmer>& one) { return !one || one == &dimmer; });
}

void fade(Dimmer& dimmer, float alpha, const char* curve) {
  TweenAlpha::begin(dimmer.node(), alpha, fadeTime).curve = *Curve::parse(curve);
}

}  // namespace

bool Dimmer::isScreenDark() { return topmost() != nullptr; }

// While one fades in and the other out, the screen stays as dark as it is.
void Dimmer::enter() {
  // Entering again moves it to the end of the list instead of adding it twice.
  forget(*this);
  Dimmer* before = topmost();
  present.emplace_back(this);
  // A fade still running would overwrite the alpha set next.
  if (auto* fading = node().get<TweenAlpha>()) fading->stop();
  node().setAlpha(topmost() == this ? 1 : 0);
  if (before && topmost() == this) fade(*before, 0, "easeIn");
}

void Dimmer::leave() {
  // Has to be asked before forget; a second leave finds it absent and starts no fade.
  const bool wasTop = topmost() == this;
  forget(*this);
  Dimmer* next = topmost();
  if (wasTop && next) fade(*next, 1, "easeOut");
}
