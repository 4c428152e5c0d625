/*
 * Checks how JSON documents are read, converted, changed and written. Reading is lax about some
 * mistakes, but writing gives text that a strict reader accepts, which a comparison with
 * nlohmann::json on random documents confirms. A JSON object is a handle on a shared document, so
 * even a const one can be written through. Missing places can be read and assigned without harm,
 * and give empty values.
 */
#include "session/json/json.h"

#include <gtest/gtest.h>

#include <map>
#include <random>
#include <stdexcept>

#include "tests/support/same_json.h"

namespace {

TEST(JSON, KeepsWhatItReadUntilAGetterConvertsIt) {
  const std::string text = R"({"a":"x","b":12,"c":true,"d":null,"e":[1,{"f":-3.9}],"g":1.50})";
  const JSON document = JSON::Parse(text);
  EXPECT_EQ(document.ToString(), text);
  EXPECT_EQ(document["a"].str(), "x");
  EXPECT_EQ(document["b"].i(), 12);
  EXPECT_TRUE(document["c"].boolean());
  // A null has the text "null" and yet counts as neither existing nor filled.
  EXPECT_EQ(document["d"].str(), "null");
  EXPECT_FALSE(document["d"].exist());
  EXPECT_TRUE(document["d"].empty());
  // The getter returns the number as it was spelled, with its last zero.
  EXPECT_EQ(document["g"].str(), "1.50");
}

TEST(JSON, ConvertsNumbers) {
  // i() cuts off decimals and stops at the limits of int, while l() takes only plain whole numbers
  // and gives 0 for 3.9 or 1e3. 9007199254740993 is 2^53 + 1, which l() keeps but a double rounds
  // to the even number below.
  const struct { const char* text; int i; std::int64_t l; double d; } cases[] = {
      {"3.9", 3, 0, 3.9},
      {"-3.9", -3, 0, -3.9},
      {"\"42\"", 42, 42, 42},
      {"\" 42 \"", 42, 42, 42},
      {"1e3", 1000, 0, 1000},
      {"9007199254740993", 2147483647, 9007199254740993, 9007199254740992.0},
      {"-1e300", -2147483647 - 1, 0, -1e300},
      {"1e999", 0, 0, 0},
      {"\"nan\"", 0, 0, 0},
      {"\"12 coins\"", 0, 0, 0},
      {"true", 0, 0, 0},
      {"null", 0, 0, 0},
      {"{}", 0, 0, 0},
  };
  for (const auto& [text, i, l, d] : cases) {
    const JSON document = JSON::Parse("[" + std::string(text) + "]");
    EXPECT_EQ(document[0].i(), i) << text;
    EXPECT_EQ(document[0].l(), l) << text;
    EXPECT_EQ(document[0].d(), d) << text;
    // Values beyond the range of float become 0, not infinity: -1e300 is kept by d() but lost in
    // f().
    EXPECT_EQ(document[0].f(), std::abs(d) < 1e38 ? static_cast<float>(d) : 0) << text;
  }
}

TEST(JSON, ReadsEscapesInsideTextsAlone) {
  // Two surrogates make one character only when they stand side by side; a lone one becomes
  // U+FFFD, and what follows it is kept. Hexadecimal, octal and control escapes are read as well,
  // though standard JSON has none of them.
  const std::pair<const char*, std::string> cases[] = {
      {R"(say \"hi\" \\ \/ \n\t)", "say \"hi\" \\ / \n\t"},
      {R"(\u0041\u00e9\u9EC3\ud83c\udfb0)", "Aé黃🎰"},
      {R"(\ud83c, \udfb0)", "\uFFFD, \uFFFD"},
      {R"(\ud83c\u0041)", "\uFFFD\u0041"},
      {R"(\u0000)", std::string(1, '\0')},
      {R"(\x41\101\e\a\cA\')", "AA\x1b\a\x01'"},
      {"raw\nline", "raw\nline"},
  };
  for (const auto& [text, meaning] : cases) {
    const JSON document = JSON::Parse("{\"t\":\"" + std::string(text) + "\",\"next\":1}");
    EXPECT_EQ(document["t"].str(), meaning) << text;
    // Shows that the reader found the right end of the text before it.
    EXPECT_EQ(document["next"].i(), 1) << text;
  }
}

TEST(JSON, WritesLaxTextsSoThatOthersCanReadThem) {
  // An empty place before a comma becomes null in an array and an empty text in an object, but a
  // comma at the end adds nothing. Bare words, and numbers with leading zeros, are written as
  // texts.
  const std::pair<const char*, const char*> cases[] = {
      {"[1,2,]", "[1,2]"},
      {"[,1,null]", "[null,1,null]"},
      {R"({"a":1,})", R"({"a":1})"},
      {R"({"a":,"b":True,"c":007 })", R"({"a":"","b":"True","c":"007"})"},
      {R"({"a":1} and more)", R"({"a":1})"},
  };
  for (const auto& [text, written] : cases) EXPECT_EQ(JSON::Parse(text).ToString(), written);
  EXPECT_TRUE(JSON::Parse("[True]")[0].boolean());
}

// A document must be an object or an array, closed by its own kind of bracket. Unfinished and
// unknown escapes spoil all of it, not just their text.
TEST(JSON, GivesNoDocumentForAnythingElse) {
  for (const char* text : {"", " ", "12", "\"text\"", "null", "{", "[", "[1", "{\"a\"", "{\"a\":", "{\"a\":1", "{\"a\":\"x",
                           "[\"\\", R"(["\q"])", R"(["\u12"])", R"(["\_"])", "[1}", "{\"a\":1]", "{a:1}", "]"}) {
    EXPECT_FALSE(JSON::Parse(text)) << text;
  }
}

TEST(JSON, NestsNoDeeperThan256Levels) {
  const auto nested = [](int levels) { return std::string(levels, '[') + std::string(levels, ']'); };
  EXPECT_EQ(JSON::Parse(nested(256)).ToString(), nested(256));
  EXPECT_FALSE(JSON::Parse(nested(257)));
  // Depth is what counts, not the number of brackets: both inner arrays reach level 256 with the
  // outer one, though 511 arrays are opened in all.
  EXPECT_TRUE(JSON::Parse("[" + nested(255) + "," + nested(255) + "]"));
}

nlohmann::json randomValue(std::mt19937& random, int depth) {
  static const char* const texts[] = {"", "gold", "\"quoted\" \\ back", "line\nbreak\ttab", "Thời đại", "黃金時代 🎰", "ភាសាខ្មែរ"};
  // At depth 0 only the six simple kinds can be drawn, which ends the recursion.
  switch (random() % (depth ? 8 : 6)) {
    case 0: return nullptr;
    case 1: return random() % 2 == 0;
    case 2: return static_cast<int>(random());
    // The largest draw, 2^32 - 1, shifted by 31 still stays below 2^63 and so fits.
    case 3: return static_cast<std::int64_t>(random()) << 31;
    case 4: return std::ldexp(static_cast<double>(random()), static_cast<int>(random() % 100) - 60);
    case 5: return texts[random() % std::size(texts)];
    case 6: {
      auto array = nlohmann::json::array();
      for (auto n = random() % 5; n > 0; --n) array.push_back(randomValue(random, depth - 1));
      return array;
    }
    default: {
      auto object = nlohmann::json::object();
      // A name drawn twice replaces its earlier value, so no object here has equal names.
      for (auto n = random() % 5; n > 0; --n) object[texts[random() % std::size(texts)]] = randomValue(random, depth - 1);
      return object;
    }
  }
}

TEST(JSON, ReadsTheSameValuesAsAnotherReaderAndIsReadByIt) {
  // The fixed seed draws the same documents in each run, so a failure can be repeated.
  std::mt19937 random(7);
  for (int round = 0; round < 1000; ++round) {
    const auto expected = nlohmann::json::array({randomValue(random, 5)});
    // The same value is read in compact form, with indentation, and with all characters beyond
    // ASCII escaped.
    for (const std::string& text : {expected.dump(), expected.dump(2), expected.dump(-1, ' ', true)}) {
      const JSON document = JSON::Parse(text);
      ASSERT_TRUE(same(document, expected)) << text;
      ASSERT_EQ(nlohmann::json::parse(document.ToString()), expected) << text;
    }
  }
}

TEST(JSON, IsBuiltFromCodeAndWrittenCompactly) {
  const std::vector<std::vector<int>> reels{{1, 2}, {3}};
  const std::map<std::string, std::vector<std::string>> names{{"en-us", {"a", "b"}}};
  // JSON(0) is an array without places, not the number 0. A char becomes a number if it is a digit
  // and a text otherwise. Floating-point numbers get a short spelling, so 0.1f is written as 0.1,
  // and what is not a number becomes null.
  const std::pair<JSON, const char*> cases[] = {
      {{}, "{}"},
      {nullptr, "null"},
      {JSON(0), "[]"},
      {{{"gid", "7"}, {"gold", 5}, {"vip", true}, {"none", nullptr}}, R"({"gid":"7","gold":5,"vip":true,"none":null})"},
      {{{"nested", JSON{{"list", JSON::Parse({1, "two", JSON()})}}}}, R"({"nested":{"list":[1,"two",{}]}})"},
      {JSON::Parse(reels), "[[1,2],[3]]"},
      {JSON::Parse(names), R"({"en-us":["a","b"]})"},
      {JSON::Parse({'7', 'x'}), R"([7,"x"])"},
      {JSON::Parse({0.1, 0.1f, 100000.0, -2.0, 1e20, 1e-9, std::int64_t(1) << 62, 0.0 / 0.0}),
       "[0.1,0.1,100000,-2,1e+20,1e-09,4611686018427387904,null]"},
      {{{"a \"name\"", "quotes \" \\ \x01\n"}}, R"({"a \"name\"":"quotes \" \\ \u0001\n"})"},
  };
  for (const auto& [document, text] : cases) EXPECT_EQ(document.ToString(), text);
}

