// The page "services": what the platform does for the player, and what became of it.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/layouts/component_class.h"
#include "shell/root/text_table.h"

class Label;
class PictureView;

class ServicesPage : public Component {
public:
  static void describe(ClassTable<ServicesPage>& table);

  // ---- for the buttons
  void logIn();
  void share();
  void tell();  // an event
  void pick();
  void saveScreen();
  void openCode();

  void created() override;

private:
  template <class... Values> void note(const char* format, const Values&... values) const;

  void show(const PicturePtr& picture);

  Ref<Label> note_lab_;
  Ref<PictureView> picture_;
  TextTable texts_;
};
