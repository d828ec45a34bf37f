#include "engine/Layout.h"

#include <gmock/gmock.h>

#include "EmptyScreen.h"
#include "engine/Button.h"
#include "engine/Files.h"
#include "engine/Label.h"

using testing::HasSubstr;

namespace {
Ref<Node> load(const std::string& xml) {
    const auto file = Files::writable() + "test.csb";
    Files::write(file, xml);
    Layout::purge();
    return Layout::load(file);
}
}  // namespace

TEST(Layouts, FollowTheSizeOfTheirRoot) {
    EmptyScreen screen;
    const auto root = load(R"(<Panel name="root" width="1334" height="750">
        <Panel name="shade" width="100%" height="100%"/>
        <Panel name="view_panel" x="50%" y="50%" anchor="0.5 0.5" width="100%-100" height="400">
            <Panel name="corner" x="100%-20" y="10" width="10" height="10"/>
        </Panel>
        <Panel name="fixed" x="5" y="6" width="70" height="80"/>
    </Panel>)");
    EXPECT_EQ(root->find("shade")->size(), (Size{1334, 750}));
    EXPECT_EQ(root->find("corner")->position(), (Vec{1214, 10}));

    root->setSize({1600, 900});
    root->layOut();
    EXPECT_EQ(root->find("shade")->size(), (Size{1600, 900}));
    EXPECT_EQ(root->find("view_panel")->position(), (Vec{800, 450}));
    EXPECT_EQ(root->find("view_panel")->size(), (Size{1500, 400}));
    EXPECT_EQ(root->find("corner")->position(), (Vec{1480, 10}));
    EXPECT_EQ(root->find("fixed")->position(), (Vec{5, 6}));

    const auto copy = root->clone();
    copy->setSize({1000, 750});
    copy->layOut();
    EXPECT_EQ(copy->find("corner")->position(), (Vec{880, 10}));
}

TEST(Layouts, TellWidgetsFromPlainNodes) {
    EmptyScreen screen;
    const auto root = load(R"(<Node><Node name="plain"/><Button name="btn_ok" text="確定" touch="false"/></Node>)");
    EXPECT_FALSE(dynamic_cast<Widget*>(root->find("plain")));
    auto& button = dynamic_cast<Button&>(*root->find("btn_ok"));
    EXPECT_EQ(button.caption(), "確定");
    EXPECT_FALSE(button.touchable());
}

// A copy in use must not show in the next one.
TEST(Layouts, ComeAsFreshCopiesEachTime) {
    EmptyScreen screen;
    load(R"(<Panel><Label name="lbl" text="new"/></Panel>)");
    const auto file = Files::writable() + "test.csb";
    dynamic_cast<Label&>(*Layout::load(file)->find("lbl")).setText("old");
    EXPECT_EQ(dynamic_cast<Label&>(*Layout::load(file)->find("lbl")).text(), "new");
}

TEST(Layouts, BrokenFilesAreNamedWithTheirFault) {
    EmptyScreen screen;
    const std::pair<const char*, const char*> faults[] = {
        {"", "No document element"},          {"<Panel><Label></Panel>", "tags mismatch"},
        {"<Panel><Wheel/></Panel>", "Wheel"}, {"<Panel x=\"left\"/>", "left"},
        {"<Panel scale=\"\"/>", "no number"}, {"<Panel color=\"red\"/>", "red"},
    };
    for (const auto& [xml, fault] : faults) {
        try {
            load(xml);
            ADD_FAILURE() << xml;
        } catch (const std::exception& error) {
            EXPECT_THAT(error.what(), AllOf(HasSubstr("test.csb"), HasSubstr(fault)));
        }
    }
    EXPECT_THROW(Layout::load("resources/layout/DlgNothing.csb"), std::runtime_error);
}
