#include "session/json/json.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

namespace {

TEST(JSON, ReadsEveryKindOfValue) {
  const JSON document = JSON::Parse(R"({"a":"x","b":12,"c":true,"d":null,"e":[1,{"f":-3.9}]})");
  EXPECT_EQ(document["a"].str(), "x");
  EXPECT_EQ(document["b"].i(), 12);
  EXPECT_TRUE(document["c"].boolean());
  EXPECT_EQ(document["d"].str(), "null");
  EXPECT_FALSE(document["d"].exist());
  EXPECT_TRUE(document["d"].empty());
  EXPECT_EQ(document["e"][1]["f"].i(), -3);
  EXPECT_EQ(document["e"][1]["f"].l(), 0);
  EXPECT_EQ(document.ToString(), R"({"a":"x","b":12,"c":true,"d":null,"e":[1,{"f":-3.9}]})");
}

}  // namespace
