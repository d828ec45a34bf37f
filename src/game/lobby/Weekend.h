#pragma once
#include "core/records.h"

class ViewContinue;

// The weekend's team game among the rooms.
class Weekend {
public:
    explicit Weekend(ViewContinue& lobby) : lobby(lobby) {}

    void create() { queue = unknown; }
    void refresh(const Json& activities);  // what is going on in the game
    bool isOpen() const { return queue == none || queue == matching; }
    void go();

private:
    enum Queue { none, matching, unknown = 3 };  // what becomes of the player's team

    ViewContinue& lobby;
    int queue = unknown;
};
