// The three editors of the profile: nickname, introduction and picture. Each checks what it can on the device, and
// stays open with its text when the server refuses.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/picture.h"
#include "engine/layouts/component_class.h"

class Input;
class PictureView;
class WindowBase;

// A letter of more than one byte counts twice.
int nicknameWeight(std::string_view nickname);

class userEditProfileUI : public Component {
public:
  static void describe(ClassTable<userEditProfileUI>& table);

  void OpenEditName();
  void OpenEditIntro();
  void openEditAvatar();
  void CloseAllEdit();

  void ClickEditName();
  void ClickEditIntro();
  void ClickEditAvatar();

  Hook<void()> changed;  // the model has something new to show

private:
  void sendName(const std::string& nickname);
  void uploadAvatarSuccess(const PicturePtr& picture);
  void succeed(const char* key, WindowBase& editor);

  Ref<WindowBase> editName_obj_, editIntro_obj_, editAvatar_obj_;
  Ref<Node> haveAvatar_obj_, noAvatar_obj_;
  Ref<Input> name_input_, intro_input_;
  Ref<PictureView> avatar_texture_;
  bool isLoading_ = false;
};
