// Starts the client twice on the same device, with a protected store that is a file.
#include "account/login_memory.h"
#include "engine/widgets/input.h"
#include "tests/support/client_test.h"

#include <fstream>

using testing::HasSubstr;
using testing::Not;

// The storage's library keeps a few texts to the end. The other tests of the same screens look for leaks.
extern "C" int __lsan_is_turned_off() { return 1; }

namespace {

// One run of the client on a device folder that outlives it, so that a second object stands for
// the next start on the same device. It begins at the sign-in scene, offers the steps a player
// takes there, and gathers the log for the tests to search.
struct Start : ClientTest {
  explicit Start(const std::filesystem::path& device)
      : ClientTest({.data = device / "practice", .bundles = PackedContent::folder()}, device / "client") {
    SceneLoader::Load(SceneConfig::AUTH, true);
  }
  void TestBody() override {}
  using ClientTest::awaitChoice, ClientTest::awaitPlayer, ClientTest::playAsGuest;

  void registerAs(const std::string& account, const std::string& password) {
    awaitChoice();
    tap("register_link");
    pass(1);
    // Sets the text directly, so quotes, backslashes and Thai letters reach the form unchanged.
    const auto type = [this](const char* input, const std::string& text) { shown(input)->get<Input>()->setText(text); };
    type("register_account_input", account);
    type("register_pw_input", password);
    type("register_repw_input", password);
    tap("register_btn");
  }
  void logOut() {
    pass(1);
    tap("menu_btn");
    pass(1);
    tap("setting_btn");
    pass(1);
    tap("logout_btn");
    pass(1);
    tap("cancel_btn");  // the left button agrees
    awaitScene(SceneConfig::AUTH);
    awaitChoice();
  }
  int downloads() const { return seen("common/screens") + seen("lobby/screens"); }

  std::string everythingLogged;
  // Declared after the string it writes to, so that it is destroyed first and can't add to a
  // string that is gone.
  LogListener all{[this](LogLevel, const std::string& text) { everythingLogged += text + "\n"; }};
};

class SecondStartTest : public testing::Test {
protected:
  SecondStartTest() {
    static const TestFolder store;  // the library asks for its place only once
    // The variables must be set before the first client reaches the store, and the fixture's
    // constructor runs before any Start in a test body.
    setenv("SECRET_BACKEND", "file", 1);
    setenv("SECRET_FILE_TEST_PASSWORD", "test", 1);
    setenv("SECRET_FILE_TEST_PATH", (store.path / "keyring").c_str(), 1);
  }
  // Joins the bytes of the regular files in the client's folder. The keyring lies in another
  // folder, so what is found here was kept outside the protected store.
  std::string everythingKept() const {
    std::string bytes;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(device.path / "client")) {
      std::ifstream file(entry.path(), std::ios::binary);
      if (entry.is_regular_file()) bytes.append(std::istreambuf_iterator<char>(file), {});
    }
    return bytes;
  }
  TestFolder device;
};

TEST_F(SecondStartTest, LeadsTheSameGuestToTheLobbyWithoutATouchOrADownload) {
  std::string code, name;
  {
    Start first(device.path);
    name = first.playAsGuest();
    code = LoginMemory::guestCode();
    // Shows that the counter does count, which gives the 0 of the second start its meaning.
    EXPECT_GT(first.downloads(), 0);
    // A very short code could turn up in the log or the files by chance, so the search needs a
    // long one.
    ASSERT_GT(code.size(), 10u);
    EXPECT_THAT(first.everythingLogged, Not(HasSubstr(code)));
  }
  EXPECT_THAT(everythingKept(), Not(HasSubstr(code)));
  Start second(device.path);
  EXPECT_EQ(second.awaitPlayer(), name);
  EXPECT_EQ(second.downloads(), 0);
}

TEST_F(SecondStartTest, LogsAccountsInWhateverTheirNamesUntilTheyLogOut) {
  for (const std::string account : {R"(a"b\c)", "ผู้เล่น"}) {
    SCOPED_TRACE(account);
    {
      Start first(device.path);
      // The tests look for the bare word inside the quotes, since the whole password might be
      // written with escaped quotes and be missed.
      first.registerAs(account, R"(open "sesame")");
      EXPECT_EQ(first.awaitPlayer(), account);
      EXPECT_THAT(first.everythingLogged, Not(HasSubstr("sesame")));
    }
    EXPECT_THAT(everythingKept(), Not(HasSubstr("sesame")));
    {
      Start second(device.path);
      EXPECT_EQ(second.awaitPlayer(), account);
      second.logOut();
    }
    // A third start has to stop at the sign-in choice, which shows that logging out has cleared
    // the remembered account before the next name takes its turn.
    Start(device.path).awaitChoice();
  }
}

}  // namespace
