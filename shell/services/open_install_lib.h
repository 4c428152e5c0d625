// Logs through which channel a link has led the player here.
#pragma once

#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/layouts/component_class.h"

class OpenInstallLib : public Component {
public:
  static void describe(ClassTable<OpenInstallLib>&) {}
  void started() override {
    engine().device().wokenUp.add(*this, [](const std::string& channelCode, const std::string& bindData) {
      logInfo("woken up through the channel ", channelCode, " with ", bindData);
    });
  }
};
