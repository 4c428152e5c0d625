// How a value of any type is read from data, bound, copied and animated.
//
// `FieldCodec<T>` tells this once for each type: numbers, flags, texts, vectors, colours, named choices, references to
// nodes and components, and lists and records of all these at any depth. Other modules add types of their own
// (pictures, sounds, curves) by specialising it: `read`, and where needed `bind`, `copy` and `animate`.
//
// In a file a value is an attribute (`size="3 4"`) or, when it has parts, an element of the field's name whose children
// are the entries of a list and whose attributes are the members of a record.
#pragma once

#include "engine/base/geometry.h"
#include "engine/layouts/data.h"
#include "engine/nodes/node.h"

#include <functional>
#include <limits>
#include <span>
#include <unordered_map>
#include <variant>

class NodeFinder;

// A value in a file: the text of an attribute, or an element with parts. One of the two is set.
struct DataValue {
  const std::string* text = nullptr;
  const DataElement* element = nullptr;

  // The plain text: the attribute's own, or what the element has as "value". Null when there is none.
  const std::string* plain() const { return text ? text : element->attribute("value"); }
};

// Where a value is read: the node whose component it fills, the outermost node of the layout, and the bundle that the
// file belongs to.
struct FieldScope {
  Node& node;
  Node& layout;
  std::string bundle;
  const DataElement& source;           // for messages
  const NodeFinder* finder = nullptr;  // of the layout, while it is being loaded

  // Looks below the node first, then from each ancestor on, up to the whole layout. A name may be a path.
  Node* findNode(std::string_view name) const;
  // The nearest one of that name below the node, which a reference takes that data does not set.
  Node* findBelow(std::string_view name) const;
  FieldScope inside(const DataElement& child) const { return {node, layout, bundle, child, finder}; }
  void report(const std::string& mistake) const { source.report(mistake); }
};

// Leads from the nodes and components of a template to those of its copy.
class CopyMap {
public:
  void enter(const Node& original, Node& copy) { nodes_[&original] = &copy; }
  void enter(const Component& original, Component& copy) { components_[&original] = &copy; }

  // What a reference in the copy points to: the copy of its target, or the target itself when it lies outside.
  Node* copyOf(Node* original) const {
    const auto found = nodes_.find(original);
    return found == nodes_.end() ? original : found->second;
  }
  template <class T> T* copyOf(T* original) const {
    const auto found = components_.find(original);
    return found == components_.end() ? original : dynamic_cast<T*>(found->second);
  }

private:
  std::unordered_map<const Node*, Node*> nodes_;
  std::unordered_map<const Component*, Component*> components_;
};

// What a track of a timeline can write.
using TrackValue = std::variant<double, bool, Colour, std::string>;

template <class T> struct FieldCodec;

// One field of a component or record, whatever its type. `owner` is the component or the record.
struct Field {
  std::string name;
  // False after reporting a mistake; the field then keeps what it had.
  std::function<bool(void* owner, const DataValue&, const FieldScope&)> read;
  // Binds a reference that data did not set; empty for other types.
  std::function<void(void* owner, const FieldScope&)> bind;
  std::function<void(const void* from, void* to, const CopyMap&)> copy;
  // Writes a value of a track; `takes` tells whether such a value fits. Empty when the type can't be animated.
  std::function<void(void* owner, const TrackValue&)> animate;
  bool (*takes)(const TrackValue&) = nullptr;
};

template <class Owner, class Value, class Get, class Set>
Field describeField(const std::string& name, Get get, Set set) {
  using Codec = FieldCodec<Value>;
  Field field;
  field.name = name;
  field.read = [get, set](void* owner, const DataValue& data, const FieldScope& scope) {
    Value value = std::invoke(get, *static_cast<const Owner*>(owner));
    if (!Codec::read(data, value, scope)) return false;
    std::invoke(set, *static_cast<Owner*>(owner), std::move(value));
    return true;
  };
  if constexpr (requires(Value& value, const FieldScope& scope) { Codec::bind(name, value, scope); }) {
    field.bind = [name, set](void* owner, const FieldScope& scope) {
      Value value{};
      if (Codec::bind(name, value, scope)) std::invoke(set, *static_cast<Owner*>(owner), std::move(value));
    };
  }
  field.copy = [get, set](const void* from, void* to, const CopyMap& map) {
    Value value = std::invoke(get, *static_cast<const Owner*>(from));
    if constexpr (requires { Codec::copy(value, map); }) Codec::copy(value, map);
    std::invoke(set, *static_cast<Owner*>(to), std::move(value));
  };
  if constexpr (requires(Value& value, const TrackValue& track) { Codec::animate(value, track); }) {
    field.animate = [get, set](void* owner, const TrackValue& track) {
      Value value = std::invoke(get, *static_cast<const Owner*>(owner));
      if (Codec::animate(value, track)) std::invoke(set, *static_cast<Owner*>(owner), std::move(value));
    };
    field.takes = [](const TrackValue& track) {
      Value value{};
      return static_cast<bool>(Codec::animate(value, track));
    };
  }
  return field;
}

