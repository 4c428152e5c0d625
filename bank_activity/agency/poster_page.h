// A window that is mostly one downloaded picture. It plays `agencyAdUI` and `agencyExplainUI`.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/picture.h"
#include "shell/windows/window_base.h"

class Banner;

class PosterPage : public WindowBase {
public:
  static void describe(ClassTable<PosterPage>& table);

  // Fetches the picture, unless it is there already, and tells whether it is.
  void load(const std::string& path, std::function<void(bool isThere)> next);

  Hook<void()> onBack;
  void back() override { onBack(); }

private:
  Ref<Banner> poster_;
  PicturePtr picture_;
};
