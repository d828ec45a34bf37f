#pragma once
#include "core/records.h"

namespace practice {
// Some lists travel as text, as the tables have them: numbers "3,17,20", records "1,500;302,2". Any record reads both.
template <class Item>
std::string asText(const std::vector<Item>& list) {
    std::string text;
    for (const auto& item : list) {
        if (!text.empty()) text += separator<Item>;
        if constexpr (Record<Item>)
            item.with([&](const auto& first, const auto&... fields) {
                text += textForm(first);
                ((text += "," + textForm(fields)), ...);
            });
        else
            text += textForm(item);
    }
    return text;
}
}  // namespace practice
