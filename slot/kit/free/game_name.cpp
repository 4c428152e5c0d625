/*
 * Sets the node's width once, on creation: a picture of 200 by 50 on a node 30 high makes it 120
 * wide.
 */
#include "slot/kit/free/game_name.h"

#include "engine/drawing/picture.h"
#include "engine/drawing/sprite.h"

void GameName::created() {
  const Picture* picture = node().get<Sprite>()->shownPicture();
  if (!picture || picture->size.y <= 0) return;
  const float height = node().size().y;
  node().setSize({height * picture->size.x / picture->size.y, height});
}
