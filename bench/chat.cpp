#include <algorithm>

#include "bench.h"
#include "game/chat/DlgChat.h"
#include "game/connection/push.h"
#include "game/scene/SceneMain.h"

namespace {
constexpr int framesASecond = 30, seconds = 60;

void hear(int line) {
    std::string words;
    for (int length = line * 7 % 40; length >= 0; --length) words += length % 9 ? "字" : " word 😀";
    handlePush("Chat@areaChat",
               {{"msg", words}, {"uid", 7}, {"ts", line}, {"fuser", {{"uid", 7}, {"uname", "安"}, {"office", 5}}}});
}

// A minute in which others say so much, frame by frame.
struct Minute {
    explicit Minute(int lines) {
        static int said = 0;
        constexpr int frames = framesASecond * seconds;
        for (int frame = 0, heard = 0; frame < frames; ++frame) {
            const double before = threadSeconds();
            for (; heard < lines * (frame + 1) / frames; ++heard) hear(++said);
            showPicture(1.f / framesASecond);
            const double took = threadSeconds() - before;
            all += took;
            slowest = std::max(slowest, took);
        }
    }
    double all = 0, slowest = 0;
};
}  // namespace

ChatCosts costsOfChat() {
    constexpr int lines = 500;
    Minute(0);  // loads what is still missing
    const double quiet = Minute(0).all, closed = Minute(lines).all;
    the<SceneMain>().showDialog<DlgChat>();
    return {(closed - quiet) / seconds, 1000 * Minute(lines).slowest};
}
