#pragma once
#include "core/modules.h"
#include "records/ContestRole.h"
#include "records/lords.h"

struct MarchRecord;

// The player: his record, where he is, and what he owns.
class RoleState {
public:
    RoleRecord uinfo;
    bool in_guide = false;  // the tutorial is running

    bool in_watch = false;  // a room is watched, not played
    int64_t watchRid = 0;

    ContestRole EmperorInfo;  // in the camp modes the player's place in the camp

    int64_t country = 0;      // 0 none
    int countryPosition = 3;  // 1 and 2 answer those who want to join, 3 doesn't

    // Which lines the chat strip of the main view shows.
    struct {
        bool world = true, room = true, system = true, country = true;
    } chatSet;

    void initUserInfo(const Json& reply);
    void initOutputInfo(const Json& reply);
    void initEmperorInfo(const Json& reply);
    void updateUserInfo(const Json& changed = {});  // takes a changed part of the role, or none after one in place
    void syncUinfo();                               // asks the server for all of it
    void updateCountryId(int64_t id, int position = 3);
    void setChatSet(const std::string& flags);  // as the settings keep them, six of them: "1,0,1,1,1,0"

    // A match of his own may go on while the player watches another: there he has no part, no camp and no ally.
    bool isInRoom() const;
    bool isHere(int64_t rid) const;
    // The server may still tell of a room that the player has left, or plays in meanwhile; not always which one it is.
    bool isElsewhere(int64_t rid) const { return rid && !isHere(rid); }
    bool plays() const;          // a match of his own, and looks at it
    bool plays(int mode) const;  // a `GameMode`
    bool isNormal() const;
    bool isEmperor() const;
    bool isWEmperor() const;
    bool isLYC() const;
    bool inCampMode() const { return isEmperor() || isWEmperor() || isLYC(); }
    bool hasCamps() const { return inCampMode() || in_watch; }  // whether the room's cities belong to camps

    bool isSelf(int64_t owner) const;     // in the camp modes also the player's camp
    bool isSelfCamp(int64_t camp) const;  // only in the camp modes
    bool isSelfPos(int position) const;   // whether what belongs to that member of the camp is the player's; 0 is all
    bool isMyCityTeam(int64_t camp) const;
    bool isMyTeam(const MarchRecord& march) const;
    bool isAlliance(int64_t uid) const;
};
extern template RoleState& the();
