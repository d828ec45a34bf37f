#pragma once
#include <optional>

#include "game/store/records/RoomEvent.h"
#include "game/store/records/chats.h"

// How the chat tells of an event afterwards; nothing if there is nothing to tell.
std::optional<SystemChatLine> getSystemRoomMsginfo(const RoomEvent& event);
