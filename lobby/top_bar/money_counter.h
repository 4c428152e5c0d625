// One amount in the top bar: gold or chips, on its plate.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class Label;
class TweenRunNum;

class MoneyCounter : public Component {
public:
  static void describe(ClassTable<MoneyCounter>& table);

  double value() const { return value_; }
  void keep(double value) { value_ = value; }
  // Writes the value as the player's position asks.
  void draw();
  void rewrite(const std::string& format);  // the same number in another format
  double show() const { return show_; }  // the number that was written
  std::string text() const;

  void roll(double start, double end, float time, std::function<void()> next);
  void stop();
  bool isRolling() const;
  Listening listen(const Tracked& owner, std::function<void(const std::string&)> hear);

  void created() override;

private:
  Ref<TweenRunNum> amount_;
  Ref<Label> label_;
  bool rollsAsAtTables_ = true;  // else it rolls there in the lobby's format
  double value_ = 0, show_ = 0;
};