// ---- plain values

namespace fields {
bool readNumber(const DataValue& data, double& into, const FieldScope& scope);
bool readWhole(const DataValue& data, double from, double to, double& into, const FieldScope& scope);
bool readNumbers(const DataValue& data, std::span<float> into, const FieldScope& scope);  // missing ones stay
bool readChoice(const DataValue& data, int& into, std::span<const char* const> names, const FieldScope& scope);
Node* readNode(const std::string& name, const FieldScope& scope);  // reports a name that no node has
std::vector<Node*> readNodes(const std::string& names, const FieldScope& scope);  // "a b", "cell_{0..48}", "board/*"
}  // namespace fields

template <class T>
  requires std::is_arithmetic_v<T>
struct FieldCodec<T> {
  static bool read(const DataValue& data, T& into, const FieldScope& scope) {
    double number = 0;
    if constexpr (std::is_integral_v<T>) {
      if (!fields::readWhole(data, lowest, highest, number, scope)) return false;
    } else if (!fields::readNumber(data, number, scope)) {
      return false;
    }
    into = static_cast<T>(number);
    return true;
  }
  static bool animate(T& into, const TrackValue& track) {
    const double* number = std::get_if<double>(&track);
    if (!number) return false;
    into = static_cast<T>(std::is_integral_v<T> ? std::clamp(std::round(*number), lowest, highest) : *number);
    return true;
  }

private:
  // Numbers in data are doubles: whole ones are exact up to 2^53.
  static constexpr double exact = 9007199254740992.0;
  static constexpr double lowest = std::max(static_cast<double>(std::numeric_limits<T>::lowest()), -exact);
  static constexpr double highest = std::min(static_cast<double>(std::numeric_limits<T>::max()), exact);
};

template <> struct FieldCodec<bool> {
  static bool read(const DataValue& data, bool& into, const FieldScope& scope);
  static bool animate(bool& into, const TrackValue& track);
};
template <> struct FieldCodec<std::string> {
  static bool read(const DataValue& data, std::string& into, const FieldScope& scope);
  static bool animate(std::string& into, const TrackValue& track);
};
template <> struct FieldCodec<Vec2> {
  static bool read(const DataValue& data, Vec2& into, const FieldScope& scope);
};
template <> struct FieldCodec<Vec3> {
  static bool read(const DataValue& data, Vec3& into, const FieldScope& scope);
};
// "#rrggbb", "#rrggbbaa" or the name of a colour of the theme.
template <> struct FieldCodec<Colour> {
  static bool read(const DataValue& data, Colour& into, const FieldScope& scope);
  static bool animate(Colour& into, const TrackValue& track);
};

// A value that may be left out.
template <class T> struct FieldCodec<std::optional<T>> {
  static bool read(const DataValue& data, std::optional<T>& into, const FieldScope& scope) {
    T value = into.value_or(T());
    if (!FieldCodec<T>::read(data, value, scope)) return false;
    into = std::move(value);
    return true;
  }
};

// A named choice: declare `std::span<const char* const> choiceNames(MyEnum)` beside the enum, names in order of value.
template <class T>
  requires std::is_enum_v<T>
struct FieldCodec<T> {
  static bool read(const DataValue& data, T& into, const FieldScope& scope) {
    int choice = 0;
    if (!fields::readChoice(data, choice, choiceNames(T()), scope)) return false;
    into = static_cast<T>(choice);
    return true;
  }
};

// ---- references; "none" keeps one empty

template <> struct FieldCodec<Ref<Node>> {
  static bool read(const DataValue& data, Ref<Node>& into, const FieldScope& scope);
  static bool bind(const std::string& name, Ref<Node>& into, const FieldScope& scope) {
    into = scope.findBelow(name);
    return static_cast<bool>(into);
  }
  static void copy(Ref<Node>& value, const CopyMap& map) { value = map.copyOf(value.get()); }
};

