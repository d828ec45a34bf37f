#include "Shelves.h"

#include <algorithm>
#include <iterator>

namespace {
constexpr int step = 8;  // texts and icons of nearly one height share a row
}

std::optional<int> Shelves::Gaps::take(int length) {
    const auto gap = std::find_if(free.begin(), free.end(), [&](const auto& one) { return one.second >= length; });
    if (gap == free.end()) return {};
    const auto [from, had] = *gap;
    free.erase(gap);
    if (had > length) free[from + length] = had - length;
    return from;
}

void Shelves::Gaps::giveBack(int from, int length) {
    auto gap = free.emplace(from, length).first;
    if (const auto next = std::next(gap); next != free.end() && next->first == from + length) {
        gap->second += next->second;
        free.erase(next);
    }
    if (gap == free.begin()) return;
    if (const auto before = std::prev(gap); before->first + before->second == from) {
        before->second += gap->second;
        free.erase(gap);
    }
}

std::optional<Shelves::Place> Shelves::take(int width, int height) {
    const int wanted = (height + step - 1) / step * step;
    for (auto& [y, row] : rows)
        if (row.height == wanted)
            if (const auto x = row.across.take(width)) return Place{*x, y, width};
    const auto y = down.take(wanted);
    if (!y) return {};
    auto& row = rows.emplace(*y, Row{wanted, Gaps(side)}).first->second;
    return Place{*row.across.take(width), *y, width};
}

void Shelves::giveBack(const Place& place) {
    const auto row = rows.find(place.y);
    row->second.across.giveBack(place.x, place.width);
    if (!row->second.across.whole(side)) return;
    down.giveBack(place.y, row->second.height);
    rows.erase(row);
}
