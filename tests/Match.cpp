#include "Match.h"

#include "game/store/answers.h"
#include "game/store/loadSteps.h"
#include "game/store/records/AllianceRecord.h"
#include "game/store/records/lords.h"
#include "game/store/records/scouts.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/players.h"
#include "practice/trade.h"

Match::Match(practice::World& world, int mode, unsigned seed) : world(world), random(seed) {
    constexpr size_t places = 6;
    for (auto& [uid, lord] : world.players)
        if (!practice::isRival(uid)) lords.push_back(&lord);
    while (lords.size() < places) lords.push_back(&world.addPlayer());
    room = &practice::openRoom(world, mode, 1);
    for (auto* lord : lords) {
        if (!lord->the<practice::Army>().generals.size()) {
            lord->role().uid = lord->uid;
            constexpr const char* letters[places] = {"甲", "乙", "丙", "丁", "戊", "己"};
            lord->role().uname = letters[size_t(lord->uid) % places] + std::to_string(lord->uid);
            practice::endow(*lord);
        }
        practice::enter(*room, *lord);
    }
}

void Match::anEvent() {
    static constexpr void (Match::*events[])() = {
        &Match::aCityFalls,       &Match::aCityGrows,   &Match::aGarrisonChanges,
        &Match::aGeneralChanges,  &Match::armiesMarch,  &Match::aScoutReturns,
        &Match::alliesMeetOrPart, &Match::powersChange, &Match::aPlayerEarns};
    (this->*events[number(std::size(events))])();
}

void Match::aCityFalls() { practice::give(*room, any(map().cities).cid, number(9) ? anyLord().uid : -1); }

void Match::aCityGrows() {
    auto city = any(map().cities);
    city.level = 1 + number(5);
    city.flag = number(2);
    city.battleId = number(3);
    practice::update(*room, city);
}

void Match::aGarrisonChanges() {
    auto garrison = any(any(map().garrisons));
    garrison.reserve = Headcount(number(1'000'000) / 100.);
    garrison.hurtArmy = Headcount(number(100'000) / 100.);
    garrison.auto_ = number(2);
    practice::updateGarrison(*room, garrison);
}

// In one of his lord's cities, with soldiers from there.
void Match::aGeneralChanges() {
    auto& lord = anyLord();
    const auto* role = map().roles.find(lord.uid);
    const auto cid = any(map().cities).cid;
    const auto* garrison = map().garrisons.find(cid, role->position);
    if (!garrison || map().cities.find(cid)->camp != role->camp) return;
    auto general = any(lord.the<practice::Army>().generals);
    const bool battle = number(2);
    general.cid = cid;
    general.pos = 1;
    general.level = 1 + number(80);
    general.armynum = number(size_t(general.armynum + (battle ? 0 : garrison->reserve.whole()) + 1));
    practice::update(lord, general, battle);
}

void Match::armiesMarch() {
    auto& marches = map().marches;
    const int what = marches.size() ? number(4) : 0;
    if (what == 0)
        return practice::update(*room, from<MarchRecord>({{"id", world.newId()},
                                                          {"rid", room->rid},
                                                          {"uid", anyLord().uid},
                                                          {"cid", any(map().cities).cid},
                                                          {"tarcid", any(map().cities).cid}}));
    auto march = any(marches);
    if (what == 1) return practice::end(*room, march);
    march.state = MarchRecord::fighting;
    march.ets = world.now() + number(600);
    practice::update(*room, march);
}

void Match::aScoutReturns() {
    if (map().mode != GameMode::NORMAL) return;  // the contests load no reports
    practice::update(*room, from<ScoutRecord>({{"id", world.newId()},
                                               {"rid", room->rid},
                                               {"uid", anyLord().uid},
                                               {"tarcid", 10001 + number(10)},
                                               {"general", "10001,500,12;10002,300,7"},
                                               {"reserve", number(1'000'000)}}));
}

void Match::alliesMeetOrPart() {
    auto &one = anyLord(), &other = anyLord();
    if (map().mode != GameMode::NORMAL || &one == &other) return;
    if (one.role().alliance) return practice::endAlliance(one);
    if (other.role().alliance) return;
    practice::update(
        *room,
        from<AllianceRecord>({{"id", world.newId()}, {"owner", one.uid}, {"other", other.uid}, {"state", number(2)}}));
}

void Match::powersChange() {
    auto& role = any(map().roles);
    role.power = world.player(role.uid).role().power = number(100'000);
    room->push("Map@upPowers", Json::array({{{"uid", role.uid}, {"power", role.power}}}));
}

void Match::aPlayerEarns() {
    auto& lord = anyLord();
    lord.role().money += number(100);
    lord.push("Role@upInfo", {{"money", std::to_string(lord.role().money)}});
    auto& stack = any(lord.the<practice::Belongings>().items);
    stack.amount += number(10);
    lord.push("Role@upItem", stack);
}

// The list follows the role, which is among what it asks for.
void load(Player& player) {
    for (size_t i = 0; i < loadSteps(true).size(); ++i)
        if (const auto step = loadSteps(true)[i]; step.call.find('@') != step.call.npos)
            takeLoaded(step.call, player.ask({step.call}));
}
