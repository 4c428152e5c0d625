/*
 * Packs documents with gzip and Base64 and checks that unpackData puts them in place of "data",
 * leaves ordinary answers as they are, and clears "data" when unpacking fails.
 */
#include "session/json/unpack.h"

#include <gtest/gtest.h>

#include "session/gzip.h"
#include "tests/support/base64.h"

namespace {

const std::string packed = base64(gzip(R"({"gold":5,"name":"黃 \"金\""})"));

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
  // The 24 characters are whole Base64 groups, so there it is the gzip stream that breaks off. The
  // last text is a valid document, but two bytes longer than maxInflated allows.
  for (const std::string& text : {std::string(), std::string("no Base64!"), std::string("AAAA"), packed.substr(0, 24),
                                  base64(gzip("hello")), base64(gzip("{}" + std::string(maxInflated, ' ')))}) {
    const JSON answer{{"error", 0}, {"data", JSON{{"__base64__", text}}}};
    EXPECT_FALSE(unpackData(answer)) << text;
    EXPECT_FALSE(answer["data"].exist());
  }
}

}  // namespace
