// The one document type of the client: requests and replies, server pushes, configuration files, text tables.
//
// A JSON refers to a document: an object of ordered name/value pairs, or an array. Copies refer to the same document,
// so what one writes the others see. `{}` is a new empty object, `nullptr` is no document at all:
//
//   JSON body{{"gid", gid}, {"gold", 5}};   body["gold"] = 6;   body["gold"].i() == 6
//
// Reading never fails. What isn't there has no content and reads as 0, false or an empty text, at any depth, so only
// code that must know asks `exist`. Numbers keep the exact characters they were read with until a getter converts them.
// Assigning to a name that isn't there changes nothing: `Add` and `Set` make new members. A reference to a Value holds
// until members are added or removed.
//
// A document belongs to one thread at a time.
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <ranges>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

class JSON {
public:
  class Value;
  struct Pair;

  JSON();
  JSON(std::nullptr_t) {}
  JSON(std::initializer_list<Pair> pairs);
  // An array of blank members, to be set by position; those left blank are not written.
  explicit JSON(int capacity);

  // Reads a text. Gives no document when it is malformed, nested deeper than 256 levels, or neither object nor array.
  static JSON Parse(std::string_view text);
  // Makes an array of the elements, or an object of a map's entries.
  static JSON Parse(std::initializer_list<Value> elements);
  template <std::ranges::range Elements>
    requires(!std::convertible_to<const Elements&, std::string_view>)
  static JSON Parse(const Elements& elements);

  // The compact text; "null" when there is no document.
  std::string ToString() const;

  // Whether there is a document.
  explicit operator bool() const { return body_ != nullptr; }
  // Whether both are the same document, not just equal ones.
  friend bool operator==(const JSON& a, const JSON& b) { return a.body_ == b.body_; }

  bool isArray() const;
  bool isObject() const;
  int count() const;
  bool empty() const { return count() == 0; }
  // Whether an object has a member of that name, be it null.
  bool has(std::string_view name) const { return find(name) != end(); }

  // The first member of that name; the member at that position, also in an object.
  Value& operator[](std::string_view name) const;
  Value& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
  Value& operator[](int index) const;
  // The member at the end of a path of names and positions: "list.0.gold". Throws std::out_of_range with the rest of
  // the path when it leads through something that is no document.
  Value& GetByRoute(std::string_view route) const;
  // Reads a bool, int, float or std::string; false and the type's default when the member is missing or empty.
  template <class T> bool TryGetValue(std::string_view name, T& value) const;

  // Appends a member, also when there is one of that name already.
  void Add(std::string_view name, Value value) const;
  void Add(Value value) const;
  // Gives the member of that name this value; appends one if there is none.
  void Set(std::string_view name, Value value) const;
  // Removes all members of that name from an object; throws std::logic_error on an array.
  void Remove(std::string_view name) const;
  void RemoveAt(int index) const;

  // Over the pairs in order: for (auto& [name, value] : document).
  Pair* begin() const;
  Pair* end() const;

private:
  friend class JSONReader;
  struct Body;
  JSON(bool isArray, std::vector<Pair> pairs);
  Pair* find(std::string_view name) const;  // the end when there is none

  std::shared_ptr<Body> body_;
};

class JSON::Value {
public:
  // A missing value. One made from nullptr or from no document is null.
  Value() = default;
  Value(std::nullptr_t) : content_(Null()) {}
  Value(JSON document);
  Value(bool value) : content_(Bare{value ? "true" : "false"}) {}
  // A digit is a number, any other character a text.
  Value(char value);
  Value(std::string text) : content_(std::move(text)) {}
  Value(std::string_view text) : content_(std::string(text)) {}
  Value(const char* text) : content_(std::string(text)) {}
  Value(float value);
  Value(double value);
  template <std::integral Number> Value(Number value) : content_(Bare{std::to_string(value)}) {}
  // A nested array of the elements, or a nested object of a map's entries.
  template <std::ranges::range Elements>
    requires(!std::convertible_to<const Elements&, std::string_view>)
  Value(const Elements& elements) : Value(JSON::Parse(elements)) {}

  // Whether there is any content: false for null and for what is missing.
  bool exist() const { return content_.index() > 1; }
  // Whether there is no content, or a document without members.
  bool empty() const;

  // A text without its quotes, a number as it was written, "null" for null; nothing for a document.
  const std::string& str() const;
  // The same for what is shown or kept, such as a name: nothing for null.
  const std::string& text() const;
  bool boolean() const;
  // These read texts as well, and give 0 for what is no number. `i` drops the fraction and saturates; to `l`, a number
  // with a fraction or an exponent is none.
  int i() const;
  std::int64_t l() const;
  float f() const;
  double d() const;

  // The nested document, if it is one, and the same operations on it.
  const JSON& json() const;
  bool isArray() const { return json().isArray(); }
  bool isObject() const { return json().isObject(); }
  int count() const { return json().count(); }
  bool has(std::string_view name) const { return json().has(name); }
  Value& operator[](std::string_view name) const { return json()[name]; }
  Value& operator[](const char* name) const { return json()[name]; }
  Value& operator[](int index) const { return json()[index]; }
  Pair* begin() const { return json().begin(); }
  Pair* end() const { return json().end(); }

  std::string ToString() const;

private:
  friend class JSON;
  friend class JSONReader;
  friend class JSONWriter;
  struct Missing {};
  struct Null {};
  struct Bare { std::string text; };  // a number, true or false

  std::variant<Missing, Null, std::string, Bare, JSON> content_;
};

struct JSON::Pair {
  Pair() = default;
  Pair(std::string_view name_, Value value_) : name(name_), value(std::move(value_)) {}

  std::string name;  // empty in an array
  Value value;
};

template <std::ranges::range Elements>
  requires(!std::convertible_to<const Elements&, std::string_view>)
JSON JSON::Parse(const Elements& elements) {
  if constexpr (requires { typename Elements::mapped_type; }) {
    JSON object;
    for (const auto& [name, element] : elements) object.Add(name, element);
    return object;
  } else {
    JSON array(0);
    for (const auto& element : elements) array.Add(Value(element));
    return array;
  }
}

template <class T> bool JSON::TryGetValue(std::string_view name, T& value) const {
  const Value& found = (*this)[name];
  value = T();
  if (found.empty()) return false;
  if constexpr (std::same_as<T, bool>) value = found.boolean();
  else if constexpr (std::same_as<T, int>) value = found.i();
  else if constexpr (std::same_as<T, float>) value = found.f();
  else value = found.str();
  return true;
}
