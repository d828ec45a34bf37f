#pragma once
#include "RoomState.h"
#include "core/modules.h"
#include "game/store/records/friends.h"
#include "game/store/records/items.h"
#include "game/store/records/tasks.h"

// All that the client knows of the player and the room, as the server told it.
//
// The tables are open: read them and change their records in place. An operation is there for what touches more than
// one of them: `init...` takes a whole reply while a place is loading, `update...` a record or the changed part of one.
// A lookup that finds nothing gives nullptr.
class UserData : public RoomState {
public:
    UserData();
    ~UserData();

    Table<&GeneralRecord::gid> generalsInfo;
    Table<&QueueRecord::pos> allGeneralsQueue;
    int selectQueue = 0;
    Table<&EquipRecord::id> equips;

    Table<&ItemStack::itemid> items;
    Table<&TimedStack::id> TsItem;
    Table<&ItemUse::itemid> itemUseInfo;

    std::vector<VictoryChestRecord> chestData, throwChestData;  // in the slots, and those that found no slot

    TaskInfo taskInfo;
    Table<&VipRecord::vipId> VipInfo;
    bool sellsCards = false;  // whether the server has memberships at all
    Table<&FriendRecord::taruid> blackList;
    std::optional<ChargeAward> charge_award;
    std::vector<AreaAct> AreaActInfo;

    void initMyGenerals(const Json& reply);
    void initAllQueue(const Json& reply);
    void initEquips(const Json& reply);
    void initItems(const Json& reply);
    void initTsItems(const Json& reply);
    void initItemUseInfo(const Json& reply);
    void initTasks(const Json& reply);
    void initUserVipInfo(const Json& reply);
    void initBlack(const Json& reply);
    void iniChargeGift(const Json& reply);
    void initAreaActInfo(const Json& reply);

    // A general of the player, the ally or a camp mate. The soldiers that he takes along or brings back change his
    // city's reserve, unless he has been in a battle.
    void updateGenerals(const Json& general, bool battle = false);
    void dismissOnCity(int64_t uid, const std::vector<int>& cities);  // the soldiers go back to the reserve

    // Those who stand in a city, by their places there.
    std::vector<GeneralRecord*> getGeneralsByUcid(int cid);
    std::vector<GeneralRecord*> getAllianceGeneralsByUcid(int cid);
    std::vector<GeneralRecord*> getCampGeneralsByUcid(int cid, int position);  // 0: of all members, one after the other

    std::vector<int> affiliation(int lord) const;                    // the lieutenants of one of the player's generals
    std::map<int, const EquipRecord*> generalEquips(int gid) const;  // what a general wears, by slot

    void updateItem(const Json& stack);
    void updateItemUseById(int itemid, int times);
    ItemStack getItemById(int itemid) const;                  // an amount of 0 if the player has none
    std::vector<TimedStack> getTsItemById(int itemid) const;  // those that can still be used
    std::vector<ItemStack> getShowInBagItem() const;
    std::vector<TimedStack> getShowInBagTsItem() const;

    int userIsVip() const;  // 1 ordinary, 2 supreme, 3 both

private:
    Table<&GeneralRecord::gid>* generalsOf(int64_t uid);
    void addReserve(int cid, int64_t uid, int64_t soldiers);
};
extern template UserData& the();
