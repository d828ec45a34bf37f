#pragma once
#include "engine/Network.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/marches.h"
#include "practice/rules/ends.h"
#include "tests/game/map/OnMap.h"

// Does by taps alone what the first lessons teach: farms feed the armies, and these march on the weakest neighbour.
class Beginner {
public:
    explicit Beginner(Player& player) : player(player) {}

    // Until his game is over. What he decides by can be read on the screen.
    void play() {
        constexpr int turns = 400;
        for (int turn = 0; turn < turns && !isOver(); ++turn) {
            if (const auto cid = strongestCity()) governed.contains(cid) ? marchFrom(cid) : govern(cid);
            watchBattle();
            player.wait(1);
        }
        ASSERT_TRUE(isOver()) << "the match doesn't end";
    }

    int marches = 0, battles = 0;  // that he has ordered, and seen

private:
    bool isOver() const {
        if (!player.me().role().rid) return true;  // the room is gone
        return !practice::plays(player.room().the<practice::RoomMap>(), player.me().uid);
    }

    static bool isMine(const RoomCityRecord& city) {
        const auto& user = the<RoleState>();
        return user.isMyCityTeam(city.camp) && (!city.pos || user.isSelfPos(city.pos));
    }

    static int soldiersIn(int cid) {
        int all = 0;
        for (const auto* general : the<Generals>().getGeneralsByUcid(cid)) all += general->armynum;
        return all;
    }

    // From which an army can set out: whose generals lead most soldiers, else where there are soldiers for them.
    static int strongestCity() {
        const auto strength = [&](const RoomCityRecord& city) {
            constexpr int mainCity = 2, endless = 9'999'999;  // the soldiers of Luoyang's
            const bool never =
                the<RoleState>().isLYC() && the<Cities>().getCfgCityInfoByCid(city.cid)->type == mainCity;
            return std::pair(soldiersIn(city.cid), never ? endless : garrisonIn(city.cid).reserve.whole());
        };
        const RoomCityRecord* best = nullptr;
        for (const auto& [cid, city] : the<Cities>().citysInfo)
            if (isMine(city) && !city.battleId && targetFrom(cid) && (!best || strength(city) > strength(*best)))
                best = &city;
        return best ? best->cid : 0;
    }

    // The nearest of the weak: townships are weaker than cities, and bandits than lords.
    static int targetFrom(int from) {
        int weakest = 0, least = 999;
        for (const auto& [cid, steps] : targetsFrom(from, false)) {
            const auto* city = the<Cities>().citysInfo.find(cid);
            if (!city || the<RoleState>().isMyCityTeam(city->camp) || city->battleId) continue;
            const int strength =
                the<Cities>().getCfgCityInfoByCid(cid)->type * 10 + city->level + (city->uid > 0 ? 5 : 0);
            if (steps * 20 + strength < least) least = steps * 20 + strength, weakest = cid;
        }
        return weakest;
    }

    void govern(int cid) {
        governed.insert(cid);
        tapCity(player, cid);
        tap("btn_intocity");
        player.settle();
        for (const auto* button : {"btn_space1", "btn_build32"}) tap(button);  // farms everywhere
        closeAll();
        tap("btn_cityback");
    }

    void marchFrom(int from) {
        const int target = targetFrom(from);
        tapCity(player, from);
        for (const auto* button : {"btn_attack", "btn_DI", "btn_march"}) tap(button);
        if (player.sees("btn_stay")) tapCity(player, target);
        tap("btn_lineup");
        marches += tap("btn_expedition");
        tap("btn_yuanbao");  // if there isn't food enough
        closeAll();
        tap("btn_stay");
    }

    // The first fire, whoever fights there.
    void watchBattle() {
        constexpr int enough = 3;
        const auto& cities = the<Cities>().citysInfo;
        const auto burning = std::ranges::find_if(cities, [](const auto& city) { return city.second.battleId > 0; });
        if (battles == enough || burning == cities.end() || isOver()) return;
        tapCity(player, burning->first);
        if (!player.sees("pnl_battle")) return;  // it has just been decided
        player.wait(5);
        battles += player.reaches("btn_showtip");
        closeAll();
        tap("btn_back");
    }

    // Whatever the moment allows. The end of the match lies over everything.
    bool tap(const std::string& button) {
        if (isOver() || !player.reaches(button)) return false;
        player.tap(button);
        player.settle().wait(.1f);
        return true;
    }
    void closeAll() {
        constexpr int mostOpen = 4;
        for (int i = 0; i < mostOpen; ++i) tap("btn_close");
    }

    Player& player;
    std::set<int> governed;
};

inline void returnToLobby(Player& player) {
    constexpr int patience = 60;
    for (int second = 0; second < patience && !player.sees("btn_read"); ++second) {
        if (player.reaches("txtF")) player.tap("txtF").type("夏");  // a new emperor's country
        for (const auto* button : {"btn_skip", "btn_yes", "btn_cancel", "btn_found", "btn_go", "btn_getgo", "btn_back"})
            if (player.reaches(button)) {
                player.tap(button);
                break;
            }
        for (int frame = 0; frame < 30; ++frame) {
            Network::waitFor(.005);  // answers come over real sockets
            player.frame();
        }
    }
    player.waitFor("btn_read");
}
