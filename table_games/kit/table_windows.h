// The windows of a live table's scene. They stand on the shell's window base, as the children of one node.
//
//   <node name="uiManager"><TableWindows/>
//     <node name="reconnectWindowUI"><MyLastRound texts="Game"/><include file="window"> …
#pragma once

#include "session/json/json.h"
#include "shell/windows/window_base.h"

// Tells of a round that the player has not seen to its end. It is filled when the summary comes, and shown once: a
// server may repeat the summary until a later round is reported as shown. Once he has bet again, and that betting is
// over, the same amounts are another round's.
class LastRoundWindow : public WindowBase {
public:
  void InitData(const JSON& lastInfo);
  void cleanLastInfo() { haveNewLastInfoData_ = false; }
  // Hears of a phase's record, before the summary that came with it. One that is told again changes nothing.
  // `betsTaken` is the session's count.
  void phaseBegins(const JSON& record, int betsTaken);
  // Opens it if it holds a summary that has not been shown.
  void showIfNew(int betsTaken);

protected:
  virtual void fill(const JSON& lastInfo) = 0;

private:
  bool haveNewLastInfoData_ = false;
  std::string held_, shown_;  // bet, win and dice of the summary that it holds, and of the one last shown
  int betsWhenShown_ = 0;
  std::int64_t phase_ = 0;  // when the latest phase ends: at every table a later one ends later
};

class TableWindows : public Component {
public:
  static void describe(ClassTable<TableWindows>&) {}

  // The first window of a class; null if the scene has none.
  template <class Window> Window* window() const { return node().getInDescendants<Window>(); }

  int returnTableUiOpenCount() const;
  // Also forgets a last round that has not been shown.
  void closeAllWindow();
};