template <class T>
  requires std::is_base_of_v<Component, T>
struct FieldCodec<Ref<T>> {
  static bool read(const DataValue& data, Ref<T>& into, const FieldScope& scope) {
    const std::string* name = data.plain();
    if (name && *name == "none") return into = nullptr, true;
    Node* node = name ? fields::readNode(*name, scope) : nullptr;
    if (!node) return false;
    into = node->get<T>();
    if (!into) scope.report("the node \"" + *name + "\" has no component of the kind that is needed here");
    return static_cast<bool>(into);
  }
  static bool bind(const std::string& name, Ref<T>& into, const FieldScope& scope) {
    const Node* node = scope.findBelow(name);
    into = node ? node->get<T>() : nullptr;
    return static_cast<bool>(into);
  }
  static void copy(Ref<T>& value, const CopyMap& map) { value = map.copyOf(value.get()); }
};

// ---- lists: words of a text, or the children of an element; a list of references also takes patterns

template <class T>
inline constexpr bool isReference = false;
template <class T>
inline constexpr bool isReference<Ref<T>> = true;

template <class T>
struct FieldCodec<std::vector<T>> {
  static bool read(const DataValue& data, std::vector<T>& into, const FieldScope& scope) {
    std::vector<T> list;
    bool sound = true;
    const auto add = [&](const DataValue& entry, const FieldScope& within) {
      T value{};
      if (FieldCodec<T>::read(entry, value, within)) list.push_back(std::move(value));
      else sound = false;
    };
    if (data.element && !data.element->children.empty()) {
      for (const DataElement& child : data.element->children) add({nullptr, &child}, scope.inside(child));
    } else if (const std::string* text = data.plain()) {
      if constexpr (isReference<T>) {
        if (*text != "none") addNodes(fields::readNodes(*text, scope), list);
      } else {
        for (const std::string& word : splitWords(*text)) add({&word, nullptr}, scope);
      }
    }
    into = std::move(list);
    return sound || !into.empty();
  }
  // An unset list of references takes the children of the nearest descendant of its name.
  static bool bind(const std::string& name, std::vector<T>& into, const FieldScope& scope)
    requires isReference<T>
  {
    const Node* node = scope.findBelow(name);
    if (node) addNodes(node->children(), into);
    return node;
  }
  static void copy(std::vector<T>& list, const CopyMap& map)
    requires requires(T& value) { FieldCodec<T>::copy(value, map); }
  {
    for (T& value : list) FieldCodec<T>::copy(value, map);
  }

private:
  template <class Target> static void addTarget(Node& node, std::vector<Ref<Target>>& list) {
    if constexpr (std::is_same_v<Target, Node>) list.push_back(node);
    else if (Target* component = node.get<Target>()) list.push_back(component);
  }
  static void addNodes(const std::vector<Node*>& nodes, std::vector<T>& list) {
    for (Node* node : nodes) addTarget(*node, list);
  }
};

// ---- records: a struct that names its members in `static void describe(RecordTable<T>& table)`

template <class T>
class RecordTable {
public:
  template <class Value> RecordTable& member(const std::string& name, Value T::*place) {
    fields.push_back(describeField<T, Value>(
        name, [place](const T& of) -> const Value& { return of.*place; },
        [place](T& of, Value value) { of.*place = std::move(value); }));
    return *this;
  }
  std::vector<Field> fields;

  static const std::vector<Field>& of() {
    static const std::vector<Field> known = [] {
      RecordTable table;
      T::describe(table);
      return std::move(table.fields);
    }();
    return known;
  }
};

// Sets the fields named by an element's attributes; reports names that are not among them.
bool readAttributes(void* owner, const std::vector<Field>& fields, const DataElement& element, const FieldScope& scope);
// The same for its attributes and children.
bool readFields(void* owner, const std::vector<Field>& fields, const DataElement& element, const FieldScope& scope);

template <class T>
  requires requires(RecordTable<T>& table) { T::describe(table); }
struct FieldCodec<T> {
  static bool read(const DataValue& data, T& into, const FieldScope& scope) {
    if (data.element) return readFields(&into, RecordTable<T>::of(), *data.element, scope);
    scope.report("\"" + *data.text + "\" stands where an element with parts belongs");
    return false;
  }
  static void copy(T& value, const CopyMap& map) {
    const T original = value;
    for (const Field& field : RecordTable<T>::of()) field.copy(&original, &value, map);
  }
};
