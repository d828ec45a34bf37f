#pragma once
#include "LayerBase.h"
#include "core/values.h"
#include "records/marches.h"
#include "records/rooms.h"

// What the room's map shows of the news. The store has them already: the map only draws anew and tells the player.
// What only the map tells, as "Map@battleStart", it hears by `onPush`.
class AreaMap : public LayerBase {
public:
    virtual void updateCityInfo(int /*cid*/) {}
    virtual void updateCitySoldier(int /*cid*/) {}  // its garrison alone
    virtual void updateAffairs(int /*cid*/) {}      // whether something there has to be decided
    virtual void updatePnlInfo() {}                 // the panel of the chosen city, if it is open
    virtual void hideOtherNode() {}                 // closes it

    virtual void updateRoleInfo(const RoomRole& /*role*/) {}  // somebody has joined, alone or
    virtual void updateCampInfo(const RoomRole& /*camp*/) {}  // with a camp

    virtual void newTeam(const MarchRecord& /*march*/) {}
    virtual void updateTeam(const MarchRecord& /*march*/) {}
    virtual void ServerDelTeam(const MarchRecord& /*march*/) {}  // it is back or has arrived

    virtual void refreshTask() {}
};

// The map on the stage, or a silent one while there is none.
AreaMap& areaMap();
