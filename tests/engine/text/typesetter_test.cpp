/*
 * Sets text into lines and glyphs and checks where lines break, which tags count as markup, which
 * letters are chosen and where pictures replace tokens. Each test hands a request to
 * Typesetter::set() and reads the Typeset it returns. The language stays set between calls, while
 * the typeface, width and pictures belong to one request. Several tests set the same words in two
 * ways and compare the widths, so they do not depend on the measures of a font.
 */
#include "engine/text/typesetter.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Takes out zero-width spaces, which mark possible breaks but cannot be seen in a failed
// comparison. Each is three bytes long in UTF-8.
std::vector<std::string> linesOf(const Typeset& set) {
  std::vector<std::string> lines;
  for (const Typeset::Line& line : set.lines) {
    std::string text = line.text;
    for (auto at = text.find("\u200b"); at != std::string::npos; at = text.find("\u200b")) text.erase(at, 3);
    lines.push_back(text);
  }
  return lines;
}

TEST(Typesetter, SentencesOfAllLanguagesBreakBetweenWords) {
  struct Case {
    const char *language, *text;
    std::vector<std::string> lines;
  };
  Typesetter typesetter;
  // Thai and Khmer write words without spaces between them, and Chinese may not begin a line with
  // a comma or a closing bracket. The space at a break stays in the line's text, as the expected
  // lines show.
  for (const auto& [language, text, lines] : {
           Case{"en-us", "Your gold is safe with us, even when the network is gone.",
                {"Your gold is safe with us, ", "even when the network ", "is gone."}},
           Case{"zh-tw", "您的金幣很安全，即使網路中斷，「寶箱」也會保留。",
                {"您的金幣很安全，即使網路", "中斷，「寶箱」也會保留。"}},
           Case{"vi-vn", "Vàng của bạn luôn được giữ an toàn, kể cả khi mất mạng.",
                {"Vàng của bạn luôn được ", "giữ an toàn, kể cả khi ", "mất mạng."}},
           Case{"th-th", "เหรียญทองของคุณปลอดภัยเสมอ แม้ในขณะที่เครือข่ายขาดหาย",
                {"เหรียญทองของคุณปลอดภัย", "เสมอ แม้ในขณะที่เครือข่ายขาด", "หาย"}},
           Case{"km-kh", "មាសរបស់អ្នកមានសុវត្ថិភាពជានិច្ច ទោះបីជាបណ្តាញដាច់ក៏ដោយ។",
                {"មាសរបស់អ្នកមានសុវត្ថិភាព", "ជានិច្ច ទោះបីជាបណ្តាញដាច់", "ក៏ដោយ។"}},
       }) {
    typesetter.setLanguage(language);
    const Typeset set = typesetter.set({.text = text, .width = 12});
    // Each letter must be found in some font, or the widths and breaks would rest on placeholders.
    EXPECT_EQ(set.missing, 0) << language;
    EXPECT_EQ(linesOf(set), lines) << language;
    EXPECT_LE(set.width(), 12) << language;
  }
}

TEST(Typesetter, OnlyTheTagForBoldIsMarkup) {
  Typesetter typesetter;
  const Typeset set = typesetter.set({.text = "<i>7</i> & [b]gold[/b] [c]"});
  EXPECT_THAT(linesOf(set), ElementsAre("<i>7</i> & gold [c]"));
  // The same visible text is wider with its bold word, which shows that the tag was applied and
  // not merely removed.
  EXPECT_GT(set.width(), typesetter.set({.text = "<i>7</i> & gold [c]"}).width());
}

TEST(Typesetter, AHeadingHasTheLettersOfThePlaquesOnlyIfTheyCanWriteAllOfIt) {
  Typesetter typesetter;
  const auto width = [&](const char* text, Typeface typeface) {
    return typesetter.set({.text = text, .typeface = typeface}).width();
  };
  // Vietnamese accents are within reach of the title letters, so here the two typefaces differ.
  EXPECT_NE(width("Phần thưởng: 2 × 5", Typeface::Title), width("Phần thưởng: 2 × 5", Typeface::Bold));
  // One foreign script is enough to set the whole heading in bold, with the Latin "VIP" in it, so
  // that a line does not mix two styles.
  for (const char* text : {"รางวัล VIP", "រង្វាន់ VIP", "VIP 獎勵"}) {
    EXPECT_EQ(width(text, Typeface::Title), width(text, Typeface::Bold)) << text;
  }
}

TEST(Typesetter, NumbersAreAsWideAsPangoSetsThem) {
  Typesetter typesetter;
  for (const Typeface typeface : {Typeface::Plain, Typeface::Bold, Typeface::Money}) {
    const Typeset fast = typesetter.set({.text = "-1,234,567.89", .typeface = typeface, .spacing = 0.1f});
    // The empty pair of tags adds no glyph, but the text is no longer made of digits and signs
    // alone. Both requests must still agree, down to the place of the last glyph and with spacing
    // added.
    const Typeset slow = typesetter.set({.text = "-1,234[b][/b],567.89", .typeface = typeface, .spacing = 0.1f});
    ASSERT_EQ(fast.glyphs.size(), slow.glyphs.size());
    EXPECT_NEAR(fast.width(), slow.width(), 0.001);
    EXPECT_NEAR(fast.glyphs.back().at.x, slow.glyphs.back().at.x, 0.001);
  }
}

// An atlas made of names alone: each token gets a picture of 40 by 50 without an image behind it.
// The transparent comparison lets find() look up a string_view without copying it.
struct Tokens : Atlas {
  std::map<std::string, PicturePtr, std::less<>> pictures;
  explicit Tokens(const std::vector<std::string>& tokens) {
    for (const std::string& token : tokens) {
      pictures[token] = std::make_shared<Picture>(Picture{token, nullptr, {}, {40, 50}, {}});
    }
  }
  const std::string& name() const override { return pictures.begin()->first; }
  PicturePtr find(std::string_view picture) const override {
    const auto found = pictures.find(picture);
    return found == pictures.end() ? nullptr : found->second;
  }
  std::vector<std::string> names(std::string_view) const override {
    std::vector<std::string> names;
    for (const auto& [token, picture] : pictures) names.push_back(token);
    return names;
  }
};

TEST(Typesetter, PicturesStandForTheLongestToken) {
  Typesetter typesetter;
  // "r12" begins with "r1", so taking the first match would leave a stray 2. The same "r1" must
  // still be found where no 2 follows.
  const PictureFont font(std::make_shared<Tokens>(std::vector<std::string>{"r1", "r12", "b5"}));
  const Typeset set = typesetter.set({.text = "r12b5r1!", .pictures = &font});
  std::vector<std::string> shown;
  for (const Typeset::Glyph& glyph : set.glyphs) shown.push_back(glyph.picture ? glyph.picture->name : "letter");
  EXPECT_THAT(shown, ElementsAre("r12", "b5", "r1", "letter"));
  // 40 / 50 = 0.8.
  EXPECT_NEAR(set.glyphs[1].at.x, 0.8, 0.001);  // as wide as the first picture, when this is 1 high
}

TEST(Typesetter, TokensWithoutPicturesArePlainDigits) {
  Typesetter typesetter;
  const PictureFont font(std::make_shared<Tokens>(std::vector<std::string>{}));
  // The letter of a token is dropped where its picture is lacking, but "wins" is no token and
  // stays whole.
  EXPECT_THAT(linesOf(typesetter.set({.text = "b12 r5 wins", .pictures = &font})), ElementsAre("12 5 wins"));
}

}  // namespace
