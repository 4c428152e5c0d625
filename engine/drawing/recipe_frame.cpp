// How a recipe becomes what one picture, or one frame of it, shows.
#include "engine/drawing/recipe.h"

#include "engine/drawing/recipe_values.h"

namespace {

std::string hexOf(Colour colour) {
  std::string text = "#";
  for (const float part : {colour.r, colour.g, colour.b, colour.a}) {
    const int value = static_cast<int>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
    for (const int digit : {value / 16, value % 16}) text += "0123456789abcdef"[digit];
  }
  return text;
}

// Calls `value` with each name that stands in braces, and puts what it gives in their place, if anything.
template <class Value> std::string replaced(std::string text, Value value) {
  for (std::size_t open = 0; (open = text.find('{', open)) != std::string::npos;) {
    const auto close = text.find('}', open);
    if (close == std::string::npos) break;
    const std::optional<std::string> found = value(text.substr(open + 1, close - open - 1));
    if (found) text.replace(open, close - open + 1, *found);
    // Goes on behind what was put in, so braces inside an inserted value stay as they are and a
    // name that leads to itself can't loop. Without a value only the open brace is passed.
    open += found ? found->size() : 1;
  }
  return text;
}

// Between two words: numbers and colours blend, anything else changes half-way.
std::string blended(const std::string& from, const std::string& to, float share) {
  const auto a = parseNumber(from), b = parseNumber(to);
  if (a && b) return std::to_string(std::lerp(*a, *b, share));
  const auto one = parseShade(from), two = parseShade(to);
  if (one && two) return hexOf(mix(*one, *two, share));
  const auto split = from.find('@'), otherSplit = to.find('@');  // a colour and its place in a gradient
  if (split == std::string::npos || otherSplit == std::string::npos) return share < 0.5f ? from : to;
  return blended(from.substr(0, split), to.substr(0, otherSplit), share) + "@" +
         blended(from.substr(split + 1), to.substr(otherSplit + 1), share);
}

// Splits the text into keys at the word "to" and blends the two keys around the share, word by
// word. "0 to 10 to 0" at 0.75 has three keys: place is 1.5, key is 1, and half-way from 10 to 0
// gives "5.000000".
std::string running(const std::string& text, float share) {
  std::vector<std::vector<std::string>> keys(1);
  for (std::string& word : splitWords(text)) {
    if (word == "to") keys.emplace_back();
    else keys.back().push_back(std::move(word));
  }
  // Beyond this there are at least two keys, which the subtraction of 2 below needs.
  if (keys.size() == 1) return text;
  const float place = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(keys.size() - 1);
  // At share 1 place is the last key itself; the limit leaves a next key to blend to, and the
  // blend then reaches its full end.
  const auto key = std::min(static_cast<std::size_t>(place), keys.size() - 2);
  const auto &from = keys[key], &to = keys[key + 1];
  std::string result;
  // Words that only the longer key has are dropped.
  for (std::size_t i = 0; i < std::min(from.size(), to.size()); ++i) {
    result += (i ? " " : "") + blended(from[i], to[i], place - static_cast<float>(key));
  }
  return result;
}

// Colours of the theme become plain ones: what is drawn depends on nothing but the text.
std::string plainColours(const std::string& text) {
  std::string result;
  for (const std::string& word : splitWords(text)) {
    const auto split = word.find('@');
    const auto colour = parseShade(std::string_view(word).substr(0, split));
    result += (result.empty() ? "" : " ") + (colour ? hexOf(*colour) : word.substr(0, split)) +
              (split == std::string::npos ? "" : word.substr(split));
  }
  return result;
}

// The order matters: a value put in for braces may itself run or name a colour of the theme, so
// braces go first and plain colours last.
void settle(DataElement& element, const DataElement& picture, float share) {
  for (auto& [name, value] : element.attributes) {
    value = replaced(std::move(value), [&picture](const std::string& wanted) -> std::optional<std::string> {
      if (!picture.attribute(wanted)) picture.report("its recipe asks for \"" + wanted + "\"");
      return picture.text(wanted);
    });
    // In this one attribute "to" stays an ordinary word.
    if (name != "value") value = running(value, share);
    if (name == "fill" || name == "colour" || name == "side") value = plainColours(value);
  }
  for (DataElement& child : element.children) settle(child, picture, share);
}

}  // namespace

DataElement mergedRecipe(const DataElement& picture, const DataElement& recipe) {
  DataElement result = picture;
  for (const DataAttribute& attribute : recipe.attributes) {
    // Looks in the growing result, so of an attribute that the recipe repeats only the first is
    // taken.
    if (!result.attribute(attribute.name)) result.attributes.push_back(attribute);
  }
  result.children.insert(result.children.begin(), recipe.children.begin(), recipe.children.end());
  return result;
}

std::string withAttributes(std::string text, const DataElement& element) {
  return replaced(std::move(text), [&element](const std::string& wanted) -> std::optional<std::string> {
    const std::string* value = element.attribute(wanted);
    return value ? std::optional(*value) : std::nullopt;
  });
}

DataElement recipeAt(const DataElement& picture, float share) {
  // Its own attributes first: those of the shapes may ask for them.
  DataElement result = picture;
  result.children.clear();
  // Reads from the unsettled picture, so attributes that ask for each other get the raw text,
  // whatever their order. The shapes below ask the settled result instead: "0 to 360" at 0.5
  // reaches them as "180.000000".
  settle(result, picture, share);
  for (DataElement child : picture.children) {
    settle(child, result, share);
    result.children.push_back(std::move(child));
  }
  return result;
}
