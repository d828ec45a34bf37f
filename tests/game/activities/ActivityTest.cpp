#include "game/activities/ActivityBase.h"

#include "engine/Stage.h"
#include "tests/GameTest.h"

namespace {
template <int id>
struct Page : ActivityBase {
    Page() : ActivityBase("ViewCopyRight.csb") {}
    void onCreate() override { ++built; }
    void draw() override { shown = activity->title; }

    int built = 0;
    std::string shown;
};
const ActivityPage<Page<901>> first(901);
const ActivityPage<Page<902>> second(902);

Ref<Activity> activity(int id, const std::string& title) { return make<Activity>(Activity{.id = id, .title = title}); }
}  // namespace

using ActivityPages = GameTest;

TEST_F(ActivityPages, APageKeepsItsStateForTheNextTime) {
    auto& area = Stage::scene().add(make<Panel>(Size{600, 400}));
    ASSERT_TRUE(showActivity(area, activity(901, "甲")));
    auto& page = the<Page<901>>();
    page.view->hide();
    ASSERT_TRUE(showActivity(area, activity(902, "乙")));
    EXPECT_FALSE(page.view->onStage());
    ASSERT_TRUE(showActivity(area, activity(901, "丙")));
    EXPECT_TRUE(page.view->onStage());
    EXPECT_FALSE(page.view->visible());
    EXPECT_EQ(page.built, 1);
    EXPECT_EQ(page.shown, "丙");
    EXPECT_EQ(area.children().size(), 1);

    EXPECT_FALSE(showActivity(area, activity(8, "an activity without a page")));
    EXPECT_TRUE(page.view->onStage());
}