TEST(JSON, WritesNoBlankMembers) {
  // The three places are blank, which is not the same as null: they are counted but left out when
  // written.
  const JSON array(3);
  array[1] = "b";
  EXPECT_EQ(array.count(), 3);
  EXPECT_EQ(array.ToString(), R"(["b"])");
}

TEST(JSON, SharesItsDocument) {
  const JSON state{{"gold", 1}, {"player", JSON{{"vip", 1}}}};
  // Both are further handles on the same data, so the changes below show up in state.
  const JSON same = state, player = state["player"].json();
  same["gold"] = 2;
  player["vip"] = 3;
  EXPECT_EQ(state.ToString(), R"({"gold":2,"player":{"vip":3}})");
}

TEST(JSON, ReadsNothingFromWhatIsMissing) {
  const JSON none = nullptr, document{{"a", 1}};
  // Covers a handle without a document and a document that lacks the name; in both the assignment
  // is dropped.
  for (const JSON& place : {none, document}) {
    place["b"] = 5;
    EXPECT_FALSE(place["b"].exist());
    EXPECT_EQ(place["b"]["c"][7].str(), "");
    EXPECT_EQ(place[-1].i(), 0);
    EXPECT_EQ(place["a"].count(), 0);
    for (const auto& pair : place["b"]) ADD_FAILURE() << pair.name;
  }
  EXPECT_EQ(document.ToString(), R"({"a":1})");
}

