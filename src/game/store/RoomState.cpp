#include "RoomState.h"

#include "OfPlayer.h"
#include "words/roomTime.h"

static const OfPlayer<RoomState> ofPlayer;

void RoomState::initRoomInfo(const Json& reply) {
    roomInfo = from<RoomRecord>(reply);
    the<Calendar>() = from<Calendar>(reply);
}
