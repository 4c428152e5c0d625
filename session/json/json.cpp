/*
 * Keeps a document as one shared body, a list of pairs and a mark for arrays, which every copy of
 * a JSON points to. That is why const methods can change it. Look-ups by name scan the list, and a
 * miss yields a blank value instead of an error, so chains of [] work at any depth. Numbers stay
 * text until a getter converts them.
 */
#include "session/json/json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <stdexcept>

struct JSON::Body {
  bool isArray = false;
  std::vector<Pair> pairs;
};

namespace {

// What look-ups of missing members refer to. Writing to it is forgotten with the next one.
JSON::Value& nowhere() {
  // One per thread, so two misses give a reference to the same value.
  thread_local JSON::Value value;
  return value = JSON::Value();
}

// The whole text as a number, or 0.
template <class Number> Number parsed(std::string_view text) {
  const auto first = text.find_first_not_of(' ');
  if (first == text.npos) return 0;
  text = text.substr(first, text.find_last_not_of(' ') + 1 - first);
  Number number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The whole text must be used up: " 12 " is 12, but "12a" is 0, and so is "1.5" when a whole
  // number is wanted.
  if (error != std::errc() || end != text.data() + text.size()) return 0;
  // `from_chars` also accepts "inf" and "nan", which count as no number here.
  if constexpr (std::floating_point<Number>) return std::isfinite(number) ? number : 0;
  return number;
}

// The shortest text that reads back as the same number, with an exponent only where the digits would be many.
template <class Number> std::string written(Number number) {
  const Number size = std::abs(number);
  // The bounds also keep the fixed form within the 40 characters below; 1e300 would need 301.
  const bool plain = size == 0 || (size >= Number(1e-5) && size < Number(1e15));
  char text[40];
  const auto end = std::to_chars(text, std::end(text), number, plain ? std::chars_format::fixed
                                                                     : std::chars_format::scientific).ptr;
  return std::string(text, end);
}

}  // namespace

JSON::JSON() : body_(std::make_shared<Body>()) {}
JSON::JSON(std::initializer_list<Pair> pairs) : JSON(false, pairs) {}
JSON::JSON(int capacity) : JSON(true, std::vector<Pair>(capacity)) {}
JSON::JSON(bool isArray, std::vector<Pair> pairs) : body_(std::make_shared<Body>(Body{isArray, std::move(pairs)})) {}

JSON JSON::Parse(std::initializer_list<Value> elements) {
  JSON array(0);
  for (const Value& element : elements) array.Add(element);
  return array;
}

bool JSON::isArray() const { return body_ && body_->isArray; }
bool JSON::isObject() const { return body_ && !body_->isArray; }
int JSON::count() const { return body_ ? static_cast<int>(body_->pairs.size()) : 0; }
// Without a document both ends are null, so a loop over it does nothing.
JSON::Pair* JSON::begin() const { return body_ ? body_->pairs.data() : nullptr; }
JSON::Pair* JSON::end() const { return begin() + count(); }

JSON::Pair* JSON::find(std::string_view name) const {
  // Elements of an array have empty names; without this check, looking up "" would find the first
  // of them.
  return isArray() ? end() : std::find_if(begin(), end(), [name](const Pair& pair) { return pair.name == name; });
}

JSON::Value& JSON::operator[](std::string_view name) const {
  Pair* pair = find(name);
  return pair == end() ? nowhere() : pair->value;
}

JSON::Value& JSON::operator[](int index) const {
  return index < 0 || index >= count() ? nowhere() : body_->pairs[index].value;
}

JSON::Value& JSON::GetByRoute(std::string_view route) const {
  const auto dot = route.find('.');
  const std::string_view step = route.substr(0, dot);
  int index = 0;
  const bool isIndex = std::from_chars(step.data(), step.data() + step.size(), index).ptr == step.data() + step.size();
  if (!body_ || index < 0) throw std::out_of_range(std::string(route));
  // A step that is a number goes by position even in an object: "0.gold" enters its first member.
  Value& value = isIndex ? (*this)[index] : (*this)[step];
  // A missing member ends the walk quietly with a blank value. A null or a number with more path
  // behind it goes on, and the next call throws: "gold.x" with gold at 5 throws "x".
  if (dot == route.npos || std::holds_alternative<Value::Missing>(value.content_)) return value;
  return value.json().GetByRoute(route.substr(dot + 1));
}

void JSON::Add(std::string_view name, Value value) const {
  if (!body_) throw std::logic_error("no document to add \"" + std::string(name) + "\" to");
  // Blank members are not written, so a missing value is stored as null to keep the member in the
  // text.
  if (std::holds_alternative<Value::Missing>(value.content_)) value = nullptr;
  body_->pairs.emplace_back(name, std::move(value));
}
void JSON::Add(Value value) const { Add({}, std::move(value)); }

void JSON::Set(std::string_view name, Value value) const {
  // Asks `has` first, because assigning to a missing name would write to the blank value and be
  // lost.
  if (has(name)) (*this)[name] = std::move(value);
  else Add(name, std::move(value));
}

void JSON::Remove(std::string_view name) const {
  if (isArray()) throw std::logic_error("is array");
  if (body_) std::erase_if(body_->pairs, [name](const Pair& pair) { return pair.name == name; });
}

// Unlike [], this does not check: the document must exist and have a member at that position.
void JSON::RemoveAt(int index) const { body_->pairs.erase(body_->pairs.begin() + index); }

// No document is stored as null, so `exist` is false for it and `str` gives "null".
JSON::Value::Value(JSON document) {
  if (document) content_ = std::move(document);
  else content_ = Null();
}

JSON::Value::Value(char value) {
  if (value >= '0' && value <= '9') content_ = Bare{std::string(1, value)};
  else content_ = std::string(1, value);
}

// Starts as null and stays so for infinity and NaN, which JSON cannot express.
JSON::Value::Value(float value) : Value(nullptr) {
  if (std::isfinite(value)) content_ = Bare{written(value)};
}
JSON::Value::Value(double value) : Value(nullptr) {
  if (std::isfinite(value)) content_ = Bare{written(value)};
}

// An empty text is content, so it is not empty in this sense, and `TryGetValue` succeeds with it.
bool JSON::Value::empty() const { return std::holds_alternative<JSON>(content_) ? count() == 0 : !exist(); }

const std::string& JSON::Value::str() const {
  static const std::string nothing, null = "null";
  if (const auto* text = std::get_if<std::string>(&content_)) return *text;
  if (const auto* bare = std::get_if<Bare>(&content_)) return bare->text;
  return std::holds_alternative<Null>(content_) ? null : nothing;
}

const std::string& JSON::Value::text() const {
  static const std::string nothing;
  return exist() ? str() : nothing;
}

bool JSON::Value::boolean() const { return str() == "true" || str() == "True"; }
// Read without going through `double`, so 9007199254740993 keeps its last digit.
std::int64_t JSON::Value::l() const { return parsed<std::int64_t>(str()); }
float JSON::Value::f() const { return parsed<float>(str()); }
double JSON::Value::d() const { return parsed<double>(str()); }

int JSON::Value::i() const {
  using Limits = std::numeric_limits<int>;
  // By way of `double`, which holds every int exactly: "5.9" gives 5, "1e3" gives 1000 and "3e9"
  // gives 2147483647.
  return static_cast<int>(std::clamp<double>(d(), Limits::min(), Limits::max()));
}

const JSON& JSON::Value::json() const {
  // A shared reference to no document, on which look-ups, counts and loops all work and find
  // nothing.
  static const JSON none = nullptr;
  const auto* document = std::get_if<JSON>(&content_);
  return document ? *document : none;
}
