#include "befriend.h"

#include "core/toast.h"
#include "game/store/Friends.h"

void befriend(const Screen& screen, const FriendRecord& other, std::function<void(int state)> shown) {
    const auto counted = [other](const Json& pair) {
        the<Friends>().applied(other, pair);
        const int state = from<FriendRecord>(pair).state;
        if (state == FriendRecord::asked) showTextTip(TEXT("好友申請已發送"));
        if (state == FriendRecord::friends) showTextTip(TEXT("添加好友成功"));
    };
    const auto draw = [shown = std::move(shown)](const Json& pair) {
        if (shown) shown(from<FriendRecord>(pair).state);
    };
    screen.claim({"Friend@apply", other.taruid}, {.counted = counted, .shown = draw});
}
