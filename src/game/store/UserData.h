#pragma once
#include "Bag.h"
#include "Generals.h"
#include "RoomState.h"

struct AreaAct;
struct ChargeAward;
struct ServerEntry;
struct TaskInfo;
struct VipTable;

// All that the client knows of the player and the room, as the server told it. Whoever needs only a part of it takes
// that: `the<RoleState>()`, `the<RoomState>()`, `the<Generals>()`, `the<Bag>()`. These only name what they hold: to
// look into a city, include `records/cities.h` too.
//
// The tables are open: read them and change their records in place. An operation is there for what touches more than
// one of them: `init...` takes a whole reply while a place is loading, `update...` a record or the changed part of one.
// A lookup that finds nothing gives nullptr.
class UserData : public RoomState, public Generals, public Bag {
    Held held;

public:
    UserData();
    ~UserData();

    ServerEntry& serverInfo;  // the main server, where the player has logged in
    TaskInfo& taskInfo;
    VipTable& VipInfo;
    bool sellsCards = false;  // whether the server has memberships at all
    std::optional<ChargeAward>& charge_award;
    std::vector<AreaAct> AreaActInfo;

    void initTasks(const Json& reply);
    void initUserVipInfo(const Json& reply);
    void iniChargeGift(const Json& reply);
    void initAreaActInfo(const Json& reply);

    GeneralTable* generalsOf(int64_t uid);  // the player's, the ally's or a camp mate's

    // A general of one of these. The soldiers that he takes along or brings back change his city's reserve, unless he
    // has been in a battle.
    void updateGenerals(const Json& general, bool battle = false);
    void dismissOnCity(int64_t uid, const std::vector<int>& cities);  // the soldiers go back to the reserve

    // Those who stand in a city, by their places there.
    std::vector<GeneralRecord*> getAllianceGeneralsByUcid(int cid);
    std::vector<GeneralRecord*> getCampGeneralsByUcid(int cid, int position);  // 0: of all members, one after the other

    int userIsVip() const;  // 1 ordinary, 2 supreme, 3 both

private:
    void addReserve(int cid, int64_t uid, int64_t soldiers);
};
extern template UserData& the();
