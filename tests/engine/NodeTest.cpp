#include "engine/Node.h"

#include <gmock/gmock.h>

#include "EmptyScreen.h"
#include "engine/Button.h"
#include "engine/CheckBox.h"
#include "engine/ListView.h"
#include "engine/RichText.h"
#include "engine/TextField.h"

using testing::ElementsAre;

namespace {
constexpr Color red{255, 0, 0, 255}, green{0, 255, 0, 255}, blue{0, 0, 255, 255}, black{0, 0, 0, 255};

Panel& square(Node& on, Color color, int order = 0, float side = 100) {
    return on.add(make<Panel>(Size{side, side}, color), order);
}
}  // namespace

TEST(Nodes, AreDrawnByOrderThenAsTheyWereAdded) {
    EmptyScreen screen;
    auto& parent = square(Stage::scene(), red);
    auto& first = square(parent, green);
    auto& second = square(parent, blue);
    EXPECT_EQ(screen.colorAt({50, 50}), blue);
    first.setOrder(1);
    EXPECT_EQ(screen.colorAt({50, 50}), green);
    second.setOrder(1);
    EXPECT_EQ(screen.colorAt({50, 50}), blue);
    first.setOrder(-1);
    second.setOrder(-1);
    EXPECT_EQ(screen.colorAt({50, 50}), red);
    parent.setSize({10, 10});
    EXPECT_EQ(screen.colorAt({50, 50}), blue);
}

TEST(Nodes, PassTintAndOpacityToTheirChildren) {
    EmptyScreen screen;
    auto& parent = screen.put("parent", make<Node>());
    auto& child = square(parent, {200, 200, 200, 255});
    parent.setColor({255, 0, 255, 255});
    parent.setOpacity(128);
    EXPECT_NEAR(screen.colorAt({50, 50}).r, 100, 2);
    EXPECT_EQ(screen.colorAt({50, 50}).g, 0);
    child.setOpacity(0);
    EXPECT_EQ(screen.colorAt({50, 50}), black);
}

TEST(Nodes, ConvertPlacesThroughTurnsMirrorsAndAnchors) {
    EmptyScreen screen;
    auto& parent = screen.put("parent", make<Node>(), {100, 100});
    auto& child = parent.add(make<Node>());
    child.setSize({20, 10});
    child.setAnchor({.5, .5});
    child.setRotation(90);  // clockwise: its top points right
    EXPECT_NEAR((child.toScene(Vec{10, 10}) - Vec{105, 100}).length(), 0, .001);
    parent.setScale({-2, 1});
    EXPECT_NEAR((child.toScene(Vec{10, 10}) - Vec{90, 100}).length(), 0, .001);
    EXPECT_NEAR((child.fromScene({90, 100}) - Vec{10, 10}).length(), 0, .001);
}

TEST(Nodes, ClipTheirChildren) {
    EmptyScreen screen;
    auto& window = square(Stage::scene(), red);
    window.setClips(true);
    auto& inner = square(window, blue, 0, 300);
    inner.setPosition({50, 0});
    EXPECT_EQ(screen.colorAt({25, 50}), red);
    EXPECT_EQ(screen.colorAt({75, 50}), blue);
    EXPECT_EQ(screen.colorAt({150, 50}), black);
}

TEST(Nodes, StayWhereTheyAreWhenTheyMoveToAnotherParent) {
    EmptyScreen screen;
    auto& from = screen.put("from", make<Node>());
    auto& to = screen.put("to", make<Node>());
    auto& card = from.add(make<Node>());
    to.add(card.shared_from_this());
    EXPECT_EQ(card.parent(), &to);
    EXPECT_TRUE(from.children().empty());
    to.add(card.shared_from_this());
    EXPECT_EQ(to.children().size(), 1u);
}

TEST(Nodes, LiveAsLongAsTheyAreReferenced) {
    EmptyScreen screen;
    std::weak_ptr<Node> watched = screen.put("parent", make<Node>()).add(make<Node>()).shared_from_this();
    auto kept = watched.lock();
    Stage::scene().removeChildren();
    EXPECT_EQ(kept->parent(), nullptr);
    kept.reset();
    EXPECT_TRUE(watched.expired());
}

// Every row of a list is a clone: what it forgets is missing in each of them.
TEST(Clones, HaveEverythingButTheListeners) {
    EmptyScreen screen;
    auto& row = screen.area("row", {10, 20, 300, 100}, false);
    row.tag = 7;
    row.setOpacity(200);
    row.setScale({-1, 1});
    int clicks = 0;
    row.onClick([&] { ++clicks; });
    auto& button = row.add(make<Button>(), 5);
    button.setName("btn_buy");
    button.setCaption("購買");
    button.setBright(false);
    auto& list = row.add(make<ListView>());
    list.setName("list");
    list.setSize({100, 50});
    for (int i = 0; i < 3; ++i) list.add(make<Panel>(Size{100, 40}));
    auto& text = row.add(make<RichText>(std::vector<TextRun>{{"一二三", 24}, {"四五六", 30, red, true}}, 100));
    text.setName("text");
    row.add(make<TextField>()).setText("typed");
    row.add(make<CheckBox>()).setTicked(true);

    const auto copy = cloneOf(row);
    EXPECT_EQ(copy->parent(), nullptr);
    EXPECT_EQ(copy->name(), "row");
    EXPECT_EQ(copy->tag, 7);
    EXPECT_EQ(copy->position(), row.position());
    EXPECT_EQ(copy->opacity(), 200);
    EXPECT_EQ(copy->scale(), row.scale());
    EXPECT_TRUE(copy->touchable());
    EXPECT_FALSE(copy->swallows());
    ASSERT_EQ(copy->children().size(), row.children().size());
    for (size_t i = 0; i < row.children().size(); ++i) {
        const auto &was = *row.children()[i], &is = *copy->children()[i];
        EXPECT_EQ(typeid(was), typeid(is));
        EXPECT_EQ(was.order(), is.order());
        EXPECT_EQ(was.size(), is.size());
    }
    const auto& other = dynamic_cast<Button&>(*copy->find("btn_buy"));
    EXPECT_EQ(other.caption(), "購買");
    EXPECT_FALSE(other.bright());

    auto& rows = dynamic_cast<ListView&>(*copy->find("list"));
    rows.add(make<Panel>(Size{100, 40}));
    EXPECT_EQ(rows.inner().height, 160);
    EXPECT_EQ(list.inner().height, 120);

    copy->setPosition({400, 20});
    Stage::scene().add(copy);
    screen.tapAt({5, 110});
    EXPECT_EQ(clicks, 1);
    copy->click();
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(dynamic_cast<RichText&>(*copy->find("text")).text(), "一二三四五六");
}

TEST(Nodes, ThatFailToDrawDontAffectTheOthers) {
    struct Broken : Node {
        void draw(Canvas&, const Transform&, Color) const override { throw std::runtime_error("no ink"); }
    };
    EmptyScreen screen;
    std::string told;
    onError([&](const std::string& message, const std::string&) { told += message; });
    screen.put("broken", make<Broken>());
    square(Stage::scene(), red);
    EXPECT_EQ(screen.colorAt({50, 50}), red);
    screen.frame().frame();
    EXPECT_EQ(told, "no ink");
    onError({});
}
