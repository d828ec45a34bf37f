#include "localTime.h"

std::tm localTime(int64_t time) {
    const auto seconds = std::time_t(time);
    std::tm parts{};
    localtime_r(&seconds, &parts);
    return parts;
}
