#include "stackLines.h"

#include <algorithm>

void addLine(ScrollView& list, const Ref<Node>& line, size_t most) {
    line->setAnchor({0, 1});
    line->setPosition({0, 0});  // below all others
    list.add(line);
    const auto& lines = list.content().children();
    while (lines.size() > most) lines.front()->remove();
    stackLines(list);
}

void stackLines(ScrollView& list) {
    auto& content = list.content();
    const auto& lines = content.children();
    const Vec offset = list.offset();
    const auto isRead = [edge = list.height() - offset.y + .5f](const auto& line) {
        return line->position().y <= edge;
    };
    const auto read = std::ranges::find_if(lines, isRead);
    const float before = read == lines.end() ? 0 : (*read)->position().y;

    float height = 0;
    for (const auto& line : lines) height += line->height();
    list.setInner({list.width(), height});
    float top = list.inner().height;
    for (const auto& line : lines) {
        line->setPosition({0, top});
        top -= line->height();
    }

    // Not by `setOffset`, which would end a flick.
    const float moved = read == lines.end() ? 0 : (*read)->position().y - before;
    content.setPosition({offset.x, std::clamp(offset.y - moved, list.height() - list.inner().height, 0.f)});
}
