#pragma once
#include "core/Ui.h"
#include "game/store/records/friends.h"

// Somebody on the row "DlgFriendsItem": his name and face, grey while he is away, and what he is to the player. What
// else the row can show is hidden.
void drawPerson(const Ui& row, const FriendRecord& who, const std::string& relation, Color ink, int button);

// The same with the words for a friend or a stranger.
void drawAcquaintance(const Ui& row, const FriendRecord& who, bool isFriend, int button);
