/*
 * Turns the text of calls into Actions and runs them. `FieldCodec<Actions>::read` cuts the text at
 * each ";", and `parseAction` resolves each piece against the scope into a component, an
 * operation's name and an argument of the kind that operation takes. Wrong names thus show while
 * reading; on running, `callOperation` looks the operation up again by its name. The `copy`
 * functions lead the references of a copied action through the CopyMap.
 */
#include "engine/layouts/action.h"

#include <sstream>

namespace {

// Text of nothing but blanks gives "", since there is no first character to start from.
std::string trimmed(const std::string& text) {
  const auto from = text.find_first_not_of(" \t\r\n"), to = text.find_last_not_of(" \t\r\n");
  return from == std::string::npos ? "" : text.substr(from, to - from + 1);
}

// Nothing means that the text does not fit. Whole numbers and numbers leave the switch and are
// parsed below it.
std::optional<Argument> parseArgument(const std::string& text, Operation::Takes takes, const FieldScope& scope) {
  switch (takes) {
    case Operation::Takes::Nothing: return text.empty() ? std::optional<Argument>(std::monostate()) : std::nullopt;
    case Operation::Takes::Text: return text;
    case Operation::Takes::Node: {
      // No text stands for no node and fits; a name that leads to no node does not.
      if (text.empty()) return Ref<Node>();
      Node* node = fields::readNode(text, scope);
      return node ? std::optional<Argument>(Ref<Node>(node)) : std::nullopt;
    }
    case Operation::Takes::Flag:
      // Text that is no flag may still be a whole number: it is stored as an int, which
      // `callOperation` turns into a bool, 0 being false.
      if (const auto flag = parseFlag(text)) return *flag;
      break;
    case Operation::Takes::Whole:
    case Operation::Takes::Number: break;
  }
  const auto number = parseNumber(text);
  if (!number) return std::nullopt;
  if (takes == Operation::Takes::Number) return *number;
  // Clamped first, since casting a double beyond the range of int is undefined. The comparison
  // then refuses what has changed: 2.5 becomes 2, and 3000000000 becomes 2147483647.
  const int whole = static_cast<int>(std::clamp(*number, -2147483648.0, 2147483647.0));
  return whole == *number ? std::optional<Argument>(whole) : std::nullopt;
}

// "Node.Component.operation(argument)"; the node may be left out when the component stands on the caller's own.
std::optional<Action> parseAction(const std::string& text, const FieldScope& scope) {
  const auto refuse = [&](const std::string& why) {
    scope.report("the call \"" + text + "\" " + why);
    return std::nullopt;
  };
  const auto bracket = text.find('(');
  if (bracket != std::string::npos && !text.ends_with(')')) return refuse("lacks its closing bracket");
  const std::string argument =
      bracket == std::string::npos ? "" : text.substr(bracket + 1, text.size() - bracket - 2);
  const std::string names = text.substr(0, bracket);
  // The last two dots divide the names, so a node's own name may contain dots.
  // "reel_2.Reel.stopAt" has them at 6 and 11, which gives "reel_2", "Reel" and "stopAt";
  // "Reel.stopAt" has no first dot and so no node name.
  const auto lastDot = names.rfind('.');
  if (lastDot == std::string::npos) return refuse("names no component");
  const auto firstDot = names.rfind('.', lastDot - 1);
  const std::string nodeName = firstDot == std::string::npos ? "" : names.substr(0, firstDot);
  const std::string className = names.substr(firstDot == std::string::npos ? 0 : firstDot + 1,
                                             lastDot - (firstDot == std::string::npos ? 0 : firstDot + 1));
  const std::string operationName = names.substr(lastDot + 1);

  Node* node = nodeName.empty() ? &scope.node : scope.findNode(nodeName);
  if (!node) return refuse("names the node \"" + nodeName + "\", which does not exist");
  Component* component = componentNamed(*node, className);
  if (!component) {
    return refuse("names the component \"" + className + "\", which \"" + node->name() + "\" does not have");
  }
  // `componentNamed` passes over components without a class, so the class is not null here.
  const Operation* operation = component->componentClass()->operation(operationName);
  if (!operation) return refuse("names the operation \"" + operationName + "\", which " + className + " does not have");
  const auto parsed = parseArgument(argument, operation->takes, scope);
  if (!parsed) return refuse("has an argument that does not fit");
  return Action{component, operationName, *parsed};
}

}  // namespace

void Actions::operator()() const {
  const Actions now = *this;
  for (const Action& action : now.calls) action.run();
  if (now.code) now.code();
}

// False when the data is not plain text, or when calls were named and none could be read. One good
// call among bad ones is enough for true; an empty list or "none" is true as well and leaves no
// calls. `code` stays as it was.
bool FieldCodec<Actions>::read(const DataValue& data, Actions& into, const FieldScope& scope) {
  const std::string* text = data.plain();
  if (!text) return false;
  into.calls.clear();
  bool sound = true;
  std::istringstream list(*text);
  // The cut comes before brackets are looked at, so an argument cannot contain ";".
  for (std::string one; std::getline(list, one, ';');) {
    one = trimmed(one);
    if (one.empty() || one == "none") continue;
    if (auto action = parseAction(one, scope)) into.calls.push_back(std::move(*action));
    else sound = false;
  }
  return sound || !into.calls.empty();
}

// The target and a node given as argument both refer to nodes of the layout and need mapping;
// other kinds of argument are plain values.
void FieldCodec<Action>::copy(Action& value, const CopyMap& map) {
  value.target = map.copyOf(value.target.get());
  if (auto* node = std::get_if<Ref<Node>>(&value.argument)) *node = map.copyOf(node->get());
}

void FieldCodec<Actions>::copy(Actions& value, const CopyMap& map) {
  for (Action& action : value.calls) FieldCodec<Action>::copy(action, map);
}
