// What data may do with a component: the fields that a layout may set and the operations that buttons, tweens and clips
// may call. Nothing else can be reached from data, since layouts also arrive by download.
//
//   class Lamp : public Component {
//   public:
//     static void describe(ClassTable<Lamp>& table) {
//       table.field("colour", &Lamp::colour, &Lamp::setColour)   // or a plain member: &Lamp::brightness
//            .field("switch_btn", &Lamp::switch_btn)              // a Ref binds itself to the node of that name
//            .operation("light", &Lamp::light);                   // no argument or one
//     }
//   };
//   registerComponent<Lamp>("Lamp");
//
// One class can be registered under several names with different presets. A name that is taken already throws
// std::logic_error; names hold until the engine ends. Every class has the field "enabled".
#pragma once

#include "engine/layouts/field.h"
#include "engine/nodes/node.h"

#include <map>
#include <optional>
#include <variant>

// What data can hand to an operation. A whole number also serves as a number or as a bool.
using Argument = std::variant<std::monostate, bool, int, double, std::string, Ref<Node>>;

struct Operation {
  enum class Takes { Nothing, Flag, Whole, Number, Text, Node };
  std::string name;
  Takes takes;
  std::function<void(Component&, const Argument&)> call;
};

class ComponentClass {
public:
  const std::string& name() const { return name_; }
  const Field* field(std::string_view name) const;
  const std::vector<Field>& fields() const { return fields_; }
  const Operation* operation(std::string_view name) const;

  // Puts a new component on a node. On a node that is asleep its `created` runs when the node wakes.
  Component& addTo(Node& node) const;

  static const ComponentClass* find(std::string_view name);
  static void forgetAll();  // when the engine ends

private:
  template <class T> friend class ClassTable;
  static void enter(ComponentClass entry);

  std::string name_;
  std::uint8_t steps_ = 0;
  std::function<std::unique_ptr<Component>()> make_;
  std::vector<Field> fields_;
  std::vector<Operation> operations_;
};

// The first component on a node that has this class name. Null when there is none.
Component* componentNamed(const Node& node, std::string_view className);

// Calls an operation of a component as data would. False when the class has no such operation or the argument's kind
// does not fit. It works whatever the button that usually calls it looks like.
bool callOperation(Component& component, std::string_view operation, const Argument& argument = {});

// Sends a message by operation name to all components of a node, or of its whole subtree. Hidden nodes are skipped,
// disabled components are not. Nobody has to answer; the result tells whether somebody did.
bool sendMessage(Node& node, std::string_view operation, const Argument& argument = {}, bool toDescendants = false);

// ---- describing a class

template <class T>
class ClassTable {
public:
  static void enterClass(std::string name, std::function<void(T&)> preset) {
    ComponentClass entry;
    entry.name_ = std::move(name);
    entry.steps_ = stepsOf<T>();
    entry.make_ = [preset] {
      auto made = std::make_unique<T>();
      if (preset) preset(*made);
      return made;
    };
    ClassTable table(entry);
    T::describe(table);
    if (!entry.field("enabled")) table.field("enabled", &Component::isEnabled, &Component::setEnabled);
    ComponentClass::enter(std::move(entry));
  }

  // Takes over the table of a base class.
  template <class Base> ClassTable& base() {
    ClassTable<Base> table(entry_);
    Base::describe(table);
    return *this;
  }

  template <class Value, class Owner>
  ClassTable& field(std::string name, Value Owner::*member) {
    return enter<Value>(
        std::move(name), [member](const Component& of) -> const Value& { return static_cast<const T&>(of).*member; },
        [member](Component& of, Value value) { static_cast<T&>(of).*member = std::move(value); });
  }
  template <class Got, class Set, class GetOwner, class SetOwner>
  ClassTable& field(std::string name, Got (GetOwner::*get)() const, void (SetOwner::*set)(Set)) {
    using Value = std::decay_t<Set>;
    return enter<Value>(
        std::move(name), [get](const Component& of) -> Value { return (static_cast<const T&>(of).*get)(); },
        [set](Component& of, Value value) { (static_cast<T&>(of).*set)(std::move(value)); });
  }

  template <class Owner>
  ClassTable& operation(std::string name, void (Owner::*act)()) {
    return enterOperation({std::move(name), Operation::Takes::Nothing,
                           [act](Component& on, const Argument&) { (static_cast<T&>(on).*act)(); }});
  }
  template <class Owner, class Taken>
  ClassTable& operation(std::string name, void (Owner::*act)(Taken)) {
    using Value = std::decay_t<Taken>;
    return enterOperation({std::move(name), takenBy<Value>(), [act](Component& on, const Argument& argument) {
                             (static_cast<T&>(on).*act)(taken<Value>(argument));
                           }});
  }

private:
  template <class Other> friend class ClassTable;
  explicit ClassTable(ComponentClass& entry) : entry_(entry) {}

  template <class Value, class Get, class Set>
  ClassTable& enter(std::string name, Get get, Set set) {
    Field field = describeField<Component, Value>(std::move(name), get, set);
    auto& fields = entry_.fields_;
    const auto old = std::find_if(fields.begin(), fields.end(), [&](const Field& one) { return one.name == name; });
    if (old == fields.end()) fields.push_back(std::move(field));
    else *old = std::move(field);
    return *this;
  }
  ClassTable& enterOperation(Operation operation) {
    std::erase_if(entry_.operations_, [&](const Operation& one) { return one.name == operation.name; });
    entry_.operations_.push_back(std::move(operation));
    return *this;
  }

  template <class Value> static constexpr Operation::Takes takenBy() {
    if constexpr (std::is_same_v<Value, bool>) return Operation::Takes::Flag;
    else if constexpr (std::is_integral_v<Value> || std::is_enum_v<Value>) return Operation::Takes::Whole;
    else if constexpr (std::is_floating_point_v<Value>) return Operation::Takes::Number;
    else if constexpr (std::is_same_v<Value, std::string>) return Operation::Takes::Text;
    else return Operation::Takes::Node;
  }
  template <class Value> static Value taken(const Argument& argument) {
    if constexpr (std::is_same_v<Value, bool>) return std::get<bool>(argument);
    else if constexpr (takenBy<Value>() == Operation::Takes::Whole) return static_cast<Value>(std::get<int>(argument));
    else if constexpr (std::is_floating_point_v<Value>) return static_cast<Value>(std::get<double>(argument));
    else if constexpr (std::is_same_v<Value, std::string>) return std::get<std::string>(argument);
    else return std::get<Ref<Node>>(argument).get();
  }

  ComponentClass& entry_;
};

template <class T>
void registerComponent(std::string name, std::function<void(T&)> preset = nullptr) {
  ClassTable<T>::enterClass(std::move(name), std::move(preset));
}
