/*
 * Runs the three editors of the profile, for the nickname, the introduction and the picture. An
 * opener fills its window and clears isLoading_; a click checks the input, sets isLoading_ and
 * sends the change. Success goes through one common method that prompts and then closes the
 * editor, while most failures clear the flag and leave the editor open for another try. The flag
 * is shared, so a request from one editor also holds back the clicks in the others.
 */
#include "profile/user/edit_profile_ui.h"

#include "engine/base/owned.h"
#include "engine/drawing/picture_view.h"
#include "engine/widgets/input.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/media/avatar_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/root/screens.h"
#include "shell/windows/window_base.h"
#include "shell/windows/window_manager.h"

namespace {

TextTable texts() { return global().tool.texts("common", "UserUI"); }

void say(const char* key) { WindowManager::Alert(texts().message(key)); }

void sayTryAgain() { WindowManager::Alert(global().system_lan_json["tryAgain_msg"]); }

// Gives the plain text, because it fills the input and is compared with what the player typed.
std::string introduction() { return TextFilter::toServerStringDecode(user().userdata.introduce); }

void openWith(WindowBase& editor, Input& input, const std::string& text) {
  editor.Open();
  input.setText(text);
  input.takeFocus();
}

}  // namespace

// Weighs UTF-8 text: an ASCII byte counts 1, the first byte of a longer character 2, and its later
// bytes 0. Two letters and one character of three bytes weigh 1 + 1 + 2 = 4, whatever their six or
// fewer bytes.
int nicknameWeight(std::string_view nickname) {
  constexpr unsigned char firstOfSeveral = 0xc0, later = 0x80;
  int weight = 0;
  for (const unsigned char byte : nickname) weight += byte >= firstOfSeveral ? 2 : byte >= later ? 0 : 1;
  return weight;
}

void userEditProfileUI::describe(ClassTable<userEditProfileUI>& table) {
  using Self = userEditProfileUI;
  table.field("editName_obj", &Self::editName_obj_)
      .field("editIntro_obj", &Self::editIntro_obj_)
      .field("editAvatar_obj", &Self::editAvatar_obj_)
      .field("haveAvatar_obj", &Self::haveAvatar_obj_)
      .field("noAvatar_obj", &Self::noAvatar_obj_)
      .field("name_input", &Self::name_input_)
      .field("intro_input", &Self::intro_input_)
      .field("avatar_texture", &Self::avatar_texture_)
      .operation("OpenEditName", &Self::OpenEditName)
      .operation("OpenEditIntro", &Self::OpenEditIntro)
      .operation("openEditAvatar", &Self::openEditAvatar)
      .operation("ClickEditName", &Self::ClickEditName)
      .operation("ClickEditIntro", &Self::ClickEditIntro)
      .operation("ClickEditAvatar", &Self::ClickEditAvatar);
}

void userEditProfileUI::CloseAllEdit() {
  for (const auto& editor : {editName_obj_, editIntro_obj_, editAvatar_obj_}) editor->Close();
}

void userEditProfileUI::succeed(const char* key, WindowBase& editor) {
  changed();
  // isLoading_ stays set until the prompt goes on, so no click sends the change again meanwhile.
  // The editor is held by reference and must outlive the prompt; the callers pass windows that are
  // members.
  const auto close = [this, &editor] {
    isLoading_ = false;
    editor.Close();
  };
  WindowManager::Prompt(*this, {.content = texts().message(key), .next = close, .alwaysGoesOn = true});
}

// ---- nickname

void userEditProfileUI::OpenEditName() {
  // The nickname can be changed once; after that the editor no longer opens.
  if (user().userdata.hasFlag(USERDATA::changedNickname)) return;
  isLoading_ = false;
  openWith(*editName_obj_, *name_input_, user().userdata.nickname);
}

