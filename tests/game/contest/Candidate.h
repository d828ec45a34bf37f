#pragma once
#include "game/store/records/lords.h"
#include "practice/Letters.h"
#include "practice/rules/contest.h"
#include "practice/rules/ends.h"
#include "tests/Guest.h"

// A lord of rank, while the sign-up for an emperor's contest goes on.
struct Candidate : Guest {
    explicit Candidate(int office = 6) : Guest(office) {
        const auto start = now();
        const auto rid = practice::openRoom(server().world, GameMode::EMPEROR, 1).rid;
        contest().record = {rid, start - 1, start + 100, start + 400, 0, start + 200, start + 300};
    }

    const ContestRecord& times() { return contest().record; }
    ContestRole& role() { return contest().roles.at(me().uid); }

    // He signs up elsewhere, as one who will lead a camp or as a hero.
    void signUp(bool lord) {
        ask({"Emperor@apply"});
        if (lord) contest().soldiers[me().uid] = practice::enoughForALord;
    }

    // The clock moves on; the client learns of it with the next answer.
    Candidate& goTo(int64_t time) {
        server().world.ahead += double(time - now());
        ask({"Emperor@getRoom"});
        return *this;
    }

    // Lords give up, in this order.
    void fall(const std::vector<int64_t>& camps) {
        auto& room = server().world.room(times().id);
        for (const auto camp : camps)
            practice::giveUp(room, practice::membersOf(room.the<practice::RoomMap>(), camp).front().uid);
    }
    // The last one first, until so many are left. The player's is the last to go.
    void fallUntil(size_t left) {
        auto& room = server().world.room(times().id);
        auto camps = practice::campsLeft(room);
        if (me().role().rid == room.rid) std::erase(camps, me().role().camp), --left;
        std::reverse(camps.begin(), camps.end());
        camps.resize(camps.size() - left);
        fall(camps);
    }
};
