/*
 * Checks that UILabelSwitchLang replaces a label's layout text with the entry of its table in the
 * current language. The fixture loads a bundle with tables in two languages and a layout of three
 * labels: a message, a format and a key that no table has. A message is written when the layout is
 * loaded, a format only when Init brings its value.
 */
#include "shell/root/label_switch_lang.h"

#include "engine/layouts/files.h"
#include "engine/text/label.h"
#include "shell/root/language_manager.h"
#include "tests/support/shell_test.h"

namespace {

struct LabelSwitchLangTest : ShellTest {
  LabelSwitchLangTest() {
    engine.content().load("page", std::make_unique<Files>(std::map<std::string, std::string>{
        {"Config/Lan/vi-vn/Page.json", R"({"message": {"two_msg": "Một\\nHai"}, "format": {"to_format": "Đến {0:N0}"}})"},
        {"Config/Lan/en-us/Page.json", R"({"message": {"two_msg": "One\\nTwo"}, "format": {"to_format": "To {0:N0}"}})"},
        {"page.layout.xml", R"(<node>
          <node name="two"><Label text="old"/><UILabelSwitchLang folderName="Page" keyName="two_msg"/></node>
          <node name="to"><Label text="old"/><UILabelSwitchLang folderName="Page" keyName="to_format" type="format"/></node>
          <node name="none"><Label text="old"/><UILabelSwitchLang folderName="Page" keyName="no_msg"/></node>
        </node>)"}}), Sharing::Common);
    page = &loadLayout(engine.stage().scene(), "page", "page");
  }
  std::string text(const char* name) const { return page->find(name)->get<Label>()->text(); }
  UILabelSwitchLang& writer(const char* name) const { return *page->find(name)->get<UILabelSwitchLang>(); }

  Node* page;
};

TEST_F(LabelSwitchLangTest, WritesTheTextOfTheLanguageWithItsLineBreaks) {
  // The doubled backslash in the JSON leaves a backslash and an n in the table's text; the
  // component makes a real line break of them.
  EXPECT_EQ(text("two"), "Một\nHai");
  EXPECT_EQ(text("none"), "old") << "what the table lacks leaves the layout's text";
  global().lanManager.setLanguage("en-us");
  // Install looks the text up again, now in the new language.
  writer("two").Install();
  EXPECT_EQ(text("two"), "One\nTwo");
}

TEST_F(LabelSwitchLangTest, AFormatIsWrittenWithItsValues) {
  EXPECT_EQ(text("to"), "old");
  writer("to").Init(12345);
  // N0 means groups of thousands and no decimals, so 12345 becomes 12,345.
  EXPECT_EQ(text("to"), "Đến 12,345");
}

}  // namespace
