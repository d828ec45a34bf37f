#pragma once
#include "game/scene/StandIn.h"

// A scene of the story, line by line.
class DlgGameOverEvent : public StandIn {
public:
    void onShow(int /*chapter*/, bool /*again*/ = false) {}
};
