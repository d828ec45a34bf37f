#pragma once
#include <concepts>
#include <string>

// The name of one of several widgets alike: "btn_get_2".
inline std::string numbered(const std::string& name, std::integral auto number) {
    return name + std::to_string(number);
}
