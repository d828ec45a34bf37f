#include "hostess.h"

namespace {
constexpr const char* rules[] = {
    "一桌三位英雄，只坐28小時。小店留得住酒，留不住人。",
    "敬酒添好感，滿100就跟您走。一桌只帶得走一位，其餘兩位，我替您送客。",
};
}

const std::span<const char* const> houseRules = rules;
