#pragma once
#include "core/modules.h"
#include "records/QueueRecord.h"
#include "records/generals.h"
#include "tables/Table.h"

// The player's own generals, and how he likes them to march.
class Generals {
public:
    Table<&GeneralRecord::gid> generalsInfo;
    Table<&QueueRecord::pos> allGeneralsQueue;
    int selectQueue = 0;

    void initMyGenerals(const Json& reply);
    void initAllQueue(const Json& reply);

    std::vector<GeneralRecord*> getGeneralsByUcid(int cid);  // those who stand in a city, by their places there
    std::vector<int> affiliation(int lord) const;            // the lieutenants of one of them
};
template <>
Generals& the();  // a part of the `UserData`

std::vector<GeneralRecord*> standingIn(int cid, Table<&GeneralRecord::gid>& generals);
