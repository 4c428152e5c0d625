/*
 * Keeps the component classes by name, makes components from them and calls their operations.
 * `ClassTable` fills an entry and hands it to `enter`; `find` then gives it out, and `addTo` makes
 * a component that goes to its node together with its class. Through that class `callOperation`
 * finds an operation by name, fits the argument to it and calls it. `sendMessage` does this for a
 * node or a whole subtree.
 */
#include "engine/layouts/component_class.h"

#include <cmath>
#include <stdexcept>

namespace {

// Made at the first call, so that classes may be registered from static initialisers in any order.
// `std::less<>` allows a search by string_view without making a string.
std::map<std::string, ComponentClass, std::less<>>& classes() {
  static std::map<std::string, ComponentClass, std::less<>> known;
  return known;
}

// The argument in the form that an operation takes; nothing when it does not fit.
std::optional<Argument> fitted(const Argument& argument, Operation::Takes takes) {
  // An int widens but nothing narrows: 3 serves as true or as 3.0, while 3.0 does not serve as a
  // whole number. An operation that takes nothing drops whatever it is given.
  const int* whole = std::get_if<int>(&argument);
  switch (takes) {
    case Operation::Takes::Nothing: return Argument();
    case Operation::Takes::Flag:
      if (whole) return *whole != 0;
      if (std::holds_alternative<bool>(argument)) return argument;
      break;
    case Operation::Takes::Whole:
      if (whole) return argument;
      break;
    case Operation::Takes::Number:
      if (whole) return static_cast<double>(*whole);
      if (std::holds_alternative<double>(argument)) return argument;
      break;
    case Operation::Takes::Text:
      if (std::holds_alternative<std::string>(argument)) return argument;
      break;
    case Operation::Takes::Node:
      if (std::holds_alternative<Ref<Node>>(argument)) return argument;
      // No argument stands for no node.
      if (std::holds_alternative<std::monostate>(argument)) return Ref<Node>();
      break;
  }
  return std::nullopt;
}

// The pointer leads into the list itself and holds until the list changes.
template <class List>
auto named(const List& list, std::string_view name) -> decltype(list.data()) {
  const auto found = std::find_if(list.begin(), list.end(), [&](const auto& one) { return one.name == name; });
  return found == list.end() ? nullptr : &*found;
}

}  // namespace

const Field* ComponentClass::field(std::string_view name) const { return named(fields_, name); }
const Operation* ComponentClass::operation(std::string_view name) const { return named(operations_, name); }

Component& ComponentClass::addTo(Node& node) const {
  auto made = make_();
  // Taken before the move, after which `made` no longer holds the component.
  Component& component = *made;
  node.adopt(std::move(made), steps_, this);
  node.finish(component);
  return component;
}

// The pointer stays good while other classes are entered, since a map does not move its entries;
// `forgetAll` ends it.
const ComponentClass* ComponentClass::find(std::string_view name) {
  const auto found = classes().find(name);
  return found == classes().end() ? nullptr : &found->second;
}

void ComponentClass::enter(ComponentClass entry) {
  // Copied first: the entry is moved from on the next line, and the message still needs the name.
  // When the name is taken, the earlier class stays.
  const std::string name = entry.name_;
  const bool isNew = classes().try_emplace(name, std::move(entry)).second;
  if (!isNew) throw std::logic_error("there are two components named \"" + name + "\"");
}

void ComponentClass::forgetAll() { classes().clear(); }

Component* componentNamed(const Node& node, std::string_view className) {
  for (Component* component : node.components()) {
    if (component->componentClass() && component->componentClass()->name() == className) return component;
  }
  return nullptr;
}

bool callOperation(Component& component, std::string_view name, const Argument& argument) {
  const ComponentClass* known = component.componentClass();
  const Operation* operation = known ? known->operation(name) : nullptr;
  // `ClassTable::taken` reads the argument with `std::get`, which throws on another kind, so only
  // a fitted argument may reach `call`.
  const auto given = operation ? fitted(argument, operation->takes) : std::nullopt;
  if (given) operation->call(component, *given);
  return given.has_value();
}

bool sendMessage(Node& node, std::string_view operation, const Argument& argument, bool toDescendants) {
  bool answered = false;
  for (Component* component : node.components()) {
    // Asked anew for each component, since an earlier call may have destroyed it or hidden the
    // node. An answer does not stop the message; the others still get it.
    if (component->isAlive() && node.isActive()) answered |= callOperation(*component, operation, argument);
  }
  if (!toDescendants) return answered;
  // Children are visited even when this node was skipped; each is tested for itself.
  for (Node* child : node.children()) {
    if (child->isAlive()) answered |= sendMessage(*child, operation, argument, true);
  }
  return answered;
}
