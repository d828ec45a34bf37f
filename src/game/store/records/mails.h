#pragma once
#include "core/records.h"

struct MailRecord {
    int64_t mid = 0;
    std::string title, content;
    int64_t sendTs = 0;
    int64_t receviceTs = 0;  // 0 while it is unread; the server writes it so
    std::string attach;      // "1,50;301,8"
    int64_t fetchTs = 0;     // 0 while that waits
    int64_t log = 0;         // the report of a friend's challenge, and
    int sid = 0;             // the server that keeps it
    int type = 0;            // 10 from a consort
    RECORD(mid, title, content, sendTs, receviceTs, attach, fetchTs, log, sid, type)
};
