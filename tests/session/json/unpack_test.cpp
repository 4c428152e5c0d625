#include "session/json/unpack.h"

#include <gtest/gtest.h>

namespace {

// printf '{"gold":5,"name":"黃 \\"金\\""}' | gzip -n9 | base64 -w0
constexpr const char* packed = "H4sIAAAAAAACA6tWSs/PSVGyMtVRykvMTVWyUnq5u1khRull+8QYJaVaAN7GxGQfAAAA";

TEST(Unpack, PutsThePackedDocumentInItsPlace) {
  const JSON answer{{"error", 0}, {"data", JSON{{"__base64__", packed}}}};
  EXPECT_TRUE(unpackData(answer));
  EXPECT_EQ(answer.ToString(), R"({"error":0,"data":{"gold":5,"name":"黃 \"金\""}})");
}

TEST(Unpack, LeavesOtherAnswersAlone) {
  for (const char* text : {R"({"error":0,"data":{"gold":5}})", R"({"error":0,"data":null})", R"({"code":500})", "[1]"}) {
    const JSON answer = JSON::Parse(text);
    EXPECT_TRUE(unpackData(answer));
    EXPECT_EQ(answer.ToString(), text);
  }
}

TEST(Unpack, FailsOnWhatHoldsNoDocument) {
  const std::string cutShort = std::string(packed).substr(0, 24);
  const std::string hello = "H4sIAAAAAAACA8tIzcnJBwCGphA2BQAAAA==";
  for (const std::string& text : {std::string(), std::string("no Base64!"), std::string("AAAA"), cutShort, hello}) {
    const JSON answer{{"error", 0}, {"data", JSON{{"__base64__", text}}}};
    EXPECT_FALSE(unpackData(answer)) << text;
    EXPECT_FALSE(answer["data"].exist());
  }
}

}  // namespace
