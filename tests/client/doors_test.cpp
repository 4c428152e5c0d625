// What every room may count on: its names are its own, and its callbacks end with whoever waits for them.
#include "session/socket/protocol.h"
#include "shell/door.h"
#include "tests/support/player_test.h"

namespace {

// Waits in seven ways at once, with itself as the owner of each callback. The callbacks hold a
// bare "this", so one that came after the component's end would touch freed memory.
struct Curious : Component {
  static void describe(ClassTable<Curious>&) {}

  void askAll(int& heard) {
    // The count belongs to the test and not to the component, so it can still be read when the
    // component is gone.
    heard_ = &heard;
    QOR& session = *global().QOR;
    session.Request(*this, Protocol::Request::getRemind, nullptr, [this](int, const JSON&) { hear(); });
    session.On(*this, Protocol::On::GAMESTATEUPDATE, [this](const JSON&) { hear(); });
    session.webserver->getResourcePath(*this, [this](int, const JSON&) { hear(); });
    session.http(*this, "prefab/getSystemBasic", {}, [this](int, const JSON&) { hear(); });
    WindowManager::Alert(*this, "Well?", [this] { hear(); });
    WindowManager::Confirm(*this, "Really?", [this](bool) { hear(); });
    WindowManager::Prompt(*this, "Done", true, [this] { hear(); });
  }

private:
  void hear() { ++*heard_; }
  int* heard_ = nullptr;
};

struct OwnerTest : PlayerTest {};

TEST_F(OwnerTest, AScreenThatIsGoneHearsNothing) {
  int heardByGone = 0, heardByOther = 0;
  Node& gone = engine.stage().scene().add("gone");
  gone.add<Curious>().askAll(heardByGone);
  gone.destroy();
  pass(3);  // its prompt makes room for the next
  engine.stage().scene().add("other").add<Curious>().askAll(heardByOther);
  // The push answers the subscription. With the request, the resource path, the http call and the
  // prompt, which closes by itself, that makes five.
  practice.order(R"({"do": "push", "route": "GAMESTATUS"})");
  await([&] { return heardByOther == 5; });  // all but the boxes with buttons

  // Both components opened an Alert and a Confirm, so four boxes wait for a button. The two of the
  // destroyed one still have to be closed, but only the other two may call back: 5 + 2 = 7.
  for (int box = 0; box < 4; ++box) {
    const Node* button = shown("content_lab");
    ASSERT_TRUE(button);
    button->getInParents<Window>()->Ok();
    pass(0.5);
  }
  EXPECT_EQ(heardByOther, 7);
  EXPECT_EQ(heardByGone, 0);
}

struct DoorTest : ClientTest {};

TEST_F(DoorTest, ANameThatIsTakenOrUnknownIsRefused) {
  const auto make = [](QOR&) { return std::make_unique<AuthService>(); };
  // The first three names are taken, the last is unknown. The message has to contain the name, so
  // that a typing error is easily found.
  const std::pair<const char*, std::function<void()>> mistakes[] = {
      {"LoginUI", [] { registerComponent<Curious>("LoginUI"); }},
      {"qrCode", [] { registerWindow({.name = "qrCode", .layout = "other"}); }},
      {"Auth", [&] { registerService("Auth", make); }},
      {"Atuh", [&] { registerService("Atuh", make); }},
  };
  for (const auto& [name, mistake] : mistakes) {
    EXPECT_THAT(mistake, testing::ThrowsMessage<std::logic_error>(testing::HasSubstr(name)));
  }
}

}  // namespace
