#pragma once
#include "core/records.h"

namespace practice {
// What a player chose on their device that the server has to know.
struct Choices {
    int push = 1;          // whether the device gets notifications
    std::string language;  // "ja_jp"
    RECORD(push, language)
};
}  // namespace practice
