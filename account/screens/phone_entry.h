// Where a phone number is entered: the country, its calling code and the number (layout "phone_entry").
//
// The countries are the enabled ones of the operator's list, in its order. The code may also be typed by hand.
#pragma once

#include "engine/layouts/component_class.h"

class ChooseObjectUI;
class Input;
class Label;

class PhoneEntry : public Component {
public:
  static void describe(ClassTable<PhoneEntry>& table);

  static bool hasCountries();
  // False only for a code that the list has, and has switched off.
  static bool checkPlaceEnable(const std::string& code);

  // Shows the country that was chosen last, and no number.
  void clear();
  void chooseCountry(ChooseObjectUI& chooser);

  std::string code() const;
  std::string number() const;

private:
  void clickPlaceCallBack(int index);

  Ref<Label> place_lab_;
  Ref<Input> state_input_, phone_input_;
  int targetPlaceIDX_ = 0;
};
