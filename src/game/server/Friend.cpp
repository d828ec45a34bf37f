#include "game/Friends.h"
#include "game/MainView.h"
#include "push.h"

PUSH(Friend, friendChallenge, const Json&) { the<Friends>().hasChallenge = true; }

static const PushHandler news({"Friend@friendChallenge"}, &MainView::refreshFriendTip);
