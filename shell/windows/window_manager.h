// All messages that the client puts in front of the player:
//
//   WindowManager::Alert("Your mail is empty.");                                     // one button
//   WindowManager::Confirm(*this, "Leave?", [this](bool ok) { if (ok) leave(); });   // two buttons
//   WindowManager::Prompt("Saved");                                                  // closes by itself
//   if (const auto close = WindowManager::Loading("One moment…")) { …; close(); }    // stays until it is closed
//
// A box with a `next` takes the object that waits for it. When that is gone the box still closes, and tells nobody.
//
// Alerts and confirms lie on top of each other, the last one above. Of prompts and loading boxes only one is shown at a
// time: a prompt that comes meanwhile is dropped, its `next` with it, and a loading box is refused.
//
// Each kind has one function that takes a record; the others are short forms of it.
#pragma once

#include "shell/ui/entity_pool.h"
#include "shell/windows/message_box.h"
#include "shell/windows/window.h"

class WindowManager : public Component {
public:
  using Next = std::function<void()>;
  using Answer = std::function<void(bool ok)>;
  using CloseAction = std::function<void()>;

  // Without a text it is the usual button of its place, in the default look. Where a box marks no answer, the main one
  // is the accent button.
  struct Button {
    std::string name;
    Window::Look look = Window::Usual;
  };
  // `rotate` chooses how a box is turned: 0 not at all, 1 as for an upright game. While one is played, all boxes are.
  struct AlertBox {
    std::string content, tip;
    Button button;  // "btn_know"
    int rotate = 0;
    Next next;
    MessageBox::Sign sign;
  };
  struct ConfirmBox {
    std::string content, tip;
    Button left, right;  // "btn_cancel", "btn_ok"
    Answer next;         // true for the right button
    MessageBox::Sign sign;
  };
  struct PromptBox {
    std::string content;
    float showTime = 1.5f;   // seconds
    bool background = true;  // darkens and blocks the screen behind it
    bool canSkip = true;     // a touch closes it
    int rotate = 0;
    Next next;
    bool alwaysGoesOn = false;  // if the prompt is dropped, `next` is called at once
    MessageBox::Sign sign;
  };

  // The action closes the alert as its button would. Once that has happened, by whatever way, it does nothing.
  static CloseAction Alert(const Tracked& owner, AlertBox box);
  static void Confirm(const Tracked& owner, ConfirmBox box);
  static void Prompt(const Tracked& owner, PromptBox box);
  // The action closes it, once. None when a prompt or another loading box is there.
  static CloseAction Loading(const std::string& content);

  // Closes all of them without an answer.
  static void Reset();
  // How many are open.
  static int count();

  // ---- short forms
  using Text = const std::string&;
  using Owner = const Tracked&;
  using Look = Window::Look;
  static CloseAction Alert(Text content, Text tip = "") { return Alert(now(), content, tip, {}); }
  static CloseAction Alert(Text content, int rotate) { return Alert(now(), content, rotate, {}); }
  static CloseAction Alert(Owner owner, Text content, Next next) { return Alert(owner, content, "", next); }
  static CloseAction Alert(Owner owner, Text content, Text tip, Next next) {
    return Alert(owner, content, tip, "", Look::Usual, next);
  }
  static CloseAction Alert(Owner owner, Text content, int rotate, Next next) {
    return Alert(owner, content, "", "", Look::Usual, rotate, next);
  }
  static CloseAction Alert(Owner owner, Text content, Text tip, Text btn_name, Look look, Next next) {
    return Alert(owner, content, tip, btn_name, look, 0, next);
  }
  static CloseAction Alert(Owner owner, Text content, Text tip, Text btn_name, Look look, int rotate, Next next) {
    return Alert(owner, AlertBox{content, tip, {btn_name, look}, rotate, next});
  }

  static void Confirm(Owner owner, Text content, Answer next, Text tip = "") {
    Confirm(owner, content, "", "", next, tip);
  }
  static void Confirm(Owner owner, Text content, Text btn_left, Text btn_right, Answer next, Text tip = "") {
    Confirm(owner, ConfirmBox{content, tip, {btn_left}, {btn_right}, next});
  }
  static void Confirm(Owner owner, Text content, Text btn_left, Look left, Text btn_right, Look right, Answer next,
                      Text tip = "") {
    Confirm(owner, ConfirmBox{content, tip, {btn_left, left}, {btn_right, right}, next});
  }

  static void Prompt(Text content) { Prompt(now(), PromptBox{.content = content, .canSkip = false}); }
  static void Prompt(Text content, bool background, int rotate = 0) { Prompt(now(), content, background, rotate, {}); }
  static void Prompt(Owner owner, Text content, bool background, int rotate, Next next) {
    Prompt(owner, PromptBox{.content = content, .background = background, .rotate = rotate, .next = next});
  }
  static void Prompt(Owner owner, Text content, bool background, Next next) {
    Prompt(owner, content, background, 0, next);
  }
  static void Prompt(Owner owner, Text content, float showTime, bool background, bool canSkip, Next next) {
    Prompt(owner, content, showTime, background, canSkip, 0, next);
  }
  static void Prompt(Owner owner, Text content, float showTime, bool background, bool canSkip, int rotate, Next next) {
    Prompt(owner, PromptBox{content, showTime, background, canSkip, rotate, next});
  }

  static void describe(ClassTable<WindowManager>& table);
  void created() override;

private:
  using Pool = EntityPool<Window>;
  static WindowManager& now();
  Window& open(Pool& pool, int rotate = 0);
  void close(Pool& pool, Window& window);
  void countDown();

  Ref<Node> alertWindow_, confrimWindow_, promptWindow_, loadingWindow_;  // templates
  Pool alertPool_, confirmPool_, promptPool_, loadingPool_;
  std::vector<Vec3> rotate_vec_{{}, {0, 0, 90}};  // angles, by the number that a box gives as `rotate`
  int basicDeapth_ = 0;
  int deapth_ = 0;  // of the last window
  int count_ = 0;
  bool isSingle_ = false;  // a prompt or a loading box is there
};
