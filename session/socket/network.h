// Whether the device has any network at all; it says nothing about whether a server answers.
#pragma once

#include "engine/device/device.h"
#include "engine/engine.h"

struct NetWorkManager {
  static bool isConnect() { return engine().device().hasNetwork(); }
};
