// The ring of 24 tickets, in the colours that the server deals for the round, and the colour in the wheel's middle.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/time/ticker.h"
#include "table_games/party_animal/session/area_grid.h"

class Sprite;

class paTicketColorController : public Component {
public:
  static void describe(ClassTable<paTicketColorController>& table);

  // `colors` has a digit for each ticket.
  void JustSetColor(const std::string& colors);
  // One ticket after the other; `next` follows the last, unless the colours are set anew before.
  void OnStartChangeColor(const std::string& colors, std::function<void()> next);
  int ReturnColor(int ticket) const { return targetColor_.at(static_cast<std::size_t>(ticket)); }

  void StartChangeMidColor() { startRou_ = true; }
  // The arrow rests: the frame marks its ticket, and the middle takes that colour.
  void TweenFrame(int ticket);
  void TweenColor(int ticket);  // it flashes
  void SetNormal();             // no frame
  void ResetColor();

  void created() override;
  void step() override;

private:
  void SetColorAry(const std::string& colors);
  void paint(std::size_t ticket);

  std::vector<Ref<Sprite>> ticket_;
  Ref<Node> frame_;
  Ref<Sprite> midColorSpr_;

  std::array<int, pa::wheelSlots> targetColor_{};
  std::size_t targetIDX_ = pa::wheelSlots;  // the next one to change
  std::function<void()> next_;
  Ticker changing_{1.0 / 48}, cycling_{1.0 / 8, Ticker::Remainder::Drop};
  bool startRou_ = false;
  int rouMidColorNum_ = 0;
};
