/*
 * Orders effects among widgets when they start, by panel depth or relative to a target widget.
 */
#include "shell/effects/render_queue.h"

#include "engine/drawing/panel.h"

void SetRenderQueue::started() {
  auto& own = node().add<Panel>();
  if (const Panel* outer = own.outer()) own.setSortingOrder(outer->sortingOrder());
  // A queue of 3005 gives depth 5, and 2990 gives -10.
  own.setDepth(renderQueue - 3000);
}

std::span<const char* const> choiceNames(RenderQueueModifier::RenderType) {
  static constexpr const char* names[] = {"FRONT", "BACK"};
  return names;
}

void RenderQueueModifier::bind(const Node& from) const {
  // An inactive node ends the walk here, with everything below it.
  if (!from.isActive()) return;
  if (auto* effect = from.get<Widget>()) {
    m_type == RenderType::FRONT ? effect->setInFrontOf(m_target) : effect->setBehind(m_target);
  }
  for (const Node* child : from.children()) bind(*child);
}
