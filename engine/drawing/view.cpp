/*
 * Adds each new view to the screen's order, and tells the stage of a changed order when its layers
 * are replaced.
 */
#include "engine/drawing/view.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"

void View::describe(ClassTable<View>& table) { table.field("layers", &View::layers, &View::setLayers); }

void View::created() { engine().screen().order().add(*this); }

void View::setLayers(std::vector<int> layers) {
  layers_ = std::move(layers);
  engine().stage().orderChanged();
}
