// The marks of an input on its label: the cursor, the selection, and a line under text that is still being put
// together.
#pragma once

#include "engine/drawing/widget.h"

class TextCursor : public Widget {
public:
  // Places count in pixels of the node, to the right.
  struct Marks {
    float cursor = 0;
    Vec2 selection, unfinished;  // from and to
    float height = 0;
    friend bool operator==(const Marks&, const Marks&) = default;
  };
  void set(const Marks& marks) { renew(marks_, marks); }
  void setLit(bool lit) { renew(lit_, lit); }  // the cursor blinks

  void build(Mesh& mesh) override;

private:
  template <class Value> void renew(Value& value, const Value& to) {
    if (value == to) return;
    value = to;
    changed();
  }

  Marks marks_;
  bool lit_ = true;
};
