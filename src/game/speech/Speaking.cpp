#include "Speaking.h"

#include <cmath>

#include "core/palette.h"
#include "core/text.h"
#include "core/toast.h"
#include "engine/Clock.h"
#include "game/store/tutorial.h"

namespace {
bool refuse(const std::string& why) {
    showTextTip(why, palette("red"));
    return false;
}
}  // namespace

bool maySpeak() {
    if (knowsTheGame()) return true;
    return refuse(TEXT("完成新手試煉後才可發言，請趕緊攻克所有城池吧"));
}

bool Speaking::allows(const std::string& text) const {
    constexpr double pause = 5;
    constexpr int longest = 80;
    if (!maySpeak()) return false;
    const double left = last + pause - Clock::steady();
    if (left > 0) return refuse(TEXT("發言過於頻繁,請休息{1}秒再發言", int(std::ceil(left))));
    if (utf8len(text) > longest) return refuse(TEXT("您的發言過長,請不要超過{1}字", longest));
    if (text.find_first_not_of(' ') == text.npos) return refuse(TEXT("聊天內容不能為空"));
    return true;
}

void Speaking::spoke() { last = Clock::steady(); }
