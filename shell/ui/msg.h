// Messages that a layout sends by name when a button is clicked or held.
//
//   <Button/>
//   <MessageOnPress startTime="1"><message target="bar" functionName="OnHoldSpin"/></MessageOnPress>
//
// A plain click rather names its calls in the button's own `click`; these components are for targets that code chooses,
// and for holds.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

struct Msg {
  enum class ArgType { String, Int, Float, Bool };
  enum class Options { RequireReceiver, DontRequireReceiver };

  Ref<Node> target;
  std::string functionName;
  std::string argument;  // empty: none
  ArgType argType = ArgType::String;
  bool includeChildren = false;  // goes to all that is below the target, too
  Options messageOptions = Options::RequireReceiver;  // whether it is reported that nobody has answered

  static void describe(RecordTable<Msg>& table);

  // Nothing happens while the target is hidden. A message without a name, or with an argument that is not of its type,
  // is not sent but logged as an error.
  void Send() const;

private:
  std::optional<Argument> parsedArgument() const;
};

std::span<const char* const> choiceNames(Msg::ArgType);
std::span<const char* const> choiceNames(Msg::Options);

// Sends its message at each click on the touch area of its node.
class MessageOnClick : public Component {
public:
  static void describe(ClassTable<MessageOnClick>& table);

  Msg message;

  void OnClick();
  void created() override;
};

// Sends its message when the touch area of its node has been held for a time, and once more when it is let go. A
// shorter press sends nothing. It is the one press listener of that area.
class MessageOnPress : public Component {
public:
  static void describe(ClassTable<MessageOnPress>& table);

  float startTime = 0;  // seconds
  Msg message;

  // Sets the one function that is told of every press and release, however short.
  void InstallPressEvent(std::function<void(bool)> callback) { pressStartEvent_ = std::move(callback); }

  void started() override;
  void shown() override { nowTime_ = 0; }
  void fixedStep() override;
  void focusChanged(bool hasFocus) override;

private:
  void OnPress(bool pressed);

  float nowTime_ = 0;  // of the present press
  bool isPress_ = false;
  bool isStart_ = false;  // the message has gone
  Hook<void(bool)> pressStartEvent_;
};
