// Makes the `Input` of its node a field for a whole amount, which writes itself with separators and has a cap.
//
//   <include file="input" name="cash_input"><AmountField unusable="zero" changed="page.Page.showSum"/></include>
//
//   cash_input->setUpbound(5000);   cash_input->value();
//
// A text is unusable when it is empty, holds a "-", is no number or is less than 1. Its value is 0.
#pragma once

#include <limits>

#include "engine/layouts/action.h"
#include "engine/layouts/component_class.h"

class Input;

class AmountField : public Component {
public:
  enum class Unusable { Emptied, Left, Zero };  // what becomes of such a text
  static void describe(ClassTable<AmountField>& table);

  std::int64_t value() const;
  void setValue(std::int64_t amount);
  bool isEmpty() const;
  void clear();
  void setUpbound(std::int64_t upbound);  // what is above it becomes it

  Unusable unusable = Unusable::Emptied;
  Actions changed;  // after the text has been rewritten
  Input& input() const;

  void created() override;

private:
  void rewrite();

  std::int64_t upbound_ = std::numeric_limits<std::int64_t>::max();
};

std::span<const char* const> choiceNames(AmountField::Unusable);
