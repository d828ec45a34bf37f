#pragma once
#include <vector>

#include "core/Held.h"
#include "core/modules.h"

class Json;
struct GeneralRecord;
struct GeneralTable;
struct QueueTable;

// The player's own generals, and how he likes them to march.
class Generals {
    Held held;

public:
    Generals();

    GeneralTable& generalsInfo;
    QueueTable& allGeneralsQueue;
    int selectQueue = 0;

    void initMyGenerals(const Json& reply);
    void initAllQueue(const Json& reply);

    std::vector<GeneralRecord*> getGeneralsByUcid(int cid);  // those who stand in a city, by their places there
    std::vector<int> affiliation(int lord) const;            // the lieutenants of one of them
};
template <>
Generals& the();  // a part of the `UserData`
