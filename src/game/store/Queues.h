#pragma once
#include "core/modules.h"
#include "records/QueueRecord.h"

// How the player likes his generals to march.
struct Queues {
    QueueTable allGeneralsQueue;
    int selectQueue = 0;

    void initAllQueue(const Json& reply);
};
