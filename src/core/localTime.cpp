#include "localTime.h"

std::tm localTime(int64_t time) {
    const auto seconds = std::time_t(time);
    std::tm parts{};
    localtime_r(&seconds, &parts);
    return parts;
}

std::string timeText(int64_t time, const char* form) {
    const auto local = localTime(time);
    char text[32];
    return {text, std::strftime(text, sizeof text, form, &local)};
}
