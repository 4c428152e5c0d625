#include "engine/text/typesetter.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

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
    EXPECT_EQ(set.missing, 0) << language;
    EXPECT_EQ(linesOf(set), lines) << language;
    EXPECT_LE(set.width(), 12) << language;
  }
}

}  // namespace
