// The app shell in a test: an engine with the client's own content, a data folder and a fresh root.
//
// The root starts with the first frame. Time passes only as the test tells. What the client keeps is gone with the
// test, unless it is given a folder.
#pragma once

#include <gmock/gmock.h>

#include "engine/base/log.h"
#include "engine/base/places.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/shell.h"
#include "tests/support/folder.h"
#include "tests/support/owner.h"
#include "tests/support/steps.h"

class ShellTest : public testing::Test {
protected:
  explicit ShellTest(const std::filesystem::path& kept = {}) : engine(kept.empty() ? data.path : kept) {
    engine.pictures().setCache(buildFolder() / "pictures");
    engine.pictures().putOffDrawing();
    engine.content().load(QORTool::app, sourceFolder() / "content/app", Sharing::Common);
    registerShell();
    loadLayout(engine.stage().persistent(), "root", QORTool::app);
    engine.frame(0);
  }

  void pass(double seconds) {
    for (double left = seconds; left > 0; left -= 0.05) engine.frame(std::min(left, 0.05));
  }

  // Until another thread has brought something.
  void await(const std::function<bool()>& done) {
    ASSERT_TRUE(stepUntil(done, [this] { engine.frame(0.001); }));
  }

  Owner owner;  // of callbacks that the test itself waits for
  TestFolder data;
  Engine engine;
  std::vector<std::string> warnings;
  LogListener log{[this](LogLevel level, const std::string& text) {
    if (level != LogLevel::Info) warnings.push_back(text);
  }};
};
