#include "fillList.h"

#include <algorithm>
#include <cmath>

#include "Screen.h"
#include "keptLists.h"

namespace {
// Lies in the list among the rows and looks after them. A line is what stands side by side.
class Rows : public Node {
public:
    Rows(ScrollView& list, const std::string& layout) : layout(layout), list(list), pattern(loadItem(layout)) {}

    const std::string layout;

    void fill(int wanted, DrawRow draw, int eachFrame) {
        count = wanted;
        atOnce = eachFrame;
        outdated = false;
        drawRow = std::move(draw);
        const Size view = list.size(), row = pattern->size();
        perLine = std::max(1, int(across() ? view.height / row.height : view.width / row.width));
        const int lines = (count + perLine - 1) / perLine;
        list.setInner(across() ? Size{float(lines) * row.width, view.height}
                               : Size{view.width, float(lines) * row.height});

        const int seen = int(std::ceil(across() ? view.width / row.width : view.height / row.height)) + 1;
        while (int(rows.size()) < std::min(count, seen * perLine)) {
            auto& widget = list.add(cloneOf(*pattern));
            widget.hide();
            rows.push_back({widget, Ui(widget)});
        }
        for (auto& kept : rows) kept.index = -1;
        refresh();
    }

    // The data behind the rows of the last opening may be gone. Nothing is drawn until the list is filled again, or
    // until the next frame if it isn't.
    void awaitFilling() {
        outdated = true;
        run(act::call([this] {
            if (std::exchange(outdated, false)) refresh();
        }));
    }

    // Draws those that have come into sight since.
    void refresh() {
        if (rows.empty() || outdated) return;
        const int first = firstLine() * perLine, kept = int(rows.size());
        int drawn = 0;
        for (int index = first; index < first + kept; ++index) {
            auto& row = rows[size_t(index % kept)];
            if (row.index == index) continue;
            if (index < count && drawn++ == atOnce) return goOnNextFrame();
            row.index = index;
            row.widget.setVisible(index < count);
            if (index >= count) continue;
            const Vec anchor = row.widget.anchor();
            const Size size = row.widget.size();
            row.widget.setOrder(index);
            row.widget.setPosition(corner(index) + Vec{anchor.x * size.width, anchor.y * size.height});
            drawRow(row.ui, index);
        }
    }

    void show(int index) const {
        const Vec low = corner(index) + list.offset();
        const auto missing = [](float from, float size, float view) {
            return from < 0 ? -from : std::min(view - from - size, 0.f);
        };
        list.setOffset(list.offset() + (across() ? Vec{missing(low.x, pattern->width(), list.width()), 0}
                                                 : Vec{0, missing(low.y, pattern->height(), list.height())}));
    }

private:
    void goOnNextFrame() {
        if (std::exchange(waits, true)) return;
        run(act::call([this] {
            waits = false;
            refresh();
        }));
    }

    struct Row {
        Widget& widget;
        Ui ui;
        int index = -1;
    };

    bool across() const { return list.direction() == ScrollView::Direction::horizontal; }

    int firstLine() const {
        const float passed = across() ? -list.offset().x : list.inner().height - list.height() + list.offset().y;
        return std::max(0, int(passed / (across() ? pattern->width() : pattern->height())));
    }

    Vec corner(int index) const {
        const Size row = pattern->size();
        const float line = float(index / perLine), place = float(index % perLine);
        if (across()) return {line * row.width, list.inner().height - (place + 1) * row.height};
        const float margin = (list.width() - float(perLine) * row.width) / 2;
        return {std::max(0.f, margin) + place * row.width, list.inner().height - (line + 1) * row.height};
    }

    ScrollView& list;
    const Ref<Widget> pattern;
    std::vector<Row> rows;
    DrawRow drawRow;
    int count = 0, perLine = 1, atOnce = 0;
    bool waits = false, outdated = false;
};

Ref<Rows> rowsOn(ScrollView& list, const std::string& layout) {
    for (const auto& child : list.content().children())
        if (const auto rows = std::dynamic_pointer_cast<Rows>(child); rows && rows->layout == layout) return rows;
    list.removeChildren();
    auto rows = make<Rows>(list, layout);
    list.add(rows);
    list.onScroll([weak = std::weak_ptr(rows)] {
        if (const auto shown = weak.lock()) shown->refresh();
    });
    return rows;
}
}  // namespace

void showRow(ScrollView& list, int index) {
    for (const auto& child : list.content().children())
        if (const auto rows = std::dynamic_pointer_cast<Rows>(child)) return rows->show(index);
}

void fillList(ScrollView& list, const std::string& layout, int count, DrawRow draw, int atOnce) {
    rowsOn(list, layout)->fill(count, std::move(draw), atOnce);
}

void awaitFilling(const Node& view) {
    for (const auto& child : view.children()) {
        if (auto* rows = dynamic_cast<Rows*>(child.get())) rows->awaitFilling();
        awaitFilling(*child);
    }
}
