/*
 * Loads the same form from two content folders, lions and pearls, and checks how the two windows
 * stack, fade, darken the screen and take touches and the back key. The fixture keeps the files in
 * memory and registers them as bundles before it loads the forms, so a test only has to open and
 * close them and look at the result. The last test needs no stage: it checks when a LoadingGuard
 * is free again.
 */
#include "shell/windows/window_base.h"

#include "engine/drawing/sprite.h"
#include "engine/widgets/touch_area.h"
#include "engine/widgets/touches.h"
#include "tests/shell/root/root_test.h"

namespace {

struct Form : WindowBase {
  static void describe(ClassTable<Form>& table) { table.base<WindowBase>(); }
  using WindowBase::promptSuccess;
};

struct WindowBaseTest : RootTest {
  WindowBaseTest() {
    // The layout names Form, so the component has to be registered before the layout is loaded.
    registerComponent<Form>("Form");
    const std::string layout = R"(<node><Form texts="Info"/><include file="window"><node name="box">
        <node name="list" size="200 200"><Panel sortingOrder="451"/><TouchArea/></node></node></include></node>)";
    for (const std::string game : {"lions", "pearls"}) {
      const std::map<std::string, std::string> files{{"form.layout.xml", layout},
                                                     {"Info.json", R"({"message": {"title": ")" + game + "\"}}"}};
      global().ab_manager->scene_abs.put(game + "/text", std::make_shared<Files>(files));
    }
    global().ab_manager->Bundles_str = {"/screens", "/pictures", "/text"};
    lions = loadLayout(engine.stage().scene(), "form", "lions").get<Form>();
    pearls = loadLayout(engine.stage().scene(), "form", "pearls").get<Form>();
  }

  // The window that a touch in the middle would land on.
  const Form* touched() {
    // The origin is the middle of the screen, where the 200 by 200 list of each form has its touch
    // area.
    const TouchArea* area = engine.touches().areaAt({0, 0});
    return area ? area->node().getInParents<Form>() : nullptr;
  }
  // This is the alpha in the colour of the mask, not the alpha() of its node, which
  // OnlyTheTopmostMaskIsSeen reads.
  static float maskOf(const Form& form) { return form.window->find("mask")->get<Sprite>()->colour().a; }
  void pressBack() {
    engine.touches().key({Key::Back});
    // Shorter than the fade, so a window closed by this press is still on the screen at the next
    // one.
    pass(0.05);
  }

  Form *lions, *pearls;
};

TEST_F(WindowBaseTest, TablesOfOneNameStayWithTheirFolders) {
  EXPECT_EQ(lions->window->find("box/title")->get<Label>()->text(), "lions");
  EXPECT_EQ(pearls->window->find("box/title")->get<Label>()->text(), "pearls");
}

TEST_F(WindowBaseTest, TheLastOneLiesAboveAndGoesFirst) {
  int leavings = 0;
  global().navigation.OnBackEvent = [&](const Navigation::Leave&) { ++leavings; };
  global().canClickBackBtn = true;
  pearls->Open();
  lions->Open();
  EXPECT_EQ(touched(), lions);
  EXPECT_GT(maskOf(*pearls), maskOf(*lions));

  WindowManager::Alert("in the way");
  // The alert takes this press, so lions stays open. After it one press each closes lions and
  // pearls, and only the third is a leaving.
  pressBack();
  EXPECT_TRUE(lions->isShowing());
  answer(&Window::Ok);

  pressBack();
  EXPECT_TRUE(lions->window->isShown()) << "it fades out";
  EXPECT_EQ(touched(), pearls);
  pressBack();
  EXPECT_EQ(leavings, 0);
  pressBack();
  EXPECT_EQ(leavings, 1);
  pass(1);
  EXPECT_FALSE(lions->window->isShown() || pearls->window->isShown());
}

// However many windows are open, the screen is darkened once.
TEST_F(WindowBaseTest, OnlyTheTopmostMaskIsSeen) {
  // Waits until the fades are over; the pair is pearls first, then lions.
  const auto seen = [this] {
    pass(0.3);
    return std::pair(pearls->window->find("mask")->alpha(), lions->window->find("mask")->alpha());
  };
  pearls->Open();
  lions->Open();
  EXPECT_EQ(seen(), std::pair(0.0f, 1.0f));
  WindowManager::Prompt("leaves the screen free", false);
  EXPECT_EQ(seen(), std::pair(0.0f, 1.0f));
  WindowManager::Alert("above both");
  EXPECT_EQ(seen(), std::pair(0.0f, 0.0f));
  answer(&Window::Ok);
  EXPECT_EQ(seen(), std::pair(0.0f, 1.0f));
  lions->Close();
  EXPECT_EQ(seen().first, 1);
}

TEST_F(WindowBaseTest, OpenedAgainWhileItFadesItStays) {
  lions->Open();
  pass(1);
  lions->window->find("box/close_btn")->get<TouchArea>()->click();
  EXPECT_FALSE(lions->isShowing());
  // This is in the middle of the fade. Its end must not hide the window that has been opened again
  // meanwhile.
  pass(0.05);
  lions->Open();
  pass(1);
  EXPECT_EQ(lions->window->alpha(), 1);
  EXPECT_EQ(touched(), lions);
}

TEST_F(WindowBaseTest, WhatFollowsASuccessRunsOnceWithOrWithoutItsPrompt) {
  int shown = 0, dropped = 0;
  lions->promptSuccess("title", [&] { ++shown; });
  // The first prompt is still up, so this one isn't shown and what follows it runs at once. The
  // first callback waits for its prompt to end.
  lions->promptSuccess("title", [&] { ++dropped; });
  EXPECT_EQ(std::pair(shown, dropped), std::pair(0, 1));
  pass(5);
  EXPECT_EQ(std::pair(shown, dropped), std::pair(1, 1));
}

TEST(LoadingGuardTest, IsFreedByTheAnswerAndByItsLoss) {
  LoadingGuard guard;
  std::function<void(int)> second;
  // The guard is already free when the answer runs, so the answer may start a request of its own.
  // Destroying the answered function must not free the guard from that second request, but losing
  // the second one unanswered does.
  std::function<void(int)> first = guard.until([&](int) {
    EXPECT_FALSE(guard.isLoading());
    second = guard.until([](int) {});
  });
  EXPECT_TRUE(guard.isLoading());
  first(-1);
  first = nullptr;
  EXPECT_TRUE(guard.isLoading()) << "the request that the answer has made";
  second = nullptr;
  EXPECT_FALSE(guard.isLoading());
}

}  // namespace
