// The gallery's own few functions: changing pages, listing what happened, and two samples that need code.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class Gallery : public Component {
public:
  static void describe(ClassTable<Gallery>& table);

  void open(std::string page);
  // Puts a line on top of the page's list of calls, if it has one.
  void note(std::string line);
  void roll();        // the rolling number of "labels"
  void separate();    // writes the amount of "inputs" with separators
  void follow();      // the bar of "inputs" follows the slider
  void switchView();  // of "panels"

  void started() override;
  void step() override;

private:
  template <class T> T* find(const char* node) const;

  Ref<Node> pages;  // one child a page
  Ref<Node> page_;  // the open one
  std::string first_ = "pictures";  // the page to begin with
  std::vector<std::string> notes_;
};
