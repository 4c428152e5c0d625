// The kinds of tweens. Each has `from` and `to`, and a `value` that gives the present state and can be set.
//
//   TweenAlpha::begin(card, 0, 0.3);    // fades a card out from whatever alpha it has
//
//   TweenPosition, TweenX, TweenY       where the node stands in its parent
//   TweenRotation                       its angles in degrees
//   TweenScale, TweenSize, TweenAlpha   of the node
//   TweenColour                         of the widget on the node
//   TweenFlight                         to another node, wherever that is or goes
#pragma once

#include "engine/layouts/node_fields.h"
#include "engine/motion/tween.h"

template <class Value>
class ValueTween : public Tween {
public:
  Value from{}, to{};

  virtual Value value() const = 0;
  virtual void setValue(Value value) = 0;

protected:
  void write(double share) override { setValue(between(from, to, static_cast<float>(share))); }

private:
  // Exactly `from` at 0 and exactly `to` at 1.
  template <class T> static T between(T one, T two, float share) { return one * (1 - share) + two * share; }
  static Colour between(Colour one, Colour two, float share) { return mix(one, two, share); }
};

// A tween of one property of Node, told by the functions that read and write it. `rest` is what `from` and `to` are as
// long as they aren't set.
template <class Value, auto get, auto set, int rest = 0>
class NodeTween final : public ValueTween<Value> {
public:
  NodeTween() {
    if constexpr (rest != 0) this->from = this->to = rest;
  }
  static void describe(ClassTable<NodeTween>& table) {
    table.template base<Tween>().field("from", &NodeTween::from).field("to", &NodeTween::to);
  }
  Value value() const override { return std::invoke(get, this->node()); }
  void setValue(Value value) override { std::invoke(set, this->node(), value); }

  // Moves a node from its present value to another with its tween of this kind, or a new one.
  static NodeTween& begin(Node& node, Value to, double duration) {
    NodeTween* tween = node.get<NodeTween>();
    if (!tween) tween = &node.add<NodeTween>([](NodeTween& made) { made.setEnabled(false); });
    tween->stop();
    tween->from = tween->value();
    tween->to = to;
    tween->duration = duration;
    tween->restart();
    tween->play();
    return *tween;
  }
};

namespace tweened {
inline void setScale(Node& node, Vec3 scale) { node.setScale(scale); }
Colour colour(const Node& node);
void setColour(Node& node, Colour colour);
}  // namespace tweened

using TweenPosition = NodeTween<Vec3, &Node::position, &Node::setPosition>;
using TweenX = NodeTween<float, &Node::x, &Node::setX>;
using TweenY = NodeTween<float, &Node::y, &Node::setY>;
using TweenRotation = NodeTween<Vec3, &Node::angles, &Node::setAngles>;
using TweenScale = NodeTween<Scale, &Node::scale, tweened::setScale>;
using TweenSize = NodeTween<Vec2, &Node::size, &Node::setSize>;
using TweenAlpha = NodeTween<float, &Node::alpha, &Node::setAlpha, 1>;
using TweenColour = NodeTween<Colour, tweened::colour, tweened::setColour>;

// Flies to the place of another node, also while that one moves. It starts at the node `from`; without one, where its
// own node stands when it takes off.
class TweenFlight : public Tween {
public:
  static void describe(ClassTable<TweenFlight>& table);
  Ref<Node> from, to;

protected:
  void begins() override;
  void write(double share) override;

private:
  Vec3 start_;
};
