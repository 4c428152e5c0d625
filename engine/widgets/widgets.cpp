/*
 * Registers the widget classes with the engine, each under a string equal to its class name.
 * ProgressBar, ScrollView and TouchArea have no header named after them here, so their
 * declarations come in through the other includes.
 */
#include "engine/widgets/widgets.h"

#include "engine/widgets/anchor.h"
#include "engine/widgets/button.h"
#include "engine/widgets/centring.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/input.h"
#include "engine/widgets/screen_fit.h"
#include "engine/widgets/scroll_bar.h"
#include "engine/widgets/slider.h"

void registerWidgets() {
  registerComponent<Anchor>("Anchor");
  registerComponent<Button>("Button");
  registerComponent<Centring>("Centring");
  registerComponent<Grid>("Grid");
  registerComponent<Input>("Input");
  registerComponent<ProgressBar>("ProgressBar");
  registerComponent<ScreenFit>("ScreenFit");
  registerComponent<ScrollBar>("ScrollBar");
  registerComponent<ScrollView>("ScrollView");
  registerComponent<Slider>("Slider");
  registerComponent<TouchArea>("TouchArea");
}
