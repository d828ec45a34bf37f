#pragma once
#include "game/generals/DlginfoGeneral.h"
#include "game/generals/rosters.h"
#include "game/scene/SceneMain.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/tables.h"
#include "practice/trade.h"
#include "tests/Guest.h"

constexpr int liuBei = 10001, guanYu = 10002, zhangFei = 10003;  // orange ones
constexpr int plenty = 1'000'000;

// A lord of level 20 with as many generals as he likes, in the lobby once they are equipped.
struct Muster : Guest {
    explicit Muster(int generals = 3, int office = 5) : Guest(office) {
        me().role().level = 20;
        army() = {};
        for (const auto& [gid, kind] : practice::tables().cfg_general)
            if (int(army().generals.size()) < generals) army().generals.add({.id = gid, .gid = gid, .uid = me().uid});
    }

    practice::Army& army() { return me().the<practice::Army>(); }
    GeneralRecord& general(int gid) { return *army().generals.find(gid); }
    int64_t amount(int itemid) { return me().the<practice::Belongings>().items.update({{"itemid", itemid}}).amount; }
    void give(int itemid, int amount) { practice::grant(me(), {{itemid, amount}}); }

    // Taps them one after the other, and waits for what comes of it.
    Muster& use(std::initializer_list<const char*> widgets) {
        for (const auto* widget : widgets) tap(widget);
        settle();
        return *this;
    }
    // As from a list with all of them.
    Muster& look(int gid) {
        the<SceneMain>().showDialog<DlginfoGeneral>(gid, Act(),
                                                    [] { return rosters::members(rosters::everybody, true); });
        frame();
        return *this;
    }
};
