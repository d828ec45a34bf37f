#include "core/Ui.h"

#include <gtest/gtest.h>

TEST(Ui, FindsWidgetsWhereverTheyLie) {
    const auto root = make<Panel>();
    auto& list = root->add(make<ScrollView>());
    list.add(make<Label>("in the row")).setName("lbl_name");
    list.add(make<Label>()).setName("lbl_row");
    root->add(make<Node>()).add(make<Label>("beside the list")).setName("lbl_name");
    const Ui ui(*root);
    EXPECT_EQ(ui.label("lbl_name").text(), "beside the list");
    EXPECT_TRUE(ui.has("lbl_row"));
    EXPECT_THROW(ui["lbl_other"], std::runtime_error);
}

// A late answer writes on several widgets of a screen that has been closed.
TEST(Ui, GivesEachWidgetOfAClosedScreenItsOwnStandIn) {
    auto root = make<Panel>();
    const Ui ui(*root);
    root.reset();
    auto &name = ui.label("lbl_name"), &power = ui.label("lbl_power");
    name.setText("安");
    power.setText("100");
    EXPECT_EQ(name.text(), "安");
}
