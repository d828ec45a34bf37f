#pragma once
#include "core/text.h"
#include "game/store/records/chats.h"

// How a line of the chat reads on the main view's strip, after its channel's icon.
RteList chatRuns(ChatChannel channel, const ChatLine& line);
