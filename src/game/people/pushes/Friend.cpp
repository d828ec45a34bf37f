#include "game/connection/push.h"
#include "game/store/Friends.h"
#include "game/store/news.h"

PUSH(Friend, friendChallenge, const Json&) {
    the<Friends>().hasChallenge = the<Friends>().hasNews = true;
    the<Friends>().arry.clear();
    tell(FriendsNews{});
}
