/*
 * Puts zero-width spaces between Khmer words, so that a line breaker without a Khmer dictionary
 * can break there. A text without Khmer bytes goes back unchanged before ICU is touched. Otherwise
 * ICU's word iterator walks the UTF-16 form, and its pieces are joined again in their old order.
 */
#include "engine/text/khmer.h"

#include "engine/base/log.h"

#include <unicode/brkiter.h>
#include <unicode/uchar.h>
#include <unicode/uscript.h>

#include <memory>

namespace {

std::unique_ptr<icu::BreakIterator> makeWords() {
  UErrorCode error = U_ZERO_ERROR;
  std::unique_ptr<icu::BreakIterator> words(icu::BreakIterator::createWordInstance(icu::Locale("km"), error));
  if (U_SUCCESS(error)) return words;
  logError("Khmer words can't be found: ", u_errorName(error));
  return nullptr;
}

// Letters with their vowels and subscripts. Punctuation is not among them: it never begins a line.
bool isKhmerLetter(UChar32 sign) {
  UErrorCode error = U_ZERO_ERROR;
  return uscript_getScript(sign, &error) == USCRIPT_KHMER &&
         u_getIntPropertyValue(sign, UCHAR_LINE_BREAK) == U_LB_COMPLEX_CONTEXT;
}

}  // namespace

// All Khmer letters begin with these bytes.
bool hasKhmer(std::string_view text) { return text.find("\xe1\x9e") != std::string_view::npos; }

std::string separateKhmerWords(const std::string& text) {
  if (!hasKhmer(text)) return text;
  // Made with the first Khmer text and shared from then on. A failure stays as null, so it is
  // logged once.
  static const std::unique_ptr<icu::BreakIterator> words = makeWords();
  if (!words) return text;

  const auto plain = icu::UnicodeString::fromUTF8(text);
  icu::UnicodeString separated;
  words->setText(plain);
  int begin = words->first();
  for (int end = words->next(); end != icu::BreakIterator::DONE; begin = end, end = words->next()) {
    // Single UTF-16 units are enough here, since Khmer lies below U+10000.
    if (begin > 0 && isKhmerLetter(plain[begin - 1]) && isKhmerLetter(plain[begin])) separated.append(UChar(0x200b));
    separated.append(plain, begin, end - begin);
  }
  std::string result;
  separated.toUTF8String(result);
  return result;
}
