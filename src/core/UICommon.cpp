#include "UICommon.h"

#include <algorithm>
#include <set>

#include "engine/Armature.h"
#include "engine/Shapes.h"

namespace {
struct ArmyFiles {
    std::set<std::string> loaded;
};

std::string armyFile(const std::string& name) { return "army/" + name + "/" + name + ".ExportJson"; }
}  // namespace

RichText& UICommon::createRichText(Node& panel, const RteList& runs, Vec at, Vec anchor) {
    auto& text = panel.add(make<RichText>(runs, panel.width()));
    text.setAnchor(anchor);
    text.setPosition({at.x, at.y < 0 ? panel.height() : at.y});
    return text;
}

Ref<RichText> UICommon::createRichText1(const RteList& runs) { return make<RichText>(runs); }

RichText& UICommon::createRichTextCenter(Node& panel, const RteList& runs, float width, float height) {
    const float widest = width > 0 ? width : panel.width();
    auto& text = panel.add(make<RichText>(runs), 10);
    if (text.width() > widest) text.setWrap(widest);
    if (height > 0 && text.height() > height) text.setSize({text.width(), height});
    text.setPosition(panel.size().middle());
    return text;
}

Ref<RichText> UICommon::createRichtextSize(const RteList& runs, float width) {
    auto text = make<RichText>(runs, width);
    text->setAnchor({0, 1});
    return text;
}

// A text that hasn't changed isn't replaced, so that the player can go on reading.
static bool isShown(const ScrollView& scroll, const RteList& runs) {
    const auto& inside = scroll.content().children();
    const auto* text = inside.size() == 1 ? dynamic_cast<const RichText*>(inside.front().get()) : nullptr;
    const auto alike = [](const TextRun& a, const TextRun& b) {
        return a.text == b.text && a.color == b.color && a.size == b.size && a.node == b.node;
    };
    return text && std::ranges::equal(text->runs(), runs, alike);
}

void UICommon::addrteToScv(ScrollView& scroll, const RteList& runs) {
    if (isShown(scroll, runs)) return;
    scroll.removeChildren();
    const auto text = createRichtextSize(runs, scroll.width());
    scroll.setInner({scroll.width(), text->height()});
    text->setPosition({0, scroll.inner().height});
    scroll.add(text);
    scroll.jumpToTop();
}

void UICommon::setScrollText(ScrollView& scroll, Label& label, const std::string& text) {
    label.setText(text);
    scroll.setInner({scroll.width(), label.height()});
    label.setPosition(scroll.inner().middle());
    scroll.jumpToTop();
}

// Emoji that follow each other share a run: a flag or a family is one picture made of several.
RteList UICommon::setRTEEmoji(const std::string& message, const std::vector<int>& emoji, Color color) {
    RteList runs;
    int next = 1;
    for (const int at : emoji) {
        if (runs.empty() || at > next) {
            runs.push_back({utf8sub(message, next, at - 1), 24, color});
            runs.push_back({"", 24, {}});
        }
        runs.back().text += utf8sub(message, at, at);
        next = at + 1;
    }
    runs.push_back({utf8sub(message, next), 24, color});
    return runs;
}

void UICommon::enableOutline(Label& label, Color color, Vec offset) { label.setShadow(offset, color); }

void UICommon::enableShadow(Label& label, Color color, Vec offset) {
    color.a /= 2;
    label.setShadow(offset, color);
}

void UICommon::drawSegment(Node& on, Vec from, Vec way, Color color, float radius) {
    auto& line = on.add(make<Shapes>());
    line.setPosition(from);
    line.segment({}, way, color, radius);
}

void UICommon::setTextNode(Label& label, Color color) {
    label.add(make<Shapes>()).fill({0, 0, label.drawnSize().width, 2}, color);
}

Ref<LoadingBar> UICommon::createProgressTimer(Size size, const std::string& picture) {
    auto bar = make<LoadingBar>(picture);
    bar->setSize(size);
    return bar;
}

void UICommon::setUIsleftPos(const std::vector<Widget*>& row, float width, float gap) {
    if (row.empty()) return;
    const Vec start = row.front()->position();
    const float limit = width > 0 ? start.x + width : 1125;
    float x = start.x, y = start.y, tallest = 0;
    for (auto* widget : row) {
        const auto size = widget->drawnSize();
        tallest = std::max(tallest, size.height);
        if (x > start.x && x + size.width > limit) {
            x = start.x;
            y -= tallest;
        }
        widget->setPosition({x, y == start.y ? widget->position().y : y});
        x += size.width + gap;
    }
}

void UICommon::setUIsleftPos2(const std::vector<Widget*>& row, float gap) {
    float x = row.empty() ? 0 : row.front()->position().x;
    for (auto* widget : row) {
        widget->setX(x);
        x += widget->drawnSize().width + gap;
    }
}

void UICommon::setUIsrightPos(const std::vector<Widget*>& row, float gap) {
    float x = row.empty() ? 0 : row.front()->position().x;
    for (auto* widget : row) {
        widget->setX(x);
        x -= widget->drawnSize().width + gap;
    }
}

float UICommon::addTextToRealSize(Label& label, const std::string& text, float width) {
    label.setText(text);
    label.setSize({width, 0});
    return label.height();
}

void UICommon::setTextAfterAuto(Label& label, Widget& follower, float width, float gap) {
    label.setSize({width, 0});
    const float last = label.lastLineWidth(), toEnd = label.drawnSize().height / 2;
    const Vec at = label.position();
    if (width < last + gap + follower.drawnSize().width) {
        follower.setPosition({at.x, at.y - toEnd});
        label.moveBy({0, follower.height() / 2});
    } else {
        follower.setPosition({at.x + last + gap, at.y - toEnd + label.oneLineSize().height / 2});
    }
}

std::string UICommon::numberFormat(double number) {
    const auto n = toint(std::abs(number));
    if (n >= 1'000'000'000) return std::to_string(n / 1'000'000'000) + "B";
    if (n >= 10'000'000) return std::to_string(n / 1'000'000) + "M";
    return n >= 10'000 ? std::to_string(n / 1000) + "K" : std::to_string(n);
}

void UICommon::addArmyFile(const std::string& name) {
    if (the<ArmyFiles>().loaded.insert(name).second) Armature::loadFile(armyFile(name));
}

void UICommon::removeArmyFile() {
    for (const auto& name : std::exchange(the<ArmyFiles>().loaded, {})) Armature::unloadFile(armyFile(name));
}

void UICommon::addEffectFile(const std::string& name) {
    Armature::loadFile("effect/" + name + "/" + name + ".ExportJson");
}
