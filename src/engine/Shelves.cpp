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

std::optional<Shelves::Place> Shelves::takeInRow(int width, int height) {
    for (auto& [y, row] : rows)
        if (row.height == height)
            if (const auto x = row.across.take(width)) return Place{*x, y, width};
    return {};
}

std::optional<Shelves::Place> Shelves::take(int width, int height) {
    const int wanted = (height + step - 1) / step * step;
    if (const auto place = takeInRow(width, wanted)) return place;
    if (const auto y = down.take(wanted)) {
        rows.emplace(*y, Row{wanted, Gaps(side)});
        return takeInRow(width, wanted);
    }
    // Better a row that is too high than one more sheet.
    for (int higher = wanted + step; higher <= side; higher += step)
        if (const auto place = takeInRow(width, higher)) return place;
    return {};
}

void Shelves::giveBack(const Place& place) {
    const auto row = rows.find(place.y);
    row->second.across.giveBack(place.x, place.width);
    if (!row->second.across.whole(side)) return;
    down.giveBack(place.y, row->second.height);
    rows.erase(row);
}
