// The loading screen: covers a change of scene with a picture, a line of text and, while something is downloaded, a
// bar.
//
// It follows the scene loader by itself: it appears when a load starts and closes after every load, however that has
// ended. Its value climbs towards what loader and scene report; a scene that reports 1 closes it earlier. A load that
// starts while it is still there, or closing, goes on with it as it is.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "shell/root/text_table.h"

class Label;
class ObjectFadeInFadeOut;
class ProgressBar;
class Sprite;

class SceneChangeTexture : public Component {
public:
  static void describe(ClassTable<SceneChangeTexture>& table);
  // There must be one.
  static SceneChangeTexture& now();

  bool isLoading() const;

  // What the scene wants to do when the screen closes. It is done once.
  Hook<void()> loadingCloseEvent;

  void created() override;

private:
  void onLoadStart(double fadeTime, const std::string& from, const std::string& to);
  void onLoading(const std::string& to);
  void onLoadEnd(double fadeTime, const std::string& from);
  void setMaxValueMsg(bool setNow, const std::string& msg, float maxValue);
  void shotDown();

  void chooseLook(const std::string& from, const std::string& to);
  Routine climb();
  TextTable texts() const;
  std::string messageFor(const std::string& to) const;

  Ref<ObjectFadeInFadeOut> obj_fade_;
  Ref<Node> logoTexture_obj_;
  Ref<Sprite> loadingTexture_, world_;
  Ref<ProgressBar> slider_;
  Ref<Label> slider_lab_, msg_lab_, title_lab_;
  std::string defaultLoadingTexture_;
  std::vector<Colour> colors_;  // of the picture: usually, and on the way back to "Auth"

  float maxValue_ = 0, nowValue_ = 0;
  float endDelay_ = 0;
  std::string fromScene_;
  RoutineRun climbing_;
};
