// A button that changes between looks: on, off, and any number of others. A look tells how sprite and label are
// coloured, which pictures and fonts the button's states have, and whether it can be touched.
//
//   <UIButtonManager/>
//   <UIButtonType lab="label"><types><look btn_color="good" colliderEnabled="yes"/></types></UIButtonType>
//
// The looks for on and off may be left out: on is then as the layout shows the button, off is darkened, with a grey
// text. Within a look the button has the same colour in all states that can be touched, so a press is shown by its
// picture.
#pragma once

#include "engine/text/label.h"
#include "engine/widgets/button.h"

class UIButtonType;

class UIButtonManager : public Button {
public:
  static void describe(ClassTable<UIButtonManager>& table);

  // Nothing happens when the button has the look already, or no UIButtonType on its node.
  void setEnable(bool enable);
  void setType(int idx);  // one of the other looks, if there is one of that number

  void setLabValue(const std::string& text);
  // Sets the label whose colours and fonts change.
  void InitLabel(Label& lab);

  void created() override;

private:
  void take(int idx);

  Ref<UIButtonType> type_;
  int nowIDX_ = -3;  // none yet
};

class UIButtonType : public Component {
public:
  struct Type {
    bool colliderEnabled = false;                              // whether it can be touched
    Colour btn_color{0, 0, 0, 0}, lab_color, labEffect_color;  // the last is for the label's outline
    std::vector<Typeface> lab_font;                            // one for each state; fewer than four change nothing
    std::string normal, hover, press, disabled;                // pictures; the button keeps those that are left out
    Button::State state = Button::Normal;

    static void describe(RecordTable<Type>& table);
  };
  // The numbers of the looks in `enabledType` and `disabledType`. Those in `types` count from 0.
  static constexpr int enabledIDX = -1, disabledIDX = -2;

  static void describe(ClassTable<UIButtonType>& table);

  Ref<Label> lab;
  Type enabledType, disabledType;  // with an invisible `btn_color`: made from the button
  std::vector<Type> types;
  Colour disabledDefaultColor{0.5f, 0.5f, 0.5f, 1};

  void OnInit(UIButtonManager& manager);
  void setType(const Type& look);
  const Type& look(int idx) const;

private:
  Type lookOfButton() const;
  void resetEnabled();
  void resetDisabled();

  Ref<UIButtonManager> btnManager_;
};

std::span<const char* const> choiceNames(Button::State);
