/*
 * Encodes texts so that they hold no quotes on their way to the server, hides listed words and
 * looks for what a name may not contain.
 */
#include "session/facade/text_filter.h"

#include "tests/session/facade/facade_test.h"

namespace {

class TextFilterTest : public FacadeTest {
protected:
  // The empty entry must match nothing, or every text would hold a forbidden word.
  TextFilterTest() { qor->dirty_json = JSON::Parse(R"({"word":["bad","","壞🎰","Big"],"name":["admin"]})"); }
  const TextFilter texts{*qor};
};

TEST_F(TextFilterTest, BringsAnyTextToTheServerAndBack) {
  for (const char* text : {"", "a\"b", "\"\"", "a\\\"b\n", "黃金 Thời đại ยุคทอง យុគ 🎰"}) {
    const std::string encoded = texts.toServerStringEncode(text, true, true);
    EXPECT_EQ(encoded.find('"'), encoded.npos);
    EXPECT_EQ(TextFilter::toServerStringDecode(encoded), text);
  }
  EXPECT_EQ(texts.toServerStringEncode("a\"b", false, false), "a@myBigJsonStringb");
}

TEST_F(TextFilterTest, HidesListedWords) {
  // The second flag applies the list of words and the first that of names. Case counts, so "Bad"
  // stays.
  EXPECT_EQ(texts.toServerStringEncode("badbad Bad admin", false, true), "****** Bad admin");
  EXPECT_EQ(texts.toServerStringEncode("bad admin", true, false), "bad *****");
  // There is one star for each UTF-16 unit: one for the Chinese character and two for the emoji.
  EXPECT_EQ(texts.toServerStringEncode("壞🎰", false, true), "***");
}

TEST_F(TextFilterTest, TellsWhatANameMayNotHold) {
  EXPECT_EQ(texts.checkNameEnable("Ann"), "");
  EXPECT_EQ(texts.checkNameEnable(""), "");
  EXPECT_EQ(texts.checkNameEnable("the admin"), "admin");
  EXPECT_EQ(texts.checkNameEnable("A\"nn"), "\"");
}

}  // namespace
