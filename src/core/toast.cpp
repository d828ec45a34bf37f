#include "toast.h"

#include <algorithm>

#include "Ui.h"
#include "engine/Layout.h"
#include "engine/Stage.h"
#include "palette.h"

namespace {
constexpr int toastTag = 9988;
constexpr float entryWidth = 540;

// Makes several lines about equally long, so that the last one isn't a single character.
void evenOut(RichText& text) {
    constexpr float step = 30;
    const float height = text.height();
    for (float kept = entryWidth, next = text.width() - step;; kept = next, next -= step) {
        text.setWrap(next);
        if (next <= 0 || text.height() > height) return text.setWrap(kept);
    }
}

// Places the entries from the bottom up and returns the size that holds them.
Size arrange(Panel& panel, const std::vector<RteList>& entries, float least, bool centred) {
    float y = 25, x = 10, height = 25;
    int slot = 0;
    for (const auto& runs : entries) {
        auto& entry = panel.add(make<RichText>(runs, entryWidth));
        evenOut(entry);
        const Size size = entry.size();
        ++slot;
        x = std::max(x, size.width);
        const float middle = std::max(least / 2, (x + 50) / 2);
        if (centred && (size.width > 250 || entries.size() == 1)) {
            ++slot;
            if (&runs != &entries.front()) y += size.height;
            entry.setAnchor({.5, 0});
            entry.setPosition({middle, y});
            height = y += size.height;
        } else if (slot % 2 == 0) {
            entry.setAnchor({0, 0});
            entry.setPosition({middle + 10, y});
            height = y += size.height;
        } else {
            entry.setAnchor({1, 0});
            entry.setPosition({middle - 10, y});
            height += size.height;
        }
    }
    return {std::max(least, x + 50), std::max(68.f, height + 20)};
}

// A few words are read at a glance, a sentence takes longer.
float timeToRead(const std::vector<RteList>& entries) {
    constexpr float glance = .5f, each = .07f, longest = 4;
    constexpr int atAGlance = 4;
    int length = 0;
    for (const auto& runs : entries)
        for (const auto& run : runs) length += utf8len(run.text);
    return std::min(glance + each * float(std::max(0, length - atAGlance)), longest);
}

bool isRed(Color ink) { return ink.r > 200 && ink.g < 60 && ink.b < 60; }

// Red can't be read on the usual dark background, nor white on the pale one.
bool needPaleGround(const std::vector<RteList>& entries) {
    bool anyRed = false;
    for (const auto& runs : entries)
        for (const auto& run : runs) {
            if (isRed(run.color))
                anyRed = true;
            else if (run.color != palette("white"))
                return false;
        }
    return anyRed;
}

void layOnPaleGround(std::vector<RteList>& entries, Image& ground) {
    ground.setPicture("resources/frames/toast_red.png");
    for (auto& runs : entries)
        for (auto& run : runs)
            if (!isRed(run.color)) run.color = palette("ink");
}

void show(std::vector<RteList> entries, float least, bool centred) {
    if (entries.empty()) return;
    auto& scene = Stage::scene();
    if (auto* before = scene.childByTag(toastTag)) before->remove();

    auto toast = Layout::load("resources/layout/NodeMessage.csb");
    const Ui ui(*toast);
    if (needPaleGround(entries)) layOnPaleGround(entries, ui.image("img_ground"));
    auto& panel = ui.panel("pnl_node");
    panel.setSize(arrange(panel, entries, least, centred));
    toast->layOut();
    toast->setPosition(Stage::design().middle());
    toast->tag = toastTag;
    toast->setOpacity(0);
    constexpr float fade = .4f;
    const float stays = timeToRead(entries);
    toast->run(act::sequence(act::fadeIn(fade), act::delay(stays), act::fadeOut(fade)));
    toast->run(act::sequence(act::moveBy(stays + 2 * fade, {0, 30}), act::removeSelf()));
    scene.add(toast, 1000);
}
}  // namespace

void showTextTip(const std::string& text, Color color, float size) {
    constexpr int mostRead = 200;  // in the time that it is there
    showRichtextTip({{{utf8sub(text, 1, mostRead), size, color}}});
}
void showRichtextTip(const std::vector<RteList>& entries) { show(entries, 540, true); }
void showRichtextTip2(const std::vector<RteList>& entries) { show(entries, 640, false); }
