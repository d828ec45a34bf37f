#include "demo.h"

#include "engine/CheckBox.h"
#include "engine/Shapes.h"
#include "engine/Slider.h"

namespace {
constexpr int moments = 6;
constexpr float way = 320;

struct Sample {
    const char* name;
    Action (*make)();
    bool travels = true;  // otherwise it stays in place, and its moments are drawn side by side
};

Action eased(act::Curve curve) { return act::ease(curve, act::moveBy(1, {way, 0})); }

const Sample samples[] = {
    {"moveBy",
     [] {
         return act::moveBy(1, {way, 0});
     }},
    {"bezierTo",
     [] {
         return act::bezierTo(1, {way / 3, 40}, {way * 2 / 3, -40}, {way, 0});
     }},
    {"sineIn", [] { return eased(act::sineIn); }},
    {"sineOut", [] { return eased(act::sineOut); }},
    {"sineInOut", [] { return eased(act::sineInOut); }},
    {"easeInOut", [] { return eased(act::easeInOut); }},
    {"exponentialIn", [] { return eased(act::exponentialIn); }},
    {"exponentialOut", [] { return eased(act::exponentialOut); }},
    {"bounceOut", [] { return eased(act::bounceOut); }},
    {"sequence",
     [] {
         return act::sequence(act::moveBy(.5f, {way, 12}), act::delay(.2f), act::moveBy(.3f, {-way, -24}));
     }},
    {"repeat",
     [] {
         return act::repeat(2, act::sequence(act::moveBy(.25f, {way, 0}), act::moveBy(.25f, {-way, 0})));
     }},
    {"scaleTo",
     [] {
         return act::scaleTo(1, Vec{-1, 1});
     },
     false},
    {"rotateBy", [] { return act::rotateBy(1, 180); }, false},
    {"fadeOut", [] { return act::fadeOut(1); }, false},
    {"tintTo",
     [] {
         return act::tintTo(1, {255, 60, 40, 255});
     },
     false},
    {"together", [] { return act::together(act::rotateBy(1, 360), act::scaleTo(1, .4f)); }, false},
    {"hide, show", [] { return act::sequence(act::delay(.3f), act::hide(), act::delay(.4f), act::show()); }, false},
};

// Six moments of the same second: one copy stops at each of them.
void addActions(Panel& panel) {
    std::vector<Ref<Node>> stopping[moments];
    const float high = (panel.height() - 70) / float(std::size(samples)), left = panel.width() - way - 40;
    float y = panel.height() - 60 - high / 2;
    for (const auto& sample : samples) {
        auto& name = panel.add(make<Label>(sample.name, 18, Color{58, 36, 25, 255}));
        name.setAnchor({0, .5});
        name.setPosition({12, y});
        auto& row = panel.add(make<Node>());
        row.setPosition({left, y});
        for (int moment = 0; moment < moments; ++moment) {
            auto& copy = row.add(make<Image>("resources/icons/icon_001.png"));
            copy.setSize({high * .8f, high * .8f});
            if (!sample.travels) copy.setX(way * float(moment) / (moments - 1));
            copy.run(sample.make());
            stopping[moment].push_back(copy.shared_from_this());
        }
        y -= high;
    }
    for (const auto& copies : stopping) {
        for (const auto& copy : copies) copy->stopActions();
        Node::advanceAll(1.f / (moments - 1));
    }
}

void addRows(ScrollView& list) {
    const auto row = cloneOf(dynamic_cast<Panel&>(*list.content().child("row")));
    list.removeChildren();
    const char* names[] = {"諸葛亮", "关羽", "まちだ", "전투 시작", "Zhao Yun", "司馬懿 😀"};
    list.setInner({list.width(), row->height() * float(std::size(names))});
    float y = list.inner().height;
    for (const auto* name : names) {
        auto& next = list.add(cloneOf(*row));
        next.setPosition({0, y -= row->height()});
        Ui(next).label("name").setText(name);
    }
    list.jumpTo(30);
}

Ref<RichText> richText(float width) {
    const Color ink{58, 36, 25, 255}, red{180, 30, 20, 255};
    auto picture = make<Image>("resources/icons/icon_001.png");
    picture->setSize({28, 28});
    auto text = make<RichText>(std::vector<TextRun>{{"恭喜 ", 22, ink},
                                                    {"趙雲", 28, red, true},
                                                    {" 獲得 ", 22, ink},
                                                    {.node = picture},
                                                    {" 1,500，並攻下了洛陽！😀\n下一行 next line", 22, ink}},
                               width);
    text->setAnchor({0, 1});
    return text;
}
}  // namespace

void fillDemo(const Ui& ui) {
    ui.button("dimmed").setBright(false);
    ui.get<Slider>("slider").setPercent(40);
    ui.get<CheckBox>("ticked").setTicked(true);
    ui.label("wrapped").setText("白日依山盡，黃河入海流。");
    ui.label("cornered").setText("右下");
    auto& widgets = ui.panel("widgets");
    auto& shapes = widgets.add(make<Shapes>());
    shapes.outline({4, 4, widgets.width() - 8, widgets.height() - 8}, {160, 40, 30, 255}, 2);
    shapes.segment({widgets.width() / 2, 205}, {widgets.width() - 12, 215}, {160, 40, 30, 255}, 2);
    addRows(ui.scroll("rows"));
    ui.panel("richText").add(richText(widgets.width() - 24));
    addActions(ui.panel("actions"));
}
