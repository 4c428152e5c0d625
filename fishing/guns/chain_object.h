// The chain from a gun to the fish that it is locked on. Its node is the end at the fish; the chain has whole links.
#pragma once

#include "fishing/common/fishing_part.h"

class ChainObject : public Component {
public:
  static void describe(ClassTable<ChainObject>& table) {
    table.field("rootPos", &ChainObject::rootPos_).field("chain", &ChainObject::chain_);
    table.field("baseLength", &ChainObject::baseLength_);
  }

  void SetTargetPosition(Vec2 fieldPoint) {
    node().setWorldPosition(fieldPoint * (1 / Node::pixelsPerUnit));
    const Vec3 way = fieldPoint - fieldPosition(*rootPos_);
    const float link = std::max(baseLength_, 1.0f);
    chain_->setSize({link * std::max(std::floor(way.length() / link) - 1, 0.0f), chain_->size().y});
    chain_->setWorldPosition(rootPos_->worldPosition());
    chain_->setWorldRight(way);
  }

private:
  Ref<Node> rootPos_;  // the anchor at the gun
  Ref<Node> chain_;    // a tiled sprite that grows to the right
  float baseLength_ = 40;
};
