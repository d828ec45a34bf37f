#pragma once
#include "game/store/formulas/tutorialRoom.h"
#include "game/store/records/RoomRecord.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "game/store/records/nobody.h"
#include "practice/Army.h"
#include "practice/RoomPurse.h"
#include "practice/rules/Match.h"
#include "practice/rules/feats.h"
#include "practice/rules/garrison.h"
#include "practice/rules/marches.h"
#include "practice/rules/tutorial.h"
#include "practice/rules/wares.h"
#include "practice/trade.h"
#include "tests/practice/clock.h"

namespace practice {
// A lord who can afford whatever the tasks ask for, and does it by calls.
class Achiever {
public:
    static constexpr int liuBei = 10001;  // whom every lord has
    static constexpr int luoyang = 10037, fangling = 10035;

    Achiever() {
        beginInTheMorning(world);
        world.the<Pace>().pace = 600;
        for (const int item : {Item::ug, Item::money, Item::soul, Item::generalExp, Item::recruitOrder})
            grant(me, {{item, plenty}});
        featsOf(me) = {};
    }

    // The server tells him what happens, and keeps what only those who are there may ask for.
    void come() {
        me.line = std::make_shared<Line>(nullptr, world, 1);
        me.line->caught = &heard;
    }

    void learn() {
        beginTutorial(me);
        settle(me, tutorialRoom::home);
    }
    // Against somebody who waits next door; for the throne with two companions.
    void play(int mode = GameMode::NORMAL) {
        auto& room = openRoom(world, mode, 1);
        std::vector<Player*> lords = {&me};
        if (hasCamps(mode)) lords.insert(lords.end(), {&newLord("甲"), &newLord("乙")});
        lords.push_back(&rival);
        for (auto* lord : lords) {
            lord->role().rid = 0;
            enter(room, *lord);
        }
        begin(room);
        room.the<RoomRecord>().startTs = world.now();
        settle(me, luoyang);
        settle(rival, fangling);
        garrisonOf(room, fangling, rival.uid)->reserve = 1;
    }

    Json ask(Player& lord, const Json& request) {
        Line line(nullptr, world, 1);
        line.player = &lord;
        return calls().at(request[0])(line, request);
    }
    Json ask(const Json& request) { return ask(me, request); }
    void pass(int seconds) { passTime(world, seconds); }

    void build(int kind) {
        ask({"City@build", home, kind, ++places});
        pass(2);
    }
    void upgrade(int kind) {
        for (const auto& building : from<std::vector<BuildingRecord>>(ask({"City@getResource", home})))
            if (building.kind() == kind / 10'000) ask({"City@upgradeRes", building.id});
        pass(2);
    }
    void upgradeHall() {
        ask({"City@upgradeCity", home});
        while (map().cities.find(home)->upgradeTs) pass(1);
    }
    void buyAndWear() {
        for (int ware = 1; !me.the<Army>().equips.size(); ++ware) {
            ask({"EquipShop@getMyEquipShop"});
            ask({"EquipShop@buy", ware});
        }
        ask({"Equip@load", me.the<Army>().equips.begin()->first, liuBei});
    }
    void buyBest() {
        const auto isBest = [](const Ware& ware) { return ware.id % 1000 == 5 && ware.type == Ware::equipment; };
        for (;;) {
            const auto shelf = from<Shelf>(ask({"EquipShop@refreshShop"})["equip"]);
            ask({"EquipShop@clear"});
            const auto best = std::ranges::find_if(shelf, isBest);
            if (best != shelf.end()) return void(ask({"EquipShop@buy", best - shelf.begin() + 1}));
        }
    }
    void arm(Player& lord, int cid) {
        std::vector<int> all;
        for (const auto& [gid, general] : lord.the<Army>().generals) all.push_back(gid);
        garrisonOf(roomOf(lord), cid, lord.uid)->reserve = plenty / 100;
        leadAll(lord, cid, all);  // they may have all they can
    }
    // From where his armies stand to whichever city of that lord they can reach, or to this one.
    void march(Player& lord, int64_t owner, int target = 0) {
        const int from = campOf(lord);
        std::vector<int> formation;
        for (const auto* general : standingIn(lord, from)) formation.push_back(general->gid);
        for (const auto& [cid, city] : map().cities)
            if (!target && city.uid == owner && stepsTo(lord, from, cid)) target = cid;
        formation.resize(6);
        ask(lord, {"Map@expedition", from, target, formation});
    }
    void waitForArmies() {
        while (map().marches.size()) pass(1);
    }
    void conquer(int64_t owner = nobody, int target = 0) {
        waitForArmies();
        arm(me, campOf(me));
        march(me, owner, target);
        waitForArmies();
    }
    void raise() {
        me.role().office = 12;
        for (int star = 0; star < 5; ++star) ask({"General@upStar", liuBei});
    }
    void lead(int soldiers) { ask({"General@allot", liuBei, home, 10001, soldiers}); }
    void study() { ask({"Tactics@product", 1}); }
    void recruit() { ask({"General@recruit", 1, 1, 1}); }
    void defend() {
        garrisonOf(roomOf(rival), campOf(rival), rival.uid)->reserve = plenty / 100;
        ask(rival, {"General@allot", liuBei, campOf(rival), 10001, 1});
        march(rival, me.uid);
        waitForArmies();
    }
    void unite() {
        ask(rival, {"Map@surrender"});
        pass(2);
    }
    // All of it but the last time.
    void hasDone(Deed what, int times) { featsOf(me).ever[int(what)] = featsOf(me).here[int(what)] = times; }

    RoomMap& map() { return roomOf(me).the<RoomMap>(); }

    World world;
    Player &me = newLord("安"), &rival = newLord("敵");
    int home = 0, places = 0;
    std::string heard;

private:
    static constexpr int plenty = 10'000'000;

    Player& newLord(const std::string& name) {
        auto& lord = world.addPlayer();
        ask(lord, {"Role@create", name, 1, 1});
        lord.role().level = 40;
        lord.role().office = 12;
        return lord;
    }
    void settle(Player& lord, int cid) {
        auto& room = roomOf(lord);
        give(room, cid, lord.uid);
        garrisonOf(room, cid, lord.uid)->reserve = plenty / 100;
        lord.the<RoomPurse>().coin = lord.the<RoomPurse>().food = plenty;
        if (&lord == &me) home = cid, places = 0;
    }
    int campOf(Player& lord) {
        const int cid = lord.the<Army>().generals.find(liuBei)->cid;
        return cid ? cid : &lord == &me ? home : fangling;
    }
};
}  // namespace practice
