// What comes to a table, and when: ordinary fish all the time, an item fish every half minute, and every two minutes a
// boss or a wave, in turns. Each third boss is still there when its wave comes.
#pragma once

#include "practice/fishing/sea.h"

namespace practice {

class Programme {
public:
  struct Push {
    const char* name = nullptr;  // none: there is nothing to tell
    JSON body = nullptr;
  };

  void begin(double now);
  // Held, it only ends what was ordered.
  Push next(Sea& sea, double now, bool isHeld);

  JSON send(Sea& sea, const JSON& wish, double now);  // as `Sea::send`; a boss is followed to its end
  JSON sendWave(Sea& sea, double now);                // gives the "MIGRATION"
  // Adds "background", and the "migration" that is under way, to the reply to an entry.
  void describe(const Sea& sea, const JSON& entry) const;

private:
  const char* background() const;

  double nextItem_ = 0, nextShow_ = 0;
  int items_ = 0, shows_ = 0, waves_ = 0;  // so far
  std::string boss_;                       // its group, while it lives
  JSON wave_ = nullptr;
};

}  // namespace practice