TEST(JSON, FindsTheFirstOfEqualNamesAndRemovesAll) {
  const JSON document = JSON::Parse(R"({"a":1,"b":2,"a":3,"n":null})");
  EXPECT_EQ(document["a"].i(), 1);
  // An index counts members in their order, which makes the second "a" reachable.
  EXPECT_EQ(document[2].i(), 3);
  EXPECT_TRUE(document.has("n"));
  document.Remove("a");
  // Both members named "a" are gone by now, so index 0 is "b".
  document.RemoveAt(0);
  EXPECT_EQ(document.ToString(), R"({"n":null})");
  EXPECT_THROW(JSON(0).Remove("a"), std::logic_error);
}

TEST(JSON, SetsAMemberInItsPlaceOrAppendsIt) {
  const JSON body{{"RID", 1}, {"gold", 5}};
  // An existing member keeps its position, while a new one goes to the end.
  body.Set("RID", 2);
  body.Set("RETRY", 1);
  EXPECT_EQ(body.ToString(), R"({"RID":2,"gold":5,"RETRY":1})");
}

TEST(JSON, TriesToReadATypedMember) {
  const JSON document{{"level", "7"}, {"none", nullptr}};
  int number = 5;
  std::string text;
  EXPECT_TRUE(document.TryGetValue("level", number));
  EXPECT_EQ(number, 7);
  EXPECT_TRUE(document.TryGetValue("level", text));
  EXPECT_EQ(text, "7");
  EXPECT_FALSE(document.TryGetValue("none", number));
  // A failed attempt doesn't leave the 7 from before but resets the variable.
  EXPECT_EQ(number, 0);
}

TEST(JSON, FollowsARoute) {
  const JSON document = JSON::Parse(R"({"list":[{"gold":5}],"n":1})");
  EXPECT_EQ(document.GetByRoute("list.0.gold").i(), 5);
  EXPECT_FALSE(document.GetByRoute("list.3.gold").exist());
  try {
    // A missing place ends a route quietly, but a number can't be entered at all. The exception
    // carries the part of the route that was left.
    document.GetByRoute("n.gold.x");
    ADD_FAILURE() << "led through a number";
  } catch (const std::out_of_range& error) {
    EXPECT_STREQ(error.what(), "gold.x");
  }
}

}  // namespace
