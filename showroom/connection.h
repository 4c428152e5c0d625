// The connection page: logs in as a guest and shows each step on the way to the game server, what the server pushes, and how
// the client recovers when the practice service cuts the line, falls silent or talks nonsense.
//
// It is for development: ./play --scene Connection opens it.
#pragma once

#include "session/web/gate.h"
#include "shell/root/text_table.h"
#include "shell/scenes/scene_root.h"

class Label;
class ProgressBar;
class Sprite;
class UILabelSwitchLang;

class ConnectionUI : public SceneRoot {
public:
  static constexpr const char* scene = "Connection";
  static void describe(ClassTable<ConnectionUI>& table);

  Routine Prepare(std::string preScene, JSON arg) override;
  void OnRelease(const std::string& nextScene) override;

  void login();                      // as a guest
  void refresh();                    // an important request
  void order(std::string order);     // to the practice service
  void speak(std::string language);  // changes the language and starts anew
  void samples();

  void step() override;

private:
  enum Step { GateStep, ContentStep, WebStep, GameStep };

  void enterGate();
  void loadContent();
  void enterGame(const JSON& reply);
  void listen();
  void reach(Step step);
  void fail(const std::string& message);
  void note(const std::string& line);

  std::vector<Ref<Sprite>> lamps_;
  Ref<ProgressBar> bar_;
  Ref<Label> message_lab_, player_lab_, clock_lab_, log_lab_;
  std::vector<std::string> log_;
  TextTable texts_;
  std::unique_ptr<Gate> gate_;
  int openBundles_ = -1;  // common bundles on their way; less than 0 until their list has come
  bool canLogIn_ = false, isIn_ = false;
};
