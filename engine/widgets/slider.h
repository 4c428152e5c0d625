// Lets a finger set the progress bar on the same node. A finger on the thumb moves it from where it stands, one beside
// it brings it there first.
#pragma once

#include "engine/widgets/progress_bar.h"
#include "engine/widgets/touch_area.h"

class Slider : public TouchArea {
public:
  static void describe(ClassTable<Slider>& table) { table.base<TouchArea>(); }

protected:
  void touchBegan(const Touch& touch) override;
  void touchMoved(const Touch& touch) override;
  bool keepsDrags() const override { return true; }

private:
  float valueUnder(const Touch& touch) const;
  float grip_ = 0;  // from the finger to the thumb's middle, as a value
};
