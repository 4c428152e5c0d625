#include "shell/windows/message_box.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"

namespace {

constexpr float edge = 48;            // between the frame and what stands in it
constexpr float highestText = 330;    // a longer one gets smaller letters
constexpr float inside = 0.6f;        // of a sign; the rest lies above the box

// Makes the label as high as its text.
float fit(Label& label) {
  Node& node = label.node();
  node.setSize({node.size().x, highestText});
  const float height = std::min(std::ceil(label.textSize().y) + 2, highestText);
  node.setSize({node.size().x, height});
  return height;
}

}  // namespace

void MessageBox::describe(ClassTable<MessageBox>& table) {
  table.field("sign", &MessageBox::sign_)
      .field("amount_lab", &MessageBox::amount_lab_)
      .field("content_lab", &MessageBox::content_lab_)
      .field("tip_lab", &MessageBox::tip_lab_)
      .field("btns", &MessageBox::btns_);
}

void MessageBox::arrange(const Sign& sign) {
  struct Part {
    Node* node;
    float height, gap;  // the gap above it
  };
  std::vector<Part> parts;
  const auto add = [&parts](Node& node, float height, float gap) { parts.push_back({&node, height, gap}); };
  const float picture = showPicture(sign.picture);
  amount_lab_->setText(sign.amount);
  if (!sign.amount.empty()) add(amount_lab_->node(), amount_lab_->node().size().y, 0);
  // The window moves the label itself.
  if (!content_lab_->text().empty()) add(*content_lab_->node().parent(), fit(*content_lab_), 8);
  if (!tip_lab_->text().empty()) add(tip_lab_->node(), fit(*tip_lab_), 14);
  constexpr float buttonHeight = 76;
  if (btns_) add(*btns_, buttonHeight, 30);
  if (!parts.empty()) parts.front().gap = picture > 0 ? picture * inside + 10 : edge;

  float height = btns_ ? edge - 10 : edge;
  for (const Part& part : parts) height += part.gap + part.height;
  node().setSize({node().size().x, height});
  float top = height / 2;
  if (picture > 0) sign_->node().setY(top + picture * (0.5f - inside));
  for (const Part& part : parts) {
    top -= part.gap + part.height;
    part.node->setY(top + part.height / 2);
  }
}

// Tells its height: none without a picture.
float MessageBox::showPicture(const std::string& picture) {
  sign_->node().setShown(!picture.empty());
  if (picture.empty()) return 0;
  sign_->setPicture(picture);
  sign_->fit();
  return sign_->node().size().y;
}
