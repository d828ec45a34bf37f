#pragma once
#include "game/endings/DlgGameOverSimple.h"
#include "game/entry/ViewLoadData.h"
#include "game/lobby/ViewContinue.h"
#include "game/room/ViewGameMain.h"
#include "game/scene/SceneMain.h"
#include "game/store/records/itemClass.h"
#include "practice/Army.h"
#include "practice/Contest.h"
#include "practice/rules/chests.h"
#include "practice/rules/ends.h"
#include "practice/rules/friends.h"
#include "practice/tables.h"
#include "practice/trade.h"
#include "tests/Guest.h"
#include "tests/Happenings.h"
#include "tests/Match.h"
#include "tests/Tour.h"
#include "tests/notes.h"

// A lord who has something of everything, and knows people.
struct Traveller : Guest {
    static constexpr int day = 86'400;

    Traveller() : Guest(9), happenings(me()) {
        auto& lord = me().role();
        lord.level = 60;
        lord.winTimes = 9;
        lord.money = lord.ug = 1'000'000;
        for (const auto& [id, item] : practice::tables().cfg_item)
            if (id > Item::horse) practice::grant(me(), {{id, 20}});
        for (const auto& [kind, chest] : practice::tables().cfg_victorybox) practice::giveChest(me(), kind);
        constexpr size_t forCorps = 60;
        auto& generals = me().the<practice::Army>().generals;
        for (const auto& [gid, kind] : practice::tables().cfg_general)
            if (generals.size() < forCorps && !generals.find(gid))
                generals.add({.id = gid, .gid = gid, .uid = me().uid, .level = 30});
        constexpr size_t enough = 8;
        Awards armour;
        for (const auto& [id, equip] : practice::tables().cfg_equip)
            if (armour.size() < enough) armour.push_back({id, 2});
        practice::grant(me(), armour);
        for (const auto* name : {"伯符", "仲謀", "興霸"}) {
            auto& other = meet(name);
            other.role().office = lord.office;
            practice::askForFriendship(other, me());
            if (name != std::string("興霸")) practice::askForFriendship(me(), other);
        }
    }

    void beInLobby() {
        if (me().role().rid) ask({"Map@quitRoom"});
        if (!the<SceneMain>().shows<ViewContinue>()) reachLobby();
        if (sees("btn_back")) tap("btn_back");
    }
    void play(int mode) {
        if (match && me().role().rid && the<SceneMain>().shows<ViewGameMain>()) return;
        if (!match || !me().role().rid) match.emplace(server().world, mode, 7);
        the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room);
        waitUntil([] { return the<SceneMain>().shows<ViewGameMain>(); }, "the map");
    }
    // His match has ended, and he is told how. He is told again when he closes that and wants to leave.
    void end(int mode, bool won) {
        if (me().role().rid && the<SceneMain>().shows<ViewGameMain>())
            return the<SceneMain>().showDialog<DlgGameOverSimple>(false);
        enterRoom(mode).settle();
        const auto now = server().world.now();
        if (mode == GameMode::EMPEROR) contest().record = {me().role().rid, now - 3, now - 2, now - 1, 0};
        const auto& rival = meet("敵" + std::to_string(++matches));
        if (!won) meet("友" + std::to_string(matches));
        practice::giveUp(room(), won ? rival.uid : me().uid);
        waitUntil([] { return !dialogsInSight().empty(); }, "the end");
    }
    int home() {
        const auto& map = room().the<practice::RoomMap>();
        for (const auto& [cid, city] : map.cities)
            if (city.camp == me().role().camp) return cid;
        return 0;
    }
    // A good deal of it, but he keeps the city where he began.
    void inTheRoom() {
        constexpr int much = 12;
        if (!match) return;
        const int before = home();
        for (int i = 0; i < much; ++i) match->anEvent();
        if (before && before != home()) practice::give(room(), before, me().uid);
    }

    Tour::Events events(bool days = true) {
        Tour::Events all = {{"much has happened", [this](unsigned seed) {
                                 happenings.all(seed);
                                 inTheRoom();
                             }}};
        if (days)
            all.push_back({"a new day", [this](unsigned) {
                               server().world.ahead += day;
                               ask({"CS@getService"});  // clocks don't jump: he hears of it at once
                           }});
        return all;
    }

    std::optional<Match> match;
    int matches = 0;  // that have ended
    Happenings happenings;
};

// For the one who looks at last whether all dialogs were met.
inline const std::string finished = "finished ";
inline void noteWhatWasMet(const std::set<std::string>& dialogs) {
    for (const auto& dialog : dialogs) note(dialog);
    note(finished + testing::UnitTest::GetInstance()->current_test_info()->name());
}

// Through one door after the other. What has gone meanwhile leads nowhere.
inline void press(Traveller& lord, std::initializer_list<const char*> buttons) {
    for (const auto* button : buttons) {
        if (!lord.reaches(button)) return;
        lord.tap(button).wait(.2f);
        lord.settle().frame();
    }
}

// A page of the activities. False if it isn't listed, as after its end.
inline bool openActivity(Traveller& lord, const std::string& title) {
    lord.beInLobby();
    lord.settle();
    press(lord, {"btn_activity"});
    const auto tab = "scv_activity/" + title;
    for (int tries = 0; !lord.reaches(tab) && tries < 9; ++tries) lord.drag("scv_activity", {0, 300});
    const bool isListed = lord.reaches(tab);
    press(lord, {tab.c_str()});
    return isListed;
}

// A dialog that opens only to some, or on some days: the name of its class, and how he comes to it from wherever he is.
struct Visit {
    const char* dialog;
    void (*open)(Traveller& lord);
    bool days = true;                                 // whether he can open it on the next one
    void (*prepare)(Traveller& lord) = [](auto&) {};  // what it takes; again whenever that may have gone
};
inline std::string dialogOf(const testing::TestParamInfo<Visit>& visit) { return visit.param.dialog; }

inline void tourTo(const Visit& visit) {
    Traveller lord;
    const auto start = [&] {
        visit.prepare(lord);
        visit.open(lord);
    };
    auto events = lord.events(visit.days);
    for (auto& [what, happen] : events)
        happen = [&, happen = happen](unsigned seed) {
            happen(seed);
            visit.prepare(lord);
        };
    Tour tour(
        lord, visit.dialog, start, [](const auto&, size_t before) { return !before; }, events);
    tour.take();
    EXPECT_TRUE(tour.met.contains(visit.dialog)) << "it didn't open";
    noteWhatWasMet(tour.met);
}
