#pragma once
#include <vector>

#include "records/AllianceRecord.h"

// The alliances of a room and the offers to the player. The server sends a list, and then each change, sometimes more
// than once.
class Pacts {
public:
    enum class Tie { none, elsewhere, asked, asks, ally };  // from the farthest to the closest

    Pacts() = default;
    Pacts(int64_t player, const std::vector<AllianceRecord>& known) : player(player) {
        for (const auto& record : known) take(record);
    }

    void take(const AllianceRecord& news);
    void withdraw();  // what the player has asked for
    void part();      // from his ally
    void forget(int64_t lord);

    Tie tieTo(int64_t uid) const;
    int64_t partnerOf(int64_t uid) const;  // 0 nobody
    int64_t ally() const { return partnerOf(player); }
    bool isAsked() const;  // somebody offers the player an alliance, and he is free

    // What waits for an answer; 0 if there is none.
    int64_t requestFrom(int64_t uid) const { return offer(uid, player); }
    int64_t requestTo(int64_t uid) const { return offer(player, uid); }

private:
    int64_t offer(int64_t owner, int64_t other) const;  // its number

    int64_t player = 0;
    std::vector<AllianceRecord> records;  // offers to the player or from him, and all pacts
};
