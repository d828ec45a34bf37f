#include "players.h"

#include <set>

#include "Line.h"
#include "RoomLog.h"
#include "RoomMap.h"
#include "RoomPurse.h"
#include "call.h"
#include "engine/Clock.h"
#include "game/store/records/lords.h"
#include "game/store/records/servers.h"

namespace practice {
namespace {
struct Ids {
    int64_t last = World::firstId - 1;
    RECORD(last)
};

template <class Kind>
Json saveAll(const std::map<int64_t, Kind>& all) {
    auto saved = Json::object();
    for (const auto& [id, one] : all) saved[std::to_string(id)] = one.save();
    return saved;
}

template <class Kind>
void loadAll(World& world, std::map<int64_t, Kind>& all, const Json& saved) {
    all.clear();
    for (const auto& [name, one] : saved.items()) {
        const auto id = std::stoll(name);
        all.try_emplace(id, world, id).first->second.load(one);
    }
}
template <class Kind>
Kind& find(std::map<int64_t, Kind>& all, int64_t id, const char* otherwise) {
    const auto found = all.find(id);
    if (found == all.end()) refuse(otherwise);
    return found->second;
}

template <class Kind>
Kind& add(World& world, std::map<int64_t, Kind>& all) {
    const auto id = world.newId();
    return all.try_emplace(id, world, id).first->second;
}
}  // namespace

RoleRecord& Player::role() { return the<RoleRecord>(); }

void Player::push(const std::string& handler, const Json& data) {
    if (line) line->push(handler, data);
}

std::vector<Player*> Room::players() {
    std::vector<Player*> here;
    for (const auto& [uid, role] : the<RoomMap>().roles)
        if (const auto found = world.players.find(uid); found != world.players.end() && found->second.role().rid == rid)
            here.push_back(&found->second);
    return here;
}

std::vector<Player*> Room::listeners() {
    std::vector<Player*> here;
    for (auto* player : presentPlayers(world)) {
        const auto watched = player->the<RoomPurse>().watched;
        if ((watched ? watched : player->role().rid) == rid) here.push_back(player);
    }
    return here;
}

bool Room::remembers(const std::string& handler) {
    static const std::set<std::string> events = {"Map@newRole", "Map@battleStart", "Map@battleEnd", "Map@expedition",
                                                 "Map@delTeam", "Map@gameOver",    "Map@campOver"};
    return events.contains(handler);
}

void Room::push(const std::string& handler, const Json& data) {
    constexpr size_t most = 60;
    auto& events = the<RoomLog>().events;
    if (remembers(handler)) events.push_back({data.dump(), world.now(), handler});
    if (events.size() > most) events.erase(events.begin());
    for (auto* player : listeners()) player->push(handler, data);
}

World::World() = default;
World::~World() = default;

int64_t World::now() const { return int64_t(Clock::now() + ahead); }
int64_t World::newId() { return ++the<Ids>().last; }

Player& World::player(int64_t uid) { return find(players, uid, "查無此人"); }
Player& World::addPlayer() { return add(*this, players); }
Room& World::room(int64_t rid) { return find(rooms, rid, "房間不存在"); }
Room& World::addRoom() { return add(*this, rooms); }

void World::push(const std::string& handler, const Json& data) {
    for (auto& [uid, player] : players) player.push(handler, data);
}

Json World::save() const { return {{"world", Kept::save()}, {"players", saveAll(players)}, {"rooms", saveAll(rooms)}}; }

void World::load(const Json& saved) {
    Kept::load(saved.at("world"));
    loadAll(*this, players, saved.at("players"));
    loadAll(*this, rooms, saved.at("rooms"));
}
}  // namespace practice
