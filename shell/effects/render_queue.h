// Where particle effects are drawn among the widgets of a screen.
#pragma once

#include "engine/drawing/widget.h"

// Gives the effect on its node a place of its own among the panels of its screen: 3000 stands for depth 0, more lies
// above it.
class SetRenderQueue : public Component {
public:
  static void describe(ClassTable<SetRenderQueue>& table) { table.field("renderQueue", &SetRenderQueue::renderQueue); }
  int renderQueue = 3000;
  void started() override;
};

// Keeps all effects on its node and below it just in front of a widget, or just behind it, wherever that stands.
class RenderQueueModifier : public Component {
public:
  enum class RenderType { FRONT, BACK };
  static void describe(ClassTable<RenderQueueModifier>& table) {
    table.field("m_target", &RenderQueueModifier::m_target).field("m_type", &RenderQueueModifier::m_type);
  }
  Ref<Widget> m_target;
  RenderType m_type = RenderType::FRONT;
  void started() override { bind(node()); }

private:
  void bind(const Node& from) const;
};

std::span<const char* const> choiceNames(RenderQueueModifier::RenderType);
