// What a message box shows, one below the other: a sign on its upper edge, an amount, the text, a tip and the buttons.
// The box is as high as they need.
//
// It stands on the box. Whoever has set the texts calls `arrange`.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class Sprite;

class MessageBox : public Component {
public:
  // What is seen before the text is read.
  struct Sign {
    std::string picture;  // "sign_offline"; the others are in message_box.pictures.xml
    std::string amount;   // what the player has received
  };

  static void describe(ClassTable<MessageBox>& table);

  void arrange(const Sign& sign);

private:
  float showPicture(const std::string& picture);

  Ref<Sprite> sign_;
  Ref<Label> amount_lab_, content_lab_, tip_lab_;
  Ref<Node> btns_;  // none: a box without buttons
};
