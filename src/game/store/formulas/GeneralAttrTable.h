#pragma once
#include <map>

#include "game/store/records/EquipRecord.h"
#include "game/store/records/generals.h"
#include "tables/Tables.h"

// The ids of `cfg_attribute`.
struct Attr_Name {
    enum {
        YongWu_UP = 1,  // growth of strength, of defence, of intelligence, of command
        TongYu_UP,
        ZhiMou_UP,
        WeiWang_UP,
        WuLiGongJi,  // shares of 27 to 30
        WuliFangYu,
        JiCeGongJi,
        JiCeFangYu,
        DaiBingShangXian,  // share of 32
        BaoJiJiLv,         // chances: a critical hit, a dodge, seeing through a stratagem
        ShanBiJiLv,
        ShiPoJiLv,
        NuQi,
        WuLiShanghai,  // dealt and fended off: blows, stratagems, both
        WuLiJianMian,
        JiCeShangHai,
        JiCeJianMian,
        QuanShangHai,
        QuanJianMian,
        YongWuZhi = 21,  // strength, defence, intelligence, command
        TongYuZhi,
        ZhiMouZhi,
        WeiWangZhi,
        ShuangGong,        // share of both attacks
        WuLiGongJi1 = 27,  // attack and defence with arms, with stratagems
        WuliFangYu1,
        JiCeGongJi1,
        JiCeFangYu1,
        ShuangFang,           // share of both defences
        DaiBingShangXianShu,  // the soldiers that a general can lead
        awakenedSkill,        // what the seventh node of a star map brings
    };
};

// What a general is worth, with all that adds to it. A percentage is held as a fraction.
struct GeneralAttrTable {
    double strength = 0, defence = 0, iq = 0, command = 0;
    double all_up = 0;  // all growth

    double operator[](int id) const;  // 0 if nothing gives it
    double& operator[](int id) { return byId[id]; }

private:
    std::map<int, double> byId;
};

// What a lord owns: his generals' lieutenants and equipment count.
struct Household {
    const GeneralTable& generals;
    const EquipTable& equips;
};

// The game server counts with this too.
GeneralAttrTable getGeneralAllAttr(const GeneralRecord& general, const Household& household, const Tables& tables);

// What a lieutenant lends his lord: a share of what he is himself, more of it if the two suit each other.
GeneralAttrTable getLieutenantAttr(const GeneralRecord& lieutenant, int lord, const Household& household,
                                   const Tables& tables);

std::map<int, double> getEquipAttr(const EquipRecord& piece, const Tables& tables);