void userEditProfileUI::ClickEditName() {
  constexpr int heaviest = 12;
  if (isLoading_) return;
  const std::string nickname = name_input_->text();
  if (nickname.empty()) return say("editNameEmpty_msg");
  // The same name is not sent, so the single change is not spent on it.
  if (nickname == user().userdata.nickname) return editName_obj_->Close();
  // Twelve ASCII letters weigh 12 and pass, as do six characters of several bytes; one letter more
  // is refused.
  if (nicknameWeight(nickname) > heaviest) return say("editNameLength_msg");
  // An empty result means that the name is allowed; otherwise the result is put into the message.
  if (const std::string forbidden = global().QOR->texts.checkNameEnable(nickname); !forbidden.empty()) {
    WindowManager::Alert(texts().format("editNameDisable_msg", forbidden));
    return;
  }
  // Set before the question, so that a second click cannot ask again. A refusal clears it, and a
  // consent keeps it set until the server has answered.
  isLoading_ = true;
  const auto answer = [this, nickname](bool ok) {
    isLoading_ = ok;
    if (ok) sendName(nickname);
  };
  const TextTable& system = global().system_lan_json;
  WindowManager::Confirm(*this, texts().format("editNameWarn_format", nickname), system["btn_cancel"], Window::Usual,
                         system["btn_ok"], Window::Main, answer, texts().message("editNameWarn_tip"));
}

void userEditProfileUI::sendName(const std::string& nickname) {
  constexpr int changedBefore = 202, taken = 206;
  user().updateNickname(*this, nickname, [this](int error) {
    if (error == 0) {
      // The top bar is given the name as the user's data now holds it, not the typed text.
      topBar()->setNickname(user().userdata.nickname);
      return succeed("editNameSuccess_msg", *editName_obj_);
    }
    isLoading_ = false;
    if (error == taken) return say("editNameError_msg");
    if (error != changedBefore) return sayTryAgain();
    // Reached only with changedBefore: another try would not help, so the editor closes, and
    // changed is called as after a success.
    changed();
    editName_obj_->Close();
  });
}

// ---- introduction

void userEditProfileUI::OpenEditIntro() {
  isLoading_ = false;
  openWith(*editIntro_obj_, *intro_input_, introduction());
}

void userEditProfileUI::ClickEditIntro() {
  if (isLoading_) return;
  const std::string text = intro_input_->text();
  if (text.empty()) return say("editIntroEmpty_msg");
  if (text == introduction()) return editIntro_obj_->Close();
  isLoading_ = true;
  // Goes out encoded, while the comparison above works on plain text.
  user().updateIntroduction(*this, global().QOR->texts.toServerStringEncode(text, false, true), [this](int error) {
    if (error == 0) return succeed("editIntroSuccess_msg", *editIntro_obj_);
    isLoading_ = false;
    sayTryAgain();
  });
}

// ---- picture

void userEditProfileUI::openEditAvatar() {
  const PicturePtr& avatar = user().avatar;
  // All three must hold. With the flag set but the picture absent or the default one, the player
  // is shown as having none.
  const bool hasOwn =
      user().userdata.flag(USERDATA::ownAvatar) != '0' && avatar && avatar != global().tool.getDefaultAvatar();
  haveAvatar_obj_->setShown(hasOwn);
  noAvatar_obj_->setShown(!hasOwn);
  if (hasOwn) avatar_texture_->setPicture(avatar);
  isLoading_ = false;
  editAvatar_obj_->Open();
}

void userEditProfileUI::ClickEditAvatar() {
  if (!user().userdata.canUpdatePic()) return WindowManager::Prompt(texts().message("editAvatarFail_msg"));
  // Sets the flag and learns its old value in one step. The check above comes earlier, so its
  // return leaves the flag untouched.
  if (std::exchange(isLoading_, true)) return;
  const auto closeBox = WindowManager::Loading(texts().message("editAvatarLoading_msg"));
  const auto picked = [this, closeBox](int code, const PicturePtr& picture) {
    constexpr int failed = 1;
    if (closeBox) closeBox();
    // Leaves isLoading_ set, because the upload follows at once and its answer ends the wait.
    if (code == 0 && picture) return uploadAvatarSuccess(picture);
    isLoading_ = false;
    // Only code 1 brings a message; other codes, and a 0 without a picture, just make the editor
    // usable again.
    if (code == failed) WindowManager::Prompt(texts().message("editAvatarFail_msg"));
  };
  global().avatarManager->pickAvatar(user().gid, owned(*this, picked));
}

void userEditProfileUI::uploadAvatarSuccess(const PicturePtr& picture) {
  user().updateAvatar(*this, [this, picture](int error) {
    if (error != 0) {
      isLoading_ = false;
      return WindowManager::Prompt(texts().message("editAvatarFail_msg"));
    }
    // The picked picture is used directly, and only once the server has accepted it, so a failed
    // upload leaves the old one in place.
    user().avatar = picture;
    topBar()->setAvatar(picture);
    succeed("editAvatarSuccess_msg", *editAvatar_obj_);
  });
}
