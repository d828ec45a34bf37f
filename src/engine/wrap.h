#pragma once
#include <functional>
#include <string_view>
#include <vector>

struct Column {
    float width = 0;  // 0: lines break only where the text does
    std::function<float(std::string_view part)> measure;
    std::vector<std::string_view> names = {};  // parts of the text that stay whole where there is room
};

// The lines of a text, as parts of it.
std::vector<std::string_view> wrap(std::string_view text, const Column& column);
