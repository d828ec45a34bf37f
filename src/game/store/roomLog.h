#pragma once
#include <optional>

#include "records/chats.h"
#include "records/RoomEvent.h"

// How the chat tells of an event afterwards; nothing if there is nothing to tell.
std::optional<SystemChatLine> getSystemRoomMsginfo(const RoomEvent& event);
