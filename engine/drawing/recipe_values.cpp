#include "engine/drawing/recipe_values.h"

#include "engine/layouts/theme.h"

namespace {

std::string hexOf(Colour colour) {
  std::string text = "#";
  for (const float part : {colour.r, colour.g, colour.b, colour.a}) {
    const int value = static_cast<int>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
    for (const int digit : {value / 16, value % 16}) text += "0123456789abcdef"[digit];
  }
  return text;
}

std::string replaced(std::string text, const DataElement& recipe, const DataElement& from) {
  for (std::size_t open = 0; (open = text.find('{', open)) != std::string::npos;) {
    const auto close = text.find('}', open);
    if (close == std::string::npos) break;
    const std::string name = text.substr(open + 1, close - open - 1);
    const std::string* value = from.attribute(name);
    if (!value) value = recipe.attribute(name);
    if (!value) from.report("the recipe asks for \"" + name + "\"");
    text.replace(open, close - open + 1, value ? *value : "");
    open += value ? value->size() : 0;
  }
  return text;
}

// Between two words: numbers and colours blend, anything else changes half-way.
std::string blended(const std::string& from, const std::string& to, float share) {
  const auto a = parseNumber(from), b = parseNumber(to);
  if (a && b) return std::to_string(std::lerp(*a, *b, share));
  const auto one = parseShade(from), two = parseShade(to);
  if (one && two) return hexOf(mix(*one, *two, share));
  return share < 0.5f ? from : to;
}

std::string running(const std::string& text, float share) {
  std::vector<std::vector<std::string>> keys(1);
  for (std::string& word : splitWords(text)) {
    if (word == "to") keys.emplace_back();
    else keys.back().push_back(std::move(word));
  }
  if (keys.size() == 1) return text;
  const float place = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(keys.size() - 1);
  const auto key = std::min(static_cast<std::size_t>(place), keys.size() - 2);
  const auto &from = keys[key], &to = keys[key + 1];
  std::string result;
  for (std::size_t i = 0; i < std::min(from.size(), to.size()); ++i) {
    result += (i ? " " : "") + blended(from[i], to[i], place - static_cast<float>(key));
  }
  return result;
}

void settle(DataElement& element, const DataElement& recipe, const DataElement& from, float share) {
  for (DataAttribute& attribute : element.attributes) {
    attribute.value = replaced(attribute.value, recipe, from);
    if (attribute.name != "value") attribute.value = running(attribute.value, share);
  }
  for (DataElement& child : element.children) settle(child, recipe, from, share);
}

}  // namespace

std::optional<Colour> parseShade(std::string_view text) {
  const auto change = text.find_first_of("+-/");
  auto colour = parseColour(text.substr(0, change));
  if (!colour || change == std::string_view::npos) return colour;
  const auto percent = parseNumber(text.substr(change + 1));
  if (!percent) return std::nullopt;
  const float share = static_cast<float>(*percent) / 100, alpha = colour->a;
  if (text[change] == '/') return Colour{colour->r, colour->g, colour->b, alpha * share};
  const float goal = text[change] == '+' ? 1 : 0;
  return mix(*colour, {goal, goal, goal, alpha}, share);
}

DataElement recipeAt(const DataElement& recipe, const DataElement& from, float share) {
  DataElement result = recipe;
  settle(result, recipe, from, share);
  return result;
}

std::vector<float> Layer::numbers(std::string_view name) const {
  std::vector<float> result;
  for (const std::string& word : splitWords(text(name, ""))) {
    const auto number = parseNumber(word);
    if (!number) element_.report("\"" + word + "\" stands where a number belongs");
    result.push_back(static_cast<float>(number.value_or(0)));
  }
  return result;
}

Vec2 Layer::vector(std::string_view name, Vec2 otherwise) const {
  if (!has(name)) return otherwise;
  const auto parts = numbers(name);
  if (parts.size() == 2) return {parts[0], parts[1]};
  element_.report("\"" + text(name, "") + "\" stands where two numbers belong");
  return otherwise;
}

Colour Layer::colour(std::string_view name, Colour otherwise) const {
  if (!has(name)) return otherwise;
  const auto colour = parseShade(text(name, ""));
  if (!colour) element_.report("\"" + text(name, "") + "\" stands where a colour belongs");
  return colour.value_or(otherwise);
}

std::vector<Layer::Stop> Layer::stops(std::string_view name) const {
  std::vector<Stop> result;
  const auto words = splitWords(text(name, "#fff"));
  for (std::size_t i = 0; i < words.size(); ++i) {
    const auto split = words[i].find('@');
    const auto colour = parseShade(std::string_view(words[i]).substr(0, split));
    const auto at = split == std::string::npos ? std::nullopt : parseNumber(std::string_view(words[i]).substr(split + 1));
    if (!colour || (!at && split != std::string::npos)) {
      element_.report("\"" + words[i] + "\" stands where a colour belongs");
      continue;
    }
    result.push_back({at ? static_cast<float>(*at) : words.size() > 1 ? float(i) / float(words.size() - 1) : 0, *colour});
  }
  return result;
}
