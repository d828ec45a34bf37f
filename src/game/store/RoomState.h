#pragma once
#include <map>
#include <set>
#include <vector>

#include "RoleState.h"

struct AllianceRecord;
struct CampTable;
struct CfgCity;
struct CityTable;
struct GeneralTable;
struct GovernmentEvent;
struct MarchTable;
struct RoleTable;
struct RoomCityRecord;
struct RoomRecord;
struct RoomRole;
struct ScoutRecord;
struct ScoutTable;
struct ShareTable;

// The room that is played or watched: its cities, who holds them, and what is on the roads.
class RoomState : public RoleState {
    Held held;

public:
    RoomState();
    ~RoomState();

    RoomRecord& roomInfo;
    RoomRole& MyCampForEnd;  // in the camp modes, how the game ended for the player's camp

    CityTable& citysInfo;
    ShareTable& CampRoleCity;                                   // the other members' shares of the camp's cities
    std::map<int, std::vector<GovernmentEvent>> MyGovernments;  // by city

    RoleTable& rolesInfo;
    CampTable& Camps;
    std::map<int64_t, std::map<int, int64_t>> CampsRole;  // the uids of a camp by position

    MarchTable &roomTeams, &MyBattleTeams;
    ScoutTable& detectInfo;
    bool HalfExpedition = false;  // marches take half the time, as an activity has it

    GeneralTable& allianceGeneralsInfo;               // the ally's
    std::map<int64_t, GeneralTable>& MyCampGenerals;  // the other members', by their uids

    void initRoomInfo(const Json& reply);
    void initMyCampForEnd(const Json& reply);
    void initCitysInfo(const Json& reply);
    void initRoleCityInfo(const Json& reply);
    void initMyGovernment(const Json& reply);
    void initRolesInfo(const Json& reply);
    void initCampsInfo(const Json& reply);
    void initRoomTeams(const Json& reply);
    void initMyBattleTeams(const Json& reply);
    void initDetectInfo(const Json& reply);

    void updateCityInfo(const Json& city);
    void updateRoleCity(const Json& city);  // as its owner sees it, the soldiers times 100
    void deleteCampRoleCity(int cid);       // the camp has lost it
    const RoomRole& updateRoleInfo(const Json& role);
    const RoomRole& updeteCampInfo(const Json& camp);
    void updateDetectInfo(const ScoutRecord& scout);  // in place of what was known of that city

    // Whose a city is. Nobody, and in the camp modes somebody unknown, has a record too.
    const RoomRole* getRoleInfo(int64_t uid) const;
    std::map<int, int64_t> myCampRole() const;  // the uids of the player's camp by position
    bool isMyCamp(int64_t uid) const;
    // News that names no room may name a lord: one who doesn't play here tells that it is of another.
    bool isStranger(int64_t uid) const;

    RoomCityRecord* shareOf(int cid, int position);  // a member's
    const CfgCity* getCfgCityInfoByCid(int cid) const;
    std::string getCityReserve(int reserve, int type) const;  // as it is shown
    const ScoutRecord* getDetectedInfo(int64_t rid, int cid) const;

    bool in_alliance() const;  // somebody offers the player an alliance
    void forgetAlliances();
    void askForAlliances();
    void initAlliances(const Json& reply);  // "Alliance@getRoomAlliance"
    void updateAlliance(const AllianceRecord& news);
    void partFromAlly();
    void initAllianceGenerals();  // anew from the server; none without an ally
    void initMyCampGenerals(int64_t uid);
    void askForGeneralsAnew() { awaitedLords.clear(); }  // those that are missing, when they are needed again

protected:
    void askForGenerals(int64_t uid);  // the ally's or a camp mate's

private:
    bool isShown(int cid, int position) const;
    void enter(RoomRole& role);
    void takeGenerals(int64_t uid, const Json& reply);

    const RoomRole& nobody;
    std::set<int64_t> awaitedLords;  // whose generals are on their way
};

template <>
RoomState& the();  // a part of the `UserData`

// The server counts the soldiers of cities times 100.
Json wholeSoldiers(Json city);
