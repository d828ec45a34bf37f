#include "World.h"

#include "Line.h"
#include "call.h"
#include "engine/Clock.h"

namespace practice {
namespace {
struct Ids {
    int64_t last = 100'000;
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
}  // namespace

void Player::push(const std::string& handler, const Json& data) {
    if (line) line->push(handler, data);
}

std::vector<Player*> Room::players() {
    std::vector<Player*> here;
    for (auto& [uid, player] : world.players)
        if (player.role().rid == rid) here.push_back(&player);
    return here;
}

void Room::push(const std::string& handler, const Json& data) {
    for (auto* player : players()) player->push(handler, data);
}

int64_t World::now() const { return int64_t(Clock::now() + ahead); }
int64_t World::newId() { return ++the<Ids>().last; }

Player& World::player(int64_t uid) {
    const auto found = players.find(uid);
    if (found == players.end()) refuse("查無此人");
    return found->second;
}

Player& World::addPlayer() {
    const auto uid = newId();
    return players.try_emplace(uid, *this, uid).first->second;
}

Room& World::room(int64_t rid) {
    const auto found = rooms.find(rid);
    if (found == rooms.end()) refuse("房間不存在");
    return found->second;
}

Room& World::addRoom() {
    const auto rid = newId();
    return rooms.try_emplace(rid, *this, rid).first->second;
}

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
