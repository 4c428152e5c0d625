/*
 * Tries a pool that copies a template node and lends the copies out. Pull gives the first free
 * one, Push and PushAll take them back, and Dispose removes them while the template stays.
 */
#include "shell/ui/entity_pool.h"

#include "engine/engine.h"
#include "engine/nodes/stage.h"

namespace {

struct Row : Component {
  std::string name;
};

struct EntityPoolTest : testing::Test {
  Engine engine;
  Node& list = engine.stage().scene().add("list");
  Node& original = list.add("row");
  int made = 0;

  EntityPool<Row> pool(int size, bool autoResize) {
    original.hide();
    original.setPosition({5, 6});
    // Numbers the rows in the order of their making, so a name tells which copy was given.
    return {original, size, autoResize, [this](Row& row) { row.name = std::to_string(made++); }};
  }
};

TEST_F(EntityPoolTest, GivesTheFirstFreeOneAndGrowsByOne) {
  auto rows = pool(2, true);
  const auto pull = [&] { return rows.Pull()->name; };
  EXPECT_EQ(made, 2);
  EXPECT_EQ(pull(), "0");
  EXPECT_EQ(pull(), "1");
  // Both rows are out, so the pool makes a third, named 2.
  EXPECT_EQ(pull(), "2");
  EXPECT_EQ(rows.size(), 3);
  rows.Push(*rows.list()[1]);
  EXPECT_EQ(rows.usingCount(), 2);
  EXPECT_FALSE(rows.IsUsing(*rows.list()[1]));
  EXPECT_EQ(pull(), "1");

  std::string back;
  rows.Push(*rows.list()[0]);
  // Row 0 is back already, so only 1 and 2 are reported.
  rows.PushAll([&](Row& row) { back += row.name; });
  EXPECT_EQ(back, "12") << "only those in use";
  EXPECT_EQ(pull(), "0");
}

TEST_F(EntityPoolTest, CopiesStandWhereTheTemplateStandsAndHiddenAsItIs) {
  const Row& row = *pool(0, true).Pull();
  EXPECT_EQ(row.node().parent(), &list);
  EXPECT_EQ(row.node().position(), (Vec3{5, 6}));
  EXPECT_FALSE(row.node().isShown());
}

TEST_F(EntityPoolTest, HasNothingMoreToGiveWhenItMayNotGrowOrIsDisposed) {
  auto rows = pool(1, false);
  const Ref<Row> row = rows.Pull();
  EXPECT_EQ(rows.Pull(), nullptr);
  EXPECT_EQ(rows.size(), 1);
  rows.Dispose();
  // The Ref turns empty because the copy itself is destroyed, not just hidden.
  EXPECT_FALSE(row);
  EXPECT_EQ(rows.Pull(), nullptr);
  EXPECT_EQ(list.childCount(), 1) << "the template stays";
}

}  // namespace
