// The page "numbers" of the samples: an amount that rolls, a countdown, money as a lobby and a table write it, rows of
// the game history, the top-up window.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/root/text_table.h"

class Label;
class TweenRunNum;
class UILabelCounter;
class gameHistoryItemUI;

class NumbersPage : public Component {
public:
  static void describe(ClassTable<NumbersPage>& table);

  // ---- for the buttons
  void win();
  void winAsFloat();  // the same amount with the seven digits of a float
  void takeBack();
  void stop();
  void countDown();
  void topUp();

  void created() override;
  void shown() override;

private:
  void note(const char* text);
  std::function<void()> noting(const char* text);

  Ref<TweenRunNum> amount_;
  Ref<UILabelCounter> counter_;
  Ref<Label> lobby_lab_, table_lab_, note_lab_;
  std::vector<Ref<gameHistoryItemUI>> history_;
  TextTable texts_;
};
