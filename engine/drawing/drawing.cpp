/*
 * Ties component classes to the names that layouts use. The name is a string of its own:
 * `PictureView` goes by "Picture", so renaming a class need not touch any layout.
 */
#include "engine/drawing/drawing.h"

#include "engine/drawing/bent_card.h"
#include "engine/drawing/draw_ahead.h"
#include "engine/drawing/panel.h"
#include "engine/drawing/picture_view.h"
#include "engine/drawing/solid.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/view.h"

void registerDrawing() {
  registerComponent<BentCard>("BentCard");
  registerComponent<DrawAhead>("DrawAhead");
  registerComponent<Panel>("Panel");
  registerComponent<PictureView>("Picture");
  registerComponent<View>("View");
  registerComponent<Solid>("Solid");
  registerComponent<Sprite>("Sprite");
}
