// The music behind the scenes. There is none yet.
#pragma once

struct BgmManager {
  void Install() {}
};
