/*
 * Sends messages whose target, name and argument come from a layout. Msg turns the argument's text
 * into a typed value and delivers it; the two components decide when. MessageOnClick joins the
 * calls of its touch area, while MessageOnPress takes over the press listener and measures the
 * hold in fixed steps.
 */
#include "shell/ui/msg.h"

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "engine/time/clock.h"
#include "engine/widgets/touch_area.h"

// The names stand in the order of the enumerators, which is all that ties them together, so a new
// type needs its name at the same place.
std::span<const char* const> choiceNames(Msg::ArgType) {
  static constexpr const char* names[] = {"String", "Int", "Float", "Bool"};
  return names;
}

std::span<const char* const> choiceNames(Msg::Options) {
  static constexpr const char* names[] = {"RequireReceiver", "DontRequireReceiver"};
  return names;
}

void Msg::describe(RecordTable<Msg>& table) {
  table.member("target", &Msg::target)
      .member("functionName", &Msg::functionName)
      .member("argument", &Msg::argument)
      .member("argType", &Msg::argType)
      .member("includeChildren", &Msg::includeChildren)
      .member("messageOptions", &Msg::messageOptions);
}

void Msg::Send() const {
  if (functionName.empty()) return logError("a message without a name can't be sent");
  // The argument is parsed before the target is looked at, so a wrong one is logged even while the
  // target is hidden.
  const auto sent = parsedArgument();
  if (!sent) return logError("the message \"", functionName, "\" can't be sent with \"", argument, "\"");
  if (!target || !target->isActive()) return;
  const bool answered = sendMessage(*target, functionName, *sent, includeChildren);
  if (answered || messageOptions == Options::DontRequireReceiver) return;
  logWarning("nobody at \"", target->name(), "\" answers the message \"", functionName, "\"");
}

std::optional<Argument> Msg::parsedArgument() const {
  // An empty text means no argument, whatever the type, so an empty String can't be sent as a
  // value.
  if (argument.empty()) return Argument();
  const auto number = parseNumber(argument);
  const int whole = toWhole<int>(number.value_or(0));
  switch (argType) {
    case ArgType::String: return argument;
    case ArgType::Int:
      // An optional without a number equals no int, so "abc" fails although whole is 0 then. "7"
      // passes, and "2.5" fails because it differs from its whole value.
      if (number == whole) return whole;
      break;
    case ArgType::Float:
      if (number) return *number;
      break;
    case ArgType::Bool:
      if (const auto flag = parseFlag(argument)) return *flag;
      break;
  }
  return std::nullopt;
}

// ---- clicks

void MessageOnClick::describe(ClassTable<MessageOnClick>& table) {
  table.field("message", &MessageOnClick::message).operation("OnClick", &MessageOnClick::OnClick);
}

void MessageOnClick::created() {
  auto* area = node().get<TouchArea>();
  if (!area) return;
  auto& calls = area->click.calls;
  const bool joined = std::any_of(calls.begin(), calls.end(), [&](const Action& one) { return one.target == this; });
  if (!joined) calls.push_back({this, "OnClick", {}});  // a copy of a template has joined already
}

void MessageOnClick::OnClick() {
  // The area goes on calling a disabled component, so the check is made here.
  if (isEnabled()) message.Send();
}

// ---- holds

void MessageOnPress::describe(ClassTable<MessageOnPress>& table) {
  table.field("startTime", &MessageOnPress::startTime).field("message", &MessageOnPress::message);
}

void MessageOnPress::started() {
  auto* area = node().get<TouchArea>();
  if (!area) return;
  // The listener may outlive the component, hence the Ref, which is tested before use.
  area->press = [self = Ref(this)](bool pressed) {
    if (self) self->OnPress(pressed);
  };
}

void MessageOnPress::OnPress(bool pressed) {
  isPress_ = pressed;
  if (!pressed) {
    nowTime_ = 0;
    // The flag is cleared as it is read, so a second release, or one after a short press, sends
    // nothing.
    if (std::exchange(isStart_, false)) message.Send();
  }
  pressStartEvent_(pressed);
}

void MessageOnPress::fixedStep() {
  // After the first message the counting rests until the release. A startTime of 0 still needs one
  // step, so a press that ends before it sends nothing.
  if (!isPress_ || isStart_) return;
  nowTime_ += static_cast<float>(Clock::fixedStep);
  if (nowTime_ < startTime) return;
  isStart_ = true;
  message.Send();
}

void MessageOnPress::focusChanged(bool hasFocus) {
  // Acts when focus comes back, not when it goes. It counts as a release, so a hold whose first
  // message has gone sends its second one here.
  if (hasFocus && isPress_) OnPress(false);  // the hold has ended while the app was left
}
