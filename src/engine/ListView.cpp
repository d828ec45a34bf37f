#include "ListView.h"

#include <algorithm>

void ListView::setGap(float units) {
    gap = units;
    arrange();
}

void ListView::arrange() {
    if (arranging) return;
    arranging = true;
    const bool across = direction() == Direction::horizontal;
    std::vector<Ref<Node>> sorted;  // one that is lifted above the others keeps its place
    if (!std::ranges::is_sorted(content().children(), Node::addedBefore)) {
        sorted = content().children();
        std::ranges::sort(sorted, Node::addedBefore);
    }
    const auto& items = sorted.empty() ? content().children() : sorted;
    float length = 0;
    for (const auto& item : items)
        if (item->visible()) length += (across ? item->width() : item->height()) + (length > 0 ? gap : 0);
    setInner(across ? Size{length, height()} : Size{width(), length});

    float at = across ? 0 : inner().height;
    for (const auto& item : items) {
        if (!item->visible()) continue;
        const Vec anchored{item->anchor().x * item->width(), item->anchor().y * item->height()};
        if (!across) at -= item->height();
        item->setPosition(across ? Vec{at + anchored.x, anchored.y} : Vec{anchored.x, at + anchored.y});
        at += across ? item->width() + gap : -gap;
    }
    arranging = false;
}
