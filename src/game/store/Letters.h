#pragma once
#include <set>

#include "core/alerts.h"
#include "records/mails.h"

// The player's letters. What he has read, taken and thrown away counts at once, though an answer that was on its way
// may not know it yet.
class Letters {
public:
    std::vector<MailRecord> all;  // as the server lists them
    const MailRecord* find(int64_t mid) const;
    bool hasUnread() const;

    void fetch(Act then = {});
    void fetchNew();  // if there was news of any
    void arrived();

    void read(int64_t mid);
    void take(int64_t mid);  // what lies in it
    void remove(int64_t mid);
    void clear();  // all but those that still hold something

private:
    void init(const Json& reply);
    void removeIf(const std::function<bool(const MailRecord&)>& goes);

    std::set<int64_t> gone;
    bool outdated = false;
};
