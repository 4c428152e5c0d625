// The coins of IG that have landed. They lie over the reels, one for each cell, and bear their values.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/root/text_table.h"

class Label;
class Sprite;

// A coin's value as it is written: from 10,000 on in thousands, from 100,000,000 on in millions.
std::string SetScatterNum(double value, const TextTable& texts);

class IG_ScatterAni : public Component {
public:
  static void describe(ClassTable<IG_ScatterAni>& table);

  // Shows it, lying still. One without a value has no text.
  void SetScatter(int kind, double value, const TextTable& texts);
  void add(double value, const TextTable& texts);
  int kind() const { return kind_; }
  double scatterGold() const { return scatterGold_; }

  void PlayTweenScale();  // it lands, gives or takes
  void PlayCircleAni() { circle_->show(); }
  // It stays, and hides what rolls beneath it.
  void lock() { back_->show(); }

private:
  Ref<Node> body_, back_, circle_, flash_;
  Ref<Sprite> face_;
  Ref<Label> lab_;
  int kind_ = -1;
  double scatterGold_ = 0;
};

// It has the size of the plate, and fills it with copies of the template "coin".
class IG_DownAniController : public Component {
public:
  static void describe(ClassTable<IG_DownAniController>& table) { table.field("coin", &IG_DownAniController::coin_); }

  void created() override;
  IG_ScatterAni& at(int cell) const { return *ani_.at(static_cast<std::size_t>(cell)); }
  void ShowCircleAni();
  void Clear();

private:
  Ref<Node> coin_;
  std::vector<Ref<IG_ScatterAni>> ani_;
};
