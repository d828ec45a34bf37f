#pragma once
#include "tables/Award.h"

// A letter with what lies in it.
struct MailRecord {
    enum { consort = 10 };  // tells a player that the emperor has made her his

    int64_t mid = 0;
    std::string title, content;
    int64_t sendTs = 0;
    int64_t receviceTs = 0;  // 0: unread
    std::string attach;      // awards, as the tables write them
    int64_t fetchTs = 0;     // 0: they still lie in it
    int64_t log = 0;         // a friend's challenge, and
    int sid = 0;             // the game server that knows it
    int type = 0;
    struct Receiver {
        int64_t uid = 0;
        std::string uname;
        RECORD(uid, uname)
    } ruiser;  // to whom it was written
    RECORD(mid, title, content, sendTs, receviceTs, attach, fetchTs, log, sid, type, ruiser)

    Awards gifts() const {
        auto gifts = from<Awards>(attach);
        std::erase_if(gifts, [](const Award& gift) { return !gift.itemid || !gift.amount; });
        return gifts;
    }
    bool holdsGifts() const { return !fetchTs && !gifts().empty(); }
};
