// The info window of a slot or poker game: pages to leaf through, and two columns of numbers about the machine.
//
// The control bar opens, turns and closes it through `OnInfo`, and has its numbers fetched anew at the end of a round.
// The first number of each column counts the spins since such a win; between two fetches the window counts along by
// itself. A game adds its pages as children of `center`.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/json/json.h"
#include "slot/bar/bar_state.h"

#include <array>

class Centring;
class Label;
class SlotButtonController;

class SlotGameInfoUI : public Component {
public:
  using Next = std::function<void()>;
  static void describe(ClassTable<SlotGameInfoUI>& table);

  bool InitDataBool = true;  // the next opening fetches the numbers

  void Install(const std::string& gameID, SlotButtonController& slotbtn);
  void InitWindow() { InitData(true, {}); }  // the player has sat down

  void OnInfo(InfoRequest request, Next nextGo);  // `nextGo` follows a refresh
  void OpenWindow();
  void CloseWindow();
  void ClickClose();  // by way of the bar, so that the game hears of it
  void NextPage() { turnTo(nowPage_ + 1); }
  void PreviousPage() { turnTo(nowPage_ - 1); }
  int nowPage() const { return nowPage_; }

  // Fetches and shows the numbers; `fromOpen` empties them meanwhile. `next` is called after a failure too.
  virtual void InitData(bool fromOpen, Next next);

  // One more spin without such a win.
  void AddMyValue();
  void AddLeftValue() { ++myValue_[0]; }
  void AddRightValue() { ++myValue_[1]; }

protected:
  Ref<Centring> center;

private:
  void showValues(const JSON& info);
  void showMyValues();
  void turnTo(int page);
  void CenterFinish();
  void CheckPageBtn();

  Ref<Node> window_, leftObj_, loadingObj_;
  Ref<Label> leftTitle_lab_, rightTitle_lab_, macNum_lab_;
  std::vector<Ref<Label>> value_lab_;  // the left column, then the right one
  std::vector<Ref<Node>> pageDots_;    // the one of the page shown is bright

  Ref<SlotButtonController> slotBtn_;
  std::string gameID_;
  int nowPage_ = 0;
  std::array<std::int64_t, 2> myValue_{};  // the first number of each column
};
