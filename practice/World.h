#pragma once
#include "Player.h"
#include "Room.h"

struct ServerEntry;

namespace practice {
// All that the game servers know, and what survives their restart.
class World : public Kept {
public:
    World();
    ~World();

    int64_t now() const;  // Unix seconds; the servers' clock needn't be the device's
    int64_t newId();      // never given twice

    Player& player(int64_t uid);  // refuses the call if there is none
    Player& addPlayer();
    Room& room(int64_t rid);
    Room& addRoom();
    void push(const std::string& handler, const Json& data);  // to everybody who plays

    Json save() const;
    void load(const Json& saved);

    static constexpr int64_t firstId = 100'001;  // below are the lords whom the server plays itself
    std::map<int64_t, Player> players;
    std::map<int64_t, Room> rooms;
    std::vector<ServerEntry> servers;
    int64_t stoppedUntil = 0;  // maintenance; 0 while the servers run
    double ahead = 0;          // of the device's clock, in seconds
};
}  // namespace practice
